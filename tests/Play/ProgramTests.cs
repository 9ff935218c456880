namespace BobbleRally.Play;

public sealed class ProgramTests
{
    [Theory]
    [InlineData("--fulscreen", "--fulscreen")]
    [InlineData("--quality best", "0 to 2, not \"best\"")]
    [InlineData("--size 1280", "1280x720")]
    [InlineData("--size 1280x720x24", "1280x720")]
    [InlineData("--data --headless", "--data needs a folder")]
    [InlineData("--seed -1", "--seed needs a number")]
    [InlineData("--scene Main", "--dev")]
    [InlineData("--dev --scene Moon", "no scene \"Moon\"")]
    public void An_option_that_is_not_understood_starts_nothing(string options, string complaint)
    {
        using var game = new GameProcess(options + " --headless");
        Assert.Equal(2, game.WaitForEnd());
        Assert.Contains(complaint, game.Errors);
        Assert.Single(game.Errors.TrimEnd().Split('\n'));
    }

    [Fact]
    public void Two_games_never_play_with_the_same_progress()
    {
        using var first = GameProcess.WithAgent("--headless", out var agent);
        agent.Dispose();
        string options = $"--headless --data \"{first.DataFolder}\"";
        using var second = new GameProcess(options);
        Assert.Equal(1, second.WaitForEnd());
        Assert.Contains($"already running with the progress in {first.DataFolder}", second.Errors);
        first.Terminate();
        using var next = GameProcess.WithAgent(options, out agent);
        agent.Dispose();
    }

    [Fact]
    public void Without_a_display_it_says_how_to_get_one()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Other systems always have a display.");
        using var game = new GameProcess("");
        Assert.Equal(1, game.WaitForEnd());
        Assert.Contains("xvfb-run", game.Errors);
        Assert.Single(game.Errors.TrimEnd().Split('\n'));
    }
}
