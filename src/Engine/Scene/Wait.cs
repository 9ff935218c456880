namespace Engine;

/// <summary>What a routine yields to wait for more than the next frame.</summary>
public abstract class Wait
{
    /// <summary>Until all frames' work is done and before the next picture.</summary>
    public static readonly Wait FrameEnd = new ForFrameEnd();

    public abstract bool IsOver { get; }

    /// <summary>Game seconds: they stand still in a pause.</summary>
    public static Wait Seconds(double seconds) => new ForSeconds(World.Current.Time, seconds);

    /// <summary>Seconds that also pass in a pause.</summary>
    public static Wait RealSeconds(double seconds) => new ForRealSeconds(World.Current.Time, seconds);

    public static Wait Until(Func<bool> isOver) => new ForCondition(isOver);

    private sealed class ForFrameEnd : Wait
    {
        public override bool IsOver => true;
    }

    // Half a frame early: a wait of two frames mustn't take three because of a rounded sum.
    private sealed class ForSeconds(Time time, double seconds) : Wait
    {
        private readonly double m_end = time.Now + seconds - World.FrameSeconds / 2;

        public override bool IsOver => time.Now >= m_end;
    }

    private sealed class ForRealSeconds(Time time, double seconds) : Wait
    {
        private readonly double m_end = time.RealNow + seconds - World.FrameSeconds / 2;

        public override bool IsOver => time.RealNow >= m_end;
    }

    private sealed class ForCondition(Func<bool> isOver) : Wait
    {
        public override bool IsOver => isOver();
    }
}
