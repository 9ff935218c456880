/*
 * Runs the program in a window on a virtual screen, starting from an empty data folder. The agent
 * reads the game's state, while closing the window and tapping the wheel go through the screen
 * itself, as with a real player. The race test starts the game twice on the same folder, so the
 * second start shows what the first has saved. Games are disposed of at the end of each test
 * method, before Dispose deletes the folder.
 */
using System.Globalization;

namespace BobbleRally.Play;

/// <summary>Starts the program for the first time, as a new player.</summary>
public sealed class FirstStartTests : IDisposable
{
    /// <summary>
    /// Limits the drive to 200 × 10 = 2000 frames, so a race that brings no coins can't hang the
    /// test. The final check then still demands at least one coin.
    /// </summary>
    private const int k_mostWaits = 200;

    /// <summary>
    /// xUnit creates a new instance for each test case, so no case sees another's saved game.
    /// </summary>
    private readonly string m_data = Directory.CreateTempSubdirectory("bobble-rally-").FullName;

    [Fact]
    public void A_few_clicks_lead_into_a_race_whose_coins_are_there_again_when_the_window_was_closed_in_the_middle()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "The virtual screen is an X server.");
        using var screen = new VirtualScreen(640, 360);
        int coins = 0;
        using (var game = Start(screen, out var agent))
        using (agent)
        {
            var player = new Player(agent, "mouse");
            player.Introduce();
            player.Choose("Play");
            player.WaitFor("UIHudScreen");
            agent.Ask("Clock", new { speed = 8 });
            string level = agent.Await("Forest1:Level");
            // The race must wait for the player: it may not have started before the gas is held.
            Assert.Equal("False", agent.Read(level, "HasRaceStarted"));
            player.HoldGas(true);
            for (int waits = 0; coins == 0 && waits < k_mostWaits; waits++)
            {
                agent.Wait(frames: 10);
                coins = Number(agent.Read(level, "NormalCurrencyCollected"));
            }
            // The window is closed with the gas still held and without the agent's "Quit", so the
            // game has to save in the middle of the race.
            screen.Close(screen.FindWindow("Bobble Rally") ?? throw new InvalidOperationException("There is no window."));
            // WaitForEnd comes first because Errors blocks until the program has ended, whereas
            // WaitForEnd gives up after a limit.
            Assert.Equal((0, ""), (game.WaitForEnd(), game.Errors));
        }
        using var again = Start(screen, out var newAgent);
        using var done = newAgent;
        new Player(newAgent, "mouse").WaitFor("UIHomeScreen");
        // The vehicle may have collected more coins while the window closed.
        Assert.InRange(Number(newAgent.Read(newAgent.Find("TopBar:UITopBar"), "Coins.Value")), Math.Max(coins, 1), coins + 100);
    }

    /// <summary>A touchpad sends press and release at once, and a slow machine draws only four pictures a second.</summary>
    [Theory]
    [InlineData(null)]
    [InlineData("four-pictures")]
    public void Each_tap_turns_the_first_wheel_by_one_year(string? machine)
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "The virtual screen is an X server.");
        Assert.SkipUnless(machine == null || OtherMachine.IsPossible, "A slow machine has to be compiled.");
        using var screen = new VirtualScreen(1280, 720);
        using var game = Start(screen, out var agent, machine == null ? null : OtherMachine.Like(machine));
        using var done = agent;
        // The wheel flies in: whoever taps earlier misses it.
        new Player(agent, "mouse").WaitFor("UIAgeGateScreen");
        string wheel = agent.Find("Years:YearWheel");
        nint window = screen.FindWindow("Bobble Rally") ?? throw new InvalidOperationException("There is no window.");
        var (x, y) = agent.CentreOf(agent.Find("Years"));
        // A third of the way towards "Next": with centres at 300 and 420, the tap lands at 340.
        y += (agent.CentreOf(agent.Find("Next")).Y - y) / 3;        // the year below the middle
        var years = new List<int>();
        while (years.Count < 10)
        {
            string before = agent.Read(wheel, "Chosen");
            // Both events are sent without waiting for a frame between them, so a slow game may
            // find press and release in the same picture.
            screen.Press(window, x, y, isDown: true);
            screen.Press(window, x, y, isDown: false);
            // The next tap must wait for this one to show, or the list would hold the same year
            // twice.
            Patience.Await(() => agent.Read(wheel, "Chosen") != before, () => agent.Wait(frames: 1));
            years.Add(Number(agent.Read(wheel, "Chosen")));
        }
        // Only the steps count, not the first year: if the first tap leads to 2000, the rest must
        // be 1999, 1998 and so on down to 1991.
        Assert.Equal(Enumerable.Range(0, 10).Select(taps => years[0] - taps), years);
    }

    /// <summary>As Windows does it when a player opens the program inside of the archive. Only ./package has such a program.</summary>
    [Fact(Explicit = true)]
    public void Unpacked_alone_the_Windows_program_opens_a_message()
    {
        using var screen = new VirtualScreen(640, 360);
        // Only the program file is copied, so it finds none of the files that belong beside it.
        // BOBBLE_RALLY must name the unpacked program.
        string alone = Path.Combine(m_data, Path.GetFileName(GameProcess.Unpacked!));
        File.Copy(GameProcess.Unpacked!, alone);
        using var game = new GameProcess("", screen.Name, program: alone);
        // No agent is used here, so the window's title and its colours have to show that a message
        // appeared.
        Patience.Await(() => screen.FindWindow("Bobble Rally") != null && screen.CountColours() > 2);
    }

    public void Dispose() => Directory.Delete(m_data, recursive: true);

    /// <summary>
    /// The folder is named explicitly, so GameProcess doesn't add its own temporary one and a
    /// second start finds the same data.
    /// </summary>
    private GameProcess Start(VirtualScreen screen, out Agent agent, Dictionary<string, string>? environment = null) =>
        GameProcess.WithAgent($"--mute --data \"{m_data}\" --size 640x360", out agent, screen.Name, environment: environment);

    private static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
