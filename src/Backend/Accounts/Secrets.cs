using System.Security.Cryptography;
using System.Text;
using BobbleRally.Backend.Storage;

namespace BobbleRally.Backend.Accounts;

/// <summary>By a secret the service knows who asks. Each log-in gives the device a new one, and every other request carries it.</summary>
internal static class Secrets
{
    // More devices than a player has. Without a limit, the secret of every log-in would stay for good.
    private const int k_mostOfPlayer = 10;

    public static string Random() => Convert.ToHexString(RandomNumberGenerator.GetBytes(16)).ToLowerInvariant();

    public static string Give(Call call, string player)
    {
        string secret = Random();
        // Each counts as newer than all before it, even when the clock has been set back: the new one must not be thrown out below.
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

    // The database keeps only this. A thief who reads it, or a copy of it, can't log in with it.
    private static string Hash(string secret) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));
}
