/*
 * Answers a game's request for a stage's leaderboard, among everybody or only among the player's
 * friends. Get has AmongAll or AmongFriends fetch the candidates, cuts the window to show out of
 * them and numbers its rows. Both lists run from the best row down, with equal scores ordered by
 * player, and the window, the places and the ghost that Next picks all rely on that order.
 */
using System.Data.Common;
using System.Text.Json.Nodes;
using BobbleRally.Backend.Accounts;

namespace BobbleRally.Backend.Events;

/// <summary>The rows of a stage's board around the player, or its best ones when the player hasn't raced there.</summary>
internal static class Boards
{
    private const int k_mostRows = 50;

    /// <summary>
    /// Only AmongFriends fills in Account and IsGuest. In rows from AmongAll they stay null and
    /// false, so Next treats nobody there as a guest.
    /// </summary>
    private sealed record Row(string Player, string Name, long Avatar, long Score, long Distance, double Seconds, long Vehicle, long Prestige, bool HasGhost)
    {
        /// <summary>The player's account in the social network. Only friends see it.</summary>
        public string? Account { get; init; }

        /// <summary>See <see cref="Friends"/>.</summary>
        public bool IsGuest { get; init; }
    }

    public static JsonObject Get(Call call)
    {
        string stage = Runs.Stage(call);
        int size = call.Arguments.Int(BoardField.k_scopeSize, 1, k_mostRows);
        bool isAmongFriends = call.Arguments.TextOrNull(BoardField.k_scope) == BoardField.k_social;
        var rows = isAmongFriends ? AmongFriends(call, stage, size) : AmongAll(call, stage, size);
        int own = rows.FindIndex(row => row.Player == call.Player);
        // Puts the player in the middle, then pushes the window back inside the list. With size
        // 10, 10 rows above and 3 from the player down, own is 10 and 5 is cut to 3, so rows 3 to
        // 12 are shown. Without a row of the player, own is -1 and the window starts at the top.
        int first = Math.Clamp(own - size / 2, 0, Math.Max(rows.Count - size, 0));
        // Friends are all in the list, so its first row has place 1. The other list may begin
        // anywhere on the board, so the place of its first row is looked up and the rest count on
        // from there.
        int place = isAmongFriends || rows.Count == 0 ? 1 : Standings.Place(call.Session, stage, rows[0].Player, rows[0].Score);
        var shown = rows.Skip(first).Take(size).Select((row, i) => Describe(row, place + first + i));
        return new()
        {
            [BoardField.k_leaderboardData] = new JsonObject
            {
                [BoardField.k_playerId] = call.Player,
                [BoardField.k_entries] = new JsonArray([.. shown]),
                [BoardField.k_replays] = Next(rows, own),
            },
        };
    }

    // Up to a full board on each side of the player: at the top or the bottom of all, one side has fewer.
    private static List<Row> AmongAll(Call call, string stage, int size)
    {
        long own = call.Session.First($"SELECT score FROM runs WHERE stage = {stage} AND player = {call.Player}", row => row.GetInt64(0));
        // Ascending order makes the limit keep the nearest rows above, not the best of the board;
        // they are turned round afterwards. Comparing score and player together keeps ties from
        // being missed or listed twice across the two queries.
        var above = own == 0 ? [] : call.Session.All(
            $"""
            SELECT id, name, avatar, score, distance, seconds, vehicle, prestige, ghost IS NOT NULL
            FROM runs JOIN players ON id = player
            WHERE stage = {stage} AND (score, player) > ({own}, {call.Player})
            ORDER BY score, player
            LIMIT {size}
            """,
            Read);
        above.Reverse();
        // 0 means no run, and the highest bound then lets the second query start at the top.
        long from = own == 0 ? long.MaxValue : own;
        var rest = call.Session.All(
            $"""
            SELECT id, name, avatar, score, distance, seconds, vehicle, prestige, ghost IS NOT NULL
            FROM runs JOIN players ON id = player
            WHERE stage = {stage} AND (score, player) <= ({from}, {call.Player})
            ORDER BY score DESC, player DESC
            LIMIT {size}
            """,
            Read);
        return [.. above, .. rest];
    }

    private static List<Row> AmongFriends(Call call, string stage, int size)
    {
        var rows = call.Session.All(
            $"""
            SELECT id, name, avatar, score, distance, seconds, vehicle, prestige, ghost IS NOT NULL,
                (SELECT MIN(external) FROM identities WHERE provider = {Identities.k_network} AND identities.player = runs.player),
                EXISTS (SELECT 1 FROM friends WHERE friends.player = {call.Player} AND friend = id AND is_guest = 1)
            FROM runs JOIN players ON id = player
            WHERE stage = {stage} AND (player = {call.Player} OR player IN (SELECT friend FROM friends WHERE friends.player = {call.Player}))
            ORDER BY score DESC, player DESC
            """,
            row => Read(row) with { Account = row.IsDBNull(9) ? null : row.GetString(9), IsGuest = row.GetBoolean(10) });
        // Guests only get the rows that friends leave free.
        int free = size - rows.Count(row => !row.IsGuest);
        // The count only goes down at guests, and the best come first: with size 10 and 7 others,
        // the top three guests stay.
        rows.RemoveAll(row => row.IsGuest && free-- <= 0);
        return rows;
    }

    // The friend just ahead of the player: this ghost drives along in the next race. A guest does only when there is no friend.
    private static JsonObject Next(List<Row> rows, int own)
    {
        var ahead = rows[..Math.Max(own, 0)];
        // When the chosen row has no ghost, nobody further ahead replaces it.
        return (ahead.FindLast(row => !row.IsGuest) ?? ahead.LastOrDefault()) is { HasGhost: true } next ? new() { [BoardField.k_social] = next.Player } : [];
    }

    /// <summary>
    /// Reads by position, so all three queries must begin with these nine columns in this order.
    /// </summary>
    private static Row Read(DbDataReader row) => new(
        row.GetString(0),
        row.GetString(1),
        row.GetInt64(2),
        row.GetInt64(3),
        row.GetInt64(4),
        row.GetDouble(5),
        row.GetInt64(6),
        row.GetInt64(7),
        row.GetBoolean(8));

    private static JsonObject Describe(Row row, int place) => Identities.Name(row.Account, new()
    {
        [BoardField.k_rank] = place,
        [PlayerField.k_userId] = row.Player,
        [BoardField.k_userName] = row.Name,
        [PlayerField.k_avatarId] = row.Avatar,
        [RunField.k_distanceCovered] = row.Distance,
        [RunField.k_timeTaken] = row.Seconds,
        [RunField.k_vehicleId] = row.Vehicle,
        [RunField.k_prestigeValue] = row.Prestige,
    });
}
