using System.Numerics;
using AetherBody = nkast.Aether.Physics2D.Dynamics.Body;
using AetherJoint = nkast.Aether.Physics2D.Dynamics.Joints.Joint;

namespace Engine;

/// <summary>What a motor wants, and how hard it tries. Degrees a second and a torque, or units a second and a force.</summary>
public readonly record struct Motor(float Speed, float Strength);

/// <summary>
/// Ties the body on this object, or the next one above, to another. Switched off it holds nothing, and on again it pulls the two
/// back to how they stood to each other when it was created.
/// </summary>
[Order(Body.k_order + 2)]
public abstract class Joint : Component
{
    private Vector2? m_connectedAnchor;
    private AetherJoint? m_joint;
    private bool m_hasRest;

    public Body Body { get; private set; } = null!;

    /// <summary>None: the world itself, where the anchor is when the joint is switched on.</summary>
    public Body? Connected
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            m_hasRest = false;
            Rebuild();
        }
    }

    /// <summary>In this object's space.</summary>
    public Vector2 Anchor
    {
        get;
        set
        {
            field = value;
            if (m_joint != null) SetAnchors(m_joint, AnchorOnBody(), RestAnchor);
        }
    }

    /// <summary>In the space of the connected body. Until it is set, where the anchor was when the joint was created.</summary>
    public Vector2 ConnectedAnchor
    {
        get => m_connectedAnchor ?? RestAnchor;
        set
        {
            m_connectedAnchor = RestAnchor = value;
            if (m_joint == null) return;
            SetAnchors(m_joint, AnchorOnBody(), RestAnchor);
            Body.Inner.Awake = true;
        }
    }

    /// <summary>What the joint had to do in the last step to hold the two together.</summary>
    public Vector2 ReactionForce => m_joint?.GetReactionForce(World.Physics.StepsPerSecond).ToGame() ?? Vector2.Zero;

    private protected float RestAngle { get; private set; }

    private Vector2 RestAnchor { get; set; }

    private AetherBody Other => Connected.IsAlive() ? Connected.Inner : World.Physics.Ground;

    protected override void OnCreated() =>
        Body = Owner.FindAbove<Body>() ?? throw new InvalidOperationException($"{Owner.Name} has no body for its {GetType().Name}.");

    protected override void OnEnabled() => Build();

    protected override void OnDisabled() => Clear();

    private protected abstract AetherJoint Create(AetherBody body, AetherBody other);
    private protected abstract void SetAnchors(AetherJoint joint, Vector2 anchor, Vector2 connectedAnchor);

    /// <summary>The angle between the two bodies that counts as 0.</summary>
    private protected virtual void SetRestAngle(AetherJoint joint, float radians) { }

    /// <summary>A direction of this object in the space of its body.</summary>
    private protected Vector2 AxisOnBody(float degrees)
    {
        var (y, x) = Exact.SinCos(degrees.ToRadians());
        return Vector2.Normalize(Body.ToLocal(Owner, Anchor + new Vector2(x, y)) - AnchorOnBody());
    }

    private protected void Rebuild()
    {
        if (!IsRunning) return;
        Clear();
        Build();
    }

    /// <summary>A body that was placed lost its whole turns, and the joint would wind it up again.</summary>
    internal void CountTurnsAfresh()
    {
        if (m_joint == null) return;
        float turned = Other.Rotation - Body.Inner.Rotation - RestAngle;
        SetRestAngle(m_joint, RestAngle + MathF.Round(turned / MathF.Tau) * MathF.Tau);
    }

    // A new one each time: an old one would begin with the impulse of its last moment.
    private void Build()
    {
        if (!m_hasRest || Connected == null) RememberRest();
        m_joint = Create(Body.Inner, Other);
        m_joint.Tag = this;
        SetAnchors(m_joint, AnchorOnBody(), RestAnchor);
        World.Physics.Add(m_joint);
        CountTurnsAfresh();
    }

    private void Clear()
    {
        if (m_joint != null) World.Physics.Remove(m_joint);
        m_joint = null;
    }

    private void RememberRest()
    {
        m_hasRest = true;
        RestAngle = Other.Rotation - Body.Inner.Rotation;
        RestAnchor = m_connectedAnchor ?? Other.GetLocalPoint(Body.ToWorld(AnchorOnBody()).ToAether()).ToGame();
    }

    private Vector2 AnchorOnBody() => Body.ToLocal(Owner, Anchor);
}
