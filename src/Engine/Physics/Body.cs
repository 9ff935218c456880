// A body moves its scene object, and a game that places the object places the body. Degrees and degrees a second outside.
using System.Numerics;
using nkast.Aether.Physics2D.Dynamics;
using AetherBody = nkast.Aether.Physics2D.Dynamics.Body;

namespace Engine;

public enum BodyMotion
{
    /// <summary>Moved by forces, contacts and joints.</summary>
    Dynamic,

    /// <summary>Moved by the game alone; pushes others and can't be pushed.</summary>
    Kinematic,

    /// <summary>Stays where it is placed: the ground.</summary>
    Static,
}

[Order(k_order)]
public sealed partial class Body : Component
{
    /// <summary>Bodies are there before their colliders, those before the joints, and all of them before the game's components.</summary>
    internal const int k_order = -1000;

    private bool m_isInSpace, m_hasTarget, m_hadTarget;

    internal AetherBody Inner { get; } = new() { BodyType = BodyType.Dynamic, Enabled = false, IgnoreCCD = true };

    /// <summary>Mass, centre and inertia outlast every change.</summary>
    public BodyMotion Motion
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Rouse();
            if (!m_isInSpace) return;
            var velocity = VelocityAt(Position);
            m_hasTarget = m_hadTarget = false;
            ApplyMotion();
            Inner.LinearVelocity = (velocity + AetherSpace.Turning(Inner.AngularVelocity, Centre - Position)).ToAether();
            Physics.HasNewPairs = true;
        }
    }

    /// <summary>Off, it neither moves nor touches anything, and its joints hold nothing.</summary>
    public bool IsSimulated
    {
        get;
        set
        {
            field = value;
            Switch();
        }
    } = true;

    public Vector2 Position => Inner.Position.ToGame();

    /// <summary>Counter-clockwise; whole turns add up.</summary>
    public float Angle => Inner.Rotation.ToDegrees();

    /// <summary>The body's own x axis in the world.</summary>
    public Vector2 Right => Inner.GetWorldVector(Vector2.UnitX.ToAether()).ToGame();

    public Vector2 Up => Inner.GetWorldVector(Vector2.UnitY.ToAether()).ToGame();

    /// <summary>The speed of the centre of mass.</summary>
    public Vector2 Velocity
    {
        get => Inner.LinearVelocity.ToGame();
        set
        {
            Inner.LinearVelocity = value.ToAether();
            Rouse();
        }
    }

    public float AngularVelocity
    {
        get => Inner.AngularVelocity.ToDegrees();
        set
        {
            Inner.AngularVelocity = value.ToRadians();
            Rouse();
        }
    }

    public float Damping
    {
        get => Inner.LinearDamping;
        set => Inner.LinearDamping = value;
    }

    public float AngularDamping
    {
        get => Inner.AngularDamping;
        set => Inner.AngularDamping = value;
    }

    /// <summary>A body at rest costs nothing until something touches it.</summary>
    public bool CanSleep
    {
        get => Inner.SleepingAllowed;
        set => Inner.SleepingAllowed = value;
    }

    /// <summary>A piece of rubble may fly through the ground, so it needn't look ahead.</summary>
    public bool IsRubble { get; set; }

    private Physics Physics => World.Physics;

    public Vector2 ToWorld(Vector2 point) => Inner.GetWorldPoint(point.ToAether()).ToGame();
    public Vector2 VelocityAt(Vector2 point) => Inner.GetLinearVelocityFromWorldPoint(point.ToAether()).ToGame();

    public void AddForce(Vector2 force) => Inner.ApplyForce(force.ToAether(), Inner.WorldCenter);
    public void AddForce(Vector2 force, Vector2 point) => Inner.ApplyForce(force.ToAether(), point.ToAether());
    public void AddTorque(float torque) => Inner.ApplyTorque(torque);

    /// <summary>At once and with the speed it has: no picture shows it on the way.</summary>
    public void Place(Vector2 position, float degrees)
    {
        PlaceInner(position, degrees.ToRadians());
        ShowAfterStep();
        Owner.Jump();
    }

    /// <summary>It stands still and costs nothing until something touches it or a body that it is joined to.</summary>
    public void Sleep()
    {
        if (Inner.Awake) Inner.Awake = false;
    }

    public void Stop()
    {
        Velocity = Vector2.Zero;
        AngularVelocity = 0;
    }

    /// <summary>
    /// A kinematic body is there after the next step, by the shorter turn, and whatever touches it feels the speed that this takes.
    /// </summary>
    public void MoveTo(Vector2 position, float degrees)
    {
        Velocity = (position - Position) / World.StepSeconds;
        AngularVelocity = MathF.IEEERemainder(degrees - Angle, 360) / World.StepSeconds;
        m_hasTarget = true;
    }

    protected override void OnCreated()
    {
        var pose = Owner.Pose;
        Inner.Position = pose.Position.Flat().ToAether();
        Inner.Rotation = pose.Angle.ToRadians();
        m_positionBefore = Position;
        m_angleBefore = Inner.Rotation;
        RememberShown(Position, Inner.Rotation);
        FindRank();
        Physics.Add(this);
        m_isInSpace = true;
        ApplyMotion();
    }

    // Where its object is by now: at its old place it would begin to touch what is there.
    protected override void OnEnabled()
    {
        NoticePlacement();
        Switch();
    }

    protected override void OnDisabled() => Switch();

    protected override void OnDestroyed()
    {
        Rouse();
        Physics.Remove(this);
    }

    private void ApplyMotion()
    {
        Inner.BodyType = Motion switch { BodyMotion.Dynamic => BodyType.Dynamic, BodyMotion.Kinematic => BodyType.Kinematic, _ => BodyType.Static };
        ApplyMass();
    }

    private void Switch()
    {
        bool isOn = IsRunning && IsSimulated;
        if (Inner.Enabled == isOn) return;
        Inner.Enabled = isOn;
        Rouse();
        Physics.HasNewPairs = true;
    }
}
