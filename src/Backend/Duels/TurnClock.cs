using System.Data.Common;
using BobbleRally.Backend.Storage;

namespace BobbleRally.Backend.Duels;

/// <summary>Wakes the service when a duel is due, and sleeps as long as none is.</summary>
internal sealed class TurnClock
{
    private const int k_mostAtOnce = 100;

    // Other instances of the service may have left something behind.
    private const long k_longestSleep = 60_000;     // milliseconds

    private const long k_pause = 60 * k_longestSleep;

    // So many duels at once: they share what the database writes, and leave room for players.
    private static readonly ParallelOptions s_together = new() { MaxDegreeOfParallelism = 4 };

    private readonly Database m_database;
    private readonly ServiceSetup m_setup;
    private readonly Action<Exception> m_failed;
    private readonly ITimer m_timer;
    private readonly Lock m_setting = new();
    private long m_next = long.MaxValue;

    public TurnClock(Database database, ServiceSetup setup, Action<Exception> failed)
    {
        m_database = database;
        m_setup = setup;
        m_failed = failed;
        m_timer = setup.Clock.CreateTimer(_ => _ = Wake(), null, Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
    }

    private long Now => m_setup.Clock.GetUtcNow().ToUnixTimeMilliseconds();

    public void Expect(long due)
    {
        lock (m_setting)
        {
            if (due >= m_next) return;
            m_next = due;
            m_timer.Change(TimeSpan.FromMilliseconds(Math.Max(due - Now, 0)), Timeout.InfiniteTimeSpan);
        }
    }

    /// <summary>Does all that is due now.</summary>
    public async Task Wake()
    {
        lock (m_setting) m_next = long.MaxValue;
        try
        {
            while (await FindDue() is { Count: > 0 } duels)
                await Parallel.ForEachAsync(duels, s_together, async (duel, _) => await LookAfter(duel.Id, duel.Due));
            long next = await m_database.Ask(session => session.Sum($"SELECT MIN(due) FROM duels"));
            Expect(Math.Min(next == 0 ? long.MaxValue : next, Now + k_longestSleep));
        }
        // The service is closing.
        catch (ObjectDisposedException) { }
        catch (Exception error) when (error is not OutOfMemoryException)
        {
            m_failed(error);
            Expect(Now + k_longestSleep);
        }
    }

    private async Task LookAfter(string id, long due)
    {
        try
        {
            var drives = new HouseDrives(m_setup.Catalogue);
            if (await m_database.Ask(session => HousePlayers.FindRound(session, id)) is { } round) drives.Prepare(round);
            await m_database.Run(session => new HousePlayers(session, m_setup, Now, drives).LookAfter(id, due));
        }
        catch (Exception error) when (error is not (ObjectDisposedException or DbException or OutOfMemoryException))
        {
            // A duel that can't go on doesn't hold up the others.
            m_failed(error);
            await m_database.Run(session => session.Run($"UPDATE duels SET due = {Now + k_pause} WHERE id = {id}"));
        }
    }

    private Task<List<(string Id, long Due)>> FindDue()
    {
        long now = Now;
        return m_database.Ask(
            session => session.All($"SELECT id, due FROM duels WHERE due <= {now} ORDER BY due LIMIT {k_mostAtOnce}",
                row => (row.GetString(0), row.GetInt64(1))));
    }
}
