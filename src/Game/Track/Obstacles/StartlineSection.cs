using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Where vehicles wait for the start, and the ground there.</summary>
public sealed class StartlineSection : Component
{
    /// <summary>Of the ground before the start.</summary>
    internal const float k_length = 48;

    /// <summary>What they stand on. Points before the start line are given in its space.</summary>
    internal SceneObject? m_startPlatform;

    /// <summary>Stays upright however the platform is tilted.</summary>
    internal SceneObject? m_startStructure;

    internal ModelView? m_ground;
    internal string m_tile = "";

    /// <summary>Degrees.</summary>
    public float StartAngle
    {
        set
        {
            if (m_startPlatform != null) m_startPlatform.LocalRotation = Pose.Turn(value);
            if (m_startStructure != null) m_startStructure.Pose = m_startStructure.Pose with { Rotation = Quaternion.Identity };
            if (m_ground == null || value == 0) return;
            m_ground.Mesh = GroundMesh.Lay(World.Resources.Find<Mesh>(m_tile)!, 0, k_length, x => (x - k_length) * SlopeOf(value));
        }
    }

    internal static float SlopeOf(float degrees) => MathF.Tan(float.DegreesToRadians(degrees));
}
