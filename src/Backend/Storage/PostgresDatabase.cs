using System.Data;
using Npgsql;

namespace BobbleRally.Backend.Storage;

/// <summary>
/// A database server, which any number of instances of the service share. It also carries news between them: what one instance says to a
/// player, all of them hear, and the one that the player is connected to passes it on.
/// </summary>
public sealed class PostgresDatabase : Database
{
    private const string k_channel = "news";
    private const int k_mostAtOnce = 32, k_mostTries = 10;
    private const long k_schemaLock = 20260501;
    private const int k_longestNews = 7000;     // bytes: what a notification of the database holds

    private readonly NpgsqlDataSource m_source;
    private readonly SemaphoreSlim m_free = new(k_mostAtOnce);
    private readonly CancellationTokenSource m_end = new();
    private readonly Lazy<Task> m_ready;

    public PostgresDatabase(string connectionString)
    {
        var settings = new NpgsqlConnectionStringBuilder(connectionString) { MaxPoolSize = k_mostAtOnce + 1, MaxAutoPrepare = 100 };
        m_source = NpgsqlDataSource.Create(settings);
        // Each piece of work keeps a thread while it waits for the server, and players would wait while the pool slowly makes more.
        ThreadPool.GetMinThreads(out int workers, out int ports);
        ThreadPool.SetMinThreads(Math.Max(workers, Environment.ProcessorCount + k_mostAtOnce), ports);
        m_ready = new Lazy<Task>(Start);
    }

    public override Task<T> Run<T>(Func<Session, T> work) => Run(work, IsolationLevel.ReadCommitted);

    public override Task<T> Ask<T>(Func<Session, T> question) => Run(question, IsolationLevel.RepeatableRead);

    public override Task<long> Measure() => Ask(session => session.Sum($"SELECT pg_database_size(current_database())"));

    public override async ValueTask DisposeAsync()
    {
        await m_end.CancelAsync();
        await m_source.DisposeAsync();
    }

    // When two requests add the same row at once, both find that it isn't there yet. At its second try, the slower one finds it.
    private static bool IsCollision(PostgresException error) => error.IsTransient || error.SqlState == PostgresErrorCodes.UniqueViolation;

    private async Task<T> Run<T>(Func<Session, T> work, IsolationLevel isolation)
    {
        await m_ready.Value;
        await m_free.WaitAsync();
        try
        {
            for (int attempt = 1; ; attempt++)
            {
                try { return await Task.Run(() => Do(work, isolation)); }
                // Two pieces of work were in each other's way, and one of them has to start over.
                catch (PostgresException error) when (IsCollision(error) && attempt < k_mostTries) { await Task.Delay(Random.Shared.Next(5 * attempt)); }
            }
        }
        finally { m_free.Release(); }
    }

    private T Do<T>(Func<Session, T> work, IsolationLevel isolation = IsolationLevel.ReadCommitted)
    {
        using var connection = m_source.OpenConnection();
        using var transaction = connection.BeginTransaction(isolation);
        var session = new Session(connection) { Transaction = transaction };
        var result = work(session);
        foreach (var push in session.TakePushes()) Tell(session, push);
        transaction.Commit();
        return result;
    }

    private static void Tell(Session session, Push push)
    {
        string news = push.Player + "\n" + push.Message;
        if (news.Length <= k_longestNews) session.Any($"SELECT pg_notify({k_channel}, {news})");
    }

    private async Task Start()
    {
        await Task.Run(() => Do(session =>
        {
            // Instances that start together bring it up to date one after another.
            session.Any($"SELECT pg_advisory_xact_lock({k_schemaLock})");
            Schema.BringUpToDate(session);
            return true;
        }));
        _ = Listen();
    }

    private async Task Listen()
    {
        while (!m_end.IsCancellationRequested)
        {
            try
            {
                await using var connection = await m_source.OpenConnectionAsync(m_end.Token);
                connection.Notification += (_, news) =>
                {
                    if (news.Payload.Split('\n', 2) is [var player, var message]) Deliver([new Push(player, message)]);
                };
                await using (var command = new NpgsqlCommand($"LISTEN {k_channel}", connection)) await command.ExecuteNonQueryAsync(m_end.Token);
                while (true) await connection.WaitAsync(m_end.Token);
            }
            catch (OperationCanceledException) { return; }
            catch (ObjectDisposedException) { return; }
            catch (NpgsqlException) { await Task.Delay(1000); }
        }
    }
}
