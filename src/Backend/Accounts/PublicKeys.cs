using BobbleRally.Backend.Storage;

namespace BobbleRally.Backend.Accounts;

/// <summary>
/// The table of identities held the secret of each machine. With a copy of it, anybody could log in as anybody. What the service needs today
/// follows from it: so no player has to tell the secret again, however long he has been away.
/// </summary>
internal static class PublicKeys
{
    /// <summary>Writes a new table. The old one goes as a whole, as single rows would leave their traces in the file.</summary>
    public static void Replace(Session session)
    {
        var identities = session.All($"SELECT provider, external, player FROM identities_with_secrets",
            row => (Provider: row.GetString(0), External: row.GetString(1), Player: row.GetString(2)));
        foreach (var (provider, external, player) in identities.AsParallel().AsOrdered()
            .Select(identity => identity.Provider == Devices.k_provider ? identity with { External = Hide(identity.External) } : identity))
            session.Run($"INSERT INTO identities (provider, external, player) VALUES ({provider}, {external}, {player})");
        session.Run($"DROP TABLE identities_with_secrets");
        session.Run($"CREATE INDEX identities_of_player ON identities (player)");
    }

    // The machine's id, which may be empty, and its secret.
    private static string Hide(string external)
    {
        int end = external.IndexOf(':') + 1;
        using var identity = new DeviceIdentity(external[end..]);
        return external[..end] + identity.PublicKey;
    }
}
