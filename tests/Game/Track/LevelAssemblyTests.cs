/*
 * Builds levels from data and checks the track that comes out: where sections lie, which are
 * joined on, where coins and fuel go, and which pieces a random track draws. Tests first add named
 * tracks, flights or templates to the world of the game, as the level looks them up while it is
 * built. AddChunk and Build serve the random tracks, the latter returning the names of the chunks
 * drawn.
 */
using Engine;
using static BobbleRally.LevelSection;

namespace BobbleRally.Tests;

public sealed class LevelAssemblyTests
{
    private static readonly SectionData s_hill = Tracks.Hill(100), s_checkpoint = new(LevelSectionType.Checkpoint);

    [Fact]
    public void Sections_lie_end_to_end_and_the_finish_ends_the_track()
    {
        using var game = HeadlessGame.Open();
        var level = game.AddLevel(new LevelData("") { Sections =
        [
            s_hill with { Curve = [new(0, 0), new(100, 7)] },
            new(LevelSectionType.Ravine) { Width = 30, Offset = 5 },
            s_checkpoint,
        ]});

        Assert.Equal([0, 100, 130], level.m_levelSections.Select(section => section.m_startPos.X));
        // Each section starts where the last one ended: the hill climbs to 7, and the far edge of
        // the ravine is 5 higher.
        Assert.Equal([0, 7, 12], level.m_levelSections.Select(section => section.m_startPos.Y));
        // The checkpoint starts at 130 and adds no length of its own.
        Assert.Equal(130, level.GetLevelDistance());
        Assert.Equal([(100f, 130f)], level.Line!.Ravines);
        Assert.Equal(3.5f, level.Line.HeightAt(50), 0.01f);
        // Beyond its end, the line keeps the last height.
        Assert.Equal(12, level.Line.HeightAt(1000));

        // In the ravine, the land is lower.
        Assert.Equal([0f, -3, 2, 12], level.HillCurveCombined.Keys.Select(key => key.Value));
        // This is the lowest of the four keys: the near edge at 7 less 10, just as the far edge at
        // 12 less 10 gives 2.
        Assert.Equal(-3, level.Track.GetBackgroundHeightOffset());
    }

    [Fact]
    public void A_track_knows_the_arrangements_of_parked_cars_in_its_world()
    {
        using var game = HeadlessGame.Open();
        var data = new LevelData("") { Environment = EnvironmentType.Forest, Sections = [s_hill] };
        // The template must be there before the level is added. An arrangement without an object
        // is listed as [Empty] but keeps its length.
        game.World.Templates.Add("ForestCarCrushing", cars => cars.Add<CarCrushingSection>().m_configurations =
            [new(cars.World.Create("Few", cars), 12), new(null, 8), new(cars.World.Create("Many", cars), 40)]);
        var track = game.AddLevel(data).Track;
        Assert.Equal(["Few", "[Empty]", "Many"], track.Configurations);
        Assert.Equal([12, 8, 40], track.ConfigurationLengths);

        // With a template that lacks the script, the update logs the fact and leaves the three
        // known arrangements in place.
        game.World.Templates.Add("ForestCarCrushing", _ => { });
        track.UpdateCarCrushingConfigs();
        Assert.Equal(3, track.Configurations.Count);
        Assert.Contains(game.Log, line => line.EndsWith("No CarCrushSection script found on ForestCarCrushing", StringComparison.Ordinal));
    }

    [Fact]
    public void Joined_tracks_keep_the_last_checkpoint_and_give_fuel_for_the_others()
    {
        using var game = HeadlessGame.Open();
        game.World.Resources.Add("tracks/Gate", new LevelData("") { Sections = [s_checkpoint] });
        game.World.Resources.Add("tracks/Meadow", new LevelData("") { Sections = [s_hill, s_hill] });
        var data = new LevelData("") { Sections = [s_hill], Append = ["Gate", "Meadow", "Missing", "Gate", "Meadow", "Gate"] };

        // Both levels use the same data, and the first one mustn't change it.
        for (int time = 0; time < 2; time++)
        {
            var level = game.AddLevel(data);
            // Of the checkpoints only the last stays. Each earlier one is dropped and puts one
            // fuel on the section after it, here the first hill of each Meadow. The missing track
            // adds nothing, so five hills of 100 and the final checkpoint remain.
            Assert.Equal([0, 1, 0, 1, 0, 0], level.m_levelSections.Select(section => section.m_fuel.Count));
            Assert.Equal(LevelSectionType.Checkpoint, level.m_levelSections[^1].m_type);
            Assert.Equal(500, level.GetLevelDistance());
            // The level goes before the next is built from the same data.
            level.Owner.Destroy();
        }
    }

    [Theory]
    [InlineData("jump 10", true)]
    [InlineData("jump 12", false)]
    public void Coins_laid_along_flights_stand_for_those_of_the_pieces_unless_the_track_has_changed(string jump, bool areLaid)
    {
        using var game = HeadlessGame.Open();
        game.World.Resources.Add("tracks/Flown", new LevelData("") { Pieces = ["logs", jump, "finish"] });
        // A flight carries the pieces it was flown on. Its coins are used only if they equal those
        // of the track, so "jump 12" makes them out of date.
        game.World.Resources.Add("flights/Flown", new FlightData(["logs", "jump 10", "finish"], 173, [new(50, 2, 1), new(98, 6, 3)]));
        var track = Level.Create(game.World, "Flown")!.Track;

        // The coins of the piggy bank always stay.
        Assert.Equal(4, track.m_levelSections[0].m_coins.Count(coin => coin.m_lockToProp));
        if (areLaid)
        {
            // The first section keeps its four locked coins and gains the one laid at 50. The one
            // at 98 falls to the third section.
            Assert.Equal([5, 0, 1, 0, 0, 0], track.m_levelSections.Select(section => section.m_coins.Count));
            var gap = track.m_levelSections[2];
            var coin = track.m_levelSections[2].m_coins[0];
            // The position is kept relative to the section, so 98 on the track becomes 5 here.
            Assert.Equal((5, 3), (coin.m_position.X, coin.m_value));
            // The coin hangs 6 above the road at 98, the height given in the flight.
            Assert.Equal(track.HeightOn(gap, 98) + 6, track.PlaceOf(gap, coin.m_position, isOnGround: true).Y, 0.01f);
        }
        else Assert.Equal(8, track.m_levelSections[0].m_coins.Count);
    }

    [Fact]
    public void A_random_track_is_the_same_for_the_same_seed_and_does_without_what_its_set_has_not()
    {
        // The set must be changed while the world is prepared. Only the first set loses the loop,
        // and the others stay as they are.
        using var game = HeadlessGame.Open(prepare: world =>
        {
            var sets = world.Resources.Find<SetLibraryData>("sets")!;
            world.Resources.Add("sets", sets with { Sets = [sets.Sets[0] with { Without = [Obstacle.LoopStandard] }, .. sets.Sets[1..]] });
        });
        AddChunk(game, "Start", isStart: true, s_hill);
        AddChunk(game, "Loop", isStart: false, new SectionData(LevelSectionType.Loop));
        string[] meadows = [.. Enumerable.Range(1, 9).Select(number => $"Meadow{number}")];
        foreach (string meadow in meadows) AddChunk(game, meadow, isStart: false, s_hill);
        // Chunks are drawn from this list, so a track that is only added as a resource wouldn't be
        // considered.
        game.World.Resources.Add("tracks/chunks", new ChunkListData(["Start", "Loop", .. meadows]));

        var seen = new HashSet<string>();
        for (int seed = 0; seed < 20; seed++)
        {
            string[] names = Build(game, seed), again = Build(game, seed);
            Assert.Equal(names, again);
            Assert.Equal("Start", names[0]);
            // The bounds are those that Build passes on as the least and the greatest number of
            // chunks.
            Assert.InRange(names.Length, 3, 6);
            Assert.DoesNotContain("Loop", names);
            seen.Add(string.Join(' ', names));
        }
        // Repeating a seed would also succeed if the seed were ignored. This makes sure that the
        // seed matters.
        Assert.True(seen.Count > 4, $"Only {seen.Count} different tracks.");
    }

    [Fact]
    public void Twelve_seeds_give_twelve_different_tracks()
    {
        using var game = HeadlessGame.Open();
        var seen = new HashSet<string>();
        // Add returns false for a sequence seen before, so the first repetition fails and names
        // its seed. The chunks are those the game brings along.
        for (int seed = 0; seed < 12; seed++)
            Assert.True(seen.Add(string.Join(' ', Build(game, new RandomData { Seed = seed }))), $"Seed {seed} brings nothing new.");
    }

    [Fact]
    public void What_happens_on_a_copy_of_a_section_leaves_the_section_as_it_is()
    {
        var section = new LevelSection(LevelSectionType.Booster) { m_boostForce = 70, m_startPos = new(100, 0, 0) };
        section.m_coins.Add(new Coin { m_collected = true, m_value = 3 });
        section.m_props.Add(new Prop(Prop.PropType.Fan) { m_propID = 1, m_windForce = 6 });
        var copy = section.Copy();
        // A copy takes over the settings and values, but not what belongs to a place or a run: it
        // starts at 0 instead of 100, and its coin is uncollected again.
        Assert.Equal((70, 0, 3, false), (copy.m_boostForce, copy.m_startPos.X, copy.m_coins[0].m_value, copy.m_coins[0].m_collected));
        Assert.Equal((1, 6), (copy.m_props[0].m_propID, copy.m_props[0].m_windForce));

        // Each change goes to a different list or object of the copy. If one were shared, the
        // original would show it in the last assertion.
        copy.m_coins[0].CycleValue();
        copy.m_props[0].CycleType();
        copy.m_hillCurve.Add(new CurveKey(200, 0));
        copy.m_fuel.Add(new Fuel());
        // A coin worth 3 goes round to 1.
        Assert.Equal((1, Prop.PropType.TrailerB), (copy.m_coins[0].m_value, copy.m_props[0].m_type));
        Assert.Equal((3, Prop.PropType.Fan, 2, 0),
            (section.m_coins[0].m_value, section.m_props[0].m_type, section.m_hillCurve.Keys.Count, section.m_fuel.Count));
    }

    [Theory]
    [InlineData(LevelSectionType.Drawbridge, 25.5f, 0)]
    [InlineData(LevelSectionType.BoulderBash, 45, 0)]
    [InlineData(LevelSectionType.Switchback, 25, -20)]
    [InlineData(LevelSectionType.SeeSawSmash, 80, -11.6f)]
    [InlineData(LevelSectionType.Loop, 15, -8)]
    public void An_obstacle_has_ground_of_its_own(LevelSectionType type, float length, float height)
    {
        // Both settings are made for every type, though each concerns only one kind of obstacle.
        var section = new LevelSection(type) { m_loopType = LoopType.Split, m_drawbridgeLength = DrawBridgeSection.Length.Long };
        // The last key of the curve gives the length of the section as its time and the rise or
        // fall as its value.
        var end = section.HillCurve.Keys[^1];
        Assert.Equal((length, height), (end.Time, end.Value));
    }

    /// <summary>
    /// The name must also be put in the list of chunks before a random track can draw it.
    /// </summary>
    private static void AddChunk(HeadlessGame game, string name, bool isStart, params SectionData[] sections) =>
        game.World.Resources.Add($"tracks/{name}", new LevelData("") { Chunk = new ChunkData { IsStart = isStart }, Sections = sections });

    private static string[] Build(HeadlessGame game, int seed) => Build(game, new RandomData { Seed = seed, MinChunks = 3, MaxChunks = 6 });

    private static string[] Build(HeadlessGame game, RandomData random)
    {
        var level = game.AddLevel(new LevelData("") { LevelType = LevelType.Randomised, Random = random });
        // However the chunks fall, a random track has to end with a checkpoint.
        Assert.Equal(LevelSectionType.Checkpoint, level.m_levelSections[^1].m_type);
        string[] names = [.. level.Track.m_levelChunks.Select(chunk => chunk.Name)];
        // The names are read first, as the level is destroyed to make room for the next one.
        level.Owner.Destroy();
        return names;
    }
}
