/*
 * Checks that track sections are reused and rebuilt properly while the player moves, after a
 * reset, and when the environment changes. The tests look at the result from outside: HasGround
 * casts a ray from height 5 down to -7, FallenPlanks counts broken bridge parts, and the colliders
 * below the level show how much has been built. Changes to the level or its track take effect in a
 * later frame, so a test steps the world before it looks.
 */
using System.Numerics;
using Engine;
using static BobbleRally.LevelSection;

namespace BobbleRally.Tests;

public sealed class SectionPoolTests
{
    [Fact]
    public void A_long_track_has_ground_around_the_player_wherever_he_goes_and_never_more_of_it()
    {
        using var game = HeadlessGame.Open();
        SectionData[] piece = [Tracks.Hill(60), new(LevelSectionType.Ravine) { Width = 12, Bridge = BridgeType.Taut }, Tracks.Hill(60),
            new(LevelSectionType.Booster)];
        var level = game.AddLevel(new LevelData("")
        {
            Environment = EnvironmentType.Forest, PreBuild = false,
            Sections = [.. Enumerable.Repeat(piece, 8).SelectMany(sections => sections)],
        });
        // No vehicle may set the position here, as the test writes m_playerPosition itself.
        level.m_truckController = null;
        // The number of objects with a collider is compared at the end: ground that appears ahead
        // has to come from what is already there and not be added.
        int built = level.Owner.Tree().Count(thing => thing.Get<Collider>() != null);

        // The player drives there and back, and then jumps to the end.
        float[] way = [.. Steps(0, 900, 15), .. Steps(900, 300, -15), level.GetLevelDistance() - 30];
        // The way goes forward to 885, back from 900 to 315, and then leaps to 30 before the end,
        // where nothing nearby has been passed just before. At each stop the ground is probed
        // every 2.5, from 15 behind the player, but not before the start, to 25 ahead.
        foreach (float x in way)
        {
            level.m_playerPosition = x;
            game.World.Frame();
            game.World.Frame();     // moves the bodies to their objects
            for (float beside = MathF.Max(x - 15, 0) + 0.3f; beside <= x + 25; beside += 2.5f)
                Assert.True(HasGround(game.World, beside), $"The player is at {x}, and there is no ground at {beside}.");
        }
        Assert.Equal(built, level.Owner.Tree().Count(thing => thing.Get<Collider>() != null));
    }

    [Fact]
    public void A_bridge_that_broke_is_whole_in_the_next_run()
    {
        using var game = HeadlessGame.Open();
        var level = game.AddLevel(new LevelData("")
        {
            Environment = EnvironmentType.Forest,
            Sections = [Tracks.Hill(30), new(LevelSectionType.Ravine) { Width = 12, Bridge = BridgeType.Taut }, Tracks.Hill(30)],
        });
        // The bridge must bear its own weight for 10 s, or the planks counted later would prove
        // nothing about the anvil.
        game.Run(10);
        Assert.Equal(0, FallenPlanks(game));

        // The ravine reaches from 30 to 42, so the anvil falls on the middle of the bridge.
        var anvil = game.World.Create("Anvil", anvil =>
        {
            anvil.Add<Body>().Mass = 100;
            anvil.Add<BoxCollider>().Size = new Vector2(2, 1);
        }, localPose: Pose.At(36, 20));
        game.Run(5);
        Assert.InRange(FallenPlanks(game), 2, 12);

        // The anvil does not belong to the track, so the reset would leave it there to load the
        // new bridge.
        anvil.Destroy();
        level.Track.Reset();
        game.Run(2);
        Assert.Equal(0, FallenPlanks(game));
    }

    [Fact]
    public void A_track_can_be_taken_away_and_built_again_and_one_that_cannot_be_built_leaves_nothing_behind()
    {
        using var game = HeadlessGame.Open();
        SectionData[] sections = [Tracks.Hill(60) with { Coins = [new(10, 20, 3)] }, new(LevelSectionType.Booster), new(LevelSectionType.Checkpoint)];
        var level = game.AddLevel(new LevelData("") { Environment = EnvironmentType.Forest, Sections = sections });
        // The same level is built, taken away and built again, so the third round shows that
        // nothing from the second is left in the way.
        foreach (bool render in (bool[])[true, false, true])
        {
            level.m_render = render;
            game.World.Frame();
            level.ResetTrack();
            game.World.Frame();
            Assert.Equal(render, HasGround(game.World, 30));
            Assert.Equal(render, game.World.Find<CoinObject>() != null);
        }
        level.Owner.Destroy();

        // The test registers only a tile for this environment, which is not enough for a track.
        // The level must then switch m_render off by itself and keep no collider of a half-built
        // track.
        game.World.Templates.Add("MoonTile", tile => tile.Add<ModelView>().Model = "models/ground_city");
        level = game.AddLevel(new LevelData("") { Environment = new EnvironmentType("Moon"), Sections = sections });
        Assert.False(level.m_render);
        Assert.DoesNotContain(level.Owner.Tree(), thing => thing.Get<Collider>() != null);
    }

    [Fact]
    public void A_track_can_move_to_another_world_and_takes_its_vehicles_along()
    {
        using var game = HeadlessGame.Open();
        var level = game.AddLevel(new LevelData("") { Environment = EnvironmentType.Forest, Sections = [Tracks.Hill(60), new(LevelSectionType.Booster)] });
        var truck = game.AddVehicle(level);
        game.World.Frame();
        // Setting the field is all the test does; the track has to notice the change in the next
        // frame, rebuild itself and tell the vehicle.
        level.Track.m_environmentType = EnvironmentType.Canyon;
        game.World.Frame();
        Assert.True(HasGround(game.World, 30));
        Assert.Equal("Canyon", truck.EnvironmentType);
        string[] models = [.. level.Owner.FindAllBelow<ModelView>().Select(view => view.Model ?? "")];
        Assert.Contains(models, model => model.Contains("_canyon", StringComparison.Ordinal));
        Assert.DoesNotContain(models, model => model.Contains("_forest", StringComparison.Ordinal));
    }

    private static IEnumerable<float> Steps(float from, float to, float step)
    {
        // Multiplying both sides by the step lets one comparison serve both directions: from 900
        // to 300 by -15 it goes on while x is above 300. The end itself is left out, and a step of
        // 0 yields nothing.
        for (float x = from; x * step < to * step; x += step) yield return x;
    }

    // The planks of bridges touch only the player's vehicle.
    private static bool HasGround(World world, float x) =>
        world.Physics.RayCast(new Vector2(x, 5), -Vector2.UnitY, 12, world.Physics.Layers["Default"] | world.Physics.Layers["Player Only"], out _);

    /// <summary>
    /// Counts only the player's planks that are still active and more than 3 below the road, so a
    /// bridge that merely sags counts as whole.
    /// </summary>
    private static int FallenPlanks(HeadlessGame game) =>
        game.World.FindAll<RopeBridgeSection>().Count(plank => plank.Owner is { IsActive: true, Layer: "Player Only", Position.Y: < -3 });
}
