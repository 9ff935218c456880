namespace BobbleRally;

public sealed partial class LevelSection
{
    /// <summary>Above the start.</summary>
    internal float m_platformOffset = -2;
}

public sealed partial record SectionData
{
    /// <summary>How much higher than the near edge of its ravine a platform lies.</summary>
    public float PlatformOffset { get; set; } = -2;
}
