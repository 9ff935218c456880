using System.Numerics;

namespace BobbleRally;

/// <summary>What the race tells its display about something that the player has picked up or earned.</summary>
public static class UIPickupObject
{
    public enum PickupType { Coin, Fuel, Stunt }

    /// <summary>The amount and the vehicle's name are those of a coin.</summary>
    public sealed record PickupData(PickupType Type, Vector3 Position, string TruckType = "", int Amount = 0);
}
