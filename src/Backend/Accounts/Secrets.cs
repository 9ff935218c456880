using System.Security.Cryptography;
using System.Text;
using BobbleRally.Backend.Storage;

namespace BobbleRally.Backend.Accounts;

/// <summary>What only the player's own devices know. Each log-in gives a new one, and every other request carries it.</summary>
internal static class Secrets
{
    // More devices than anybody plays on. Each forgotten log-in would stay for good otherwise.
    private const int k_mostOfPlayer = 10;

    public static string Random() => Convert.ToHexString(RandomNumberGenerator.GetBytes(16)).ToLowerInvariant();

    public static string Give(Call call, string player)
    {
        string secret = Random();
        // The newest always stays, even when the clock has been set back since the others were given.
        long seen = Math.Max(call.Now, call.Session.Sum($"SELECT MAX(seen) FROM secrets WHERE player = {player}") + 1);
        call.Session.Run($"INSERT INTO secrets (hash, player, seen) VALUES ({Hash(secret)}, {player}, {seen})");
        call.Session.Run(
            $"""
            DELETE FROM secrets
            WHERE player = {player}
                AND hash NOT IN (SELECT hash FROM secrets WHERE player = {player} ORDER BY seen DESC, hash LIMIT {k_mostOfPlayer})
            """);
        return secret;
    }

    public static string Owner(Call call) => OwnerOrNull(call) ?? throw new Refusal("Nobody is logged in with this secret.", RefusalCode.k_unknownPlayer);

    public static string? OwnerOrNull(Call call) => call.Arguments.TextOrNull(MessageField.k_secret) is { } secret ? OwnerOf(call.Session, secret) : null;

    private static string? OwnerOf(Session session, string secret) => session.Text($"SELECT player FROM secrets WHERE hash = {Hash(secret)}");

    // Who reads the database, or a copy of it, can't play as anybody.
    private static string Hash(string secret) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));
}
