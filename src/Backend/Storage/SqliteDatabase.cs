using System.Collections.Concurrent;
using Microsoft.Data.Sqlite;

namespace BobbleRally.Backend.Storage;

/// <summary>
/// One file. It has room for a single writer at a time, so one thread does all work; whatever waits meanwhile shares the next
/// transaction, and with it the only slow step, which is writing to the disk.
/// </summary>
public sealed class SqliteDatabase : Database
{
    private const int k_mostAtOnce = 200;

    private readonly string m_path;
    private readonly BlockingCollection<Job> m_jobs = [];
    private readonly Thread m_worker;

    /// <param name="path">Of the file, which is made when there is none.</param>
    public SqliteDatabase(string path)
    {
        m_path = path;
        m_worker = new Thread(Work) { Name = "Database", IsBackground = true };
        m_worker.Start();
    }

    public override Task<T> Run<T>(Func<Session, T> work)
    {
        var job = new Job<T>(work);
        try { m_jobs.Add(job); }
        catch (InvalidOperationException) { job.Fail(new ObjectDisposedException(nameof(SqliteDatabase))); }
        return job.Task;
    }

    public override ValueTask DisposeAsync()
    {
        m_jobs.CompleteAdding();
        m_worker.Join();
        return ValueTask.CompletedTask;
    }

    private void Work()
    {
        (SqliteConnection Connection, Session Session)? open = null;
        var batch = new List<Job>();
        foreach (var first in m_jobs.GetConsumingEnumerable())
        {
            batch.Clear();
            batch.Add(first);
            while (batch.Count < k_mostAtOnce && m_jobs.TryTake(out var next)) batch.Add(next);
            try
            {
                var (connection, session) = open ??= Open();
                DoTogether(connection, session, batch);
            }
            catch (Exception error)
            {
                // Nobody knows in which state it is now. The next work opens it anew.
                open?.Connection.Dispose();
                open = null;
                foreach (var job in batch) job.Fail(error);
            }
        }
        open?.Connection.Dispose();
    }

    private void DoTogether(SqliteConnection connection, Session session, List<Job> batch)
    {
        using (var transaction = connection.BeginTransaction())
        {
            session.Transaction = transaction;
            foreach (var job in batch) Do(transaction, session, job);
            transaction.Commit();
        }
        foreach (var job in batch) job.Finish();
        foreach (var job in batch) Deliver(job.Pushes);
    }

    // One that fails leaves nothing behind, and the others stay.
    private static void Do(SqliteTransaction transaction, Session session, Job job)
    {
        const string start = "job";
        transaction.Save(start);
        if (job.Do(session)) transaction.Release(start);
        else transaction.Rollback(start);
    }

    private (SqliteConnection Connection, Session Session) Open()
    {
        var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = m_path, Pooling = false }.ToString());
        connection.Open();
        // What was committed survives the end of the process; after a power cut the last moments may be missing, never more.
        Set(connection, "PRAGMA busy_timeout = 5000; PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; PRAGMA foreign_keys = ON");
        using var transaction = connection.BeginTransaction();
        var session = new Session(connection) { Transaction = transaction };
        Schema.BringUpToDate(session);
        transaction.Commit();
        return (connection, session);
    }

    private static void Set(SqliteConnection connection, string settings)
    {
        using var command = connection.CreateCommand();
        command.CommandText = settings;
        command.ExecuteNonQuery();
    }

    private abstract class Job
    {
        public IReadOnlyList<Push> Pushes { get; protected set; } = [];

        /// <returns>Whether it has worked.</returns>
        public abstract bool Do(Session session);

        /// <summary>Whoever waits for it goes on.</summary>
        public abstract void Finish();

        public abstract void Fail(Exception error);
    }

    private sealed class Job<T>(Func<Session, T> work) : Job
    {
        private readonly TaskCompletionSource<T> m_end = new(TaskCreationOptions.RunContinuationsAsynchronously);
        private T m_result = default!;
        private Exception? m_error;

        public Task<T> Task => m_end.Task;

        public override bool Do(Session session)
        {
            try { m_result = work(session); }
            catch (Exception error) { m_error = error; }
            var pushes = session.TakePushes();
            if (m_error == null) Pushes = pushes;
            return m_error == null;
        }

        public override void Finish()
        {
            if (m_error == null) m_end.SetResult(m_result);
            else m_end.SetException(m_error);
        }

        public override void Fail(Exception error) => m_end.TrySetException(error);
    }
}
