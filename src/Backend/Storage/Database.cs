namespace BobbleRally.Backend.Storage;

/// <summary>Where everything lasts. Statements are written so that both kinds of it understand them.</summary>
public abstract class Database : IAsyncDisposable
{
    /// <summary>For whoever holds the connections to players.</summary>
    public event Action<Push>? Pushed;

    /// <summary>Does the work as a whole or not at all. When the task has ended, it outlives the process.</summary>
    public abstract Task<T> Run<T>(Func<Session, T> work);

    /// <summary>For work that changes nothing. It sees all that has been answered before.</summary>
    public virtual Task<T> Ask<T>(Func<Session, T> question) => Run(question);

    public Task Run(Action<Session> work) => Run(session => { work(session); return true; });

    public abstract ValueTask DisposeAsync();

    protected void Deliver(IEnumerable<Push> pushes)
    {
        foreach (var push in pushes) Pushed?.Invoke(push);
    }
}
