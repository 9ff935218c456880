using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Where vehicles wait for the start.</summary>
public sealed class StartlineSection : Component
{
    /// <summary>What they stand on. Points before the start line are given in its space.</summary>
    internal SceneObject? m_startPlatform;

    /// <summary>Stays upright however the platform is tilted.</summary>
    internal SceneObject? m_startStructure;

    /// <summary>Degrees.</summary>
    public float StartAngle
    {
        set
        {
            if (m_startPlatform != null) m_startPlatform.LocalRotation = Pose.Turn(value);
            if (m_startStructure != null) m_startStructure.Pose = m_startStructure.Pose with { Rotation = Quaternion.Identity };
        }
    }
}
