/*
 * Checks that each warning sign stands on a hill, early enough for its danger and not on top of
 * another sign. One test goes through all stages with the top speed of the set's first vehicle and
 * collects the mistakes as text; the other lays single pieces in which one danger follows right
 * behind another section. Both read the signs from the objects below the level after a frame has
 * run.
 */
using Engine;
using static BobbleRally.LevelSection;

namespace BobbleRally.Tests;

public sealed class WarningSignTests
{
    private const float k_seconds = 2, k_edge = 2, k_apart = 4;

    /// <summary>Checks every stage, with the speed of the first vehicle of its set.</summary>
    [Fact]
    public void Each_danger_is_told_of_two_seconds_before_or_where_the_ground_to_it_begins()
    {
        using var game = HeadlessGame.Open();
        var mistakes = new List<string>();
        foreach (var set in game.World.Resources.Find<SetLibraryData>("sets")!.Sets)
        {
            float speed = VehicleData.Find(game.World, set.Vehicles[0].Name)!.Handling.TopSpeed;
            foreach (string stage in set.Stages) mistakes.AddRange(MistakesOn(game.World, stage, speed).Select(mistake => $"{stage}: {mistake}"));
        }
        Assert.Empty(mistakes);
    }

    [Theory]
    [InlineData("breakout 16", LevelSectionType.DoorDrop, LevelSectionType.Booster)]
    [InlineData("throw 8", LevelSectionType.Ravine, LevelSectionType.Catapult)]
    public void What_comes_right_behind_something_else_is_told_of_before_that(string piece, LevelSectionType danger, LevelSectionType before)
    {
        using var game = HeadlessGame.Open();
        var level = game.AddLevel(new LevelData("") { Environment = EnvironmentType.City, Pieces = ["road", piece, "finish"] });
        game.World.Frame();
        var sign = SignsOn(level).Find(sign => sign.Danger!.m_type == danger)!;
        // It is not enough that the sign stands before its danger. It has to stand before the
        // section in front of that danger, where there would be no room for it.
        Assert.True(sign.Owner.Position.X < level.m_levelSections.Find(section => section.m_type == before)!.m_startPos.X);
    }

    /// <summary>
    /// The mistakes are produced while the caller reads them, and the level is destroyed after the
    /// last, so the caller has to read to the end.
    /// </summary>
    private static IEnumerable<string> MistakesOn(World world, string stage, float speed)
    {
        var level = Level.Create(world, stage)!;
        world.Frame();
        level.Track.PlayerSpeed = speed;
        var sections = level.m_levelSections;
        // The lowest float makes the distance to the first sign huge, so that one is not reported
        // as too close.
        float last = float.MinValue;
        foreach (var sign in SignsOn(level).OrderBy(sign => sign.Owner.Position.X))
        {
            float x = sign.Owner.Position.X;
            int ground = sections.FindIndex(section => section.m_endPos.X > x);
            var danger = sign.Danger!;
            // A sign may come late if it stands within 2 of the start of its ground and that
            // ground begins the track or follows an obstacle, because there is no earlier place on
            // this hill.
            bool isFirst = x - sections[ground].m_startPos.X < k_edge && (ground == 0 || sections[ground - 1].m_type != LevelSectionType.Hill);
            if (sections[ground].m_type != LevelSectionType.Hill) yield return $"the sign at {x:F0} stands in a {sections[ground].m_type}";
            // At a speed of 17 a sign has to stand at least 34 before its danger: for a danger at
            // 200, at 166 or earlier.
            if (danger.m_startPos.X - x < k_seconds * speed && !isFirst)
                yield return $"the sign at {x:F0} comes late for the {danger.m_type} at {danger.m_startPos.X:F0}";
            if (x - last < k_apart) yield return $"two signs stand at {x:F0}";
            last = x;
        }
        level.Owner.Destroy();
        world.Frame();
    }

    private static List<WarningSign> SignsOn(Level level) => [.. level.Owner.FindAllBelow<WarningSign>()];
}
