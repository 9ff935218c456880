using BobbleRally.Backend.Accounts;
using BobbleRally.Backend.Duels;
using BobbleRally.Backend.Storage;

namespace BobbleRally.Backend.Events;

/// <summary>Recorded runs, as games send them. The service keeps only those that players may race against.</summary>
internal static class Ghosts
{
    public const int k_longest = 128 * 1024;        // bytes

    private const long k_patience = 10 * 60 * 1000;     // milliseconds

    private sealed record Wanted(string Player, string Stage, long Score);

    /// <summary>Gives the address where the game may leave the ghost of a run, once and soon.</summary>
    public static string Ask(Call call, string stage, long score)
    {
        string token = Secrets.Random();
        call.Session.Run($"DELETE FROM uploads WHERE until < {call.Now}");
        call.Session.Run($"DELETE FROM uploads WHERE player = {call.Player} AND stage = {stage}");
        call.Session.Run(
            $"""
            INSERT INTO uploads (token, player, stage, score, until)
            VALUES ({token}, {call.Player}, {stage}, {score}, {call.Now + k_patience})
            """);
        return call.AddressOf("uploads/" + token);
    }

    public static string AddressOf(Call call, string ghost) => call.AddressOf("ghosts/" + ghost);

    public static void Take(Session session, TimeProvider clock, string token, byte[] ghost)
    {
        long now = clock.GetUtcNow().ToUnixTimeMilliseconds();
        var wanted = session.First(
            $"SELECT player, stage, score FROM uploads WHERE token = {token} AND until >= {now}",
            row => new Wanted(row.GetString(0), row.GetString(1), row.GetInt64(2)));
        if (ghost.Length is 0 or > k_longest || DuelTable.TakeGhost(session, token, ghost) || wanted == null) return;
        session.Run($"DELETE FROM uploads WHERE token = {token}");
        string id = Secrets.Random();
        // Meanwhile the player may have driven a better run, which has a ghost of its own.
        int runs = session.Run(
            $"UPDATE runs SET ghost = {id} WHERE stage = {wanted.Stage} AND player = {wanted.Player} AND score = {wanted.Score} AND ghost IS NULL");
        if (runs == 1) session.Run($"INSERT INTO ghosts (id, bytes) VALUES ({id}, {ghost})");
    }

    public static byte[]? Find(Session session, string id) =>
        session.First($"SELECT bytes FROM ghosts WHERE id = {id}", row => (byte[])row.GetValue(0));
}
