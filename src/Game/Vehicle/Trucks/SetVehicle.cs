namespace BobbleRally;

/// <summary>A vehicle's place in the collection: its number, and its full price in premium currency.</summary>
public sealed record SetVehicle(string Name, int Id, int Cost)
{
    public Truck.Rarity Rarity { get; set; } = Truck.Rarity.Common;
}
