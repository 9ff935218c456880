using System.Text.Json.Nodes;
using BobbleRally.Backend.Accounts;
using BobbleRally.Backend.Duels;

namespace BobbleRally.Backend.Events;

/// <summary>
/// Players become friends by a code that one tells the other. It is mutual at once, but codes get around: whom the player hasn't asked for
/// himself is his guest. Guests never take the place of friends, and the newest of them takes that of another guest. One who is sent away stays
/// away until the player asks for him.
/// </summary>
internal static class Friends
{
    private const int k_most = 500;

    // Those who have a duel with the player come on top.
    private const int k_mostGuests = 30;

    private sealed record Friend(string Id, string Name, long Avatar, string? Account);

    public static JsonObject Add(Call call)
    {
        string code = call.Arguments.Text(PlayerField.k_friendCode).ToUpperInvariant();
        var friend = call.Session.First(
            $"""
            SELECT id, name, avatar, (SELECT MIN(external) FROM identities WHERE provider = {Identities.k_network} AND player = id)
            FROM players
            WHERE friend_code = {code}
            """,
            row => new Friend(row.GetString(0), row.GetString(1), row.GetInt64(2), row.IsDBNull(3) ? null : row.GetString(3)));
        if (friend == null || friend.Id == call.Player || !Players.HoldOther(call.Session, friend.Id) || IsSentAway(call, call.Player, by: friend.Id))
            return new() { [Outcome.k_result] = Outcome.k_unknown };
        if (!Has(call, call.Player, friend.Id) && HasMost(call, call.Player)) return new() { [Outcome.k_result] = Outcome.k_full };
        AskFor(call, friend.Id);
        Visit(call, friend.Id);
        var info = new JsonObject { [PlayerField.k_avatarId] = friend.Avatar, [PlayerField.k_displayName] = friend.Name };
        return new() { [Outcome.k_result] = Outcome.k_success, [PlayerField.k_friendInfo] = Identities.Name(friend.Account, info) };
    }

    public static JsonObject List(Call call)
    {
        var friends = call.Session.All(
            $"SELECT id, name, seen FROM friends JOIN players ON id = friend WHERE player = {call.Player} ORDER BY is_guest, name",
            row => new JsonObject
            {
                [PlayerField.k_id] = row.GetString(0),
                [PlayerField.k_displayName] = row.GetString(1),
                [PlayerField.k_online] = Players.IsHere(call, row.GetInt64(2)),
            });
        return new() { [AccountField.k_friends] = new JsonArray([.. friends]) };
    }

    /// <summary>Two who are friends elsewhere. Nothing happens when one of them has too many friends already.</summary>
    public static void Join(Call call, string player, string friend)
    {
        if (HasMost(call, player) || HasMost(call, friend)) return;
        Add(call, player, friend, isGuest: 0);
        Add(call, friend, player, isGuest: 0);
    }

    /// <summary>The player wants to have to do with somebody, whatever there was before.</summary>
    public static void AskFor(Call call, string friend)
    {
        call.Session.Run($"DELETE FROM sent_away WHERE player = {call.Player} AND guest = {friend}");
        Add(call, call.Player, friend, isGuest: 0);
        call.Session.Run($"UPDATE friends SET is_guest = 0 WHERE player = {call.Player} AND friend = {friend}");
    }

    /// <summary>Whether the player has asked for this friend.</summary>
    public static bool Has(Call call, string player, string friend) =>
        call.Session.Any($"SELECT 1 FROM friends WHERE player = {player} AND friend = {friend} AND is_guest = 0");

    public static bool IsGuest(Call call, string guest, string of) =>
        call.Session.Any($"SELECT 1 FROM friends WHERE player = {of} AND friend = {guest} AND is_guest = 1");

    /// <summary>The player doesn't want to have to do with this guest.</summary>
    public static void SendAway(Call call, string guest)
    {
        call.Session.Run($"DELETE FROM friends WHERE (player = {call.Player} AND friend = {guest}) OR (player = {guest} AND friend = {call.Player})");
        call.Session.Run($"INSERT INTO sent_away (player, guest) VALUES ({call.Player}, {guest}) ON CONFLICT DO NOTHING");
    }

    /// <summary>
    /// The player becomes a guest of this one, unless they know each other. Who has been away longest loses his place by it, if there is no duel
    /// that keeps it for him.
    /// </summary>
    public static void Visit(Call call, string host)
    {
        if (Add(call, host, call.Player, isGuest: 1) == 0) return;
        var rivals = DuelTable.Of(call.Session, host).ConvertAll(duel => duel.Other(host)!);
        var idle = call.Session.All(
            $"SELECT friend FROM friends JOIN players ON id = friend WHERE player = {host} AND is_guest = 1 AND friend <> {call.Player} ORDER BY seen DESC",
            row => row.GetString(0));
        foreach (string guest in idle.Except(rivals).Skip(k_mostGuests - 1))
            call.Session.Run($"DELETE FROM friends WHERE player = {host} AND friend = {guest}");
    }

    private static bool IsSentAway(Call call, string guest, string by) =>
        call.Session.Any($"SELECT 1 FROM sent_away WHERE player = {by} AND guest = {guest}");

    private static bool HasMost(Call call, string player) =>
        call.Session.Sum($"SELECT COUNT(*) FROM friends WHERE player = {player} AND is_guest = 0") >= k_most;

    private static int Add(Call call, string player, string friend, int isGuest) =>
        call.Session.Run($"INSERT INTO friends (player, friend, is_guest) VALUES ({player}, {friend}, {isGuest}) ON CONFLICT DO NOTHING");
}
