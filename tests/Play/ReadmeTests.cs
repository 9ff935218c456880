/*
 * Holds README.md to its word: the first two tests cut commands and options out of the page with
 * regular expressions and give them to the real program. The example's start line launches a game
 * on a virtual screen, and its JSON requests go to that game one after another through an agent.
 * The option table is fed to the parser row by row. The other two tests use no text of the page;
 * they start a game with fixed options and check the files that it leaves behind.
 */
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using BobbleRally.Desktop;

namespace BobbleRally.Play;

/// <summary>Does what README.md says, with its own words.</summary>
public sealed partial class ReadmeTests
{
    /// <summary>
    /// Both stand in the page's example as sample values. The test swaps them for the element that
    /// this game really returned and for a path in its data folder.
    /// </summary>
    private const string k_numberThere = "1289", k_pictureThere = "lists.png";

    /// <summary>
    /// Read from the tests' output folder, so the build has to place the page there.
    /// </summary>
    private static readonly string s_page = File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "README.md"));

    [Fact]
    public void Another_program_controls_the_game_as_in_the_example()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "The virtual screen is an X server.");
        using var screen = new VirtualScreen(1280, 720);
        using var game = GameProcess.WithAgent(Start().Match(s_page).Value, out var agent, screen.Name);
        using var done = agent;
        string element = "", picture = Path.Combine(game.DataFolder, k_pictureThere);
        foreach (string request in Requests().Matches(s_page).Select(static request => request.Value))
        {
            // Asked before Quit is sent, as no game can answer afterwards. The requests up to here
            // must have switched this tab on.
            if (request.Contains("Quit")) Assert.Equal("True", agent.Read(agent.Find("Lists tab:Toggle"), "IsOn"));
            // The replacement works on the raw text before it is parsed. A request with 1289 gets
            // the element from the latest FindElement, so the order of the page's requests
            // matters.
            var answer = agent.Ask(JsonNode.Parse(request.Replace(k_numberThere, element).Replace(k_pictureThere, picture))!.AsObject());
            if (request.Contains("FindElement")) element = (string)answer["ELEMENT"]!;
        }
        // The tuple is evaluated from left to right, so the errors are read after the game has
        // ended.
        Assert.Equal((0, ""), (game.WaitForEnd(), game.Errors));
        Assert.True(File.Exists(picture));
    }

    [Fact]
    public void Every_option_in_the_table_is_one()
    {
        string[] options = [.. Rows().Matches(s_page).Select(row => row.Groups[1].Value)];
        // If the pattern stopped matching the table, the loop below would have nothing to check
        // and would pass. This known row prevents that.
        Assert.Contains("--bench STAGE", options);
        // A row passes if the parser doesn't throw. "--bench STAGE", for example, is read as
        // "--dev", "--bench", "STAGE".
        foreach (string option in options)
            Options.Read(["--dev", .. option.Replace("[PORT]", "14813").Replace("0\\|1\\|2", "2").Replace(" N", " 1").Split(' ')]);
    }

    [Fact]
    public void A_player_with_a_name_has_the_whole_screen_and_a_folder_with_their_own_story()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "The virtual screen is an X server.");
        using var screen = new VirtualScreen(1440, 810, hasDesktop: true);
        using var game = GameProcess.WithAgent("--mute --fullscreen --profile Ann --dev", out var agent, screen.Name);
        using var done = agent;
        string question = agent.Await("Question");
        Patience.Await(() => agent.Read(question, "World.Screen.Size") == "<1440, 810>");
        // Counted while the game runs. Quitting may add events, so this is a lower limit for the
        // file, and at least one line must be there even if the count is 0.
        int events = agent.Ask("Events").AsArray().Count;
        agent.Ask("Quit");
        Assert.Equal(0, game.WaitForEnd());
        string folder = Path.Combine(game.DataFolder, Options.k_profiles, "Ann");
        Assert.True(File.Exists(Path.Combine(folder, "user.dat")));
        Assert.InRange(File.ReadLines(Path.Combine(folder, "events.jsonl")).Count(), Math.Max(events, 1), int.MaxValue);
    }

    [Fact]
    public void A_stage_is_measured_for_a_minute_in_two_halves()
    {
        string told = Path.GetTempFileName();
        using var game = GameProcess.WithAgent("--headless --dev --bench Forest1", out var agent, outputs: $">'{told}'");
        // At a hundredfold speed the minute passes quickly. No Quit is sent: the game has to end
        // by itself after measuring.
        using (agent) agent.Ask("Clock", new { speed = 100 });
        Assert.Equal(0, game.WaitForEnd());
        Assert.Contains("The second half minute", File.ReadAllText(told));
        File.Delete(told);
    }

    /// <summary>
    /// The text around the options is matched but not returned: "./play --dev --agent &amp;" gives
    /// "--dev".
    /// </summary>
    [GeneratedRegex(@"(?<=^\./play ).*(?= --agent &$)", RegexOptions.Multiline)]
    private static partial Regex Start();

    /// <summary>
    /// The match stops at the first brace that a single quote follows, so the inner brace of a
    /// nested object doesn't cut a request short.
    /// </summary>
    [GeneratedRegex("""\{"command": .*?\}(?=')""")]
    private static partial Regex Requests();

    [GeneratedRegex(@"^\| `(--[^`]+)` \|", RegexOptions.Multiline)]
    private static partial Regex Rows();
}
