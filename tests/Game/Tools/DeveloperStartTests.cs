/*
 * Starts the game directly on a stage, and with a vehicle, that DeveloperStart names. Its fields
 * and the changed resources are set while the world is prepared, before the player is let in.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class DeveloperStartTests
{
    [Fact]
    public void A_part_of_a_track_can_be_driven_alone_and_gets_a_finish()
    {
        using var game = HeadlessGame.Open(prepare: world =>
        {
            // The track is a single hill of 60 metres without a finish of its own. Reaching the
            // end must still count as finished, with 60 as the best distance.
            world.Resources.Add("tracks/Trial", new LevelData("") { Environment = EnvironmentType.Forest, Sections = [Tracks.Hill(60)] });
            world.Own<DeveloperStart>().Stage = "Trial";
        });
        game.LetPlayerIn();
        game.Run(1);
        game.Hold(Key.Right);
        game.Run(9);
        Assert.True(Game.Level!.PlayerHasFinished);
        Assert.Equal(("Trial", 60), (Game.Level!.StageInfo!.Name, Game.Level!.StageInfo.BestDistance));
    }

    [Fact]
    public void A_vehicle_can_be_driven_before_any_set_has_it()
    {
        using var game = HeadlessGame.Open(prepare: world =>
        {
            var data = world.Resources.Find<SetLibraryData>("sets")!;
            // Takes Buggy out of each set by copying the records, then puts the copy under the
            // same key, so the game loads a library that doesn't know the vehicle.
            var sets = data.Sets.Select(set => set with { Vehicles = [.. set.Vehicles.Where(vehicle => vehicle.Name != "Buggy")] });
            world.Resources.Add("sets", data with { Sets = [.. sets] });
            world.Own<DeveloperStart>().Stage = "Forest1";
            world.Own<DeveloperStart>().Vehicle = "Buggy";
        });
        game.LetPlayerIn();
        game.Run(1);
        game.Hold(Key.Right);
        game.Run(3);
        Assert.Equal("Buggy", Game.Player.Truck!.Name);
        Assert.InRange(Game.Player.Truck.TruckController!.PlayerPosition, 5, 50);
    }
}
