using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// A piece of the springy antenna, the last of which carries the mascot. A hard hit lights a short fuse; when it has burnt, the section
/// falls off, and with the mascot the run is lost.
/// </summary>
public sealed partial class AntennaSection : Component
{
    private const float k_breakDelay = 0.5f, k_idle = -1;

    /// <summary>Rest place and height are measured against this part of the vehicle.</summary>
    internal SceneObject? m_rootTransform;

    /// <summary>What the hinge may feel while the section touches something.</summary>
    internal float m_breakForce = 2;

    /// <summary>What upgrades add to it.</summary>
    internal float m_hold;

    internal bool m_broken, m_invincible;

    private Body m_rigidbody = null!;
    private HingeJoint? m_hingeJoint;
    private SpringJoint? m_springJoint;
    private Vector3 m_startPosition;
    private float m_startRotation;
    private float m_breakThresholdOffsetY;
    private float m_breakTimer = k_idle;
    private bool m_firstFrame = true, m_touchingGround;

    /// <summary>Whether the fuse burns. It can be lit, but not put out.</summary>
    public bool Primed
    {
        get => m_breakTimer > 0;
        set
        {
            if (value && m_breakTimer < 0) Light();
        }
    }

    private bool IsSetUp => m_hingeJoint != null && m_springJoint != null && m_rootTransform != null;

    /// <summary>How high the mascot's middle is above the vehicle's, while nothing shakes it.</summary>
    public float RestHeight => m_startPosition.Y + m_rigidbody.CentreOfMass.Y;

    public Vector3 PlaceOfMascot => Owner.Pose.ToWorld(new Vector3(m_rigidbody.CentreOfMass, 0));

    public void ForceBreak()
    {
        if (!m_invincible) Break();
    }

    /// <summary>Back to its rest place, whole. The joints take hold with the next frame.</summary>
    public void Reset()
    {
        if (!IsSetUp) return;
        var root = m_rootTransform!.Pose;
        var place = root.ToWorld(m_startPosition);
        m_rigidbody.Place(new Vector2(place.X, place.Y), root.Angle + m_startRotation);
        m_rigidbody.Stop();
        m_broken = m_invincible = false;
        m_firstFrame = true;
        m_breakTimer = k_idle;
        PlayFlashParticles(false);
        ClearSuperchargedParticles();
    }

    protected override void OnCreated()
    {
        m_rigidbody = Owner.Require<Body>();
        m_hingeJoint = Owner.Get<HingeJoint>();
        m_springJoint = Owner.Get<SpringJoint>();
        if (!IsSetUp) return;
        m_startPosition = m_rootTransform!.Pose.ToLocal(Owner.Position);
        m_startRotation = Owner.Pose.Angle - m_rootTransform.Pose.Angle;
        if (Owner.Parent?.Child("Pole1") is { } pole) m_breakThresholdOffsetY = pole.LocalPosition.Y - 0.1f;
    }

    protected override void OnEnabled()
    {
        m_broken = false;
        m_breakTimer = k_idle;
        m_firstFrame = true;
    }

    protected override void OnStarted() => LoadFlash();

    /// <summary>Only what touches above the foot of the antenna can cost the mascot.</summary>
    protected override void OnContact(in Contact contact) =>
        m_touchingGround = m_rootTransform != null && m_rootTransform.Pose.ToLocal(Owner.Position).Y > m_breakThresholdOffsetY;

    protected override void OnFrame()
    {
        if (m_hingeJoint == null || m_springJoint == null) return;
        if (m_firstFrame) TakeHold();
        float bearable = m_breakForce + m_hold;
        if (m_touchingGround && !m_broken && !m_invincible && m_breakTimer < 0
            && m_hingeJoint.ReactionForce.LengthSquared() > bearable * bearable) Light();
        if (m_breakTimer > 0) BurnFuse();
        m_touchingGround = false;
    }

    private void TakeHold()
    {
        m_firstFrame = false;
        m_hingeJoint!.IsEnabled = m_springJoint!.IsEnabled = false;
        m_hingeJoint.IsEnabled = m_springJoint.IsEnabled = true;
    }

    private void Light()
    {
        m_breakTimer = k_breakDelay;
        PlayFlashParticles(true);
    }

    private void BurnFuse()
    {
        m_breakTimer -= Time.Delta;
        if (m_breakTimer < 0) Break();
    }

    private void Break()
    {
        if (m_hingeJoint != null) m_hingeJoint.IsEnabled = false;
        if (m_springJoint != null) m_springJoint.IsEnabled = false;
        m_broken = true;
        m_breakTimer = k_idle;
        PlayFlashParticles(false);
    }
}
