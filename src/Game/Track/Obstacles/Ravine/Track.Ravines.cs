namespace BobbleRally;

public sealed partial class Track
{
    /// <summary>From the edge of a ravine to its bridge.</summary>
    internal float m_bridgeOffset;
}
