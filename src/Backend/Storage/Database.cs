using System.Security.Cryptography;

namespace BobbleRally.Backend.Storage;

/// <summary>Where the service keeps everything. Statements are written so that both SQLite and PostgreSQL understand them.</summary>
public abstract class Database : IAsyncDisposable
{
    private const int k_trial = 64 * 1024;

    /// <summary>News for a player. Hosts pass them on to the player's game.</summary>
    public event Action<Push>? Pushed;

    /// <summary>Does the work as a whole or not at all. When the task has ended, it outlives the process.</summary>
    public abstract Task<T> Run<T>(Func<Session, T> work);

    /// <summary>For work that changes nothing. It sees all that has been answered before, as it is in one moment.</summary>
    public abstract Task<T> Ask<T>(Func<Session, T> question);

    /// <summary>
    /// Saves as much as a player who has played for long. If that works, players can save, too. A database that can only be read, because there
    /// is no room, looks well as long as nothing is written.
    /// </summary>
    public Task TryToSave() => Run(session =>
    {
        byte[] bytes = RandomNumberGenerator.GetBytes(k_trial);     // nothing could make them shorter
        session.Run($"INSERT INTO trials (number, bytes) VALUES (1, {bytes}) ON CONFLICT (number) DO UPDATE SET bytes = excluded.bytes");
    });

    /// <returns>How large it is, in bytes.</returns>
    public abstract Task<long> Measure();

    public Task Run(Action<Session> work) => Run(session => { work(session); return true; });

    public abstract ValueTask DisposeAsync();

    protected void Deliver(IEnumerable<Push> pushes)
    {
        foreach (var push in pushes) Pushed?.Invoke(push);
    }
}
