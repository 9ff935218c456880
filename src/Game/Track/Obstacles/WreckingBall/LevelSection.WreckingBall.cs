namespace BobbleRally;

public sealed partial class LevelSection
{
    /// <summary>From the start.</summary>
    internal float m_wreckingBallTriggerDistance = -18;
}

public sealed partial record SectionData
{
    /// <summary>The line that frees a wrecking ball.</summary>
    public float Trigger { get; set; } = -18;
}
