/*
 * Checks that the opponent replayed from a saved run moves sideways in a loop as the player did.
 * The first game records the player's drive and is closed; a second one on the same data folder
 * then plays it back as the opponent. Race measures either vehicle frame by frame, and both lists
 * are compared by index.
 */
using Engine;
using static BobbleRally.LevelSection;

namespace BobbleRally.Tests;

public sealed class LoopGhostTests
{
    /// <summary>
    /// Distance of a lane from the middle at Z = 0. At Z = 2.9 or -2.9, a vehicle has left its lane
    /// by 1, whichever side it drives on.
    /// </summary>
    private const float k_lane = 3.9f;

    [Theory]
    [InlineData(LoopType.Standard)]
    [InlineData(LoopType.Double)]
    public void A_ghost_winds_through_a_loop_as_the_player_did(LoopType type)
    {
        using var folder = new TestFolder();
        List<(float X, float Side)> drive, ghost;
        using (var game = Open(folder, type))
        {
            drive = Race(game, Game.Player.Truck!.TruckController!);
            game.Run(2);
        }
        using (var game = Open(folder, type)) ghost = Race(game, Game.Level!.OpponentTruckController!);
        Assert.InRange(drive.Max(moment => moment.Side), 0.9f, 1.2f);
        Assert.InRange(drive.Min(moment => moment.Side), -1.2f, -0.9f);
        // The last ten frames are left out, because the two drives need not have exactly the same
        // number of frames.
        for (int i = 0; i < drive.Count - 10; i++)
            Assert.True(MathF.Abs(drive[i].Side - ghost[i].Side) < 0.4f, $"At {drive[i].X:F1} it was {drive[i].Side:F2} aside, its ghost {ghost[i].Side:F2}.");
    }

    /// <summary>Returns for each frame how far the vehicle has left its lane towards the middle.</summary>
    private static List<(float X, float Side)> Race(HeadlessGame game, TruckController seen)
    {
        var moments = new List<(float, float)>();
        game.Hold(Key.Right);
        while (!Game.Level!.PlayerHasFinished)
        {
            game.World.Frame();
            // Frames before the start are skipped, so that the same index means the same moment of
            // the race in both games.
            if (Game.Level!.HasRaceStarted) moments.Add((seen.PlayerPosition, k_lane - MathF.Abs(seen.Owner.Position.Z)));
            Assert.True(moments.Count < 1000, "It never arrives.");
        }
        game.Release(Key.Right);
        return moments;
    }

    private static HeadlessGame Open(TestFolder folder, LoopType type) => Races.Open(
        setup: new WorldSetup { DataFolder = folder.Path },
        prepare: world => world.Resources.Add("tracks/Forest1", new LevelData("")
        {
            Environment = EnvironmentType.Forest,
            Sections = [Tracks.Hill(60), new(LevelSectionType.Booster) { Force = 30 }, new(LevelSectionType.Loop) { Loop = type }, Tracks.Hill(30),
                new(LevelSectionType.Checkpoint)],
        }));
}
