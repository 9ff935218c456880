using System.Diagnostics;

namespace BobbleRally.Server;

/// <summary>So much at once, and so much in each second after it. A caller that wants more waits.</summary>
internal sealed class Pace(int atOnce, int perSecond)
{
    private double m_left = atOnce;
    private long m_since = Stopwatch.GetTimestamp();

    public async Task Take(CancellationToken end)
    {
        long now = Stopwatch.GetTimestamp();
        m_left = Math.Min(m_left + Stopwatch.GetElapsedTime(m_since, now).TotalSeconds * perSecond, atOnce) - 1;
        m_since = now;
        if (m_left < 0) await Task.Delay(TimeSpan.FromSeconds(-m_left / perSecond), end);
    }
}
