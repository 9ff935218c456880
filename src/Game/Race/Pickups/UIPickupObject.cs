using System.Numerics;

namespace BobbleRally;

/// <summary>What the race tells its display about something that the player has picked up or earned.</summary>
public static class UIPickupObject
{
    public enum PickupType { Coin, Fuel, Stunt }

    /// <summary>
    /// The amount and the vehicle's name are those of a coin. Each pickup sends the same object again and again, so a listener
    /// reads at once what it needs.
    /// </summary>
    public sealed class PickupData(PickupType type)
    {
        public PickupType Type => type;
        public Vector3 Position { get; set; }
        public string TruckType { get; set; } = "";
        public int Amount { get; set; }
    }
}
