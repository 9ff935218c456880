namespace BobbleRally.Backend.Storage;

/// <summary>Where the service keeps everything. Statements are written so that both SQLite and PostgreSQL understand them.</summary>
public abstract class Database : IAsyncDisposable
{
    /// <summary>News for a player. Hosts pass them on to the player's game.</summary>
    public event Action<Push>? Pushed;

    /// <summary>Does the work as a whole or not at all. When the task has ended, it outlives the process.</summary>
    public abstract Task<T> Run<T>(Func<Session, T> work);

    /// <summary>For work that changes nothing. It sees all that has been answered before, as it is in one moment.</summary>
    public abstract Task<T> Ask<T>(Func<Session, T> question);

    /// <returns>How large it is, in bytes.</returns>
    public abstract Task<long> Measure();

    public Task Run(Action<Session> work) => Run(session => { work(session); return true; });

    public abstract ValueTask DisposeAsync();

    protected void Deliver(IEnumerable<Push> pushes)
    {
        foreach (var push in pushes) Pushed?.Invoke(push);
    }
}
