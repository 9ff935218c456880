/*
 * Wires the vehicle up once, when it is created, and fills the lists that driving, placing and
 * dying go through later. The shells come first, because debris is measured against the near one.
 * Each wheel joint is then matched to its side of an axle, or set up as a runner. The supercharged
 * state is applied last, because it walks the flames and antenna sections found before.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

public sealed partial class TruckController
{
    private readonly List<Body> m_allRigidbodies = [];
    private readonly List<GroundDetector> m_groundDetectorsShell = [];
    private readonly List<Runner> m_runners = [];
    private List<WheelJoint> m_wheelJoints = [];
    private List<AntennaSection> m_antennaSections = [];
    private CircleCollider? m_coinCollider;
    private List<ModelView> m_shellMeshRenderers = [];
    /// <summary>
    /// Place is in the near shell's axes; ThrowOut turns it back into a place in the world.
    /// </summary>
    private readonly List<(SceneObject Piece, Vector3 Place)> m_debris = [];

    /// <summary>A wheel without a spring, such as the small ones inside a track.</summary>
    private readonly record struct Runner(WheelJoint Joint, float Radius, GroundDetector GroundDetector);

    protected override void OnCreated()
    {
        // Without both shells nothing below can work, so setup ends here. Missing axles only
        // disable the vehicle, and the rest is still set up.
        if (m_nearPhysicsShell == null || m_farPhysicsShell == null)
        {
            Disable("Missing physics shell components.");
            return;
        }
        m_coinCollider = m_artShell?.Get<CircleCollider>();
        if (m_coinCollider != null) m_coinCollider.Radius = m_coinColliderRadius;
        m_currentFuel = m_maxFuel;
        RigidBodyNear = SetUpShell(m_nearPhysicsShell);
        RigidBodyFar = SetUpShell(m_farPhysicsShell);
        m_antennaSections = Owner.FindAllBelow<AntennaSection>();
        if (m_axles.Count == 0) Disable("No axles set up.");
        foreach (var body in m_trackOnDeath) DebrisGroundDetectors.Add(body.Owner.GetOrAdd<GroundDetector>());
        m_wheelJoints = Owner.FindAllBelow<WheelJoint>();
        foreach (var joint in m_wheelJoints) SetUpWheel(joint);
        // Counts the present environment as entered, so OnAfterFrame calls EnterEnvironment only
        // when it changes later.
        m_previousEnvironmentType = EnvironmentType;
        LoadDeathEffect();
        SetFrictionScale();
        m_exhaustFlameControllers = Owner.FindAllBelow<ExhaustFlameController>();
        PutDebrisAside();
        FindRigidbodies();
        m_shellMeshRenderers = m_artShell?.FindAllBelow<ModelView>(withInactive: true) ?? [];
        SetSuperchargedState(m_supercharged);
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
        body.CentreOfMass = m_centreOfMassOffset;
        return body;
    }

    private void SetUpWheel(WheelJoint joint)
    {
        var wheel = joint.Connected!.Owner;
        float angle = wheel.LocalPose.Angle;
        foreach (var axle in m_axles)
        {
            // Repeated for every joint, with the same result each time, because setup doesn't move
            // the visible wheels.
            RememberVisible(axle.m_left);
            RememberVisible(axle.m_right);
            SetUpAxleWheel(axle, axle.m_left, joint);
            SetUpAxleWheel(axle, axle.m_right, joint);
        }
        if (IsRunner(joint)) SetUpRunner(joint, wheel);
        else
        {
            (joint.Frequency, joint.DampingRatio) = (m_suspensionStiffness, m_suspensionDamping);
            joint.Connected.Mass = m_wheelMass;
            wheel.Tag = Tags.k_truckCollider;
        }
        // Taken from the wheel's own rotation: one turned by 30 gives 30, and one that isn't
        // turned gets 90.
        joint.Angle = angle == 0 ? 90 : angle;
    }

    private static void RememberVisible(AxleWheel side)
    {
        if (side.m_wheel != null) (side.m_wheelStartPos, side.m_wheelStartRotation) = (side.m_wheel.LocalPosition, side.m_wheel.LocalRotation);
    }

    private void SetUpAxleWheel(Axle axle, AxleWheel side, WheelJoint joint)
    {
        // Joints find their side by the body they carry. Two axles with four joints make 16 calls,
        // of which the four that match go on.
        if (side.m_wheelCollider != joint.Connected!.Owner) return;
        side.m_wheelJoint = joint;
        side.m_groundDetector = side.m_wheelCollider.GetOrAdd<GroundDetector>();
        side.m_groundDetector.IsWheel = true;
        if (side.m_wheelCollider.Get<CircleCollider>() is not { } circle) return;
        // The axle has one radius for both sides, so the wheel set up last decides it, and a reset
        // gives it to both.
        axle.m_wheelRadius = circle.Radius;
        circle.Friction = m_wheelFriction * m_frictionScale;
    }

    private void SetUpRunner(WheelJoint joint, SceneObject wheel)
    {
        (joint.Frequency, joint.DampingRatio) = (10000, 10000);
        var detector = wheel.Add<GroundDetector>();
        // Listed with the shell's detectors, so ForgetContacts clears it with them.
        m_groundDetectorsShell.Add(detector);
        // A runner without a circle gets radius 0.
        m_runners.Add(new Runner(joint, wheel.Get<CircleCollider>()?.Radius ?? 0, detector));
    }

    // It lies ready in the vehicle, in the places that it will fly from.
    private void PutDebrisAside()
    {
        if (m_debrisGroup == null) return;
        foreach (var piece in m_debrisGroup.Children)
        {
            // Measured while the piece still sits in its mount.
            m_debris.Add((piece, m_nearPhysicsShell!.Pose.ToLocal(piece.Position)));
            piece.SetActive(false);
        }
    }

    private void FindRigidbodies()
    {
        // Leaves out static bodies and those on a layer whose name contains the antenna's, with
        // upper and lower case told apart.
        foreach (var body in Owner.FindAllBelow<Body>())
            if (body.Motion != BodyMotion.Static && !body.Owner.Layer.Contains(CollisionLayers.k_antenna, StringComparison.Ordinal))
                m_allRigidbodies.Add(body);
    }
}
