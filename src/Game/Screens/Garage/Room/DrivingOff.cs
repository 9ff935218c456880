using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Makes room for the next vehicle: off the turntable, straight ahead, and gone.</summary>
internal sealed class DrivingOff : Component
{
    private const float k_acceleration = 34, k_way = 12;

    private float m_speed, m_driven;

    protected override void OnFrame()
    {
        m_speed += k_acceleration * Time.RealDelta;
        m_driven += m_speed * Time.RealDelta;
        Owner.Position += Vector3.Transform(Vector3.UnitX, Owner.Pose.Rotation) * (m_speed * Time.RealDelta);
        if (m_driven > k_way) Owner.Destroy();
    }
}
