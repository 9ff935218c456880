/*
 * Checks FigureTable from two sides: against the running game, which must accept values near both
 * ends of each range, and against the game's source text, whose names must agree with the table's.
 * A third test holds the messages with which FindFault refuses a value. The tests share one table,
 * read from the content folder beside the test program.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using BobbleRally.Backend;
using BobbleRally.Studio;

namespace BobbleRally.Tests;

/// <summary>The operator of the service can change exactly the numbers that the game uses.</summary>
public sealed partial class FigureTests
{
    private static readonly FigureTable s_table = FigureTable.Read(Path.Combine(AppContext.BaseDirectory, "content"));

    [Theory]
    [InlineData(0.001)]
    [InlineData(0.999)]
    public void Games_take_every_figure_up_to_its_limits(double share)
    {
        using var game = HeadlessGame.Open();
        // The log is cleared after the start, so that only errors from receiving the figures and
        // applying the upgrades count.
        game.Log.Clear();
        BraskAnalytics.Get.Receive(s_table.Figures.ToDictionary(figure => figure.Key, figure => Choose(figure.Value, share)));
        foreach (var truck in Game.SetLibrary.Sets.SelectMany(set => set.Trucks)) truck.ApplyUpgrades();
        Assert.DoesNotContain(game.Log, line => line.StartsWith("Error", StringComparison.Ordinal));
    }

    /// <summary>If this fails, add the new name to FigureTable.cs.</summary>
    [Fact]
    public void The_table_has_what_the_game_asks_for()
    {
        // The names are looked up in the source text itself, so this test needs the source tree on
        // the machine where it runs.
        string code = string.Concat(
            Directory.GetFiles(Path.Combine(HousePlan.FindHouse(), "src/Game"), "*.cs", SearchOption.AllDirectories).Select(File.ReadAllText));
        Assert.Empty(Question().Matches(code).Select(match => match.Groups[1].Value).Except(s_table.Figures.Keys));
        // Now the other way round: a plain name in the table must occur in the code. Names with a
        // dot, gift codes and OldestVersion are exempt from this search.
        var plain = s_table.Figures.Keys.Where(
            name => !name.Contains('.', StringComparison.Ordinal) && !name.StartsWith("GiftCode", StringComparison.Ordinal) && name != "OldestVersion");
        // The second search drops trailing digits 1 to 3 and has no closing quote. A name such as
        // Reward3 therefore passes if any literal in the code begins with Reward.
        Assert.DoesNotContain(plain,
            name => !code.Contains($"\"{name}\"", StringComparison.Ordinal) && !code.Contains($"\"{name.TrimEnd('1', '2', '3')}", StringComparison.Ordinal));
    }

    /// <summary>
    /// A null fault means that the value is accepted. Otherwise the text must occur in the message:
    /// the misspelled Vosik, for example, must be answered with the name Vossik.TopSpeed.
    /// </summary>
    [Theory]
    [InlineData("Vossik.TopSpeed", "1500", null)]
    [InlineData("Vossik.TopSpeed", "99999", "from 143 to 14300")]
    [InlineData("Vossik.TopSpeed", "1,5", "a number")]
    [InlineData("Vosik.TopSpeed", "1500", "  Vossik.TopSpeed")]
    [InlineData("StuntLockTimeHours", "1.5", "a whole number")]
    [InlineData("StuntLockTimeHours", "-1", "from 0")]
    [InlineData("ShowUpsell", "no", "true or false")]
    [InlineData("UpgradeLibrary.Vossik.Engine[1].Cost", "100001", "to 100000")]
    public void What_no_game_can_use_is_refused_and_why(string name, string value, string? fault)
    {
        string? found = s_table.FindFault(name, value);
        if (fault == null) Assert.Null(found);
        else Assert.Contains(fault, found);
    }

    private static string Choose(FigureValues values, double share)
    {
        // For a range from 143 to 14300, a share of 0.001 gives 157.157 and 0.999 gives 14285.843.
        double number = values.Least + share * (values.Most - values.Least);
        // The first text that the figure accepts wins: the exact number, then the number rounded
        // up for figures that take only whole ones, then true, then any text. If none fits, First
        // throws and the test fails.
        return new[] { number.ToString(CultureInfo.InvariantCulture), Math.Ceiling(number).ToString(CultureInfo.InvariantCulture), "true", "x" }.First(
            values.Have);
    }

    /// <summary>
    /// Finds only names written as a literal directly in the call and made of word characters.
    /// Names with a dot or put together at run time escape it.
    /// </summary>
    [GeneratedRegex("""GetABTestAttribute\w+\("(\w+)"[,)]""")]
    private static partial Regex Question();
}
