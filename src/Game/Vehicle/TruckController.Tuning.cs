using System.Numerics;
using Engine;

namespace BobbleRally;

public sealed partial class TruckController
{
    // A wheel without a spring keeps its place all the same.
    private const float k_runnerFrequency = 1000, k_runnerDamping = 100;

    // Written as they are; the physics step reads them each time.
    internal float m_forwardSpeed = 1600, m_maxTorque = 200, m_throttleTime = 1;
    internal float m_midAirTorque = 5, m_midAirMaxRotate = 2;
    internal float m_reverseSpeedScalar = 0.85f;

    /// <summary>Pressed so far, a spring has four times its strength.</summary>
    internal float m_suspensionTravel = 0.5f;

    /// <summary>The share of the torque that is left when the wheel turns at a share of its full speed.</summary>
    internal Curve m_torqueCurve = new(new CurveKey(0, 1), new CurveKey(0.95f, 1), new CurveKey(1, 0));

    /// <summary>Tracks: all wheels turn at one speed.</summary>
    internal bool m_tank;

    internal float m_maxFuel = 50, m_spawnHeight = 2, m_coinColliderRadius = 8;
    internal float m_wheelSlipThreshold = 1, m_wheelSlipMinSize = 2, m_wheelSlipMaxSize = 6;
    internal float m_desertFrictionScale = 1, m_snowFrictionScale = 1;
    internal float m_cityFrictionScale = 1, m_canyonFrictionScale = 1, m_forestFrictionScale = 1;

    private Vector2 m_centreOfMassOffset;
    private float m_wheelFriction = 1, m_suspensionStiffness = 1.9f, m_suspensionDamping = 0.3f, m_wheelMass = 0.05f;
    private float m_frictionScale = 1;
    private bool m_supercharged;

    public Vector2 CentreOfMassOffset
    {
        get => m_centreOfMassOffset;
        set
        {
            m_centreOfMassOffset = value;
            if (RigidBodyNear.IsAlive()) RigidBodyNear.CentreOfMass = value;
            if (RigidBodyFar.IsAlive()) RigidBodyFar.CentreOfMass = value;
        }
    }

    /// <summary>Before the ground of the environment has its say.</summary>
    public float WheelFriction
    {
        get => m_wheelFriction;
        set
        {
            m_wheelFriction = value;
            foreach (var joint in m_wheelJoints)
                if (joint.Connected?.Owner.Get<Collider>() is { } collider) collider.Friction = value * m_frictionScale;
        }
    }

    public float SuspensionStiffness
    {
        get => m_suspensionStiffness;
        set
        {
            m_suspensionStiffness = value;
            foreach (var joint in m_wheelJoints) joint.Frequency = IsRunner(joint) ? k_runnerFrequency : value;
        }
    }

    public float SuspensionDamping
    {
        get => m_suspensionDamping;
        set
        {
            m_suspensionDamping = value;
            foreach (var joint in m_wheelJoints) joint.DampingRatio = IsRunner(joint) ? k_runnerDamping : value;
        }
    }

    public float WheelMass
    {
        get => m_wheelMass;
        set
        {
            m_wheelMass = value;
            foreach (var joint in m_wheelJoints) joint.Connected!.Mass = value;
        }
    }

    /// <summary>The name of the world, from the level.</summary>
    public string EnvironmentType { get; set; } = "Default";

    /// <summary>What it drives on; none in no world.</summary>
    internal GroundData? Ground { get; private set; }

    public bool Supercharged
    {
        get => m_supercharged;
        set
        {
            m_supercharged = value;
            SetSuperchargedState(value);
        }
    }

    /// <summary>All that upgrades change, at once.</summary>
    public void Apply(in Handling handling)
    {
        CentreOfMassOffset = handling.CentreOfMassOffset;
        (m_forwardSpeed, m_maxTorque, m_throttleTime) = (handling.ForwardSpeed, handling.MaxTorque, handling.ThrottleTime);
        WheelFriction = handling.WheelFriction;
        SuspensionStiffness = handling.SuspensionStiffness;
        SuspensionDamping = handling.SuspensionDamping;
        (m_midAirTorque, m_midAirMaxRotate) = (handling.MidAirTorque, handling.MidAirMaxRotate);
        WheelMass = handling.WheelMass;
        TuneFlames();
    }

    /// <summary>The grip of the world. In one that nobody knows it keeps the last.</summary>
    public void SetFrictionScale()
    {
        Ground = EnvironmentData.Find(World, EnvironmentType)?.Ground;
        m_frictionScale = EnvironmentType switch
        {
            "Desert" => m_desertFrictionScale,
            "Snow" => m_snowFrictionScale,
            "City" => m_cityFrictionScale,
            "Canyon" => m_canyonFrictionScale,
            "Forest" => m_forestFrictionScale,
            _ => Ground?.Grip ?? m_frictionScale,
        };
        WheelFriction = m_wheelFriction;
    }

    public void SetCollisionLayers(Truck.PlayerType playerType) => CollisionLayers.MoveTo(playerType, Owner);

    private static bool IsRunner(WheelJoint joint) => joint.Connected!.Owner.Tag is Tags.k_noSuspension or Tags.k_runner;
}
