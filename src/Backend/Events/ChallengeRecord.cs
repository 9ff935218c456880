/*
 * Builds the JSON in which one player of a duel sees it. Describe settles the state and the shown
 * round first, because the legs, the runs and the tries are looked up or chosen by them; the
 * private helpers then fill in the opponent and the two performances. What is missing goes out as
 * zero or empty text, so the reply has the same keys in each state.
 */
using System.Text.Json.Nodes;
using BobbleRally.Backend.Accounts;
using BobbleRally.Backend.Duels;

namespace BobbleRally.Backend.Events;

/// <summary>A duel as one of its players sees it.</summary>
internal static class ChallengeRecord
{
    /// <param name="Account">In the social network. Only friends see it.</param>
    private sealed record Other(string Id, string Name, long Avatar, bool IsFriend, string? Account);

    public static JsonObject Describe(Call call, Duel duel)
    {
        var state = duel.StateOf(call.Player);
        // In Replay with duel.Round at 3 this is 2, and both legs below are then read from round
        // 2.
        long round = ShownRound(duel, state);
        var own = DuelTable.FindLeg(call.Session, duel, round, call.Player);
        var other = duel.Other(call.Player) is { } id ? FindOther(call, id) : null;
        bool isDriving = state is DuelState.Create or DuelState.Respond;
        // The rival's run goes out only in Respond and Replay; in other states the game gets zeros
        // for it. Both states need an opponent, since the lookup takes his id without a check.
        var rival = state is DuelState.Respond or DuelState.Replay ? DuelTable.FindLeg(call.Session, duel, round, duel.Other(call.Player)!).Run : null;
        // Outside Create and Respond the tries come from this untouched leg, not from what was
        // used up in the shown round.
        var fresh = new Leg(round, call.Player);
        // A player who has won gets no more tries: the same round can't be won again.
        bool isWon = state == DuelState.Respond && call.Rounds.IsWon(duel, own);
        return new()
        {
            [DuelField.k_challengeId] = duel.Id,
            [DuelField.k_state] = state.ToString(),
            [RunField.k_track] = duel.Stage,
            [DuelField.k_round] = round,
            [DuelField.k_opponentName] = other?.Name ?? "",
            [DuelField.k_opponentId] = other?.Id ?? "",
            [PlayerField.k_fbid] = other?.Account ?? "",
            [PlayerField.k_gpid] = "",
            [PlayerField.k_avatarId] = other?.Avatar ?? 0,
            [DuelField.k_isFriend] = other?.IsFriend == true,
            [DuelField.k_wins] = duel.WinsOf(call.Player),
            [DuelField.k_losses] = duel.WinsOf(duel.Other(call.Player)),
            [DuelField.k_retriesAvailable] = isWon ? 0 : (isDriving ? own : fresh).Retries,
            [DuelField.k_attempts] = (isDriving ? own : fresh).Attempts,
            [DuelField.k_opponentPerformance] = Describe(rival),
            [DuelField.k_yourPerformance] = Describe(own.Run),
        };
    }

    /// <summary>A player who watches is still in the round before.</summary>
    public static long ShownRound(Duel duel, DuelState state) => state == DuelState.Replay ? duel.Round - 1 : duel.Round;

    /// <summary>
    /// A null run becomes four zeros, so the keys are there even before anybody has driven.
    /// </summary>
    private static JsonObject Describe(DuelRun? run) => new()
    {
        [RunField.k_vehicleId] = run?.Vehicle ?? 0,
        [RunField.k_prestigeValue] = run?.Prestige ?? 0,
        [RunField.k_timeTaken] = run?.Seconds ?? 0,
        [RunField.k_distanceCovered] = run?.Distance ?? 0,
    };

    /// <summary>
    /// Friendship is looked up from the caller's side, and a guest counts too, as is_guest isn't
    /// checked. Without such a row the inner join is empty, MIN yields NULL and Account stays null.
    /// </summary>
    private static Other? FindOther(Call call, string id) => call.Session.First(
        $"""
        SELECT name, avatar, EXISTS (SELECT 1 FROM friends WHERE player = {call.Player} AND friend = {id}), (
            SELECT MIN(external)
            FROM identities JOIN friends ON friends.player = {call.Player} AND friend = identities.player
            WHERE provider = {Identities.k_network} AND identities.player = {id})
        FROM players
        WHERE id = {id}
        """,
        row => new Other(id, row.GetString(0), row.GetInt64(1), row.GetBoolean(2), row.IsDBNull(3) ? null : row.GetString(3)));
}
