/*
 * Tests the game's window from outside, as a player and a window manager see it. The virtual
 * screen supplies presses, keys and pixels, while the agent tells what the game made of them.
 * Several tests stop the game's clock, so that time passes in the frames that they wait for.
 * Others freeze the process, switch to full screen and back, or count the drawn pictures. Input
 * through the screen needs a few frames before its effect is checked, which PassPictures provides.
 */
using System.Buffers.Binary;
using System.Diagnostics;
using System.Globalization;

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
        // Frames now pass when the agent waits for them, so the test decides how long a button is
        // held.
        agent.Ask("Clock", new { step = true });
        PassPictures(agent);
        // A window that has opened but not been drawn has a single colour; 200 show that the scene
        // is there.
        Assert.InRange(screen.CountColours(), 200, int.MaxValue);

        nint window = screen.FindWindow("Bobble Rally") ?? throw new InvalidOperationException("There is no window.");
        string tab = agent.Find("Lists tab:Toggle");
        var (x, y) = agent.CentreOf(tab);
        foreach (bool isDown in (bool[])[true, false])
        {
            // Pressing and releasing are separate turns with frames between them. Sent together,
            // they could both fall between two readings of the mouse, and the click would be lost.
            screen.Press(window, x, y, isDown);
            PassPictures(agent);
        }
        Assert.Equal("True", agent.Read(tab, "IsOn"));

        screen.Press(window, "Right", isDown: true);
        PassPictures(agent);
        // The tab that was clicked had the selection, so the key must have moved it to the next
        // one.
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
        // At least 800 of the 1,600 pixels must be red. The place comes from the game and the
        // pixels from the screen; both fit because the window is as large as the screen.
        Assert.InRange(screen.ShareOfRed(body, size: 40), 0.5, 1);

        string large = Path.Combine(game.DataFolder, "large.png");
        agent.Ask("Screenshot", new { path = large, enlarged = 2 });
        Assert.Equal((2 * 1280, 2 * 720), SizeOf(large));
        // The enlarged picture must not change what the window shows afterwards, so the same spot
        // is checked again in fresh pictures.
        PassPictures(agent);
        Assert.InRange(screen.ShareOfRed(body, size: 40), 0.5, 1);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Full_screen_comes_by_key_stays_below_other_windows_and_is_there_at_the_next_start(bool hasDesktop)
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "The virtual screen is an X server.");
        using var screen = new VirtualScreen(1440, 810, hasDesktop);
        string data = Directory.CreateTempSubdirectory("bobble-rally-").FullName;
        // Written before the first start, so that the game reaches the home screen without any
        // input.
        File.WriteAllText(Path.Combine(data, "device.json"), """{"IsChild": "0"}""");
        // The first start switches to full screen and the second must open that way. The screen is
        // larger than the usual window, so the size tells the two apart.
        foreach (bool isFirst in (bool[])[true, false])
        {
            using var game = GameProcess.WithAgent($"--mute --data \"{data}\"", out var agent, screen.Name);
            using var done = agent;
            string screens = agent.Await("ScreenManager:ScreenManager");
            Patience.Await(() => agent.Read(screens, "TopScreenName") == nameof(UIHomeScreen));
            nint window = screen.FindWindow("Bobble Rally") ?? throw new InvalidOperationException("There is no window.");
            if (isFirst)
            {
                Assert.Equal("<1280, 720>", agent.Read(screens, "World.Screen.Size"));
                Press("Right");         // now Enter alone would begin a race
                Press("Alt_L", "Return");
            }
            Patience.Await(() => agent.Read(screens, "World.Screen.Size") == "<1440, 810>");
            if (hasDesktop && isFirst)
            {
                screen.OpenRedWindow();
                // The share reaches 1 when the red window covers the middle completely; a
                // full-screen game that stayed on top would keep it lower.
                Patience.Await(() => screen.ShareOfRed((720, 405), size: 200) == 1);
            }
            if (!isFirst)
            {
                Press("F11");
                Patience.Await(() => agent.Read(screens, "World.Screen.Size") == "<1280, 720>");
            }
            // Alt and Enter must have changed the window without also pressing the selected
            // button, which would have left this screen.
            Assert.Equal(nameof(UIHomeScreen), agent.Read(screens, "TopScreenName"));
            game.Terminate();
            Assert.Equal((0, ""), (game.WaitForEnd(), game.Errors));

            void Press(params string[] keys)
            {
                // All keys go down before the first one goes up, so Alt is still held when Return
                // arrives.
                foreach (string key in keys) screen.Press(window, key, isDown: true);
                PassPictures(agent);
                foreach (string key in keys) screen.Press(window, key, isDown: false);
                PassPictures(agent);
            }
        }
        Directory.Delete(data, recursive: true);
    }

    [Fact]
    public void A_race_waits_for_a_player_whose_machine_was_asleep_but_not_after_a_hitch()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "The virtual screen is an X server.");
        using var screen = new VirtualScreen(640, 360);
        using var game = GameProcess.WithAgent("--mute --dev --stage Forest1 --vehicle Vossik --size 640x360", out var agent, screen.Name);
        using var done = agent;
        var player = new Player(agent, "keyboard");
        player.WaitFor("UIHudScreen");
        string input = agent.Find("ScreenManager:ScreenManager");
        // The key is not released in this test. The game must keep it held through the short
        // freeze and forget it after the long one.
        screen.Press(screen.FindWindow("Bobble Rally")!.Value, "Right", isDown: true);
        PassPictures(agent);

        var clock = Stopwatch.StartNew();
        var before = Look();
        game.Freeze(TimeSpan.FromSeconds(1.5));
        agent.Wait(frames: 2);
        var after = Look();
        // The short freeze takes 1.5 seconds. If the whole step took 5 or more, the game may
        // rightly have taken it for sleep, and the comparison would prove nothing.
        if (clock.Elapsed.TotalSeconds < 5) Assert.Equal(before, after);        // else the machine itself may have stood still for too long

        game.Freeze(TimeSpan.FromSeconds(6));
        PassPictures(agent);
        // Six seconds count as sleep: the race is paused, and the key no longer counts as held
        // although no release was sent.
        Assert.Equal(("UIPauseScreen", "False"), Look());

        (string, string) Look() => (player.Sees, agent.Read(input, "World.Input.IsAnyHeld"));
    }

    /// <summary>Only a button breathes there. What the player does is still shown at once.</summary>
    [Fact]
    public void A_pause_is_drawn_only_as_often_as_something_moves()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "The virtual screen is an X server.");
        using var screen = new VirtualScreen(640, 360);
        using var game = GameProcess.WithAgent("--mute --dev --stage Forest1 --vehicle Vossik --size 640x360", out var agent, screen.Name);
        using var done = agent;
        var player = new Player(agent, "keyboard");
        player.WaitFor("UIHudScreen");
        string screens = agent.Find("ScreenManager:ScreenManager");
        agent.Ask("Clock", new { step = true });
        agent.Press("Right");
        agent.Press("Escape");
        player.WaitFor("UIPauseScreen");
        // Lets the pause screen finish appearing, as its movement would add pictures to the count.
        agent.Wait(frames: 60);
        var clock = Stopwatch.StartNew();
        int pictures = CountPictures(frames: 90);
        // The button's breathing gives at least 10 pictures. If the 90 frames take 2 seconds, 68
        // are allowed, so a picture for each frame would fail.
        Assert.InRange(pictures, 10, 60 + 4 * clock.Elapsed.TotalSeconds);       // four a second come in any case
        agent.Press("Escape");
        player.WaitFor("UIHudScreen");
        // In the race nearly every frame has its picture; one may be missing at the edge of the
        // count.
        Assert.InRange(CountPictures(frames: 30), 29, int.MaxValue);

        int CountPictures(int frames)
        {
            int before = Pictures();
            for (; frames > 0; frames--) agent.Wait(frames: 1);
            // The game counts from its start, so the difference gives the pictures of these
            // frames.
            return Pictures() - before;
        }

        int Pictures() => int.Parse(agent.Read(screens, "World.Screen.Statistics.Pictures"), CultureInfo.InvariantCulture);
    }

    private static (int Width, int Height) SizeOf(string png)
    {
        // A PNG file begins with 8 bytes of signature, then the first chunk's length and type with
        // 4 each. So the width is at 16 and the height at 20, both with the highest byte first.
        const int Width = 16, Height = 20;          // the places of these numbers in the file
        byte[] bytes = File.ReadAllBytes(png);
        return (BinaryPrimitives.ReadInt32BigEndian(bytes.AsSpan(Width)), BinaryPrimitives.ReadInt32BigEndian(bytes.AsSpan(Height)));
    }

    // The window reads the devices once per picture. Waiting frame by frame makes sure that each state is seen, even on a busy machine.
    private static void PassPictures(Agent agent)
    {
        for (int pictures = 0; pictures < 5; pictures++) agent.Wait(frames: 1);
    }
}
