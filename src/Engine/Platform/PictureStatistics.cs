namespace Engine;

/// <summary>How fluent the game is: what a player feels, and what it costs the machine.</summary>
public sealed class PictureStatistics
{
    private const int k_most = 20_000;

    private readonly float[] m_times = new float[k_most];
    private double m_last = double.NaN, m_first;
    private TimeSpan m_processorAtStart;

    /// <summary>How many seconds the program took to the first picture that shows something.</summary>
    public double StartSeconds { get; private set; }

    /// <summary>Since the last <see cref="Reset"/>.</summary>
    public int Pictures { get; private set; }

    /// <summary>In the latest picture.</summary>
    public int DrawCalls { get; internal set; }
    public int Triangles { get; internal set; }

    public double PicturesPerSecond => Pictures / Math.Max(m_last - m_first, 1e-9);

    /// <summary>Of the slowest picture in a hundred.</summary>
    public double SlowestMilliseconds
    {
        get
        {
            if (Pictures == 0) return 0;
            float[] times = m_times[..Math.Min(Pictures, k_most)];
            Array.Sort(times);
            return times[(int)(times.Length * 0.99)] * 1000;
        }
    }

    /// <summary>Of all cores together, for one picture and the game's work in between.</summary>
    public double ProcessorMilliseconds => (Environment.CpuUsage.TotalTime - m_processorAtStart).TotalMilliseconds / Math.Max(Pictures, 1);

    public void Reset()
    {
        (Pictures, m_last) = (0, double.NaN);
        m_processorAtStart = Environment.CpuUsage.TotalTime;
    }

    /// <param name="now">Seconds of a steady clock.</param>
    internal void Add(double now)
    {
        if (StartSeconds == 0 && DrawCalls > 0) StartSeconds = Machine.SecondsRunning;
        if (double.IsNaN(m_last)) m_first = now;
        else m_times[Pictures++ % k_most] = (float)(now - m_last);
        m_last = now;
    }
}
