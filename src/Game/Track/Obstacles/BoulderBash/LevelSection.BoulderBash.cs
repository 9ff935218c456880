namespace BobbleRally;

public sealed partial class LevelSection
{
    /// <summary>Of the pit.</summary>
    internal float m_boulderBashRavineWidth = 10;
}
