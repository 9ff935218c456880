namespace Engine.Tests;

/// <summary>A display that exists only in numbers, and a game in front of it that begins its pictures as the window does.</summary>
internal sealed class MadeUpDisplay
{
    // How many microseconds too late a busy machine woke a thread.
    private static readonly int[] s_lateWakes =
    [
        130, 91, 91, 92, 123, 101, 379, 126, 517, 125, 118, 61, 96, 717, 1931, 195, 1002, 217, 2505, 94, 111, 97, 100, 93, 107, 92, 168, 96, 2660, 108,
        116, 87, 89, 110, 96, 144, 110, 3351, 88, 146, 165, 97, 89, 211, 366, 89, 95, 295, 246, 92, 1914, 100, 94, 102, 88, 93, 96, 104, 99, 95, 93, 607,
        1346, 149,
    ];

    private readonly Random m_random = new(1);
    private readonly PictureRhythm m_rhythm = new();
    private double m_now;

    /// <summary>Pictures a second.</summary>
    public required double Rate { get; init; }

    /// <summary>As the system tells it.</summary>
    public required int ToldRate { get; init; }

    /// <summary>It shows them in its own rhythm, and the driver lets the game wait for it. Otherwise each appears as soon as it is drawn.</summary>
    public bool HoldsBack { get; init; } = true;

    /// <summary>It shows a picture as soon as it is drawn, but not earlier than its rate allows.</summary>
    public bool IsVariable { get; init; }

    /// <summary>Pictures a second that the driver allows.</summary>
    public double Limit { get; init; } = double.PositiveInfinity;

    /// <summary>Pictures that the driver takes before it lets the game wait.</summary>
    public int Queue { get; init; } = 1;

    /// <summary>How much later than the recorded machine this one wakes its threads.</summary>
    public double Lateness { get; init; } = 1;

    /// <summary>Seconds for each picture.</summary>
    public double Work { get; init; } = 0.002;

    /// <summary>Seconds that are lost now and then.</summary>
    public double Hitch { get; init; }

    /// <summary>When each picture was begun, when it was seen, and how much time it showed.</summary>
    public List<(double Begun, double Seen, double Shown)> Show(int pictures)
    {
        var all = new List<(double Begun, double Seen, double Shown)>();
        double begun = 0;
        for (int i = 0; i < pictures; i++)
        {
            double shown = m_rhythm.Even(m_now - begun);
            begun = m_now;
            m_now += Work * (0.8 + 0.4 * m_random.NextDouble()) + (i % 400 == 399 ? Hitch : 0);
            all.Add((begun, SeenAfter(all.Count == 0 ? 0 : all[^1].Seen), shown));
            if ((HoldsBack || IsVariable) && i >= Queue) WaitUntil(all[i - Queue].Seen);
            WaitUntil(begun + 1 / Limit);
            WaitUntil(m_now + m_rhythm.RestAfter(begun, m_now, 1.0 / ToldRate));
        }
        return all;
    }

    private double SeenAfter(double last) =>
        IsVariable ? Math.Max(m_now, last + 1 / Rate)
        : HoldsBack ? Math.Max(Math.Ceiling(m_now * Rate), Math.Round(last * Rate) + 1) / Rate
        : m_now;

    private void WaitUntil(double time)
    {
        if (time > m_now) m_now = time + s_lateWakes[m_random.Next(s_lateWakes.Length)] * 1e-6 * Lateness;
    }
}
