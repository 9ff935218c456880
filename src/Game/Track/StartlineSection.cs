using Engine;

namespace BobbleRally;

/// <summary>Where vehicles wait for the start.</summary>
public sealed class StartlineSection : Component
{
    /// <summary>What they stand on. Points before the start line are given in its space.</summary>
    internal SceneObject? m_startPlatform;
}
