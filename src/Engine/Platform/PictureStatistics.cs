namespace Engine;

/// <summary>Frame statistics, such as frame times and draw calls: what a player feels, and what it costs the machine.</summary>
public sealed class PictureStatistics
{
    private const int k_most = 20_000;
    private const double k_longWork = 0.002;

    private readonly float[] m_times = new float[k_most], m_work = new float[k_most];
    private double m_last = double.NaN, m_first;
    private TimeSpan m_processorAtStart;

    /// <summary>How many seconds the program took to the first picture that shows something.</summary>
    public double StartSeconds { get; private set; }

    /// <summary>How many there were since the last <see cref="Reset"/>.</summary>
    public int Pictures { get; private set; }

    /// <summary>How many the latest picture took.</summary>
    public int DrawCalls { get; private set; }
    public int Triangles { get; private set; }

    /// <summary>Of all pictures since it was last cleared.</summary>
    public PictureContents Contents { get; } = new();

    public double PicturesPerSecond => Pictures / Math.Max(m_last - m_first, 1e-9);

    /// <summary>What the slowest picture in a hundred took.</summary>
    public double SlowestMilliseconds => At(m_times, 0.99);

    /// <summary>What the game's frames and the calls to the graphics card took in the middle one of all pictures.</summary>
    public double WorkMilliseconds => At(m_work, 0.5);

    public double SlowestWorkMilliseconds => At(m_work, 1);

    /// <summary>How many pictures took more of it than a player should ever notice.</summary>
    public int PicturesWithLongWork { get; private set; }

    /// <summary>Bytes that all this work has left to the garbage collector, and how many pictures left some.</summary>
    public long Garbage { get; private set; }
    public int PicturesWithGarbage { get; private set; }

    /// <summary>Of all cores together, for one picture and the game's work in between.</summary>
    public double ProcessorMilliseconds => (Environment.CpuUsage.TotalTime - m_processorAtStart).TotalMilliseconds / Math.Max(Pictures, 1);

    public void Reset()
    {
        Pictures = 0;
        m_last = double.NaN;
        Garbage = 0;
        PicturesWithGarbage = PicturesWithLongWork = 0;
        m_processorAtStart = Environment.CpuUsage.TotalTime;
    }

    /// <summary>A new picture.</summary>
    internal void Begin()
    {
        DrawCalls = Triangles = 0;
        Contents.Begin();
    }

    /// <summary>To be called after each piece of it.</summary>
    internal void Count(Drawn kind, int calls, int vertices, int triangles)
    {
        DrawCalls += calls;
        Triangles += triangles;
        Contents.Add(kind, calls, vertices, triangles);
    }

    /// <summary>Calls of which each covers the whole picture.</summary>
    internal void CountWhole(int calls) => Count(Drawn.Effects, calls, 3 * calls, calls);

    /// <param name="now">Seconds of a steady clock.</param>
    /// <param name="work">How many the window's thread worked on the picture before the graphics card had to deliver it.</param>
    /// <param name="garbage">Bytes.</param>
    internal void Add(double now, double work, long garbage)
    {
        if (StartSeconds == 0 && DrawCalls > 0) StartSeconds = Machine.SecondsRunning;
        if (double.IsNaN(m_last)) m_first = now;
        else
        {
            m_times[Pictures % k_most] = (float)(now - m_last);
            m_work[Pictures % k_most] = (float)work;
            Pictures++;
            Garbage += garbage;
            if (garbage > 0) PicturesWithGarbage++;
            if (work > k_longWork) PicturesWithLongWork++;
        }
        m_last = now;
    }

    private double At(float[] all, double share)
    {
        if (Pictures == 0) return 0;
        float[] times = all[..Math.Min(Pictures, k_most)];
        Array.Sort(times);
        return times[(int)((times.Length - 1) * share)] * 1000;
    }
}
