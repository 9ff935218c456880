/*
 * Drives vehicles over tracks built in code and checks that they arrive alive, in their lane and
 * the right way up, and that the ground they roll on matches what is drawn. Most drives use a
 * Driver that is asked for its inputs before each frame; others set the gas and brake inputs
 * directly and let the world run. The obstacles come from one table of named section lists, set
 * between two flat run-ups. The ground tests need no driver: they read the tile meshes below the
 * level and compare them with each other or with ray casts.
 */
using System.Numerics;
using BobbleRally.Studio;
using Engine;
using static BobbleRally.LevelSection;

namespace BobbleRally.Tests;

public sealed class TrackDrivingTests
{
    /// <summary>
    /// The same vehicle as the default of AddVehicle. A test that drives another one has to give
    /// its Driver the power of that vehicle.
    /// </summary>
    private static readonly Power s_power = new("Vossik");
    /// <summary>
    /// These have to stay above the table of sections: static fields are initialised in the order
    /// of the text, and the table copies the booster while it is built.
    /// </summary>
    private static readonly SectionData s_runUp = Tracks.Hill(80), s_booster = new(LevelSectionType.Booster);

    /// <summary>
    /// Pairs each name with both sides, so an entry in the table gives two test cases. As a
    /// property it is evaluated when it is read, after the table below has been filled.
    /// </summary>
    public static TheoryData<string, bool> Sections => new(
        from name in s_sections.Keys from isPlayer in (bool[])[true, false] select (name, isPlayer));

    /// <summary>
    /// The key is the name of the test case and also the key into the table of rounds, so a renamed
    /// loop has to be renamed there too. An entry may hold several sections where an obstacle needs
    /// a run-up of its own, as the double loop needs its stronger booster.
    /// </summary>
    private static readonly Dictionary<string, SectionData[]> s_sections = new()
    {
        ["bumps"] = [Tracks.Hill(60) with { Noise = 0.8f }],
        ["booster"] = [s_booster],
        ["loop"] = [new(LevelSectionType.Loop)],
        ["double loop"] = [s_booster with { Force = 80 }, new(LevelSectionType.Loop) { Loop = LoopType.Double }],
        ["quarter loop"] = [new(LevelSectionType.Loop) { Loop = LoopType.Split }],
        ["taut bridge"] = [new(LevelSectionType.Ravine) { Width = 16, Bridge = BridgeType.Taut }],
        ["slack bridge uphill"] = [new(LevelSectionType.Ravine) { Width = 16, Offset = 2, Bridge = BridgeType.Slack }],
        ["droopy bridge"] = [new(LevelSectionType.Ravine) { Width = 14, Bridge = BridgeType.Droopy }],
        ["drawbridge"] = [new(
            LevelSectionType.Drawbridge) { Drawbridge = new() { Angle = 18, Trigger = -14, Opening = 1.2f, Open = 60, InstantRotate = true } }],
        ["upright drawbridge"] =
        [new(LevelSectionType.Drawbridge) { Drawbridge = new() { Angle = 80, StartOpen = true, Open = 0.8f, Closing = 1.5f, Closed = 60 } }],
        ["see-saw"] = [new(LevelSectionType.SeeSaw)],
        ["crumbling bridge"] = [new(LevelSectionType.Ravine) { Width = 24, Bridge = BridgeType.Crumble }],
        ["platform"] = [new(LevelSectionType.Ravine) { Width = 24, Offset = -2, Bridge = BridgeType.Platform }],
        ["flaps"] = [new(LevelSectionType.FlipFlaps)],
        ["lift"] = [new(LevelSectionType.PowerPulley)],
        ["jump"] = [s_booster, Tracks.Ramp(20, 4), new(LevelSectionType.Ravine) { Width = 12, Offset = -4 }],
        ["parked cars"] = [new(LevelSectionType.CarCrushing)],
        ["wrecking ball"] = [new(LevelSectionType.WreckingBall)],
        ["door"] = [new(LevelSectionType.DoorDrop)],
        ["boulder pit"] = [new(LevelSectionType.BoulderBash)],
        ["wide boulder pit"] = [new(LevelSectionType.BoulderBash) { Width = 14 }],
        ["switchback"] = [new(LevelSectionType.Switchback)],
        ["catapult"] = [new(LevelSectionType.Catapult)],
        ["ladle"] = [new(LevelSectionType.SeeSawSmash)],
        ["catapult before a gap"] = [new(LevelSectionType.Catapult), Tracks.Hill(4), new(LevelSectionType.Ravine) { Width = 11 }],
    };

    /// <summary>
    /// Full turns that the body has made by the end. Names that are missing count as 0, so the
    /// quarter loop is expected to leave the truck upright.
    /// </summary>
    private static readonly Dictionary<string, int> s_rounds = new() { ["loop"] = 1, ["double loop"] = 2 };

    [Theory]
    [MemberData(nameof(Sections))]
    public void A_good_driver_gets_past(string name, bool isPlayer)
    {
        using var game = HeadlessGame.Open();
        var level = game.AddLevel(
            new LevelData("") { Environment = EnvironmentType.Forest, Noise = new(), Sections = [s_runUp, .. s_sections[name], s_runUp] });
        var truck = game.AddVehicle(level, isPlayer);
        game.World.Frame();
        var driver = new Driver(level, truck, s_power);
        // The goal lies 40 before the end of the level, on the closing run-up. The limit of 1200
        // frames ends the drive of a truck that is stuck, and the message below then tells where
        // it stopped.
        for (int frame = 0; frame < 1200 && truck.PlayerPosition < level.GetLevelDistance() - 40; frame++)
        {
            driver.Drive();
            game.World.Frame();
        }
        Assert.False(truck.IsDead);
        Assert.True(truck.PlayerPosition >= level.GetLevelDistance() - 40, $"It stopped at {truck.PlayerPosition:F0}.");
        // The player's lane is at -3.9 and the opponent's at 3.9; an obstacle must not push a
        // truck out of its lane.
        Assert.Equal(isPlayer ? -3.9f : 3.9f, truck.Owner.Position.Z, 0.01f);
        // The angle goes on counting past a full turn: 360 is expected after the loop and 720
        // after the double loop, each within 60 degrees. A truck on its roof would be 180 off.
        Assert.Equal(s_rounds.GetValueOrDefault(name) * 360, truck.RigidBodyNear.Angle, 60f);
    }

    [Fact]
    public void A_good_driver_gets_over_every_chunk_in_the_starter()
    {
        string[] chunks;
        // The names are copied into an array before this world is closed, so the parallel drives
        // below need nothing from it.
        using (var game = HeadlessGame.Open()) chunks = [.. LevelChunkLibrary.ReadChunks(game.World).Select(chunk => chunk.Name)];
        // The names that remain are the chunks that were not finished, so a failure lists them.
        Assert.Empty(chunks.AsParallel().Where(name => !TrackDrive.Run(name, "Vossik").HasFinished));
    }

    // In the past, the small wheels of heavy vehicles got caught under the plate, and long vehicles stood on their tails in the lift.
    [Theory]
    [InlineData("Tank")]
    [InlineData("SandHopper")]
    public void Who_only_holds_the_gas_is_carried_down_and_up_again(string vehicle) =>
        Assert.True(TrackDrive.Run("CitySmash", vehicle, onlyGas: true).HasFinished, vehicle);

    [Fact]
    public void Who_brakes_before_the_start_backs_into_the_straw_and_keeps_the_mascot()
    {
        using var game = HeadlessGame.Open();
        var truck = game.AddVehicle(game.AddLevel(new LevelData("") { Environment = EnvironmentType.Forest, Sections = [Tracks.Hill(200)] }));
        // Five rounds with 0, 0.3, 0.6, 0.9 and 1.2 seconds of gas, so that the truck meets the
        // straw from different places and speeds.
        for (float gas = 0; gas < 1.5f; gas += 0.3f)
        {
            // The same truck is used in all rounds, so it is put back to -5 before each. It has to
            // end 4 to 7 behind that place.
            truck.Drop(-5);
            truck.RightInput = true;
            game.Run(gas);
            truck.RightInput = false;
            truck.LeftInput = true;
            game.Run(seconds: 5);
            Assert.InRange(truck.PlayerPosition, -12, -9);
            Assert.False(truck.IsDead);
        }
    }

    [Fact]
    public void A_join_is_not_felt()
    {
        using var game = HeadlessGame.Open();
        // The third number of a point is the slope that arrives there, the fourth the slope that
        // leaves. The parts below cut this curve at 40 and 70 and start again from (0, 0): their
        // lengths 40 + 30 + 40 make 110, their heights 6 - 2 - 4 make 0, and the slopes 0.3 and
        // -0.3 are repeated on both sides of a cut.
        var whole = new SectionData(LevelSectionType.Hill) { Curve = [new(0, 0), new(40, 6, 0.3f, 0.3f), new(70, 4, -0.3f, -0.3f), new(110, 0)] };
        SectionData[] parts =
        [
            whole with { Curve = [new(0, 0), new(40, 6, 0.3f)] },
            whole with { Curve = [new(0, 0, 0, 0.3f), new(30, -2, -0.3f)] },
            whole with { Curve = [new(0, 0, 0, -0.3f), new(40, -4)] },
        ];
        var smooth = Heights(game, [whole, Tracks.Hill(60)]);
        // A booster without force takes the place of the first stretch of the flat end, so the
        // joins before and after another type of section are compared as well.
        var joined = Heights(game, [.. parts, s_booster with { Force = 0 }, Tracks.Hill(50)]);
        // Both lists have 230 entries and the same index means the same x, so they can be compared
        // one by one.
        for (int i = 0; i < smooth.Count; i++) Assert.Equal(smooth[i], joined[i], 0.03f);
    }

    [Fact]
    public void Arches_below_the_city_s_road_take_turns_and_are_whole()
    {
        using var game = HeadlessGame.Open();
        var level = game.AddLevel(new LevelData("") { Environment = EnvironmentType.City, Sections = [Tracks.Hill(160), Tracks.Hill(10)] });
        // Sorted by their left edge, because the check of neighbours below needs the tiles in the
        // order of the road.
        var tiles = level.Owner.FindAllBelow<ModelView>().Where(view => view.Owner.Name == "CityTile").Select(view => view.Mesh!)
            .OrderBy(tile => tile.Bounds.Min.X).ToList();

        Assert.Equal(21, tiles.Count);
        // Nineteen pairs of neighbours, from the first tile with the second to the nineteenth with
        // the twentieth. Different vertex counts show that two neighbours are not the same kind of
        // arch.
        Assert.All(tiles.Take(19).Zip(tiles.Skip(1)), pair => Assert.NotEqual(pair.First.VertexCount, pair.Second.VertexCount));
        foreach (var tile in tiles)
        {
            // An index outside this range would make a triangle with a vertex that does not exist.
            Assert.All(tile.Indices.ToArray(), index => Assert.InRange(index, 0, tile.VertexCount - 1));
            Assert.All(tile.Positions.ToArray(), place => Assert.InRange(place.X, tile.Bounds.Min.X - 1, tile.Bounds.Max.X + 1));
        }
    }

    [Fact]
    public void Wheels_roll_where_the_ground_is_seen()
    {
        using var game = HeadlessGame.Open();
        var level = game.AddLevel(new LevelData("")
        {
            Environment = EnvironmentType.Forest, Noise = new(),
            Sections = [new(LevelSectionType.Hill) { Curve = [new(0, 0), new(50, 20), new(120, -10)] }],
        });
        game.World.Frame();
        var tiles = level.Owner.FindAllBelow<ModelView>().Where(view => view.Owner.Name == "ForestTile").Select(view => view.Mesh!).ToList();
        var kinds = GroundMesh.FindTiles(game.World, "models/ground_forest");
        int seen = 0;
        foreach (var ground in tiles)
        {
            // The vertex count tells from which kind of tile a piece of ground was bent. This
            // needs kinds with different counts, and bending has to keep the order of the
            // vertices, as the same index is used for both meshes below.
            var tile = kinds.First(kind => kind.VertexCount == ground.VertexCount);
            for (int i = 0; i < ground.VertexCount; i++)
            {
                // Only the two lanes count, where the tile has height 0. Flowers are left out; they have a pivot.
                if (tile.Positions[i] is not { Y: 0, Z: var depth } || MathF.Abs(depth) is < 2.6f or > 5.2f) continue;
                if (ground.SecondUv[i] != Vector2.Zero) continue;
                var place = ground.Positions[i];
                // The curve runs from 0 to 120; vertices on its very ends are left out, since a
                // ray there may pass beside the ground.
                if (place.X is < 0.01f or > 119.99f) continue;
                // The ray goes from height 50 down to -50, which covers the curve's heights from
                // 20 to -10 with room to spare.
                Assert.True(game.World.Physics.RayCast(new Vector2(place.X, 50), -Vector2.UnitY, 100, LayerMask.All, out var hit));
                Assert.True(MathF.Abs(hit.Point.Y - place.Y) < 0.06f, $"At {place} the wheels are at {hit.Point.Y}.");
                seen++;
            }
        }
        // Without this the test would pass if the conditions above left out every vertex.
        Assert.True(seen > 100, $"Only {seen} points.");
    }

    /// <summary>Returns the height of the vehicle's body for each unit of x.</summary>
    private static List<float> Heights(HeadlessGame game, SectionData[] sections)
    {
        // The run-up is 80 long, so the given sections have to be long enough that the truck can
        // reach x = 230. Here they are 170 long.
        var level = game.AddLevel(new LevelData("") { Environment = EnvironmentType.Forest, Sections = [s_runUp, .. sections] });
        var truck = game.AddVehicle(level);
        truck.RightInput = true;
        var heights = new List<float>();
        var before = truck.RigidBodyNear.Position;
        // The loop has no limit on time: the sections must be such that a truck gets over them
        // with nothing but the gas.
        while (heights.Count < 230)
        {
            game.World.Frame();
            var now = truck.RigidBodyNear.Position;
            // The number of heights taken so far is also the next x to measure. Its height lies on
            // the line between the position at which the last height was taken and the present
            // one: from (4.1, 1.0) to (5.1, 1.2), x = 5 is 0.9 of the way and gives 1.18.
            for (; heights.Count < now.X; before = now) heights.Add(float.Lerp(before.Y, now.Y, (heights.Count - before.X) / (now.X - before.X)));
        }
        // Both go, because the next track is laid in the same world at the same place.
        truck.Owner.Destroy();
        level.Owner.Destroy();
        return heights;
    }
}
