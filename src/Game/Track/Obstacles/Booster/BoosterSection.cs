using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Pushes vehicles that drive over it.</summary>
public sealed class BoosterSection : Component
{
    private const float k_wheelSpeed = 10;      // degrees a second for each unit of force
    private const float k_seen = 100;

    internal ForceZone? m_areaEffector;

    /// <summary>The wheels of each pair turn against each other.</summary>
    internal SceneObject[] m_wheels = [];

    private float m_boostForce = 5, m_boostForceScale = 1;

    public float BoostForce
    {
        get => m_boostForce;
        set
        {
            m_boostForce = value;
            UpdateForce();
        }
    }

    /// <summary>A factor for the player's vehicle.</summary>
    public float BoostForceScale
    {
        get => m_boostForceScale;
        set
        {
            m_boostForceScale = value;
            UpdateForce();
        }
    }

    protected override void OnCreated() => UpdateForce();

    // The wheels turn only near the player.
    protected override void OnFrame()
    {
        if (Game.Course is not { } course || MathF.Abs(course.PlayerPosition - Owner.Position.X) > k_seen) return;
        float turned = float.DegreesToRadians((float)(Time.Now * m_boostForce * k_wheelSpeed % 360));
        for (int i = 0; i < m_wheels.Length; i++)
            m_wheels[i].LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, i % 2 == 0 ? turned : -turned);
    }

    private void UpdateForce()
    {
        if (m_areaEffector != null) m_areaEffector.Force = m_boostForce * m_boostForceScale;
    }
}
