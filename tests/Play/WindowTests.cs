namespace BobbleRally.Play;

public sealed class WindowTests
{
    // In frames: a busy machine runs five for one picture, and looks at the devices only once for each.
    private const int k_severalPictures = 11;

    [Fact]
    public void The_game_opens_its_window_draws_into_it_hears_mouse_and_keys_and_ends_when_it_is_closed()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "The virtual screen is an X server.");
        using var screen = new VirtualScreen(1280, 720);
        using var game = GameProcess.WithAgent("--dev --scene Gallery", out var agent, screen.Name);
        using var done = agent;
        nint window = screen.FindWindow("Bobble Rally") ?? throw new InvalidOperationException("There is no window.");
        agent.Wait(k_severalPictures);
        Assert.InRange(screen.CountColours(), 200, int.MaxValue);

        string tab = agent.Find("Lists tab:Toggle");
        var (x, y) = agent.CentreOf(tab);
        foreach (bool isDown in (bool[])[true, false])
        {
            screen.Press(window, x, y, isDown);
            agent.Wait(k_severalPictures);
        }
        Assert.Equal("True", agent.Read(tab, "IsOn"));

        screen.Press(window, "Right", isDown: true);
        agent.Wait(k_severalPictures);
        Assert.True(agent.IsSelected(agent.Find("Windows tab")));

        screen.Close(window);
        Assert.Equal(0, game.WaitForEnd());
        Assert.Equal("", game.Errors);
    }
}
