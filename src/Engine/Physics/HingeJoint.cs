/*
 * Keeps a hinge's settings and carries them over to Aether's RevoluteJoint. For each new joint the
 * base class calls Create, then SetAnchors and SetRestAngle, so Limits and Motor are stored here
 * and Create applies them afresh. Once a joint has been made, their setters also pass a change on
 * at once.
 */
using System.Numerics;
using nkast.Aether.Physics2D.Dynamics.Joints;
using AetherBody = nkast.Aether.Physics2D.Dynamics.Body;
using AetherJoint = nkast.Aether.Physics2D.Dynamics.Joints.Joint;

namespace Engine;

/// <summary>Two bodies turn about a common point.</summary>
public sealed class HingeJoint : Joint
{
    /// <summary>
    /// Null before the first Create. Switching off leaves the last one here until the next Create
    /// replaces it.
    /// </summary>
    private RevoluteJoint? m_hinge;

    /// <summary>How far the connected body may turn against this one, in degrees from how they stood at first. None: all round.</summary>
    public (float Lowest, float Highest)? Limits
    {
        get;
        set
        {
            field = value;
            if (m_hinge != null) ApplyLimits(m_hinge);
        }
    }

    /// <summary>Turns the connected body. None: it swings freely.</summary>
    public Motor? Motor
    {
        get;
        set
        {
            field = value;
            if (m_hinge != null) ApplyMotor(m_hinge);
        }
    }

    private protected override AetherJoint Create(AetherBody body, AetherBody other)
    {
        // The default anchor doesn't last: the base calls SetAnchors before it adds the joint to
        // the world.
        m_hinge = new RevoluteJoint(body, other, default);
        ApplyLimits(m_hinge);
        ApplyMotor(m_hinge);
        return m_hinge;
    }

    private protected override void SetAnchors(AetherJoint joint, Vector2 anchor, Vector2 connectedAnchor)
    {
        var hinge = (RevoluteJoint)joint;
        hinge.LocalAnchorA = anchor.ToAether();
        hinge.LocalAnchorB = connectedAnchor.ToAether();
    }

    private protected override void SetRestAngle(AetherJoint joint, float radians) => ((RevoluteJoint)joint).ReferenceAngle = radians;

    private void ApplyLimits(RevoluteJoint hinge)
    {
        hinge.LimitEnabled = Limits != null;
        // Matches only when there are limits: (-45, 90) becomes about -0.79 and 1.57 radians.
        if (Limits is var (lowest, highest)) hinge.SetLimits(lowest.ToRadians(), highest.ToRadians());
    }

    private void ApplyMotor(RevoluteJoint hinge)
    {
        hinge.MotorEnabled = Motor != null;
        if (Motor is var (speed, strength))
        {
            // Only the speed is an angle; the torque goes over as it is.
            hinge.MotorSpeed = speed.ToRadians();
            hinge.MaxMotorTorque = strength;
        }
    }
}
