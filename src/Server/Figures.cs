using System.Globalization;

namespace BobbleRally.Server;

/// <summary>How this instance does, for the operator.</summary>
internal sealed class Figures
{
    private const int k_times = 1 << 13;

    private readonly float[] m_times = new float[k_times];
    private long m_requests, m_refusals;
    private int m_connections;

    public int Connections => Volatile.Read(ref m_connections);

    public void Enter() => Interlocked.Increment(ref m_connections);

    public void Leave() => Interlocked.Decrement(ref m_connections);

    /// <summary>An address has wanted more than its share.</summary>
    public void Refuse() => Interlocked.Increment(ref m_refusals);

    public void Answer(TimeSpan time) => m_times[(Interlocked.Increment(ref m_requests) - 1) % k_times] = (float)time.TotalSeconds;

    /// <summary>As monitoring programs read it: a name and a number on each line.</summary>
    /// <param name="size">Of the database, in bytes.</param>
    public string Describe(long size) => string.Create(CultureInfo.InvariantCulture, $"""
        rally_connections {Connections}
        rally_requests_total {Interlocked.Read(ref m_requests)}
        rally_refusals_total {Interlocked.Read(ref m_refusals)}
        rally_slowest_hundredth_seconds {SlowestHundredth():0.####}
        rally_database_bytes {size}

        """);

    // Only the last requests count.
    private float SlowestHundredth()
    {
        float[] times = m_times[..(int)Math.Min(Interlocked.Read(ref m_requests), k_times)];
        Array.Sort(times);
        return times.Length == 0 ? 0 : times[times.Length * 99 / 100];
    }
}
