using System.Text.Json.Nodes;
using BobbleRally.Backend.Accounts;
using BobbleRally.Backend.Duels;

namespace BobbleRally.Backend.Events;

/// <summary>A duel as one of its players sees it.</summary>
internal static class ChallengeRecord
{
    /// <param name="Account">In the social network, for friends only.</param>
    private sealed record Other(string Id, string Name, long Avatar, bool IsFriend, string? Account);

    public static JsonObject Describe(Call call, Duel duel)
    {
        var state = duel.StateOf(call.Player);
        long round = ShownRound(duel, state);
        var own = DuelTable.FindLeg(call.Session, duel, round, call.Player);
        var other = duel.Other(call.Player) is { } id ? FindOther(call, id) : null;
        bool isDriving = state is DuelState.Create or DuelState.Respond;
        var rival = state is DuelState.Respond or DuelState.Replay ? DuelTable.FindLeg(call.Session, duel, round, duel.Other(call.Player)!).Run : null;
        var fresh = new Leg(round, call.Player);
        // Who has won goes on: he can't win the same round again.
        bool isWon = state == DuelState.Respond && call.Rounds.IsWon(duel, own);
        return new()
        {
            ["challengeId"] = duel.Id,
            ["state"] = state.ToString(),
            ["track"] = duel.Stage,
            ["round"] = round,
            ["opponentName"] = other?.Name ?? "",
            ["opponentId"] = other?.Id ?? "",
            ["fbid"] = other?.Account ?? "",
            ["gpid"] = "",
            ["avatarId"] = other?.Avatar ?? 0,
            ["isFriend"] = other?.IsFriend == true,
            ["wins"] = duel.WinsOf(call.Player),
            ["losses"] = duel.WinsOf(duel.Other(call.Player)),
            ["retriesAvailable"] = isWon ? 0 : (isDriving ? own : fresh).Retries,
            ["attempts"] = (isDriving ? own : fresh).Attempts,
            ["opponentPerformance"] = Describe(rival),
            ["yourPerformance"] = Describe(own.Run),
        };
    }

    /// <summary>Who watches is still in the round before.</summary>
    public static long ShownRound(Duel duel, DuelState state) => state == DuelState.Replay ? duel.Round - 1 : duel.Round;

    private static JsonObject Describe(DuelRun? run) => new()
    {
        ["vehicleId"] = run?.Vehicle ?? 0,
        ["prestigeValue"] = run?.Prestige ?? 0,
        ["timeTaken"] = run?.Seconds ?? 0,
        ["distanceCovered"] = run?.Distance ?? 0,
    };

    private static Other? FindOther(Call call, string id) => call.Session.First(
        $"SELECT name, avatar, is_house = 1 OR EXISTS (SELECT 1 FROM friends WHERE player = {call.Player} AND friend = {id}), (SELECT MIN(external) FROM identities JOIN friends ON friends.player = {call.Player} AND friend = identities.player WHERE provider = {Identities.k_network} AND identities.player = {id}) FROM players WHERE id = {id}",
        row => new Other(id, row.GetString(0), row.GetInt64(1), row.GetBoolean(2), row.IsDBNull(3) ? null : row.GetString(3)));
}
