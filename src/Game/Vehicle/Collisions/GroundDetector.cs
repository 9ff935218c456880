using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// What a body touched in the last physics step. Its readers step first; after them the detector forgets, and the contacts of the
/// new step fill it again.
/// </summary>
[Order(k_order)]
public sealed class GroundDetector : Component
{
    internal const int k_order = 900;

    private const float k_lightest = 0.4f;      // of all that vehicles drive on; a tyre or a ball has less

    private Body? m_rigidbody;
    private Vector2 m_contact, m_slip, m_groundNormal;

    public Body? Rbody => m_rigidbody.IsAlive() ? m_rigidbody : m_rigidbody = Owner.Get<Body>();

    public bool IsGrounded { get; set; }

    /// <summary>The little wheels behind the vehicle roll on the ground. They don't count as its body.</summary>
    public bool IsOnWheelieBar { get; private set; }

    /// <summary>It touches something that can carry a vehicle, not only a ball or a board that flies about.</summary>
    public bool IsCarried { get; private set; }

    public bool IsTouchingRavineDeathTrigger { get; set; }

    /// <summary>Since the detector was enabled.</summary>
    public bool HasTouchedRavineDeathTrigger { get; set; }

    /// <summary>Where the body first touched one.</summary>
    public Vector2 RavineDeathTriggeredPosition { get; set; }

    public bool IsTouchingExplosionDeathTrigger { get; set; }

    /// <summary>Contacts of a wheel have a slip.</summary>
    public bool IsWheel { get; set; }

    /// <summary>The body's own place when it touches nothing.</summary>
    public Vector3 Contact => new(m_contact, Owner.Position.Z);

    /// <summary>How the wheel's surface slides over the ground.</summary>
    public Vector3 Slip => new(m_slip, 0);

    public Vector3 GroundNormal => new(m_groundNormal, 0);

    public Vector2 RelativeVelocity { get; private set; }

    /// <summary>How fast it drove into what it touches, not along it. Something light is hardly felt.</summary>
    public float Blow { get; private set; }

    /// <summary>The effect that the wheel throws up, when there is one.</summary>
    public SceneObject? WheelSlipInstance { get; set; }

    public ParticleSystem[] WheelSlipParticles { get; set; } = [];

    /// <summary>Left where the wheel slides.</summary>
    public Trail? SkidMark { get; set; }

    private Vector2 Place => Rbody?.Position ?? new Vector2(Owner.Position.X, Owner.Position.Y);

    protected override void OnEnabled()
    {
        HasTouchedRavineDeathTrigger = false;
        RavineDeathTriggeredPosition = Vector2.Zero;
    }

    protected override void OnPhysicsStep(float seconds)
    {
        IsGrounded = IsCarried = IsOnWheelieBar = IsTouchingRavineDeathTrigger = IsTouchingExplosionDeathTrigger = false;
        m_groundNormal = m_slip = RelativeVelocity = Vector2.Zero;
        Blow = 0;
        m_contact = Place;
    }

    protected override void OnContact(in Contact contact)
    {
        if (contact.Own.Owner.Tag == Tags.k_wheelieBar)
        {
            IsOnWheelieBar = true;
            return;
        }
        IsGrounded = true;
        IsCarried |= contact.Other.Body is not { Motion: BodyMotion.Dynamic, Mass: < k_lightest };
        RelativeVelocity = contact.RelativeVelocity;
        m_contact = contact.Point;
        Blow = MathF.Max(-Vector2.Dot(contact.RelativeVelocity, contact.Normal), 0) * WeightOf(contact.Other.Body, contact.Own.Body);
        if (IsWheel)
        {
            m_groundNormal = contact.Normal;
            m_slip = contact.Slip;
        }
    }

    private static float WeightOf(Body other, Body own) => other.Motion == BodyMotion.Dynamic ? other.Mass / (other.Mass + own.Mass) : 1;

    protected override void OnTrigger(in Overlap overlap)
    {
        if (!overlap.Other.IsTrigger) return;
        if (overlap.Other.Owner.Tag == Tags.k_ravineDeathTrigger) TouchRavine();
        else if (overlap.Other.Owner.Tag == Tags.k_explosionDeathTrigger) IsTouchingExplosionDeathTrigger = true;
    }

    private void TouchRavine()
    {
        if (!HasTouchedRavineDeathTrigger) RavineDeathTriggeredPosition = Place;
        IsTouchingRavineDeathTrigger = HasTouchedRavineDeathTrigger = true;
    }
}
