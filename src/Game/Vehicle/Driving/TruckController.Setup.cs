/*
 * Builds the vehicle's parts and wires them together. OnCreated makes the effects, then sets up
 * shells, visible body and wheels, and last what needs all of these. The ground detectors and
 * bodies gathered on the way are what the physics step reads and moves later. OnDestroyed unloads
 * the effects and ends the slow beat.
 */
using Engine;

namespace BobbleRally;

// Its parts, which each have a subject of their own.
public sealed partial class TruckController
{
    private readonly FuelTank m_fuel = new();
    private readonly Drivetrain m_drivetrain = new();
    private readonly AirControl m_airControl = new();
    private readonly Touchdown m_touchdown = new();
    private readonly Wheels m_wheels = new();
    private readonly Standstill m_standstill = new();
    /// <summary>
    /// Antenna and exhausts start out empty rather than null, until OnCreated finds the real parts.
    /// </summary>
    private Antenna m_antenna = new([]);
    private Exhausts m_exhausts = new([]);
    private VisibleVehicle m_visible = null!;
    private WheelSpray m_wheelSpray = null!;
    private ImpactEffects m_impacts = null!;
    private DustTrail m_dustTrail = null!;
    private LandingDust m_landingDust = null!;
    private Explosion m_explosion = null!;
    private SlowBeat m_slowBeat = null!;
    private Wreck m_wreck = null!;

    /// <summary>
    /// Touchdown adds the same change of speed to each of these, so that a landing doesn't pull the
    /// vehicle apart.
    /// </summary>
    private readonly List<Body> m_allRigidbodies = [];

    /// <summary>Of all that touches the ground and isn't on an axle.</summary>
    private readonly List<GroundDetector> m_groundDetectorsShell = [];

    protected override void OnCreated()
    {
        // Comes before the early return below, because OnDestroyed unloads these effects without
        // checking for null.
        CreateEffects();
        if (m_nearPhysicsShell == null || m_farPhysicsShell == null)
        {
            Disable("Missing physics shell components.");
            return;
        }
        if (m_axles.Count == 0) Disable("No axles set up.");
        if (m_artShell?.Get<CircleCollider>() is { } coinCollider) coinCollider.Radius = m_coinColliderRadius;
        m_fuel.Fill();
        RigidBodyNear = SetUpShell(m_nearPhysicsShell);
        RigidBodyFar = SetUpShell(m_farPhysicsShell);
        m_airControl.m_dampingOnGround = RigidBodyNear.AngularDamping;
        m_antenna = new Antenna(Owner.FindAllBelow<AntennaSection>());
        m_visible = new VisibleVehicle(m_artShell, m_nearPhysicsShell, m_farPhysicsShell, m_axles);
        foreach (var body in m_trackOnDeath) DebrisGroundDetectors.Add(body.Owner.GetOrAdd<GroundDetector>());
        SetUpWheels();
        // OnAfterFrame compares against this, so a later change of environment loads the effects
        // anew; the friction for the present one is set just below.
        m_previousEnvironmentType = EnvironmentType;
        LoadDeathEffect();
        SetFrictionScale();
        m_exhausts = new Exhausts(Owner.FindAllBelow<ExhaustFlameController>());
        m_wreck = new Wreck(RigidBodyNear, m_debrisGroup);
        FindRigidbodies();
        // Passes the state on to exhausts and antenna, so both must have replaced their empty
        // forerunners by now.
        SetSuperchargedState(m_supercharged);
    }

    protected override void OnDestroyed()
    {
        UnloadWheelEffect();
        m_impacts.Unload();
        m_dustTrail.Unload();
        m_landingDust.Unload();
        UnloadDeathEffect();
        m_slowBeat.End();
    }

    private void CreateEffects()
    {
        m_wheelSpray = new WheelSpray(World, m_axles, m_wheelSlipThreshold, m_wheelSlipMinSize, m_wheelSlipMaxSize);
        // The list is still empty here; SetUpShell and SetUpWheels fill it afterwards.
        m_impacts = new ImpactEffects(World, m_groundDetectorsShell);
        m_impacts.Splashed += () => Splashed?.Invoke();
        m_dustTrail = new DustTrail(World, m_axles);
        m_landingDust = new LandingDust(World, m_axles);
        m_landingDust.Landed += blow =>
        {
            Feel(blow);
            Landed?.Invoke(blow.Loudness);
        };
        // Touchdown raises this before it changes any body's speed, so the dust gets the velocity
        // of the fall itself.
        m_touchdown.Ended += worth =>
        {
            m_landingDust.TouchDown(worth, RigidBodyNear.Velocity);
            TouchedDown?.Invoke(worth);
        };
        m_explosion = new Explosion(World);
        m_slowBeat = new SlowBeat(World);
    }

    private void Disable(string reason)
    {
        World.Log(LogKind.Warning, $"Disabling TruckController - {reason}");
        IsEnabled = false;
    }

    private Body SetUpShell(SceneObject shell)
    {
        m_groundDetectorsShell.Add(shell.Add<GroundDetector>());
        shell.Tag = Tags.k_truckCollider;
        var body = shell.Require<Body>();
        body.CentreOfMass = CentreOfMassOffset;
        return body;
    }

    private void SetUpWheels()
    {
        foreach (var joint in Owner.FindAllBelow<WheelJoint>())
        {
            // An axle takes only a joint that holds one of its own wheels, so offering each joint
            // to all axles is harmless.
            foreach (var axle in m_axles) axle.Take(joint);
            m_wheels.Add(joint);
        }
        // Runners belong to no axle. In this list, their contact counts as that of the shells, and
        // they can set off the death triggers too.
        foreach (var runner in m_wheels.Runners) m_groundDetectorsShell.Add(runner.GroundDetector);
    }

    private void FindRigidbodies()
    {
        // Kinematic bodies count as well, since a shell may be held when this runs. Bodies on
        // antenna layers stay out and get no share of a landing's change of speed.
        foreach (var body in Owner.FindAllBelow<Body>())
            if (body.Motion != BodyMotion.Static && !body.Owner.Layer.Contains(CollisionLayers.k_antenna, StringComparison.Ordinal))
                m_allRigidbodies.Add(body);
    }
}
