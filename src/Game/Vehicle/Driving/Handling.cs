using System.Numerics;

namespace BobbleRally;

/// <summary>The values of a vehicle that upgrades change: as they are, or what an upgrade adds to them.</summary>
public readonly record struct Handling()
{
    public Vector2 CentreOfMassOffset { get; init; }
    public float ForwardSpeed { get; init; }
    public float MaxTorque { get; init; }
    public float WheelFriction { get; init; }
    public float ThrottleTime { get; init; }
    public float SuspensionStiffness { get; init; }
    public float SuspensionDamping { get; init; }
    public float MidAirTorque { get; init; }
    public float MidAirMaxRotate { get; init; }
    public float WheelMass { get; init; }

    /// <summary>What the antenna bears besides its own break force.</summary>
    public float MascotHold { get; init; }

    /// <summary>On the level, in metres a second.</summary>
    public float TopSpeed => Drivetrain.TopSpeedOf(ForwardSpeed);

    public static Handling operator +(in Handling a, in Handling b) => new()
    {
        CentreOfMassOffset = a.CentreOfMassOffset + b.CentreOfMassOffset,
        ForwardSpeed = a.ForwardSpeed + b.ForwardSpeed,
        MaxTorque = a.MaxTorque + b.MaxTorque,
        WheelFriction = a.WheelFriction + b.WheelFriction,
        ThrottleTime = a.ThrottleTime + b.ThrottleTime,
        SuspensionStiffness = a.SuspensionStiffness + b.SuspensionStiffness,
        SuspensionDamping = a.SuspensionDamping + b.SuspensionDamping,
        MidAirTorque = a.MidAirTorque + b.MidAirTorque,
        MidAirMaxRotate = a.MidAirMaxRotate + b.MidAirMaxRotate,
        WheelMass = a.WheelMass + b.WheelMass,
        MascotHold = a.MascotHold + b.MascotHold,
    };

    public static Handling operator *(in Handling a, float times) => new()
    {
        CentreOfMassOffset = a.CentreOfMassOffset * times,
        ForwardSpeed = a.ForwardSpeed * times,
        MaxTorque = a.MaxTorque * times,
        WheelFriction = a.WheelFriction * times,
        ThrottleTime = a.ThrottleTime * times,
        SuspensionStiffness = a.SuspensionStiffness * times,
        SuspensionDamping = a.SuspensionDamping * times,
        MidAirTorque = a.MidAirTorque * times,
        MidAirMaxRotate = a.MidAirMaxRotate * times,
        WheelMass = a.WheelMass * times,
        MascotHold = a.MascotHold * times,
    };
}
