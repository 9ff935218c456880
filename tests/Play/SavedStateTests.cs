/*
 * Ends real games in gentle and brutal ways and checks what the next start, or the files on the
 * disk, still know. One test changes a setting with the clock stopped, ends the game and compares
 * the setting after a new start. Another makes starts fail through the startup hook and watches
 * the game fall back to an older copy of user.dat. The last kills the game repeatedly and compares
 * the gift's time in user.dat with the one in the service's database. The games of a test case
 * share one data folder, which is deleted at the end.
 */
using System.Text;
using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;

namespace BobbleRally.Play;

/// <summary>However the game ends, the next start must find the player's last changes.</summary>
public sealed class SavedStateTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new object for each test case, so no case sees the saved game of another.
    /// </summary>
    private readonly string m_data = Directory.CreateTempSubdirectory("bobble-rally-").FullName;

    [Theory]
    [InlineData("Quit")]
    [InlineData("Terminate")]
    [InlineData("Break a thread")]
    [InlineData("Close the window")]
    [InlineData("Minimise the window, then lose power")]
    public void What_was_changed_last_is_there_again(string end)
    {
        // Ways of ending that name the window need a real one, and so Linux; the others run
        // headless on other systems too.
        bool needsWindow = end.Contains("window");
        Assert.SkipUnless(!needsWindow || OperatingSystem.IsLinux(), "The virtual screen is an X server.");
        using var screen = needsWindow ? new VirtualScreen(640, 360) : null;
        string options = $"--data \"{m_data}\" --size 640x360 {(needsWindow ? "" : "--headless")}";
        string before = Change(options, end, screen);
        using var game = GameProcess.WithAgent(options, out var agent, screen?.Name ?? "");
        using var done = agent;
        // The setting was toggled once, so the new start must read the opposite of the value
        // before.
        Assert.NotEqual(before, ReadSilence(agent, out _));
    }

    /// <summary>
    /// The starts with a 1 fail at this line of the log: before there is a game, or while the first stage loads, which the second one forgives. The third one
    /// tries the older copy, and the fourth the newest once more.
    /// </summary>
    [Theory]
    [InlineData("StartSession", "1", false)]
    [InlineData("StartSession", "11", false)]
    [InlineData("StartSession", "1101", true)]
    [InlineData("Player rank", "11", false)]
    public void A_saved_game_that_breaks_the_start_again_and_again_makes_way_for_the_copy_before_it(string lineBefore, string starts, bool isOlder)
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "The virtual screen is an X server.");
        using var screen = new VirtualScreen(640, 360);
        string options = $"--mute --data \"{m_data}\" --size 640x360", file = Path.Combine(m_data, "user.dat");
        using (var first = GameProcess.WithAgent(options, out var settler, screen.Name))
        {
            new Player(settler, "mouse").Introduce();
            settler.Ask("Quit");
            Assert.Equal(0, first.WaitForEnd());
        }
        string newest = File.ReadAllText(file);
        // The agent can't connect while the starts fail. The port is therefore chosen here, and
        // the connection made after the files show that the game has recovered.
        int port = FreePort.Find();
        // The hook reads digits, a space and a part of a line. "11 StartSession" makes the first
        // two log lines that contain StartSession throw; once the digits are used up, such lines
        // pass.
        using var game = new GameProcess($"{options} --agent {port}", screen.Name, $"{StartupHook.BreakingLine}{starts} {lineBefore}");
        // Going back to the older copy changes user.dat. In the case with "1101", the sign of
        // success is that the broken file has been put aside under another name.
        Patience.Await(() => isOlder ? File.Exists(file + ".damaged") : File.ReadAllText(file) != newest);
        using var agent = new Agent(port);
        new Player(agent, "mouse").WaitFor(isOlder ? "UIConfirmationPopup" : "UIHomeScreen");
        Assert.Equal(isOlder, File.Exists(file + ".damaged"));
        // The player is told about the damage just when a file was put aside; the other cases end
        // on the home screen as usual.
        if (!isOlder) return;
        Assert.Equal(newest, File.ReadAllText(file + ".damaged"));
        Assert.Equal("Your saved game was damaged", agent.Read(agent.Find("ConfirmationPopup:UIConfirmationPopup"), "TitleText.Text"));
    }

    /// <summary>The online service inside the game also has the saved game. If it were newer there, the player would have to choose one.</summary>
    [Fact]
    public void A_game_that_is_killed_at_any_moment_goes_on_with_all_that_its_service_knows()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "The virtual screen is an X server.");
        using var screen = new VirtualScreen(640, 360);
        for (int kill = 0; kill < 3; kill++)
        {
            using var game = GameProcess.WithAgent($"--mute --data \"{m_data}\" --size 640x360", out var agent, screen.Name);
            using var done = agent;
            var player = new Player(agent, "mouse");
            // The later rounds start from the folder that the killed game left, where the player
            // is already introduced.
            if (kill == 0) player.Introduce();
            string profile = agent.Await("Game:CloudProfileManager"), gifts = agent.Await("Game:GiftManager");
            // Sync is called below, so the profile has to be available first.
            Patience.Await(() => agent.Read(profile, "IsAvailable") == "True", () => agent.Wait(frames: 1));
            player.WaitFor("UIHomeScreen");
            for (int change = 0; change < 40; change++)
            {
                agent.Call(gifts, "ResetGiftTimer");        // a later one each time
                agent.Call(profile, "Sync");
                AssertNothingIsMissingHere();               // the game could be killed at this moment
            }
            game.Kill();
            // The exit code of a killed game says nothing here; what counts is that the process no
            // longer writes.
            game.WaitForEnd();
            AssertNothingIsMissingHere();
        }
    }

    public void Dispose() => Directory.Delete(m_data, recursive: true);

    private void AssertNothingIsMissingHere()
    {
        // Read before the file. If the game saves between the two reads, the file can only be
        // ahead, which is allowed; in the other order, a good state could look wrong.
        string online = GiftTimeOnline();
        // The result is 0 for equal times and positive if the file has the later one. The
        // comparison is of text, so it relies on a form of the time that sorts in the order of
        // time.
        Assert.InRange(string.CompareOrdinal(GiftTimeHere(), online), 0, int.MaxValue);
    }

    /// <summary>
    /// Takes what follows the first ",s" in the line, so "GiftTimer=a,sMTI=" would give "MTI=",
    /// which decodes to "12". If the line is missing, First throws and the test fails.
    /// </summary>
    private string GiftTimeHere() =>
        Decode(File.ReadLines(Path.Combine(m_data, "user.dat")).First(line => line.StartsWith("GiftTimer=", StringComparison.Ordinal)).Split(",s")[1]);

    private string GiftTimeOnline()
    {
        // Without pooling, the file is closed together with the connection. A pooled one would
        // stay open while the game goes on and while the folder is deleted.
        using var database = new SqliteConnection($"Data Source={Path.Combine(m_data, "online.db")};Pooling=False");
        database.Open();
        using var command = database.CreateCommand();
        command.CommandText = "SELECT document FROM profiles";
        return Decode((string)JsonNode.Parse((string)command.ExecuteScalar()!)!["GiftTimer"]!);
    }

    private static string Decode(string time) => Encoding.UTF8.GetString(Convert.FromBase64String(time));

    /// <summary>
    /// Starts a game, toggles the silence and ends the game in the way that the text names. Returns
    /// the value before the change, for comparison with the next start.
    /// </summary>
    private static string Change(string options, string end, VirtualScreen? screen)
    {
        // The hook registers a handler that throws on a window-size signal. It can be there in all
        // cases, as it does nothing until such a signal comes.
        using var game = GameProcess.WithAgent(options, out var agent, screen?.Name ?? "", StartupHook.BreakableThread);
        using var done = agent;
        string before = ReadSilence(agent, out string settings);
        // From now on, there are no frames in which the game could save by itself.
        agent.Ask("Clock", new { step = true });
        agent.Call(settings, "ToggleSilence");
        if (end == "Quit") agent.Ask("Quit");
        if (end == "Terminate") game.Terminate();
        if (end == "Break a thread") game.BreakThread();
        if (end == "Close the window") screen!.Close(WindowOn(screen));
        if (end.StartsWith("Minimise", StringComparison.Ordinal))
        {
            screen!.Minimise(WindowOn(screen));
            // Power is lost after the game knows that it is in the background, its last chance to
            // save. An earlier kill would test something else.
            Patience.Await(() => agent.Read(settings, "World.IsInBackground") == "True");
            game.Kill();
        }
        // Chosen by the first word: "Break a thread" expects 1, from the unhandled exception, and
        // "Minimise the window, then lose power" expects 137, which is 128 plus 9, the number of
        // the kill signal. The other ways must end with 0.
        Assert.Equal(end.Split(' ')[0] switch { "Break" => 1, "Minimise" => 137, _ => 0 }, game.WaitForEnd());
        return before;
    }

    private static string ReadSilence(Agent agent, out string settings)
    {
        settings = agent.Await("Game:GameSettings");
        agent.Wait(frames: 1);      // after a frame, the settings have been read
        return agent.Read(settings, "IsSilent");
    }

    private static nint WindowOn(VirtualScreen screen) => screen.FindWindow("Bobble Rally") ?? throw new InvalidOperationException("There is no window.");
}
