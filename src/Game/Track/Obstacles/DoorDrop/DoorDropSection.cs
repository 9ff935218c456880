using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// One vehicle's door; this component belongs to the door itself. Its plate lifts it, and a hard blow breaks it
/// into pieces that fly ahead of the vehicle.
/// </summary>
public sealed class DoorDropSection : Component
{
    private const float k_lowest = 6;                   // the lowest height of the point by which the door hangs
    private const float k_fresh = 0.1f;                 // seconds for which a blow is remembered
    private const float k_keptSpeed = 0.85f;
    private const float k_grip = 4.3f;                  // how high above its foot the pole holds the door
    private const float k_slowestPiece = 0.8f, k_fastestPiece = 1.8f, k_leastLift = 1, k_mostLift = 7, k_mostSpin = 500;
    private const float k_swept = 3;                    // seconds until the pieces disappear; otherwise the vehicle would push some of them along for a minute

    internal float m_breakForce = 500;
    internal float m_doorRaiseSpeed = 3, m_doorDropSpeed = -3, m_doorHeightMax = 14;

    internal PressPad m_button = null!;
    internal SceneObject m_mesh = null!;

    /// <summary>Carries the door. The model is one unit long, and is stretched.</summary>
    internal SceneObject m_pole = null!;
    internal SliderJoint m_slider = null!;
    internal Body[] m_debris = [];
    internal AudioSource? m_breakAudio;
    internal ParticleSystem? m_breakParticles;

    private Body m_rigidbody = null!;
    private SpringJoint m_spring = null!;
    private TruckController? m_vehicle;
    private float m_speed;
    private double m_lastBlow, m_swept;

    public bool IsBroken { get; private set; }

    /// <summary>A factor for the squared force, for the vehicle in this lane.</summary>
    public float BreakForceScale { get; set; } = 1;

    private float Height
    {
        get => m_spring.ConnectedAnchor.Y;
        set
        {
            if (value != Height) m_spring.ConnectedAnchor = m_spring.ConnectedAnchor with { Y = value };
        }
    }

    protected override void OnCreated()
    {
        m_rigidbody = Owner.Require<Body>();
        m_spring = Owner.Require<SpringJoint>();
    }

    protected override void OnEnabled()
    {
        m_vehicle = null;
        m_speed = 0;
        Height = k_lowest;
        Show(isBroken: false);
    }

    protected override void OnContact(in Contact contact)
    {
        if (contact.Other.Owner.FindAbove<TruckController>() is not { } vehicle) return;
        float speed = contact.OtherVelocity.X;
        if (speed <= m_speed && Time.Now - m_lastBlow < k_fresh) return;
        m_vehicle = vehicle;
        m_speed = speed;
        m_lastBlow = Time.Now;
    }

    protected override void OnPhysicsStep(float seconds)
    {
        if (IsBroken)
        {
            if (Time.Now > m_swept) ShowPieces(false);
            return;
        }
        Height = Math.Clamp(Height + (m_button.IsPressed ? m_doorRaiseSpeed : m_doorDropSpeed) * seconds, k_lowest, m_doorHeightMax);
        float force = MathF.Max(m_spring.ReactionForce.LengthSquared(), m_slider.ReactionForce.LengthSquared());
        if (force > m_breakForce * m_breakForce * BreakForceScale) Break();
    }

    protected override void OnFrame()
    {
        float height = Owner.LocalPosition.Y;
        m_pole.LocalPose = Pose.At(0, -height) with { Scale = new Vector3(1, height + k_grip, 1) };
    }

    private void Break()
    {
        float lift = Height - k_lowest;
        Show(isBroken: true);
        m_swept = Time.Now + k_swept;
        foreach (var piece in m_debris)
        {
            piece.Owner.LocalPosition += new Vector3(0, lift, 0);
            piece.Velocity = new Vector2(m_speed * World.Random.Between(k_slowestPiece, k_fastestPiece), World.Random.Between(k_leastLift, k_mostLift));
            piece.AngularVelocity = World.Random.Between(-k_mostSpin, k_mostSpin);
        }
        m_breakAudio?.Play();
        m_breakParticles?.Play();
        if (m_vehicle.IsAlive() && Time.Now - m_lastBlow < k_fresh) GiveSpeedBack(m_vehicle, m_speed * k_keptSpeed);
    }

    /// <summary>The door has already slowed the vehicle down by the time it breaks, so the vehicle gets its speed back.</summary>
    private static void GiveSpeedBack(TruckController vehicle, float speed)
    {
        foreach (var body in vehicle.AllRigidbodies) body.Velocity = body.Velocity with { X = MathF.Max(body.Velocity.X, speed) };
    }

    private void Show(bool isBroken)
    {
        IsBroken = isBroken;
        m_rigidbody.IsSimulated = !isBroken;
        m_mesh.SetActive(!isBroken);
        m_pole.SetActive(!isBroken);
        ShowPieces(isBroken);
    }

    private void ShowPieces(bool areThere)
    {
        foreach (var piece in m_debris) piece.Owner.SetActive(areThere);
    }
}
