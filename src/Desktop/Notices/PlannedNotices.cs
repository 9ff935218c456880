using System.Collections.Concurrent;

namespace BobbleRally.Desktop;

/// <summary>
/// Systems show notices at once or not at all, so the game waits for their time itself. Therefore none comes after its end, however it ends.
/// </summary>
internal sealed class PlannedNotices : ILocalNotifications, IDisposable
{
    private static readonly TimeSpan s_look = TimeSpan.FromSeconds(20), s_patience = TimeSpan.FromSeconds(1);

    private readonly ConcurrentDictionary<int, (CancellationTokenSource End, Task Life)> m_notices = [];
    private readonly INoticeBoard? m_board;
    private readonly Action<string> m_complain;
    private readonly Task<bool> m_isThere;
    private int m_lastId;

    /// <param name="board">None: the player sees no notices here.</param>
    public PlannedNotices(INoticeBoard? board, Action<string> complain)
    {
        m_board = board;
        m_complain = complain;
        m_isThere = Task.Run(LookForBoard);
    }

    public bool IsAvailable => m_isThere is { IsCompletedSuccessfully: true, Result: true };

    public int Schedule(long secondsFromNow, string title, string body)
    {
        int id = Interlocked.Increment(ref m_lastId);
        var end = new CancellationTokenSource();
        var due = DateTime.UtcNow.AddSeconds(secondsFromNow);
        m_notices[id] = (end, Task.Run(() => Live(due, title, body, end.Token)));
        return id;
    }

    public void Cancel(int id)
    {
        if (m_notices.TryGetValue(id, out var notice)) notice.End.Cancel();
    }

    /// <summary>Takes down what still hangs there.</summary>
    public void Dispose()
    {
        foreach (var notice in m_notices.Values) notice.End.Cancel();
        Task.WaitAll([.. m_notices.Values.Select(static notice => notice.Life)], s_patience);
        m_board?.Dispose();
    }

    private async Task<bool> LookForBoard()
    {
        try { return m_board != null && await m_board.IsThere(); }
        catch (Exception error) { return Complain(error); }
    }

    private async Task Live(DateTime due, string title, string text, CancellationToken end)
    {
        try
        {
            await WaitUntil(due, end);
            uint notice = await m_board!.Show(title, text);
            await Task.Delay(Timeout.Infinite, end).ContinueWith(static _ => { }, TaskScheduler.Default);
            await m_board.TakeDown(notice);
        }
        catch (OperationCanceledException) { }
        catch (Exception error) { Complain(error); }
    }

    // In short steps: a machine that has slept for an hour has only the clock on the wall to tell.
    private static async Task WaitUntil(DateTime due, CancellationToken end)
    {
        while (due - DateTime.UtcNow is var left && left > TimeSpan.Zero) await Task.Delay(left < s_look ? left : s_look, end);
        end.ThrowIfCancellationRequested();
    }

    private bool Complain(Exception error)
    {
        m_complain($"A notice can't be shown: {error.Message}");
        return false;
    }
}
