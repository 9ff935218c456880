using System.Security.Cryptography;
using System.Text.Json.Nodes;
using BobbleRally.Backend.Storage;

namespace BobbleRally.Backend.Accounts;

internal static class Players
{
    // Without letters and digits that are mistaken for one another when they are read aloud or from a screen.
    private const string k_codeLetters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";
    private const int k_codeLength = 8;
    private const long k_awayAfter = 5 * 60 * 1000;     // milliseconds

    public static string Create(Call call, string? name)
    {
        if (call.Line.Allowance?.TakePlayer() == false) throw new Refusal("So many new players come from this address that others have to wait.");
        string player = Secrets.Random(), free = Names.Free(call.Session, name);
        call.Session.Run(
            $"""
            INSERT INTO players (id, name, friend_code, created, seen)
            VALUES ({player}, {free}, {FreeFriendCode(call)}, {call.Now}, {call.Now})
            """);
        return player;
    }

    /// <summary>Who asks.</summary>
    public static string Current(Call call) => CurrentOrNull(call) ?? throw Unknown();

    /// <returns>Null before the first log-in, and when the player has been forgotten since.</returns>
    public static string? CurrentOrNull(Call call) =>
        call.Line.Player is { } player && call.Session.Any($"SELECT 1 FROM players WHERE id = {player}") ? player : null;

    /// <summary>Answers a log-in.</summary>
    public static JsonObject Welcome(Call call, string player, bool isNew)
    {
        call.Player = player;
        Hold(call, player);
        return new() { [PlayerField.k_userId] = player, [LogInField.k_newPlayer] = isNew };
    }

    /// <summary>Gives the player the name from the social network. A player who has it already, perhaps with a number behind it, keeps that.</summary>
    public static void Rename(Call call, string player, string wanted)
    {
        string name = Names.Clean(wanted), now = call.Session.Text($"SELECT name FROM players WHERE id = {player}") ?? "";
        if (name == "" || now == name || now.StartsWith(name + " ", StringComparison.Ordinal) && now[(name.Length + 1)..].All(char.IsAsciiDigit)) return;
        call.Session.Run($"UPDATE players SET name = {Names.Free(call.Session, name)} WHERE id = {player}");
    }

    /// <summary>The player's account. Coins and vehicles are in the saved game, so there is little in it.</summary>
    public static JsonObject Describe(Call call) => new()
    {
        [PlayerField.k_userId] = call.Player,
        [PlayerField.k_displayName] = call.Session.Text($"SELECT name FROM players WHERE id = {call.Player}"),
        [PlayerField.k_achievements] = new JsonArray(),
        [AccountField.k_virtualGoods] = new JsonObject(),
    };

    /// <summary>Whether a player who was last seen then still counts as online.</summary>
    public static bool IsHere(Call call, long seen) => seen > call.Now - k_awayAfter;

    /// <summary>Other requests that change something of this player wait until this one is done.</summary>
    public static void Hold(Call call, string player)
    {
        // This one may have waited while the player was being removed.
        if (call.Session.Run($"UPDATE players SET seen = {call.Now} WHERE id = {player}") == 0) throw Unknown();
    }

    /// <summary>The same for a player who doesn't ask himself, and so isn't seen.</summary>
    /// <returns>Whether there is such a player.</returns>
    public static bool HoldOther(Session session, string player) => session.Run($"UPDATE players SET seen = seen WHERE id = {player}") > 0;

    private static Refusal Unknown() => new("Nobody is logged in on this line.", RefusalCode.k_unknownPlayer);

    private static string FreeFriendCode(Call call)
    {
        string code;
        do code = RandomNumberGenerator.GetString(k_codeLetters, k_codeLength);
        while (call.Session.Any($"SELECT 1 FROM players WHERE friend_code = {code}"));
        return code;
    }
}
