namespace BobbleRally;

public sealed partial class LevelSection
{
    /// <summary>Seconds from the first touch until a block falls.</summary>
    internal float m_crumbleDelay = 0.4f;
}

public sealed partial record SectionData
{
    /// <summary>Seconds from the first touch until a block falls.</summary>
    public float CrumbleDelay { get; set; } = 0.4f;
}
