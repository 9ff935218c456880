using BobbleRally.Backend.Storage;

namespace BobbleRally.Backend.Accounts;

/// <summary>
/// Players who have logged in and then never played: by mistake, or to fill the database. After a month they are forgotten, unless somebody has
/// asked for them.
/// </summary>
internal static class Strangers
{
    private const long k_memory = 30L * 24 * 60 * 60 * 1000;        // milliseconds
    private const int k_mostAtOnce = 1000;                          // other requests wait while they are forgotten

    /// <summary>Some of them. Among a million players the search takes seconds, but other requests needn't wait for it.</summary>
    public static List<string> Find(Session session, long now) => session.All(
        $"""
        SELECT id
        FROM players
        WHERE seen < {now - k_memory}
            AND NOT EXISTS (SELECT 1 FROM profiles WHERE player = id)
            AND NOT EXISTS (SELECT 1 FROM runs WHERE player = id)
            AND NOT EXISTS (SELECT 1 FROM friends WHERE friend = id AND is_guest = 0)
            AND NOT EXISTS (SELECT 1 FROM identities WHERE player = id AND provider <> {Devices.k_provider})
        LIMIT {k_mostAtOnce}
        """,
        row => row.GetString(0));

    /// <summary>Leaves out players who have come back since they were found.</summary>
    public static void Forget(Session session, IEnumerable<string> strangers, long now)
    {
        foreach (string player in strangers)
            if (session.Run($"UPDATE players SET seen = 0 WHERE id = {player} AND seen < {now - k_memory}") > 0) Removal.Forget(session, player);
    }
}
