using System.Diagnostics;

namespace Engine;

/// <summary>The accumulator of the fixed timestep: how many frames the game owes the clock. A main loop asks before each picture.</summary>
public sealed class Pace
{
    // A machine that can't keep up gets a slower game instead of ever more overdue frames.
    private const int k_mostAtOnce = 5;

    private long m_lastLook = Stopwatch.GetTimestamp();
    private double m_owed;
    private int m_asked;

    /// <summary>How many times faster than the clock the game runs. At 0 it runs only the frames that are asked for, as the automation agent does.</summary>
    public double Speed { get; set; } = 1;

    /// <summary>A second factor on the speed, for moments that linger. A game that has been stopped stands still all the same.</summary>
    public double Tempo { get; set; } = 1;

    /// <summary>None: the clock is the machine's. Otherwise it moves on by the same step for each picture, however long that took.</summary>
    public int? PicturesPerSecond { get; set; }

    /// <summary>No caller asks for single frames, or gives the time itself. Such a caller is never overtaken.</summary>
    internal bool FollowsClock => Speed > 0 && PicturesPerSecond == null;

    /// <summary>How far the clock is on its way to the next frame. The picture lies there, between the last two poses.</summary>
    public float ShareOfFrame => Speed == 0 ? 1 : (float)m_owed;

    /// <summary>As soon as possible, whatever the clock says.</summary>
    public void Ask(int frames) => m_asked += frames;

    /// <summary>Whole frames since the last time; the rest stays for the next.</summary>
    public int Take() => Take(null);

    /// <param name="rhythm">The pictures are shown in it. None: each one lies where the clock is.</param>
    internal int Take(PictureRhythm? rhythm)
    {
        m_owed = Math.Min(m_owed + Look(rhythm) / World.FrameSeconds * Speed * Tempo, k_mostAtOnce * Math.Max(Speed, 1));
        int frames = (int)m_owed;
        m_owed -= frames;
        frames += m_asked;
        m_asked = 0;
        return frames;
    }

    /// <summary>Forgets the time since the last look, in which the game couldn't be played.</summary>
    public void Skip() => m_lastLook = Stopwatch.GetTimestamp();

    private double Look(PictureRhythm? rhythm)
    {
        long before = m_lastLook;
        m_lastLook = Stopwatch.GetTimestamp();
        if (PicturesPerSecond is { } pictures) return 1.0 / pictures;
        double passed = Stopwatch.GetElapsedTime(before, m_lastLook).TotalSeconds;
        return rhythm?.Even(passed) ?? passed;
    }
}
