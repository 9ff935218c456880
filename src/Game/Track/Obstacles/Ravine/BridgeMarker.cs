using Engine;

namespace BobbleRally;

/// <summary>On a ravine's edge: how far from it bridges begin.</summary>
public sealed class BridgeMarker : Component
{
    internal float m_offset;
}
