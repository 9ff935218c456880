using System.Numerics;

namespace BobbleRally;

/// <summary>One level of one part: its price, and what it adds to the vehicle's handling.</summary>
public record UpgradeItem(int Level)
{
    /// <summary>In the vehicle's own coins.</summary>
    public int Cost { get; set; }

    /// <summary>Seconds between the payment and the new level.</summary>
    public float WaitTime { get; init; }
    public Currency.Amount SkipCost { get; init; } = Currency.Amount.Zero;
    public int PurchaseXP { get; init; }
    public string Description { get; init; } = "";
    public float Value { get; init; }
    public Handling Gain { get; init; } = new();

    public Vector2 CentreOfMassOffset => Gain.CentreOfMassOffset;
    public float ForwardSpeed => Gain.ForwardSpeed;
    public float MaxTorque => Gain.MaxTorque;
    public float WheelFriction => Gain.WheelFriction;
    public float ThrottleTime => Gain.ThrottleTime;
    public float SuspensionStiffness => Gain.SuspensionStiffness;
    public float SuspensionDamping => Gain.SuspensionDamping;
    public float MidAirTorque => Gain.MidAirTorque;
    public float MidAirMaxRotate => Gain.MidAirMaxRotate;
    public float WheelMass => Gain.WheelMass;
}
