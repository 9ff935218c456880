namespace BobbleRally;

public sealed partial class LevelSection
{
    internal float m_boostForce = 50;
}

public sealed partial record SectionData
{
    /// <summary>The force of a booster.</summary>
    public float Force { get; set; } = 50;
}
