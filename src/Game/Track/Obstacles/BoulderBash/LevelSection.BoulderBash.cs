namespace BobbleRally;

public sealed partial class LevelSection
{
    /// <summary>The width of the pit.</summary>
    internal float m_boulderBashRavineWidth = 10;
}
