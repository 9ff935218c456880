namespace BobbleRally.Play;

public sealed class GraphicsCardTests
{
    /// <summary>Newer cards allow more, and so do most virtual ones: the game may look right on all of them, and have no shadows on a Mac.</summary>
    [Fact]
    public void A_graphics_card_that_takes_the_rules_at_their_word_finds_no_fault_in_a_race()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "The virtual screen is an X server.");
        using var screen = new VirtualScreen(320, 180);
        var strict = new Dictionary<string, string> { ["MESA_EXTENSION_OVERRIDE"] = "-GL_ARB_ES2_compatibility", ["MESA_DEBUG"] = "1" };
        using var game = GameProcess.WithAgent("--mute --dev --stage Forest1 --size 320x180 --quality 2", out var agent, screen.Name, environment: strict);
        using var done = agent;
        agent.Ask("Clock", new { step = true });
        var player = new Player(agent, "keyboard");
        player.WaitFor("UIHudScreen");
        player.HoldGas(true);
        agent.Wait(frames: 60);
        agent.Press("P");
        player.WaitFor("UIPauseScreen");
        agent.Click(agent.Find("Leave"));
        for (int tries = 0; tries < 9 && player.Sees != "UIConfirmationPopup"; tries++)
        {
            agent.Wait(frames: 60);
            agent.Press("Escape");
        }
        player.WaitFor("UIConfirmationPopup");          // everything behind it is blurred
        agent.Wait(frames: 30);
        agent.Ask("Quit");
        Assert.Equal(0, game.WaitForEnd());
        Assert.DoesNotContain("GL_INVALID", game.Errors);
    }
}
