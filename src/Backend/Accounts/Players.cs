using System.Security.Cryptography;
using System.Text.Json.Nodes;

namespace BobbleRally.Backend.Accounts;

internal static class Players
{
    // Without those that are mistaken for one another when read aloud or from a screen.
    private const string k_codeLetters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";
    private const int k_codeLength = 8;
    private const long k_awayAfter = 5 * 60 * 1000;     // milliseconds

    public static string Create(Call call, string? name)
    {
        if (call.Allowance?.TakePlayer() == false) throw new Refusal("So many new players come from this address that others have to wait.");
        string player = Secrets.Random(), free = Names.Free(call.Session, name);
        call.Session.Run(
            $"""
            INSERT INTO players (id, name, friend_code, created, seen)
            VALUES ({player}, {free}, {FreeFriendCode(call)}, {call.Now}, {call.Now})
            """);
        return player;
    }

    /// <summary>Answers a log-in.</summary>
    public static JsonObject Welcome(Call call, string player, bool isNew)
    {
        call.Player = player;
        Hold(call, player);
        return new() { [PlayerField.k_userId] = player, [LogInField.k_newPlayer] = isNew, [MessageField.k_secret] = Secrets.Give(call, player) };
    }

    /// <summary>As friends know him elsewhere. Who is called so already keeps the name that he has, with its number.</summary>
    public static void Rename(Call call, string player, string wanted)
    {
        string name = Names.Clean(wanted), now = call.Session.Text($"SELECT name FROM players WHERE id = {player}") ?? "";
        if (name == "" || now == name || now.StartsWith(name + " ", StringComparison.Ordinal) && now[(name.Length + 1)..].All(char.IsAsciiDigit)) return;
        call.Session.Run($"UPDATE players SET name = {Names.Free(call.Session, name)} WHERE id = {player}");
    }

    /// <summary>What the player has here. Coins and vehicles are in his saved game, so there is little.</summary>
    public static JsonObject Describe(Call call) => new()
    {
        [PlayerField.k_userId] = call.Player,
        [PlayerField.k_displayName] = call.Session.Text($"SELECT name FROM players WHERE id = {call.Player}"),
        [PlayerField.k_achievements] = new JsonArray(),
        [AccountField.k_virtualGoods] = new JsonObject(),
    };

    /// <summary>Has done something in the last minutes.</summary>
    public static bool IsHere(Call call, long seen) => seen > call.Now - k_awayAfter;

    /// <summary>Others who want to change something of this player wait until this request is done.</summary>
    public static void Hold(Call call, string player) => call.Session.Run($"UPDATE players SET seen = {call.Now} WHERE id = {player}");

    private static string FreeFriendCode(Call call)
    {
        string code;
        do code = RandomNumberGenerator.GetString(k_codeLetters, k_codeLength);
        while (call.Session.Any($"SELECT 1 FROM players WHERE friend_code = {code}"));
        return code;
    }
}
