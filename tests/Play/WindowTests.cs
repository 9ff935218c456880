using System.Buffers.Binary;

namespace BobbleRally.Play;

public sealed class WindowTests
{
    [Fact]
    public void The_game_opens_its_window_draws_into_it_hears_mouse_and_keys_and_ends_when_it_is_closed()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "The virtual screen is an X server.");
        using var screen = new VirtualScreen(1280, 720);
        using var game = GameProcess.WithAgent("--dev --scene Gallery", out var agent, screen.Name);
        using var done = agent;
        agent.Ask("Clock", new { step = true });
        PassPictures(agent);
        Assert.InRange(screen.CountColours(), 200, int.MaxValue);

        nint window = screen.FindWindow("Bobble Rally") ?? throw new InvalidOperationException("There is no window.");
        string tab = agent.Find("Lists tab:Toggle");
        var (x, y) = agent.CentreOf(tab);
        foreach (bool isDown in (bool[])[true, false])
        {
            screen.Press(window, x, y, isDown);
            PassPictures(agent);
        }
        Assert.Equal("True", agent.Read(tab, "IsOn"));

        screen.Press(window, "Right", isDown: true);
        PassPictures(agent);
        Assert.True(agent.IsSelected(agent.Find("Windows tab")));

        screen.Close(window);
        Assert.Equal(0, game.WaitForEnd());
        Assert.Equal("", game.Errors);
    }

    [Fact]
    public void A_race_shows_the_red_truck_where_it_stands()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "The virtual screen is an X server.");
        using var screen = new VirtualScreen(1280, 720);
        using var game = GameProcess.WithAgent("--mute --dev --stage Forest1 --vehicle Vossik", out var agent, screen.Name);
        using var done = agent;
        agent.Ask("Clock", new { step = true });
        new Player(agent, "mouse").WaitFor("UIHudScreen");
        PassPictures(agent);
        var body = agent.CentreOf(agent.Find("xpath", "/PlayerTruck/ArtShell/Body"));
        Assert.InRange(screen.ShareOfRed(body, size: 40), 0.5, 1);

        string large = Path.Combine(game.DataFolder, "large.png");
        agent.Ask("Screenshot", new { path = large, enlarged = 2 });
        Assert.Equal((2 * 1280, 2 * 720), SizeOf(large));
        PassPictures(agent);
        Assert.InRange(screen.ShareOfRed(body, size: 40), 0.5, 1);
    }

    private static (int Width, int Height) SizeOf(string png)
    {
        const int Width = 16, Height = 20;          // where they stand in the file
        byte[] bytes = File.ReadAllBytes(png);
        return (BinaryPrimitives.ReadInt32BigEndian(bytes.AsSpan(Width)), BinaryPrimitives.ReadInt32BigEndian(bytes.AsSpan(Height)));
    }

    // The window looks at the devices once for each picture. Frame by frame each has its own, on a busy machine too.
    private static void PassPictures(Agent agent)
    {
        for (int pictures = 0; pictures < 5; pictures++) agent.Wait(frames: 1);
    }
}
