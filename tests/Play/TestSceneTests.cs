/*
 * Runs the developers' test scenes headless and at high speed. One test lets the platform tests
 * run to their end and reads their report. The other walks through the pages of a scene, presses
 * the buttons that it finds there, closes advertisements that get in the way, and finally quits.
 * It then searches the game's errors for lines that the scenes don't cause on purpose.
 */
using System.Text.Json.Nodes;

namespace BobbleRally.Play;

/// <summary>Uses the scenes in which developers test advertisements, log-ins and so on.</summary>
public sealed class TestSceneTests
{
    // These buttons leave the game or end it.
    private static readonly string[] s_exits = ["ShowConversation", "AccessViolation", "Go to the store", "Go there", "Call to action", "Creative"];

    /// <summary>
    /// Compared with the ends of lines, as other text may stand before the message.
    /// </summary>
    private static readonly string[] s_wantedFailures =
    [
        "Uncaught exception created from UI.", "Test Exception", "Object reference not set to an instance of an object.", "Invalid parameter name.",
    ];

    [Fact]
    public void The_platform_tests_pass()
    {
        using var game = GameProcess.WithAgent("--headless --dev --scene PlatformTests", out var agent);
        using (agent) agent.Ask("Clock", new { speed = 100 });
        Assert.Equal(0, game.WaitForEnd());
        var report = JsonNode.Parse(File.ReadAllText(Path.Combine(game.DataFolder, "TestResults.json")))!;
        // The exact number also fails the test if some of the platform tests were not run at all.
        Assert.Equal((7, true), ((int)report["NumberOfPasses"]!, (bool)report["AllTestsPassed"]!));
    }

    [Theory]
    [InlineData("TestApp", "TEST APP", "Ads button", "Analytics button", "Authenticate button", "Crashlytics button", "Support button",
        "LocalNotifications button")]
    [InlineData("CrossPromoSample", "CROSS PROMOTION", "Ask for Button", "Show Button")]
    [InlineData("XPromoTests", "PROMOTION SERVICE", "GetVideoOrImagePromotion")]
    [InlineData("CampaignsTest", "CAMPAIGNS", "RefreshCampaigns")]
    public void Whatever_is_pressed_the_game_goes_on(string scene, string page, params string[] ways)
    {
        using var game = GameProcess.WithAgent($"--headless --dev --scene {scene}", out var agent);
        using var done = agent;
        agent.Await(ways[0]);
        agent.Ask("Clock", new { speed = 20 });
        agent.Wait(frames: 60);
        // The names already dealt with. The ways are in it from the start, so that the inner loop
        // doesn't press them again and leave the page.
        var pressed = new HashSet<string>(ways);
        foreach (string way in ways)
        {
            agent.Click(agent.Find(way));
            agent.Wait(frames: 30);
            // Add returns false for a known name, so Find both picks the first button with a new
            // name and marks it. From "/TEST APP/Panel/Log In" the name is "Log In". The list is
            // fetched anew each time because a press may change the page, and the loop ends when
            // no new name is left.
            while (agent.Clickables($"/{page}").Find(path => pressed.Add(path.Split('/')[^1])) is { } button)
            {
                // An exit is marked as dealt with but not pressed; otherwise the game could end in
                // the middle of the loop.
                if (!Array.Exists(s_exits, button.EndsWith)) agent.Click(agent.Find("xpath", button));
                agent.Wait(frames: 5);
                CloseAdvert(agent);
            }
        }
        // The ways alone would give an equal count, so at least one more button must have been
        // found.
        Assert.True(pressed.Count > ways.Length);
        agent.Ask("Quit");
        Assert.Equal(0, game.WaitForEnd());
        // Lines of a stack trace say where a failure was, not which one, so just the messages are
        // compared.
        var failures = game.Errors.Split('\n').Where(static line => line != "" && !line.StartsWith("   at ", StringComparison.Ordinal));
        Assert.DoesNotContain(failures, static line => !Array.Exists(s_wantedFailures, line.TrimEnd().EndsWith));
    }

    // The advertisement covers everything, and can't be closed at first.
    private static void CloseAdvert(Agent agent)
    {
        if (agent.Clickables("/MockAd").Count == 0) return;
        // Escape would have no effect while the advertisement is still locked.
        agent.Wait(frames: 30);
        agent.Press("Escape");
    }
}
