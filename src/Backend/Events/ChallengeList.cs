using System.Text.Json.Nodes;
using BobbleRally.Backend.Accounts;
using BobbleRally.Backend.Duels;

namespace BobbleRally.Backend.Events;

/// <summary>The player's duels, and how they begin and end.</summary>
internal static class ChallengeList
{
    /// <summary>Each win is paid for, so nobody may begin as many as he likes.</summary>
    private const int k_most = 10;

    // Somebody who presses again so soon after he has got one hasn't heard of it.
    private const long k_moment = 20_000;       // milliseconds

    // How many of those that wait are looked at.
    private const int k_mostOpen = 50;

    public static JsonObject Get(Call call)
    {
        foreach (var duel in DuelTable.Of(call.Session, call.Player).Where(duel => IsLeftAlone(call, duel))) call.HousePlayers.Join(duel);
        string? taken = call.Arguments.IntOr(DuelField.k_acceptChallenge, 0) == 1 ? TakeProposal(call) : null;
        var reply = new JsonObject
        {
            [DuelField.k_challenges] = new JsonArray([.. DuelTable.Of(call.Session, call.Player).Select(duel => ChallengeRecord.Describe(call, duel))]),
            [PlayerField.k_friendCode] = call.Session.Text($"SELECT friend_code FROM players WHERE id = {call.Player}"),
        };
        if (taken != null) reply[DuelField.k_takenChallengeId] = taken;
        return reply;
    }

    /// <summary>Whom he can challenge: his friends, and house players, who are everybody's.</summary>
    public static JsonObject GetRivals(Call call)
    {
        var rivals = call.Session.All(
            $"""
            SELECT id, name, avatar, (SELECT MIN(external) FROM identities WHERE provider = {Identities.k_network} AND player = id)
            FROM players
            WHERE is_house = 1 OR id IN (SELECT friend FROM friends WHERE player = {call.Player})
            ORDER BY is_house, name
            """,
            row => new JsonObject
            {
                [DuelField.k_opponentName] = row.GetString(1),
                [DuelField.k_opponentId] = row.GetString(0),
                [PlayerField.k_fbid] = row.IsDBNull(3) ? "" : row.GetString(3),
                [PlayerField.k_gpid] = "",
                [PlayerField.k_avatarId] = row.GetInt64(2),
            });
        return new() { [DuelField.k_challengers] = new JsonArray([.. rivals]) };
    }

    public static JsonObject Create(Call call)
    {
        string? opponent = call.Arguments.TextOrNull(DuelField.k_opponentId) is { Length: > 0 } id ? id : null;
        if (opponent != null && !IsRival(call, opponent)) throw new Refusal("There is no such friend.", RefusalCode.k_isNoRival);
        var duel = FindUntouched(call, opponent);
        if (duel == null)
        {
            if (HasMost(call)) throw new Refusal("This player has begun too many duels already.", RefusalCode.k_hasMostDuels);
            duel = (opponent == null ? TakeOpen(call) : null) ?? Begin(call, opponent);
        }
        return new() { [DuelField.k_challengeStatus] = ChallengeRecord.Describe(call, duel) };
    }

    /// <summary>Without an id, all of them.</summary>
    public static JsonObject Delete(Call call)
    {
        string? id = call.Arguments.TextOrNull(DuelField.k_challengeId);
        foreach (var listed in DuelTable.Of(call.Session, call.Player).Where(duel => string.IsNullOrEmpty(id) || duel.Id == id))
            if (DuelTable.Hold(call.Session, listed.Id) is { } duel) call.Rounds.End(duel, call.Player);
        return [];
    }

    /// <summary>For the home screen.</summary>
    public static JsonObject Summarise(Call call)
    {
        var duels = DuelTable.Of(call.Session, call.Player);
        var summary = new JsonObject { [DuelField.k_flagCount] = duels.Count(duel => duel.Opponent != null && duel.StateOf(call.Player) != DuelState.Waiting) };
        // Somebody always wants to race against him.
        if (duels.Count == 0) summary[DuelField.k_proposalPresent] = true;
        return summary;
    }

    // Games throw away what has no opponent yet, even with a run that only waits to be sent.
    private static bool IsLeftAlone(Call call, Duel duel) =>
        duel.Opponent == null && duel.StateOf(call.Player) == DuelState.Create && DuelTable.FindLeg(call.Session, duel, duel.Round, call.Player).Attempts > 0;

    private static bool IsRival(Call call, string player) => call.Session.Any(
        $"SELECT 1 FROM players WHERE id = {player} AND (is_house = 1 OR id IN (SELECT friend FROM friends WHERE player = {call.Player}))");

    // Those that others have begun with him don't count: anybody could keep him from racing by them.
    private static bool HasMost(Call call) =>
        call.Session.Sum($"SELECT COUNT(*) FROM duels WHERE creator = {call.Player} OR (opponent = {call.Player} AND is_taken = 1)") >= k_most;

    /// <summary>Who asks again, because he hasn't heard the answer, gets no second one.</summary>
    private static Duel? FindUntouched(Call call, string? opponent)
    {
        var duels = DuelTable.Of(call.Session, call.Player)
            .Where(duel => duel.Round == 1 && DuelTable.FindLeg(call.Session, duel, 1, call.Player).Attempts == 0);
        return duels.FirstOrDefault(duel => duel.StateOf(call.Player) switch
        {
            DuelState.Create => duel.Opponent == opponent,
            DuelState.Respond => opponent == null && call.Session.Any($"SELECT 1 FROM duels WHERE id = {duel.Id} AND due > {call.Rounds.Patience - k_moment}"),
            _ => false,
        });
    }

    private static Duel Begin(Call call, string? opponent)
    {
        var duel = new Duel(Secrets.Random(), StageChoice.For(call, opponent), call.Player, opponent);
        DuelTable.Add(call.Session, duel, call.Now, call.Rounds.Patience);
        return duel;
    }

    /// <summary>Somebody else's, to whom no opponent has been found yet.</summary>
    private static Duel? TakeOpen(Call call)
    {
        foreach (string id in FindOpen(call))
        {
            // Others look for one, too.
            if (DuelTable.Hold(call.Session, id) is not { Opponent: null } duel) continue;
            call.Session.Run($"UPDATE duels SET is_taken = 1 WHERE id = {id}");
            call.Rounds.Tell(duel.Creator);
            return call.Rounds.Save(duel with { Opponent = call.Player });
        }
        return null;
    }

    private static IEnumerable<string> FindOpen(Call call)
    {
        var stages = StageChoice.OpenTo(call, call.Player);
        return call.Session.All(
            $"SELECT id, stage FROM duels WHERE opponent IS NULL AND is_answering = 1 AND creator <> {call.Player} ORDER BY created LIMIT {k_mostOpen}",
            row => (Id: row.GetString(0), Stage: row.GetString(1))).Where(duel => stages.Contains(duel.Stage)).Select(duel => duel.Id);
    }

    // He may not have heard which one it was.
    private static string? TakeProposal(Call call)
    {
        var duels = DuelTable.Of(call.Session, call.Player);
        return duels.Count == 0 ? (TakeOpen(call) ?? call.HousePlayers.Challenge(call.Player, StageChoice.For(call, null))).Id
            : duels.Find(duel => duel.Opponent == call.Player && duel.Round == 1)?.Id;
    }
}
