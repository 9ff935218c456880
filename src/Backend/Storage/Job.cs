/*
 * Carries work to whoever runs it and the outcome back: Do only notes result or error, and Finish
 * hands it to the waiting Task, so a commit can come in between.
 */
namespace BobbleRally.Backend.Storage;

/// <summary>Work in the database, whose caller waits for the end of it.</summary>
internal abstract class Job
{
    public IReadOnlyList<Push> Pushes { get; protected set; } = [];

    /// <returns>Whether it has worked.</returns>
    public abstract bool Do(Session session);

    /// <summary>Lets the caller go on.</summary>
    public abstract void Finish();

    public abstract void Fail(Exception error);
}

internal sealed class Job<T>(Func<Session, T> work) : Job
{
    /// <summary>
    /// Without this option, the caller's next steps could run inside of Finish and hold up its
    /// thread.
    /// </summary>
    private readonly TaskCompletionSource<T> m_end = new(TaskCreationOptions.RunContinuationsAsynchronously);
    private T m_result = default!;
    private Exception? m_error;

    public Task<T> Task => m_end.Task;

    public override bool Do(Session session)
    {
        try { m_result = work(session); }
        catch (Exception error) { m_error = error; }
        // Taken after a failure too, but then dropped: Pushes stays empty.
        var pushes = session.TakePushes();
        if (m_error == null) Pushes = pushes;
        return m_error == null;
    }

    public override void Finish()
    {
        if (m_error == null) m_end.SetResult(m_result);
        else m_end.SetException(m_error);
    }

    /// <summary>
    /// Does nothing when the task has already ended, where SetException would throw.
    /// </summary>
    public override void Fail(Exception error) => m_end.TrySetException(error);
}
