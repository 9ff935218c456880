/*
 * Builds levels from lines of text, each a piece name with optional figures, and checks the ground
 * and the fuel cans that result. One test puts every kind of piece between two fixed neighbours
 * and gathers what LevelCheck reports; the other measures where the cans lie.
 */
using System.Globalization;

namespace BobbleRally.Tests;

public sealed class PieceTests
{
    [Theory]
    [InlineData("least")]
    [InlineData("usual")]
    [InlineData("most")]
    public void Every_piece_is_sound_ground_within_its_limits(string figures)
    {
        using var game = HeadlessGame.Open();
        var mistakes = new List<string>();
        foreach (var kind in PieceKinds.All)
        {
            // The invariant culture writes 3.5 with a point on every computer. For "usual" these
            // values are not used: the name stands alone and the piece takes its own figures.
            var values = kind.Figures.Select(figure => (figures == "least" ? figure.Least : figure.Most).ToString(CultureInfo.InvariantCulture));
            string line = string.Join(' ', figures == "usual" ? [kind.Name] : values.Prepend(kind.Name));
            var level = game.AddLevel(new LevelData("") { Environment = EnvironmentType.Forest, Pieces = ["hop 3.5", line, "climb 12"] });
            // Mistakes are gathered over all kinds, so one failure lists them all.
            mistakes.AddRange(LevelCheck.Run(level.Track));
            level.Owner.Destroy();
        }
        Assert.True(mistakes.Count == 0, string.Join("\n", mistakes));
    }

    [Fact]
    public void Cans_lie_at_even_distances_on_the_level()
    {
        using var game = HeadlessGame.Open();
        var level = game.AddLevel(new LevelData("") { Cans = 80, Pieces = ["waves 4 4", "hop 4 2", "bridge taut 14", Tracks.Hill(80), "finish"] });
        var cans = level.m_levelSections.SelectMany(section => section.m_fuel.Select(can => (X: section.m_startPos.X + can.m_position.X, Section: section)))
            .ToList();
        Assert.True(cans.Count >= 3);
        // A can that is out of order gives a negative distance and fails too.
        Assert.All(cans.Zip(cans.Skip(1)), pair => Assert.True(pair.Second.X - pair.First.X >= 80));
        Assert.All(cans, can => Assert.Equal(level.Line!.HeightAt(can.X), level.Line.HeightAt(can.X + 3), 0.25f));
    }
}
