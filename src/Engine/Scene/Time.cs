namespace Engine;

/// <summary>
/// The game's time. It counts frames, not the wall clock, so the same inputs always give the same run; only the date is the
/// machine's, and tests bring their own.
/// </summary>
public sealed class Time(TimeProvider clock, TimeProvider patientClock)
{
    private double m_before;

    /// <summary>0 is a pause: no physics step, and what waits for game time waits on.</summary>
    public float Scale { get; set; } = 1;

    /// <summary>Frames begun; 0 before the first.</summary>
    public long Frame { get; private set; }

    /// <summary>Game seconds in this frame.</summary>
    public float Delta => World.FrameSeconds * Scale;

    /// <summary>Seconds of this frame for what runs on during a pause: menus, fading sounds.</summary>
    public float RealDelta => World.FrameSeconds;

    /// <summary>Game seconds since the start.</summary>
    public double Now { get; private set; }

    /// <summary>The same for a picture, which lies somewhere between the last two frames.</summary>
    public double At(float blend) => double.Lerp(m_before, Now, blend);

    /// <summary>Seconds since the start, pauses included.</summary>
    public double RealNow => Frame * (double)World.FrameSeconds;

    public DateTimeOffset UtcNow => clock.GetUtcNow();

    /// <summary>The end of a wait is set and awaited by this. It never goes back: nobody waits longer for having mended a clock that was ahead.</summary>
    public DateTimeOffset PatientNow => patientClock.GetUtcNow();

    public DateTimeOffset LocalNow => clock.GetLocalNow();

    internal void Advance(float pace)
    {
        Frame++;
        m_before = Now;
        Now += World.FrameSeconds * pace;
    }
}
