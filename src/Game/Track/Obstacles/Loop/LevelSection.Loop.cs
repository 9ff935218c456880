namespace BobbleRally;

public sealed partial class LevelSection
{
    internal LoopType m_loopType;

    public enum LoopType { Standard, Double, Split }
}

public sealed partial record SectionData
{
    public LevelSection.LoopType Loop { get; init; }
}
