using System.Collections.Concurrent;
using System.Data.Common;
using System.Diagnostics;
using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace BobbleRally.Backend.Storage;

/// <summary>
/// One file. It has room for a single writer at a time, so one thread makes all changes; whatever waits meanwhile shares the next
/// transaction, and with it the only slow step, which is writing to the disk. Others may read at the same time.
/// </summary>
public sealed class SqliteDatabase : Database
{
    private const int k_mostAtOnce = 200, k_putsInPlaceEvery = 1000;       // milliseconds

    private const int k_damaged = 11, k_noDatabase = 26;        // errors of SQLite
    private const int k_unreadable = 266, k_lostByDisk = 8458;  // and what it says more exactly when reading fails

    private const string k_memory = ":memory:";

    private static readonly TimeSpan s_patience = TimeSpan.FromMinutes(1);

    private readonly string m_path;
    private readonly BlockingCollection<Job> m_jobs = [];
    private readonly BlockingCollection<Job> m_questions = [];
    private readonly Thread m_worker;
    private readonly Thread[] m_readers;
    private readonly CancellationTokenSource m_end = new();
    private readonly Task m_tidier = Task.CompletedTask;

    /// <param name="path">Of the file, which is made when there is none.</param>
    /// <param name="readers">Threads that answer questions while another one makes changes. Without any it does both.</param>
    public SqliteDatabase(string path, int readers = 0)
    {
        m_path = path;
        m_readers = [.. Enumerable.Range(0, readers).Select(_ => new Thread(AnswerQuestions) { Name = "Database reader", IsBackground = true })];
        m_worker = new Thread(Work) { Name = "Database", IsBackground = true };
        m_worker.Start();
        foreach (var reader in m_readers) reader.Start();
        if (readers > 0) m_tidier = Task.Run(PutInPlace);
    }

    /// <summary>
    /// For the file inside of the game, which no operator looks after. One that is damaged, or stands on a bad sector, is set aside and a new one
    /// begins: otherwise nothing would work any more.
    /// </summary>
    public static async Task<SqliteDatabase> OpenOrReplace(string path)
    {
        var database = new SqliteDatabase(path);
        if (await database.IsSound()) return database;
        await database.DisposeAsync();
        SetAside(path, path + ".damaged");
        return new SqliteDatabase(path);
    }

    /// <summary>A file from before version 1 makes way for a new one.</summary>
    /// <returns>Its new name; null when there is none.</returns>
    public static string? SetAsideOlder(string path)
    {
        if (!File.Exists(path)) return null;
        try
        {
            using var connection = Connect(path);
            if (!Schema.IsOlder(new Session(connection))) return null;
        }
        catch (SqliteException) { return null; }        // an empty or damaged one: whoever opens it next finds that out
        SetAside(path, path + ".old");
        return path + ".old";
    }

    public override Task<T> Run<T>(Func<Session, T> work) => Add(work, m_jobs);

    public override Task<T> Ask<T>(Func<Session, T> question) => Add(question, m_readers.Length > 0 ? m_questions : m_jobs);

    public override Task<long> Measure() => Ask(session => session.Sum($"SELECT page_count * page_size FROM pragma_page_count, pragma_page_size"));

    public override async ValueTask DisposeAsync()
    {
        await m_end.CancelAsync();
        await m_tidier;
        m_questions.CompleteAdding();
        foreach (var reader in m_readers) reader.Join();
        m_jobs.CompleteAdding();
        m_worker.Join();
    }

    // A full disk, or another program that holds the file, says nothing about what stands in it.
    private async Task<bool> IsSound()
    {
        try { return await Run(session => session.Text($"PRAGMA quick_check(1)")) == "ok"; }
        catch (SqliteException error)
        {
            return error.SqliteErrorCode is not (k_damaged or k_noDatabase) && error.SqliteExtendedErrorCode is not (k_unreadable or k_lostByDisk);
        }
    }

    private static void SetAside(string path, string name)
    {
        foreach (string part in (string[])["", "-wal", "-shm"])
            if (File.Exists(path + part)) File.Move(path + part, name + part, overwrite: true);
    }

    private static Task<T> Add<T>(Func<Session, T> work, BlockingCollection<Job> jobs)
    {
        var job = new Job<T>(work);
        try { jobs.Add(job); }
        catch (InvalidOperationException) { job.Fail(new ObjectDisposedException(nameof(SqliteDatabase))); }
        return job.Task;
    }

    private void AnswerQuestions()
    {
        (SqliteConnection Connection, Session Session)? open = null;
        foreach (var job in m_questions.GetConsumingEnumerable())
        {
            try
            {
                var (connection, session) = open ??= OpenToRead();
                // All that it reads is from one moment.
                using var transaction = connection.BeginTransaction(deferred: true);
                session.Transaction = transaction;
                job.Do(session);
                transaction.Commit();
                job.Finish();
            }
            catch (Exception error)
            {
                open?.Connection.Dispose();
                open = null;
                job.Fail(error);
            }
        }
        open?.Connection.Dispose();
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
                // The connection may be in any state now. The next work opens a new one.
                open?.Connection.Dispose();
                open = null;
                foreach (var job in batch) job.Fail(error);
            }
        }
        open?.Connection.Dispose();
    }

    private void DoTogether(SqliteConnection connection, Session session, List<Job> batch)
    {
        Begin(connection);
        foreach (var job in batch) Do(session, job);
        Set(connection, "COMMIT");
        foreach (var job in batch) job.Finish();
        foreach (var job in batch) Deliver(job.Pushes);
    }

    // Work that fails leaves nothing behind, and the rest of the batch stays.
    private static void Do(Session session, Job job)
    {
        session.Run($"SAVEPOINT job");
        if (!job.Do(session)) session.Run($"ROLLBACK TO job");
        session.Run($"RELEASE job");
    }

    // What is written is first only noted down, and put in its place later. With many players that takes long enough for them to notice, so
    // it is done beside the writing.
    private async Task PutInPlace()
    {
        try
        {
            await Run(_ => true);
            using var connection = Connect(m_path);
            while (true)
            {
                await Task.Delay(k_putsInPlaceEvery, m_end.Token);
                try { Set(connection, "PRAGMA wal_checkpoint(PASSIVE)"); }
                catch (SqliteException) { }     // there may be room again later
            }
        }
        catch (OperationCanceledException) { }
        catch (DbException) { }         // then the writer does it, when there is too much
    }

    private (SqliteConnection Connection, Session Session) OpenToRead()
    {
        Run(_ => true).GetAwaiter().GetResult();        // then its tables are there
        var connection = Connect(m_path);
        return (connection, new Session(connection));
    }

    private static SqliteConnection Connect(string path)
    {
        var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = path, Pooling = false }.ToString());
        connection.Open();
        return connection;
    }

    private (SqliteConnection Connection, Session Session) Open()
    {
        KeepToOwner();
        var connection = Connect(m_path);
        try
        {
            var session = new Session(connection);
            // What was committed survives the end of the process; after a power cut the last moments may be missing, never more.
            Set(connection, "PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; PRAGMA foreign_keys = ON");
            if (m_readers.Length > 0) Set(connection, "PRAGMA wal_autocheckpoint = 20000");
            // A game asks so seldom that each answer can wait for the disk: its saved game must never know more than this.
            else Set(connection, "PRAGMA synchronous = FULL");
            Begin(connection);
            Schema.BringUpToDate(session);
            Set(connection, "COMMIT");
            return (connection, session);
        }
        catch
        {
            connection.Dispose();       // other programs would wait for what it has begun
            throw;
        }
    }

    // It holds what players have saved, and other users of the machine have no business there. What SQLite makes beside it gets the same rights.
    private void KeepToOwner()
    {
        const UnixFileMode Owner = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        if (OperatingSystem.IsWindows() || m_path == k_memory) return;
        var creation = new FileStreamOptions { Mode = FileMode.OpenOrCreate, Access = FileAccess.Write, Share = FileShare.ReadWrite, UnixCreateMode = Owner };
        try
        {
            File.Open(m_path, creation).Dispose();
            foreach (string part in (string[])["", "-wal", "-shm"])
                if (File.Exists(m_path + part)) File.SetUnixFileMode(m_path + part, Owner);
        }
        // It belongs to somebody else, who decides about it; or it can't be written, which SQLite will report.
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { }
    }

    // Another program may write, too, and a busy one leaves hardly a moment between two changes. The library's own
    // way of waiting looks so seldom that it might never find one.
    private static void Begin(SqliteConnection connection)
    {
        long start = Stopwatch.GetTimestamp();
        int result;
        while ((result = raw.sqlite3_exec(connection.Handle, "BEGIN IMMEDIATE")) == raw.SQLITE_BUSY && Stopwatch.GetElapsedTime(start) < s_patience)
            Thread.Sleep(1);
        SqliteException.ThrowExceptionForRC(result, connection.Handle);
    }

    private static void Set(SqliteConnection connection, string settings)
    {
        using var command = connection.CreateCommand();
        command.CommandText = settings;
        command.ExecuteNonQuery();
    }
}
