/*
 * Builds the simple sections, levels and vehicles that the track tests share. A test makes its
 * sections, hands them to AddLevel and passes the level it gets to AddVehicle, which also enters
 * the truck in that level.
 */
namespace BobbleRally.Tests;

internal static class Tracks
{
    public static SectionData Hill(float length) => new(LevelSection.LevelSectionType.Hill) { Curve = [new(0, 0), new(length, 0)] };

    /// <summary>
    /// The slope at the top is twice the average: a ramp 20 long and 4 high averages 0.2 and ends
    /// with 0.4.
    /// </summary>
    public static SectionData Ramp(float length, float height) =>
        new(LevelSection.LevelSectionType.Hill) { Curve = [new(0, 0), new(length, height, 2 * height / length)] };

    /// <summary>Adds a track from these data instead of a file.</summary>
    public static Level AddLevel(this HeadlessGame game, LevelData data)
    {
        // A new name for each track, so that one test can add several to the same world.
        string name = $"Track {Guid.NewGuid()}";
        game.World.Resources.Add($"tracks/{name}", data);
        return Level.Create(game.World, name)!;
    }

    /// <summary>Adds a vehicle at the start, ready to drive.</summary>
    public static TruckController AddVehicle(this HeadlessGame game, Level level, bool isPlayer = true, string vehicle = "Vossik")
    {
        var truck = game.World.Create(game.World.Templates.Find($"{vehicle}Truck")!).Require<TruckController>();
        truck.Owner.Name = isPlayer ? TruckController.k_playerName : TruckController.k_opponentName;
        truck.SetCollisionLayers(isPlayer ? Truck.PlayerType.Player : Truck.PlayerType.Opponent);
        truck.Apply(VehicleData.Find(game.World, vehicle)!.Handling);
        // The level has a separate field for each side, so a second vehicle of the same side would
        // replace the first one there.
        if (isPlayer) level.m_truckController = truck;
        else level.m_opponentTruckController = truck;
        truck.Drop(-5);
        return truck;
    }
}
