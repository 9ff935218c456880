using System.Text.Json.Nodes;
using BobbleRally.Backend.Accounts;

namespace BobbleRally.Backend.Events;

/// <summary>Players become friends by a code that one tells the other. Friendship is always mutual.</summary>
internal static class Friends
{
    private const int k_most = 500;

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
        if (friend == null || friend.Id == call.Player) return new() { [Outcome.k_result] = Outcome.k_unknown };
        if (!Join(call, call.Player, friend.Id)) return new() { [Outcome.k_result] = Outcome.k_full };
        var info = new JsonObject { [PlayerField.k_avatarId] = friend.Avatar, [PlayerField.k_displayName] = friend.Name };
        return new() { [Outcome.k_result] = Outcome.k_success, [PlayerField.k_friendInfo] = Identities.Name(friend.Account, info) };
    }

    public static JsonObject List(Call call)
    {
        var friends = call.Session.All(
            $"SELECT id, name, seen FROM friends JOIN players ON id = friend WHERE player = {call.Player} ORDER BY name",
            row => new JsonObject
            {
                [PlayerField.k_id] = row.GetString(0),
                [PlayerField.k_displayName] = row.GetString(1),
                [PlayerField.k_online] = Players.IsHere(call, row.GetInt64(2)),
            });
        return new() { [AccountField.k_friends] = new JsonArray([.. friends]) };
    }

    /// <returns>False when one of the two has too many friends already.</returns>
    public static bool Join(Call call, string player, string friend)
    {
        if (HasMost(call, player) || HasMost(call, friend)) return false;
        Add(call, player, friend);
        Add(call, friend, player);
        return true;
    }

    private static bool HasMost(Call call, string player) => call.Session.Sum($"SELECT COUNT(*) FROM friends WHERE player = {player}") >= k_most;

    private static void Add(Call call, string player, string friend) =>
        call.Session.Run($"INSERT INTO friends (player, friend) VALUES ({player}, {friend}) ON CONFLICT DO NOTHING");
}
