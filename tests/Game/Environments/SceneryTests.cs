/*
 * Checks land, water, lamps, railway, mountains and landmarks by sampling them at many places and
 * comparing the samples with the ground they should fit. A test first enters a world, since the
 * environment data and meshes are found through it, and then lays a Country over a ground line,
 * from which the other builders take their heights. Hills is the usual ground line, and TwoBridges
 * replaces it where ravines must touch. X runs along the track and Z is the depth behind it, with
 * the viewer at a negative Z. Searches also count what they find, so that an empty result can't
 * pass.
 */
using System.Numerics;
using Engine;

namespace BobbleRally.Tests;

public sealed class SceneryTests
{
    [Theory]
    [InlineData("Forest")]
    [InlineData("Canyon")]
    [InlineData("City")]
    public void A_long_drive_always_has_land_in_view_and_keeps_no_more_of_it(string environment)
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        var camera = world.Create("Camera", camera => camera.Add<Camera>());
        var scenery = world.Create("Scenery").Add<Scenery>();
        scenery.Lay(environment, new Hills());
        int most = 0;

        for (float x = 0; x <= 2000; x += 12)
        {
            camera.Pose = Pose.At(x, 5, -22);
            scenery.ShowTo(camera.Require<Camera>());

            foreach (float depth in (float[])[10, 25, 60, 90, 200, 320])
            {
                // The camera stands at Z -22, so land at depth 10 is 32 away from it. HalfWidth is
                // taken per unit of distance, which gives the two edges of the view at that depth.
                float half = (depth + 22) * camera.Require<Camera>().HalfWidth;
                Assert.True(HasLand(scenery, x - half, depth) && HasLand(scenery, x + half, depth), $"A hole {depth} behind the track at {x}.");
            }
            // Learns the usual number of objects over the first 200 units. After that the count
            // passed in is 0 and the limit stays fixed, so land that is left behind but not
            // removed would soon exceed it by more than 20.
            most = Math.Max(most, x < 200 ? CountObjects(scenery) : 0);
            Assert.InRange(CountObjects(scenery), 1, most + 20);
        }
    }

    [Fact]
    public void At_night_street_lamps_light_the_road_but_not_the_air_over_a_ravine()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        var camera = world.Create("Camera", camera => camera.Add<Camera>());
        var scenery = world.Create("Scenery").Add<Scenery>();
        var hills = new Hills();
        scenery.Lay("City", hills, MoodData.Find(world, "CityBlueHour"));
        // The drive has to come this far before the heights are read, because the lamps follow the
        // view. At 310 the camera has the ravine from 300 to 320 and both its banks around it.
        for (float x = 0; x <= 310; x += 10)
        {
            camera.Pose = Pose.At(x, 5, -22);
            scenery.ShowTo(camera.Require<Camera>());
        }

        var lamps = scenery.Owner.Require<Atmosphere>().Lamps!;
        Assert.All((float[])[282, 294, 330, 342], x => Assert.InRange(HeightOf(x) - hills.HeightAt(x), 4, 6));
        // A height far below the ground marks a place without a lamp. 306 and 318 lie within the
        // ravine, while 294 and 330 above are on its banks.
        Assert.All((float[])[306, 318], x => Assert.True(HeightOf(x) < -1000, $"There is a lamp over the ravine at {x}."));

        scenery.Lay("City", hills, MoodData.Find(world, "CityLunchBreak"));
        Assert.Null(scenery.Owner.Require<Atmosphere>().Lamps);

        // The heights form a ring with one entry for each Place.X of way, so the index wraps round
        // at the end of the array. An entry is good just for the stretch shown last, which is why
        // the places asked for lie near the end of the drive.
        float HeightOf(float x) => lamps.Heights[(int)(x / lamps.Place.X) % lamps.Heights.Length];
    }

    [Fact]
    public void Trains_climb_less_steeply_than_the_hills_and_stay_in_sight()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        var hills = new Hills();
        var canyon = EnvironmentData.Find(world, "Canyon")!;
        var country = new Country(hills, canyon.Land);
        var railway = new Railway(country, hills, canyon.Railway!);
        for (float x = 0; x <= 2000; x += 4)
        {
            float height = railway.HeightAt(x), depth = canyon.Railway!.Depth;
            // The slope of Hills is 12 * 0.02 * cos - 0.03, so it runs from -0.27 to 0.21. A
            // railway that merely followed the ground would break this limit.
            Assert.InRange((railway.HeightAt(x + 4) - height) / 4, -0.18f, 0.18f);
            Assert.True(height > country.HeightAt(x, depth) + 1, $"The train is in the ground at {x}.");
            // The upper limit is measured from the plain and not from the land with its hills, so
            // a railway can't escape the ground by climbing without end.
            Assert.True(height < country.PlainAt(x, depth) + canyon.Railway.Height + 6, $"The train is behind the race's instruments at {x}.");
        }
    }

    [Fact]
    public void A_mountain_loses_what_stands_in_the_land_and_nothing_else()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        var country = new Country(new Hills(), EnvironmentData.Find(world, "Canyon")!.Land);
        var land = new LandSurface(country, LandBand.Coarse);
        // Sinks the foot of the mountain 1 below the plain and makes it 22 times as large, so that
        // part of it is in the land and there is something to cut away.
        var pose = new Pose(new Vector3(500, country.PlainAt(500, 172) - 1, 172), Quaternion.Identity, new Vector3(22));
        var whole = world.Resources.Find<Mesh>("models/mesa_b_low")!;
        var outcrop = new Mesh();

        new Outcrop(country).Fill(outcrop, whole, pose);

        var before = Measure(whole);
        var after = Measure(outcrop);
        // What shows above the land may change by half a percent at most. Below it at least half
        // must be gone; a remainder is allowed, as the cut needn't follow the ground exactly.
        Assert.Equal(before.Over, after.Over, before.Over * 0.005f);
        Assert.InRange(after.Under, 0, before.Under / 2);

        // Measures the areas of the mountain above and below the land, in small pieces.
        (float Over, float Under) Measure(Mesh mesh)
        {
            const int Steps = 24;
            float over = 0, under = 0;
            for (int i = 0; i < mesh.IndexCount; i += 3)
            {
                Vector3 a = pose.ToWorld(mesh.Positions[mesh.Indices[i]]);
                Vector3 b = pose.ToWorld(mesh.Positions[mesh.Indices[i + 1]]) - a, c = pose.ToWorld(mesh.Positions[mesh.Indices[i + 2]]) - a;
                // The cross product is twice the triangle's area. The loops below take 24 + 23 +
                // ... + 1 = 300 samples of 1/576 of it each, which is 25/24 of the true area. That
                // factor is the same for each triangle, so the sums of two differently divided
                // meshes can be compared.
                float piece = Vector3.Cross(b, c).Length() / (Steps * Steps);
                for (int along = 0; along < Steps; along++)
                    for (int across = 0; across < Steps - along; across++)
                    {
                        // The added thirds move the sample from a corner of its small piece to the
                        // middle of it. The largest sum of both shares is (23 + 2/3) / 24, so a
                        // sample never leaves the triangle.
                        var place = a + b * ((along + 1 / 3f) / Steps) + c * ((across + 1 / 3f) / Steps);
                        if (place.Y > land.FootAt(place.X, place.Z, reach: 0)) over += piece;
                        else under += piece;
                    }
            }
            return (over, under);
        }
    }

    [Fact]
    public void Below_two_bridges_in_a_row_there_is_water_everywhere()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        var land = EnvironmentData.Find(world, "City")!.Land;
        var band = LandBand.Fine[0];
        // The two ravines meet at 18.3, so the water of one has to join that of the other without
        // a gap.
        var piece = new LandPiece(new Country(new TwoBridges(), land), band);
        var water = new Mesh();
        piece.FillLand(new Mesh(), left: 0, color: 0.5f, land);
        piece.FillWater(water, left: 0, color: 0.5f);

        for (float x = 10.1f; x < 30; x += 0.1f) Assert.True(Covers(water, x, depth: 0), $"A hole in the water at {x}.");
    }

    /// <summary>
    /// Tells whether a triangle of the mesh lies over the place, seen from above. The corners are
    /// taken relative to the place, and it is inside when the three cross products have one sign.
    /// Corners (-1,-1), (1,-1), (0,1) give 2, 1 and 1; in the opposite order they are all negative,
    /// which counts as well. A place exactly on an edge gives 0 and isn't covered.
    /// </summary>
    private static bool Covers(Mesh mesh, float x, float depth)
    {
        for (int i = 0; i < mesh.IndexCount; i += 3)
        {
            var (a, b, c) = (At(i), At(i + 1), At(i + 2));
            float first = Side(a, b), second = Side(b, c), third = Side(c, a);
            if (first * second > 0 && second * third > 0) return true;
        }
        return false;

        Vector2 At(int corner) => new(mesh.Positions[mesh.Indices[corner]].X - x, mesh.Positions[mesh.Indices[corner]].Z - depth);
        static float Side(Vector2 from, Vector2 to) => from.X * to.Y - from.Y * to.X;
    }

    [Fact]
    public void What_grows_stands_on_the_land_as_it_is_drawn()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        var land = EnvironmentData.Find(world, "Canyon")!.Land;
        var country = new Country(new Hills(), land);
        foreach (var bands in (LandBand[][])[country.BandsAt(0), country.BandsAt(2)])
        {
            var surface = new LandSurface(country, bands);
            foreach (var band in bands)
            {
                var mesh = new Mesh();
                new LandPiece(country, band).FillLand(mesh, left: 3 * band.Width, color: 0.5f, land);
                // A column has two triangles and so six indices, which makes Columns * 6 the
                // length of one row.
                for (int i = band.Columns * 6; i < mesh.IndexCount; i += 3)         // without the first row, which is lower
                {
                    // The middle of a triangle lies on its flat face. Comparing there, and not at
                    // the corners, also shows whether the surface splits its squares along the
                    // same diagonal as the mesh.
                    var middle = (mesh.Positions[mesh.Indices[i]] + mesh.Positions[mesh.Indices[i + 1]] + mesh.Positions[mesh.Indices[i + 2]]) / 3;
                    Assert.Equal(middle.Y, surface.FootAt(middle.X, middle.Z, reach: 0), 0.02f);
                }
            }
        }
    }

    [Fact]
    public void Each_round_hill_before_the_river_rises_from_its_land_and_belongs_to_one_piece_of_it()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        var country = new Country(new Hills(), EnvironmentData.Find(world, "Forest")!.Land);
        var tops = Knolls(-400, 2000);

        Assert.InRange(tops.Count, 15, 33);
        // Sixty pieces of 40 cover the same way from -400 to 2000. The lists are equal only if a
        // hill near a border is found by one of the two pieces, not by both or neither, and if the
        // order stays the same.
        Assert.Equal(tops, Enumerable.Range(-10, 60).SelectMany(piece => Knolls(40 * piece, 40 * piece + 40)));
        foreach (var top in tops.Where(top => country.IsFirm(top.X, top.Y)))
        {
            // The Y of a top is its depth. Going 30 further back must lead off the hill.
            Assert.True(country.IsOnKnoll(top.X, top.Y) && !country.IsOnKnoll(top.X, top.Y + 30));
            // The ground line itself slopes, so the top is compared with the lower of the two
            // sides.
            float foot = MathF.Min(country.HeightAt(top.X - 30, top.Y), country.HeightAt(top.X + 30, top.Y));
            Assert.True(country.HeightAt(top.X, top.Y) > foot + 3, $"The hill at {top} is flat.");
        }

        List<Vector2> Knolls(float left, float right)
        {
            var found = new List<Vector2>();
            country.FindKnolls(found, left, right);
            return found;
        }
    }

    [Fact]
    public void Things_by_the_way_are_never_far_apart_but_leave_the_view_of_sights_free_and_stay_out_of_rivers()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        var canyon = EnvironmentData.Find(world, "Canyon")!;
        var country = new Country(new Hills(), canyon.Land);
        var sight = canyon.Places["ghosttown"];
        var named = new LandmarksOnWay(country, [(700, sight)], clearFrom: 30);
        // Find takes the number of a stretch, not a place on the track, and gives null for a
        // stretch that holds nothing. The check makes sure that the town exists before distances
        // to it are measured.
        Assert.NotNull(named.Find((int)MathF.Floor(724 / named.Stretch), out var town));
        var wayside = new LandmarksByTurns(country, Array.FindAll(canyon.Wayside, kind => !kind.IsFarOff), clearFrom: 9, stretch: 42, named);

        float last = 0;
        for (int stretch = 0; stretch < 2000 / wayside.Stretch; stretch++)
        {
            // A stretch may stay empty. The gap is then measured from the last thing found, not
            // from the stretch before.
            if (wayside.Find(stretch, out var place) is not { } kind) continue;
            Assert.True(MathF.Abs(place.X - town.X) >= sight.Room + kind.Room, $"{kind.Model} hides the town.");
            Assert.True(place.Y > country.WaterAt(place.X, place.Z), $"{kind.Model} stands in a river.");
            Assert.True(place.X - last < 170, $"There is nothing between {last} and {place.X}.");
            last = place.X;
        }
        // The loop measures a gap only when it reaches the next thing, so the way after the last
        // one has to be checked here. This also fails if nothing was found at all.
        Assert.True(last > 1800);
    }

    [Fact]
    public void Fields_lie_on_dry_land_and_leave_room_for_sights()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        var data = EnvironmentData.Find(world, "Forest")!;
        var country = new Country(new Hills(), data.Land);
        // With Near and Far equal the sight has no range of depths to choose from, and the Room of
        // 20 sets the size of the area that is kept free below.
        var kind = data.Places["windpump"] with { Near = 26, Far = 26, Room = 20 };
        var named = new LandmarksOnWay(country, [(700, kind)], clearFrom: 9);
        // Looks through stretches 24 to 27 for the one that holds the sight. First throws if none
        // does, so the place is known to be filled when the fields are laid around it.
        named.Find(Enumerable.Range(24, 4).First(stretch => named.Find(stretch, out _) != null), out var sight);
        var fields = new Fields(country, [named], data.Fields[0]);
        int found = 0;

        for (float x = 0; x < 2000; x += 2)
            for (float depth = data.Fields[0].Near; depth < fields.Far; depth += 2)
            {
                if (!fields.IsTaken(x, depth)) continue;
                found++;
                Assert.True(country.HeightAt(x, depth) > country.WaterAt(x, depth), $"A field is under water at {x}.");
                // With a Room of 20 the free area reaches 10 to either side of the sight and 5
                // before and behind it.
                Assert.False(MathF.Abs(x - sight.X) < kind.Room / 2 && MathF.Abs(depth - sight.Z) < kind.Room / 4, "A field grows through a sight.");
            }
        // Samples are 2 apart both ways, so 300 of them stand for about 1200 square units of
        // field.
        Assert.True(found > 300);
    }

    [Fact]
    public void No_distant_thing_by_the_way_looks_sunk_from_the_road()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        var canyon = EnvironmentData.Find(world, "Canyon")!;
        // Hills of 25 are about twice as steep as the usual ones, with slopes up to 0.53, and so
        // hide more of what lies behind them.
        var country = new Country(new Hills(size: 25), canyon.Land);
        var wayside = new LandmarksByTurns(country, Array.FindAll(canyon.Wayside, kind => kind is { IsFarOff: true, IsAfloat: false }), clearFrom: 30, stretch: 84);
        int found = 0;

        for (int stretch = 0; stretch < 2000 / wayside.Stretch; stretch++)
        {
            if (wayside.Find(stretch, out var place) is not { } kind) continue;
            found++;
            // The look goes straight back from above the track to a point 1.5 over the foot. A
            // thing may therefore lose that much of its lowest part to the land.
            Vector3 eye = new(place.X, country.HeightOfTrack(place.X) + 5.3f, -21), knee = place + new Vector3(0, 1.5f, 0);
            // Leaves out the ends of the line, where the ground beside the viewer or right at the
            // foot would be measured.
            for (float way = 0.25f; way < 0.95f; way += 0.01f)
            {
                var view = Vector3.Lerp(eye, knee, way);
                Assert.True(country.HeightAt(view.X, view.Z) < view.Y, $"The land hides the foot of {kind.Model} at {place.X}.");
            }
        }
        Assert.True(found > 12);
    }

    [Fact]
    public void No_distant_thing_by_the_way_passes_behind_a_sight_that_the_track_names()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        var canyon = EnvironmentData.Find(world, "Canyon")!;
        var country = new Country(new Hills(), canyon.Land);
        var bridge = canyon.Places["trestle"];
        var named = new LandmarksOnWay(country, [(700, bridge)], clearFrom: 30);
        Assert.NotNull(named.Find((int)MathF.Floor(724 / named.Stretch), out var trestle));
        var wayside = new LandmarksByTurns(country, Array.FindAll(canyon.Wayside, kind => kind.IsFarOff), clearFrom: 30, stretch: 50, named);
        int found = 0;

        for (int stretch = 0; stretch < 2000 / wayside.Stretch; stretch++)
        {
            // Things without a Room are passed over and don't count towards the number found.
            if (wayside.Find(stretch, out var place) is not { Room: > 0 } kind) continue;
            found++;
            for (float x = 0; x < 2000; x += 5)
            {
                // Dividing the way sideways by the distance from an eye at Z -21 gives the
                // position in the picture. A thing 60 to the right at depth 99 is at 60 / 120 =
                // 0.5. The Room of the bridge is divided in the same way, so near and far things
                // can be compared.
                float one = (place.X - x) / (place.Z + 21), other = (trestle.X - x) / (trestle.Z + 21), reach = bridge.Room / (trestle.Z + 21);
                // Counts the bridge only while it lies ahead, up to 1.2 times its distance to the
                // side.
                bool areSeen = other is > 0 and < 1.2f;
                Assert.False(areSeen && MathF.Abs(one - other) < reach, $"From {x}, {kind.Model} stands behind the bridge.");
            }
        }
        Assert.True(found > 12);
    }

    [Fact]
    public void Distant_sights_stand_on_level_land_and_bridges_lead_from_hill_to_hill()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        var forest = EnvironmentData.Find(world, "Forest")!;
        var country = new Country(new Hills(), forest.Land);
        LandmarkData village = forest.Places["village afar"], bridge = forest.Places["viaduct"];
        var named = new LandmarksOnWay(country, [(500, village), (800, bridge)], clearFrom: 30);
        Assert.NotNull(named.Find((int)MathF.Floor(524 / named.Stretch), out var square));
        Assert.NotNull(named.Find((int)MathF.Floor(824 / named.Stretch), out var viaduct));
        // Must follow the two searches above, which take their places from the land as it was
        // before it is levelled for the sights.
        country.SightGround = new SightGround([named]);

        foreach (float away in (float[])[-1, -0.5f, 0, 0.5f, 1])
            Assert.Equal(square.Y, country.HeightAt(square.X + away * village.Room, square.Z), 0.01f);
        // 650 is halfway between the two sights, where levelling must leave the land exactly as it
        // was.
        Assert.Equal(country.WildHeightAt(650, square.Z), country.HeightAt(650, square.Z));

        // The deck is given in the model's own measure. Scaled, its X is the way from the middle
        // to either end and its Y the height above the foot.
        var deck = bridge.Deck!.Value * bridge.Scale;
        foreach (int side in (int[])[-1, 1])
            Assert.True(country.HeightAt(viaduct.X + side * deck.X, viaduct.Z) > viaduct.Y + deck.Y, "The bridge ends in the air.");
        Assert.True(country.HeightAt(viaduct.X, viaduct.Z) < viaduct.Y + 1, "The bridge leads through a hill.");
    }

    /// <summary>
    /// Compares the place with the bounding boxes of the objects named "Land", so a hole inside a
    /// piece isn't noticed, only a missing piece.
    /// </summary>
    private static bool HasLand(Scenery scenery, float x, float depth) =>
        scenery.Owner.FindAllBelow<ModelView>().Any(view => view.Owner.Name == "Land"
            && view.Mesh!.Bounds is var box && box.Min.X <= x && box.Max.X >= x && box.Min.Z <= depth && box.Max.Z >= depth);

    private static int CountObjects(Scenery scenery) => scenery.Owner.Tree().Count();

    /// <summary>
    /// A ground line of waves about 314 long that also falls by 3 in 100, down to -60 at its end.
    /// The height doesn't dip at the two ravines; whoever uses the line has to read them from
    /// Ravines.
    /// </summary>
    private sealed class Hills(float size = 12) : IGroundLine
    {
        public float Start => 0;
        public float End => 2000;
        public IReadOnlyList<(float From, float To)> Ravines { get; } = [(300, 320), (1100, 1140)];
        public float HeightAt(float x) => size * MathF.Sin(x * 0.02f) - x * 0.03f;
    }

    /// <summary>
    /// Level ground on which one ravine ends exactly where the next begins, with no land between
    /// them.
    /// </summary>
    private sealed class TwoBridges : IGroundLine
    {
        public float Start => 0;
        public float End => 100;
        public IReadOnlyList<(float From, float To)> Ravines => [(10, 18.3f), (18.3f, 30)];

        public float HeightAt(float x) => 0;
    }
}
