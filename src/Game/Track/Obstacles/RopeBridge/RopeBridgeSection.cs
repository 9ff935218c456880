using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A plank of a rope bridge. Its hinge holds the next plank, and breaks if the force becomes too strong.</summary>
public sealed class RopeBridgeSection : Component
{
    private const float k_impactThreshold = 5;      // the squared speed above which a touch makes a sound
    private const float k_ropeHeight = 1.05f, k_ropeEnd = 0.53f;

    /// <summary>The force at which the hinge gives way.</summary>
    internal float m_breakForce = 2;

    /// <summary>The models of the plank, of the post at a fixed end, and of the rope from that post to the nearest plank.</summary>
    internal SceneObject m_plank = null!, m_post = null!, m_rope = null!;

    private RopeBridgeRow m_row = null!;
    private Body m_rigidbody = null!;
    private Collider m_collider = null!;
    private HingeJoint m_hingeJoint = null!;
    private AudioSource? m_audioSource;
    private bool m_broken;

    /// <summary>Connects the next plank.</summary>
    public RopeBridgeSection Next
    {
        set => m_hingeJoint.Connected = value.m_rigidbody;
    }

    /// <summary>Places the plank, which either swings or is one of the two fixed ends.</summary>
    public void Lay(Vector3 place, float degrees, bool isAnchor = false, bool isLast = false)
    {
        m_rigidbody.Motion = isAnchor ? BodyMotion.Kinematic : BodyMotion.Dynamic;
        m_collider.IsEnabled = !isAnchor;
        m_hingeJoint.IsEnabled = !isLast;
        m_plank.SetActive(!isAnchor);
        m_post.SetActive(isAnchor);
        m_rope.SetActive(isAnchor);
        Owner.Pose = Pose.At(place, degrees);
        m_rigidbody.Stop();
        Owner.SetActive(true);
    }

    /// <summary>Stretches the rope from this post to the nearest plank, if it isn't broken.</summary>
    internal void Tie(RopeBridgeSection plank, bool isLast)
    {
        m_rope.SetActive(!(isLast ? plank : this).m_broken);
        float side = isLast ? 1 : -1;
        Vector3 from = Owner.Pose.ToWorld(new Vector3(0, k_ropeHeight, 0)), to = plank.Owner.Pose.ToWorld(new Vector3(side * k_ropeEnd, k_ropeHeight, 0));
        var way = to - from;
        m_rope.Pose = Pose.At(from, float.RadiansToDegrees(MathF.Atan2(way.Y, way.X))) with { Scale = new Vector3(way.Length(), 1, 1) };
    }

    internal void Sleep() => m_rigidbody.Sleep();

    /// <summary>To be called after each step in which the bridge moves.</summary>
    internal void TestHinge()
    {
        if (m_broken || !m_hingeJoint.IsEnabled || m_hingeJoint.ReactionForce.LengthSquared() <= m_breakForce * m_breakForce) return;
        m_hingeJoint.IsEnabled = false;
        m_broken = true;
        m_audioSource?.Play();
    }

    protected override void OnCreated()
    {
        m_row = Owner.Parent!.Require<RopeBridgeRow>();
        m_rigidbody = Owner.Require<Body>();
        m_collider = Owner.Require<Collider>();
        m_hingeJoint = Owner.Require<HingeJoint>();
        m_audioSource = Owner.Get<AudioSource>();
    }

    protected override void OnEnabled() => m_broken = false;

    protected override void OnContact(in Contact contact)
    {
        if (contact.Other.Body.Motion == BodyMotion.Dynamic && contact.Other.Owner.Parent != Owner.Parent) m_row.Touch();
        if (contact.Other.Owner.Tag != Tags.k_truckCollider) return;
        if (!contact.IsNew || contact.RelativeVelocity.LengthSquared() <= k_impactThreshold) return;
        if (Camera.Main is { } camera)
            EventRouter.Global.RouteEvent(AudioEventCode.RopeBridge, Vector3.DistanceSquared(Owner.Position, camera.Owner.Position));
    }
}
