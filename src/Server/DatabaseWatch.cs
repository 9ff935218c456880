using System.Data.Common;
using System.Diagnostics;
using BobbleRally.Backend.Storage;

namespace BobbleRally.Server;

/// <summary>Knows whether the database saves what players do. It says once when it doesn't and once when it does again, however much fails meanwhile.</summary>
internal sealed class DatabaseWatch(Database database, ILogger log)
{
    private static readonly TimeSpan s_patience = TimeSpan.FromSeconds(3), s_pause = TimeSpan.FromSeconds(1);

    private readonly Lock m_lock = new();
    private Task<Exception?>? m_trial;
    private long m_tried;
    private int m_isLooking;

    /// <summary>Anybody may ask this, as often as he likes: it tries once in a second.</summary>
    public async Task<bool> IsWell()
    {
        var fault = await TryNowAndThen();
        if (fault != null) Hear(fault);
        return fault == null;
    }

    /// <summary>Something has failed. Perhaps that is why.</summary>
    public void Hear(Exception error)
    {
        if (error is ObjectDisposedException) return;       // the service is closing
        if (error is not (DbException or TimeoutException)) log.LogError(error, "A request has failed");
        else if (Interlocked.Exchange(ref m_isLooking, 1) == 0) _ = Look(error);
    }

    private Task<Exception?> TryNowAndThen()
    {
        lock (m_lock)
        {
            if (m_trial is { IsCompleted: false } || m_trial != null && Stopwatch.GetElapsedTime(m_tried) < s_pause) return m_trial;
            m_tried = Stopwatch.GetTimestamp();
            return m_trial = Try();
        }
    }

    /// <returns>What is wrong, or null.</returns>
    private async Task<Exception?> Try()
    {
        try
        {
            await database.TryToSave().WaitAsync(s_patience);
            return null;
        }
        catch (Exception error) when (error is DbException or TimeoutException) { return error; }
    }

    private async Task Look(Exception error)
    {
        try
        {
            if (await Try() is { } fault) await WaitForReturn(fault.Message);
            else log.LogError(error, "A request has failed");
        }
        catch (ObjectDisposedException) { }
        finally { Volatile.Write(ref m_isLooking, 0); }
    }

    private async Task WaitForReturn(string reason)
    {
        log.LogError("The database saves nothing: {Reason}", reason);
        do await Task.Delay(s_pause);
        while (await Try() != null);
        log.LogWarning("The database saves again");
    }
}
