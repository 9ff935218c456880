namespace BobbleRally;

public sealed partial class LevelSection
{
    /// <summary>The x at which a vehicle frees the ball, measured from the start of the section.</summary>
    internal float m_wreckingBallTriggerDistance = -18;
}

public sealed partial record SectionData
{
    /// <summary>The x at which a vehicle frees a wrecking ball.</summary>
    public float Trigger { get; set; } = -18;
}
