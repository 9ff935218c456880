using System.Text.Json.Nodes;
using BobbleRally.Backend.Accounts;
using BobbleRally.Backend.Duels;

namespace BobbleRally.Backend.Events;

/// <summary>A round of a duel, from the rival's recording to the next state.</summary>
internal static class ChallengeRace
{
    private const int k_mostRetries = 10;

    // A game that starts again so soon, without having reported a run, hasn't heard that the first start was counted.
    private const long k_moment = 15_000;       // milliseconds

    public static JsonObject GetReplays(Call call)
    {
        var duel = Find(call) ?? throw Over();
        var state = duel.StateOf(call.Player);
        var replays = new JsonObject();
        if (state is DuelState.Respond or DuelState.Replay) Add(DuelField.k_challenger, duel.Other(call.Player)!);
        // Games hand the player's vehicle to this recording.
        if (state == DuelState.Replay) Add(DuelField.k_opponent, call.Player);
        return new() { [RunField.k_replayInformation] = replays };

        void Add(string side, string player)
        {
            var leg = DuelTable.FindLeg(call.Session, duel, ChallengeRecord.ShownRound(duel, state), player);
            if (leg is { Run: { } run, Ghost: { } ghost }) replays[side] = Describe(call, player, run, ghost);
        }
    }

    public static JsonObject Start(Call call)
    {
        var (duel, leg) = FindLeg(call) ?? throw (Find(call) == null ? Over() : new Refusal("It isn't this player's turn.", RefusalCode.k_isNotOnTurn));
        if (leg.Started < call.Now - k_moment)
        {
            leg = leg with { Attempts = leg.Attempts + 1, Retries = Math.Max(leg.Retries - 1, 0), Started = call.Now };
            DuelTable.SaveLeg(call.Session, duel, leg);
            call.Rounds.Save(duel);
        }
        return new() { [DuelField.k_retriesAvailable] = leg.Retries, [DuelField.k_attempts] = leg.Attempts };
    }

    /// <summary>Never refused: a game repeats it until it has worked, and shows no challenges before.</summary>
    public static JsonObject Post(Call call)
    {
        if (FindLeg(call) is not var (duel, leg) || leg.Attempts == 0 || ReadRun(call, duel, leg) is not { } run) return [];
        int length = call.Rounds.LengthOf(duel);
        leg = leg.EndRun();
        if (leg.Run is not { } best || IsBetter(run, best, length))
        {
            if (leg.Ghost != null) call.Session.Run($"DELETE FROM ghosts WHERE id = {leg.Ghost}");
            leg = leg with { Run = run, Ghost = null, Upload = Secrets.Random() };
        }
        DuelTable.SaveLeg(call.Session, duel, leg);
        if (call.Rounds.IsWon(duel)) call.Rounds.Save(duel);
        // Only the best run needs its ghost.
        return leg.Run == run && leg.Upload != null ? new() { [RunField.k_duelUploadUrl] = call.AddressOf("uploads/" + leg.Upload) } : [];
    }

    public static JsonObject Progress(Call call)
    {
        var duel = Hold(call, DuelField.k_challengeId);
        duel = duel == null ? null : call.Rounds.Progress(duel, call.Player);
        // Nothing is left to do, so the game goes back to its list.
        return new()
        {
            [DuelField.k_challenge] = duel == null ? new JsonObject { [DuelField.k_state] = nameof(DuelState.Waiting) } : ChallengeRecord.Describe(call, duel),
        };
    }

    /// <summary>The game takes the price when the next run starts.</summary>
    public static JsonObject AddRetries(Call call)
    {
        if (FindLeg(call, DuelField.k_competitionId) is not var (duel, leg)) return new() { [DuelField.k_newRetryCount] = 0 };
        int count = Math.Clamp(call.Arguments.IntOr(DuelField.k_retryCount, 0), 0, k_mostRetries);
        // A player who pays wants to start anew, however short the last try was.
        leg = leg.EndRun() with { Retries = Math.Min(leg.Retries + count, k_mostRetries) };
        DuelTable.SaveLeg(call.Session, duel, leg);
        return new() { [DuelField.k_newRetryCount] = leg.Retries };
    }

    private static JsonObject? Describe(Call call, string player, DuelRun run, string ghost) => call.Session.First(
        $"""
        SELECT name, avatar, (
            SELECT MIN(external)
            FROM identities JOIN friends ON friends.player = {call.Player} AND friend = identities.player
            WHERE provider = {Identities.k_network} AND identities.player = {player})
        FROM players
        WHERE id = {player}
        """,
        row => new Replay(run.Distance, run.Seconds, row.GetString(0), row.GetInt64(1), ghost)
        {
            Account = row.IsDBNull(2) ? null : row.GetString(2),
        })?.Describe(call);

    private static Refusal Over() => new("This duel is over.", RefusalCode.k_isOver);

    private static Duel? Find(Call call) =>
        DuelTable.Find(call.Session, call.Arguments.Text(DuelField.k_challengeId)) is { } duel && IsOf(call, duel) ? duel : null;

    private static Duel? Hold(Call call, string name) => DuelTable.Hold(call.Session, call.Arguments.Text(name)) is { } duel && IsOf(call, duel) ? duel : null;

    private static bool IsOf(Call call, Duel duel) => call.Player == duel.Creator || call.Player == duel.Opponent;

    /// <returns>Null when the player has nothing to drive.</returns>
    private static (Duel Duel, Leg Leg)? FindLeg(Call call, string name = DuelField.k_challengeId) =>
        Hold(call, name) is { } duel && duel.StateOf(call.Player) is DuelState.Create or DuelState.Respond
            ? (duel, DuelTable.FindLeg(call.Session, duel, duel.Round, call.Player))
            : null;

    /// <returns>Null when the run is of another round, when it is too fast to be true, or when it would have taken longer than since the start.</returns>
    private static DuelRun? ReadRun(Call call, Duel duel, Leg leg)
    {
        // Another machine of the player may have kept the run while the duel went on. Older games don't say of which round it is.
        if (call.Arguments.IntOr(DuelField.k_round, 0) is not 0 and var round && round != duel.Round) return null;
        try
        {
            var (distance, seconds, vehicle) = Runs.Read(call, call.Rounds.LengthOf(duel));
            int prestige = Math.Clamp(call.Arguments.IntOr(RunField.k_prestigeValue, 0), 0, Runs.k_mostPrestige);
            bool mayBeTrue = call.CanBeDriven(duel.Stage, distance, seconds) && call.CanBeDrivenSince(Math.Abs(leg.Started), duel.Stage, distance);
            return mayBeTrue ? new DuelRun(distance, seconds, vehicle, prestige) : null;
        }
        catch (Refusal) { return null; }
    }

    private static bool IsBetter(DuelRun run, DuelRun best, int length)
    {
        long distance = Math.Min(run.Distance, length), bestDistance = Math.Min(best.Distance, length);
        return distance > bestDistance || (distance == bestDistance && run.Seconds < best.Seconds);
    }
}
