namespace BobbleRally;

public sealed partial class LevelSection
{
    /// <summary>Seconds.</summary>
    internal float m_crumbleDelay = 0.4f;
}

public sealed partial record SectionData
{
    /// <summary>Of a crumbling bridge, in seconds.</summary>
    public float CrumbleDelay { get; set; } = 0.4f;
}
