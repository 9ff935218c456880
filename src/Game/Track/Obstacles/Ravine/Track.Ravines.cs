namespace BobbleRally;

public sealed partial class Track
{
    /// <summary>The distance from the edge of a ravine to its bridge.</summary>
    internal float m_bridgeOffset;
}
