using System.Numerics;
using nkast.Aether.Physics2D.Dynamics.Joints;
using AetherBody = nkast.Aether.Physics2D.Dynamics.Body;
using AetherJoint = nkast.Aether.Physics2D.Dynamics.Joints.Joint;

namespace Engine;

/// <summary>The connected body slides along an axis of this one and never turns against it.</summary>
public sealed class SliderJoint : Joint
{
    private PrismaticJoint? m_slider;
    private float m_angle;
    private (float Lowest, float Highest)? m_limits;
    private Motor? m_motor;

    /// <summary>0 is this object's x axis, 90 its y axis.</summary>
    public float Angle
    {
        get => m_angle;
        set
        {
            if (m_angle == value) return;
            m_angle = value;
            Rebuild();
        }
    }

    public (float Lowest, float Highest)? Limits
    {
        get => m_limits;
        set
        {
            m_limits = value;
            if (m_slider != null) ApplyLimits(m_slider);
        }
    }

    public Motor? Motor
    {
        get => m_motor;
        set
        {
            m_motor = value;
            if (m_slider != null) ApplyMotor(m_slider);
        }
    }

    /// <summary>How far the connected body has slid.</summary>
    public float Translation => m_slider?.JointTranslation ?? 0;

    private protected override AetherJoint Create(AetherBody body, AetherBody other)
    {
        m_slider = new PrismaticJoint(body, other, default, body.GetWorldVector(AxisOnBody(m_angle).ToAether()));
        ApplyLimits(m_slider);
        ApplyMotor(m_slider);
        return m_slider;
    }

    private protected override void SetAnchors(AetherJoint joint, Vector2 anchor, Vector2 connectedAnchor)
    {
        var slider = (PrismaticJoint)joint;
        slider.LocalAnchorA = anchor.ToAether();
        slider.LocalAnchorB = connectedAnchor.ToAether();
    }

    private protected override void SetRestAngle(AetherJoint joint, float radians) => ((PrismaticJoint)joint).ReferenceAngle = radians;

    private void ApplyLimits(PrismaticJoint slider)
    {
        slider.LimitEnabled = m_limits != null;
        if (m_limits is var (lowest, highest)) slider.SetLimits(lowest, highest);
    }

    private void ApplyMotor(PrismaticJoint slider)
    {
        slider.MotorEnabled = m_motor != null;
        if (m_motor is var (speed, strength))
        {
            slider.MotorSpeed = speed;
            slider.MaxMotorForce = strength;
        }
    }
}
