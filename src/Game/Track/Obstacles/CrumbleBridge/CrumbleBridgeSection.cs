using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A block that cracks when a vehicle touches it, shakes for a moment and falls.</summary>
public sealed class CrumbleBridgeSection : Component
{
    private const float k_jiggleFrequency = 45, k_jiggleAmplitude = 4;       // degrees
    private const float k_crumbledTimer = 3, k_disableThreshold = 20;

    internal SceneObject m_masterMesh = null!, m_brokenMesh = null!;

    /// <summary>The template of the dust that it throws.</summary>
    internal string m_crumbleParticles = "";

    internal TruckModifier[] m_truckModifiers = [];

    private Body m_rigidbody = null!;
    private ParticleSystem? m_crumbleParticlesInstance;
    private State m_state;
    private float m_crumbleDelay, m_crumbleDelayScale = 1;
    private float m_time, m_startY;

    private enum State { Whole, Primed, Crumbled }

    /// <summary>Adapts the time that the block holds to the vehicle. If several entries fit, the last one counts.</summary>
    public void UpdateTruckName(string truckType) =>
        m_crumbleDelayScale = Array.FindLast(m_truckModifiers, modifier => modifier.TruckName == truckType)?.CrumbleDelayScale ?? 1;

    /// <param name="delay">Seconds from the first touch to the fall.</param>
    internal void Lay(Vector3 place, float delay)
    {
        m_crumbleDelay = delay;
        Owner.Pose = Pose.At(place);
        Owner.SetActive(true);
    }

    protected override void OnCreated()
    {
        if (Owner.Get<Body>() is not { } body)
        {
            World.Log(LogKind.Plain, "Disabling CrumbleBridgeSection because no Rigidbody2D was found");
            IsEnabled = false;
            return;
        }
        m_rigidbody = body;
        if (World.Quality == 0 || World.Templates.Find(m_crumbleParticles) is not { } template) return;
        var upwards = Pose.At(0, -0.2f) with { Rotation = Pose.Facing(Vector3.UnitY, Vector3.UnitX) };
        m_crumbleParticlesInstance = World.Create(template, Owner, upwards).Get<ParticleSystem>();
    }

    protected override void OnEnabled() => ResetCrumbleBridge();

    protected override void OnContact(in Contact contact)
    {
        if (m_state != State.Whole || contact.Other.Owner.Tag != Tags.k_truckCollider) return;
        m_state = State.Primed;
        m_time = m_crumbleDelay * m_crumbleDelayScale;
        Show(isWhole: false);
        m_crumbleParticlesInstance?.Play();
    }

    protected override void OnFrame()
    {
        if (m_state == State.Whole) return;
        bool isOver = m_time <= 0;
        m_time -= Time.Delta;
        if (m_state == State.Crumbled && (isOver || Owner.Position.Y < m_startY - k_disableThreshold)) Owner.SetActive(false);
        else if (m_state == State.Primed && isOver) Fall();
        else if (m_state == State.Primed) Jiggle();
    }

    private void ResetCrumbleBridge()
    {
        m_rigidbody.Motion = BodyMotion.Kinematic;
        m_rigidbody.Stop();
        m_state = State.Whole;
        m_startY = Owner.Position.Y;
        Show(isWhole: true);
    }

    private void Show(bool isWhole)
    {
        m_masterMesh.SetActive(isWhole);
        m_brokenMesh.SetActive(!isWhole);
        m_brokenMesh.LocalRotation = Quaternion.Identity;
    }

    // The phase depends on the position, so neighbours don't shake in step.
    private void Jiggle() => m_brokenMesh.LocalRotation = Pose.Turn(k_jiggleAmplitude * MathF.Sin((Owner.Position.X + (float)Time.Now) * k_jiggleFrequency));

    private void Fall()
    {
        m_state = State.Crumbled;
        m_time = k_crumbledTimer;
        m_rigidbody.Motion = BodyMotion.Dynamic;
        if (Camera.Main is { } camera)
            EventRouter.Global.RouteEvent(AudioEventCode.BridgeCrumble, Vector3.DistanceSquared(Owner.Position, camera.Owner.Position));
    }

    public sealed record TruckModifier(string TruckName, float CrumbleDelayScale);
}
