using Engine;

namespace BobbleRally;

/// <summary>Marks on the edge of a ravine how far from it bridges begin.</summary>
public sealed class BridgeMarker : Component
{
    internal float m_offset;
}
