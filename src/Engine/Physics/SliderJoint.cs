/*
 * Keeps a slider's settings and carries them over to Aether's PrismaticJoint. The base class calls
 * Create, SetAnchors and SetRestAngle in this order whenever it builds. Limits and Motor can
 * change on the present joint, while a new Angle needs a new joint, as the axis is given only in
 * Create.
 */
using System.Numerics;
using nkast.Aether.Physics2D.Dynamics.Joints;
using AetherBody = nkast.Aether.Physics2D.Dynamics.Body;
using AetherJoint = nkast.Aether.Physics2D.Dynamics.Joints.Joint;

namespace Engine;

/// <summary>The connected body slides along an axis of this one and never turns against it.</summary>
public sealed class SliderJoint : Joint
{
    /// <summary>
    /// Switching off leaves the last joint here, so Translation still answers from it; before the
    /// first Create it gives 0.
    /// </summary>
    private PrismaticJoint? m_slider;

    /// <summary>0 is this object's x axis, 90 its y axis.</summary>
    public float Angle
    {
        get;
        set
        {
            // The same angle is left alone, since a rebuild throws away the joint and the impulse
            // it has gathered.
            if (field == value) return;
            field = value;
            Rebuild();
        }
    }

    /// <summary>
    /// In units along the axis, not degrees. 0 is where the two anchors are level on it.
    /// </summary>
    public (float Lowest, float Highest)? Limits
    {
        get;
        set
        {
            field = value;
            if (m_slider != null) ApplyLimits(m_slider);
        }
    }

    public Motor? Motor
    {
        get;
        set
        {
            field = value;
            if (m_slider != null) ApplyMotor(m_slider);
        }
    }

    /// <summary>How far the connected body has slid.</summary>
    public float Translation => m_slider?.JointTranslation ?? 0;

    private protected override AetherJoint Create(AetherBody body, AetherBody other)
    {
        // AxisOnBody answers in the body's space, but the constructor takes a direction in the
        // world, so it is turned back by the body's rotation.
        m_slider = new PrismaticJoint(body, other, default, body.GetWorldVector(AxisOnBody(Angle).ToAether()));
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
        slider.LimitEnabled = Limits != null;
        // Without limits this doesn't match: the old bounds stay in the joint, switched off.
        if (Limits is var (lowest, highest)) slider.SetLimits(lowest, highest);
    }

    private void ApplyMotor(PrismaticJoint slider)
    {
        slider.MotorEnabled = Motor != null;
        if (Motor is var (speed, strength))
        {
            // Units a second and a force, so neither is converted as a hinge's speed is.
            slider.MotorSpeed = speed;
            slider.MaxMotorForce = strength;
        }
    }
}
