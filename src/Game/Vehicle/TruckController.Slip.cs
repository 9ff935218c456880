/*
 * Gives each wheel its own effect and steers it by the wheel's slip. LoadWheelEffect creates the
 * instances and hands them to the ground detectors that setup put on the wheels; ShowSlip then
 * moves, turns and sizes them from what the detectors report, and averages the slip. JoinTracks is
 * separate and works on the wheels themselves: it gives them all one spin.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

// Wheels that slide over the ground throw it up: one effect for each wheel, from the templates of the environment.
public sealed partial class TruckController
{
    private const float k_fullSlip = 10;
    /// <summary>
    /// These add up, and each combination has its own sum: a ghost's left front wheel gets 8000,
    /// the player's right rear wheel 0.
    /// </summary>
    private const float k_frontBias = 1000, k_leftBias = 2000, k_ghostBias = 5000;

    private readonly List<SceneObject> m_wheelSlipInstances = [];

    public void LoadWheelEffect()
    {
        // Clears the old instances first, so a change of environment replaces the effects and
        // doesn't pile them up.
        UnloadWheelEffect();
        var full = World.Templates.Find(EnvironmentType + "WheelEffect");
        var plain = World.Templates.Find(EnvironmentType + "WheelEffectLow");
        foreach (var axle in m_axles)
        {
            LoadWheelEffect(axle.m_left, full, plain, BiasOf(axle) + k_leftBias);
            LoadWheelEffect(axle.m_right, full, plain, BiasOf(axle));
        }
    }

    public void UnloadWheelEffect()
    {
        foreach (var instance in m_wheelSlipInstances) instance.Destroy();
        m_wheelSlipInstances.Clear();
    }

    private float BiasOf(Axle axle)
    {
        // The left wheel speaks for the whole axle. It is measured in the shell's axes, so the
        // vehicle's tilt doesn't matter; exactly 0 counts as rear.
        bool isFront = m_nearPhysicsShell!.Pose.ToLocal(axle.m_left.m_wheelCollider.Position).X > 0;
        return (isFront ? k_frontBias : 0) + (IsPlayer ? 0 : k_ghostBias);
    }

    private void LoadWheelEffect(AxleWheel side, Template? full, Template? plain, float bias)
    {
        var template = side.m_wheelParticleQuality switch { <= 0 => null, 1 => plain, _ => full };
        // An environment without the template leaves the wheel bare, and ShowSlip then counts it
        // as 0.
        if (template == null || side.m_groundDetector is not { } detector) return;
        var instance = World.Create(template, localPose: detector.Owner.Pose);
        (instance.Tag, instance.IsKept) = (Tags.k_truckAsset, true);
        (detector.WheelSlipInstance, detector.WheelSlipParticles) = (instance, [.. instance.FindAllBelow<ParticleSystem>()]);
        // Added, not set, so that the systems within one effect keep their order among themselves.
        foreach (var particles in detector.WheelSlipParticles) particles.SortingBias += bias;
        m_wheelSlipInstances.Add(instance);
    }

    /// <summary>Wheels without an effect count as if they didn't slip.</summary>
    private void ShowSlip()
    {
        float sum = 0;
        foreach (var axle in m_axles) sum += ShowSlip(axle, axle.m_left) + ShowSlip(axle, axle.m_right);
        // Divided by two wheels for each axle, whether they have an effect or not: slips of 4, 0,
        // 0 and 0 average 1.
        AverageWheelSlip = sum / (2 * m_axles.Count);
    }

    private float ShowSlip(Axle axle, AxleWheel side)
    {
        if (side.m_groundDetector is not { } detector || !detector.WheelSlipInstance.IsAlive()) return 0;
        float slip = detector.Slip.Length();
        var effect = detector.WheelSlipInstance;
        effect.Position = detector.Contact;
        bool isThrowing = detector.IsGrounded && slip > m_wheelSlipThreshold && !IsDead && !axle.m_broken;
        // Turned only while throwing, so particles that are still out don't swing round
        // afterwards. The ground normal lifts the spray: with a normal of length 1, a slip of 5
        // along the ground gives 45 degrees.
        if (isThrowing)
            effect.Pose = effect.Pose with { Rotation = Pose.Facing(detector.Slip + 5 * detector.GroundNormal, Vector3.UnitZ) };
        // Rises from 0 at the threshold to 1 at 10 above it: with a threshold of 2, a slip of 7
        // gives 0.5.
        float strength = Math.Clamp((slip - m_wheelSlipThreshold) / k_fullSlip, 0, 1);
        foreach (var particles in detector.WheelSlipParticles)
        {
            particles.StartSpeed = slip / 2;
            particles.StartSize = isThrowing ? float.Lerp(m_wheelSlipMinSize, m_wheelSlipMaxSize, strength) : m_wheelSlipMaxSize;
            particles.IsEmitting = isThrowing;
        }
        // Returned even when nothing is thrown, so a slip below the threshold counts in the
        // average too.
        return slip;
    }

    /// <summary>A track turns all its wheels as fast as the slowest that has ground under it.</summary>
    private void JoinTracks()
    {
        // Any wheel is slower than infinity, so if it is still there after the loop, no wheel
        // counted and the spins are left alone.
        float spin = float.PositiveInfinity;
        foreach (var axle in m_axles)
        {
            spin = Slower(spin, axle.m_left);
            spin = Slower(spin, axle.m_right);
        }
        if (float.IsInfinity(spin)) return;
        // Wheels in the air get the spin too. Both sides of each axle must have a joint by now.
        foreach (var axle in m_axles)
            axle.m_left.m_wheelJoint!.Connected!.AngularVelocity = axle.m_right.m_wheelJoint!.Connected!.AngularVelocity = spin;
    }

    private float Slower(float spin, AxleWheel side)
    {
        // While AreWheelsGrounded holds, a wheel in the air is passed over; otherwise every wheel
        // with a joint counts.
        if (AreWheelsGrounded && !side.IsGrounded || side.m_wheelJoint?.Connected is not { } wheel) return spin;
        // Compared without the sign but returned with it: of -300 and -200, -200 is kept.
        return MathF.Abs(wheel.AngularVelocity) < MathF.Abs(spin) ? wheel.AngularVelocity : spin;
    }
}
