using System.Numerics;
using AetherBody = nkast.Aether.Physics2D.Dynamics.Body;
using AetherJoint = nkast.Aether.Physics2D.Dynamics.Joints.Joint;
using AetherWheelJoint = nkast.Aether.Physics2D.Dynamics.Joints.WheelJoint;

namespace Engine;

/// <summary>Hangs a wheel on a spring: it moves along an axis of this body and turns freely, or by the motor.</summary>
public sealed class WheelJoint : Joint
{
    private AetherWheelJoint? m_wheel;

    /// <summary>The way of the suspension: 90 is up.</summary>
    public float Angle
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Rebuild();
        }
    } = 90;

    /// <summary>How often in a second the wheel alone would swing. The spring is as strong as that needs, so heavier wheels carry more.</summary>
    public float Frequency
    {
        get;
        set
        {
            field = value;
            if (m_wheel != null) m_wheel.Frequency = value;
        }
    } = 2;

    /// <summary>At 1 it doesn't swing at all.</summary>
    public float DampingRatio
    {
        get;
        set
        {
            field = value;
            if (m_wheel != null) m_wheel.DampingRatio = value;
        }
    } = 0.7f;

    /// <summary>A negative speed drives towards x.</summary>
    public Motor Motor
    {
        get;
        set
        {
            field = value;
            if (m_wheel != null)
            {
                m_wheel.MotorSpeed = value.Speed.ToRadians();
                m_wheel.MaxMotorTorque = value.Strength;
            }
        }
    }

    public bool UsesMotor
    {
        get;
        set
        {
            field = value;
            if (m_wheel != null) m_wheel.MotorEnabled = value;
        }
    }

    /// <summary>How far the wheel is along the axis from its mount: above 0 for a pressed spring.</summary>
    public float Translation => m_wheel?.JointTranslation ?? 0;

    private protected override AetherJoint Create(AetherBody body, AetherBody other)
    {
        m_wheel = new AetherWheelJoint(body, other, default, body.GetWorldVector(AxisOnBody(Angle).ToAether()))
        {
            Frequency = Frequency, DampingRatio = DampingRatio,
            MotorSpeed = Motor.Speed.ToRadians(), MaxMotorTorque = Motor.Strength, MotorEnabled = UsesMotor,
        };
        return m_wheel;
    }

    private protected override void SetAnchors(AetherJoint joint, Vector2 anchor, Vector2 connectedAnchor)
    {
        var wheel = (AetherWheelJoint)joint;
        wheel.LocalAnchorA = anchor.ToAether();
        wheel.LocalAnchorB = connectedAnchor.ToAether();
    }
}
