namespace BobbleRally;

public sealed partial class LevelSection
{
    /// <summary>The height of the platform above the start of the section.</summary>
    internal float m_platformOffset = -2;
}

public sealed partial record SectionData
{
    /// <summary>The height of the platform above the near edge of its ravine.</summary>
    public float PlatformOffset { get; set; } = -2;
}
