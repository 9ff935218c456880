using System.Data.Common;
using BobbleRally.Backend.Storage;

namespace BobbleRally.Server;

/// <summary>Knows whether the database is there. It says once when it goes and once when it is back, however much fails meanwhile.</summary>
internal sealed class DatabaseWatch(Database database, ILogger log)
{
    private static readonly TimeSpan s_patience = TimeSpan.FromSeconds(3), s_pause = TimeSpan.FromSeconds(1);

    private int m_isLooking;

    public async Task<bool> IsThere()
    {
        try { return await database.Run(session => session.Any($"SELECT 1")).WaitAsync(s_patience); }
        catch (Exception error) when (error is DbException or TimeoutException) { return false; }
    }

    /// <summary>Something has failed. Perhaps that is why.</summary>
    public void Hear(Exception error)
    {
        if (error is not DbException) log.LogError(error, "A request has failed");
        else if (Interlocked.Exchange(ref m_isLooking, 1) == 0) _ = Look(error);
    }

    private async Task Look(Exception error)
    {
        try
        {
            if (await IsThere()) log.LogError(error, "A request has failed");
            else await WaitForReturn(error.Message);
        }
        // The service is closing.
        catch (ObjectDisposedException) { }
        finally { Volatile.Write(ref m_isLooking, 0); }
    }

    private async Task WaitForReturn(string reason)
    {
        log.LogError("The database is away: {Reason}", reason);
        do await Task.Delay(s_pause);
        while (!await IsThere());
        log.LogWarning("The database is back");
    }
}
