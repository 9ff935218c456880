using System.Numerics;
using Engine;

namespace BobbleRally;

// What templates and upgrades set.
public sealed partial class TruckController
{
    // Each value lies in the part that it is for. It may change at any time; the next physics step reads it.
    internal ref float m_forwardSpeed => ref m_drivetrain.m_forwardSpeed;
    internal ref float m_maxTorque => ref m_drivetrain.m_maxTorque;
    internal ref float m_throttleTime => ref m_drivetrain.m_throttleTime;
    internal ref float m_reverseSpeedScalar => ref m_drivetrain.m_reverseSpeedScalar;
    internal ref Curve m_torqueCurve => ref m_drivetrain.m_torqueCurve;
    internal ref float m_midAirTorque => ref m_airControl.m_midAirTorque;
    internal ref float m_midAirMaxRotate => ref m_airControl.m_midAirMaxRotate;
    internal ref float m_calm => ref m_airControl.m_calm;
    internal ref float m_settling => ref m_airControl.m_settling;
    internal AirControl AirControl => m_airControl;
    internal ref float m_suspensionTravel => ref m_wheels.m_suspensionTravel;
    internal ref float m_maxFuel => ref m_fuel.m_maxFuel;

    /// <summary>The vehicle has tracks: all wheels turn at one speed.</summary>
    internal bool m_tank;

    internal float m_spawnHeight = 2, m_coinColliderRadius = 8;
    internal float m_wheelSlipThreshold = 1, m_wheelSlipMinSize = 2, m_wheelSlipMaxSize = 6;
    internal float m_desertFrictionScale = 1, m_snowFrictionScale = 1;
    internal float m_cityFrictionScale = 1, m_canyonFrictionScale = 1, m_forestFrictionScale = 1;

    private bool m_supercharged;

    public Vector2 CentreOfMassOffset
    {
        get;
        set
        {
            field = value;
            if (RigidBodyNear.IsAlive()) RigidBodyNear.CentreOfMass = value;
            if (RigidBodyFar.IsAlive()) RigidBodyFar.CentreOfMass = value;
        }
    }

    /// <summary>What the motor alone can reach, in m/s.</summary>
    internal float TopSpeed => m_drivetrain.TopSpeed;

    /// <summary>Before the ground of the environment has its say.</summary>
    public float WheelFriction
    {
        get => m_wheels.Friction;
        set => m_wheels.Friction = value;
    }

    public float SuspensionStiffness
    {
        get => m_wheels.Stiffness;
        set => m_wheels.Stiffness = value;
    }

    public float SuspensionDamping
    {
        get => m_wheels.Damping;
        set => m_wheels.Damping = value;
    }

    public float WheelMass
    {
        get => m_wheels.Mass;
        set => m_wheels.Mass = value;
    }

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
        m_forwardSpeed = handling.ForwardSpeed;
        m_maxTorque = handling.MaxTorque;
        m_throttleTime = handling.ThrottleTime;
        WheelFriction = handling.WheelFriction;
        SuspensionStiffness = handling.SuspensionStiffness;
        SuspensionDamping = handling.SuspensionDamping;
        m_midAirTorque = handling.MidAirTorque;
        m_midAirMaxRotate = handling.MidAirMaxRotate;
        WheelMass = handling.WheelMass;
        m_antenna.Strengthen(handling.MascotHold);
        m_exhausts.Tune(m_forwardSpeed);
    }

    /// <summary>Takes the grip of the world's ground. In an unknown world the wheels keep the last grip.</summary>
    public void SetFrictionScale()
    {
        Ground = EnvironmentData.Find(World, EnvironmentType)?.Ground;
        m_wheels.GroundGrip = EnvironmentType switch
        {
            "Desert" => m_desertFrictionScale,
            "Snow" => m_snowFrictionScale,
            "City" => m_cityFrictionScale,
            "Canyon" => m_canyonFrictionScale,
            "Forest" => m_forestFrictionScale,
            // The city's ground is the plain one: how a vehicle holds there is how it holds anywhere.
            _ => Ground == null ? m_wheels.GroundGrip : Ground.Grip * m_cityFrictionScale,
        };
    }

    public void SetCollisionLayers(Truck.PlayerType playerType) => CollisionLayers.MoveTo(playerType, Owner);
}
