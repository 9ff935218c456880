/*
 * Runs the game as a process and judges it by its exit code, its last words, the logs in its data
 * folder and what a virtual screen shows. Where a test has to reach a certain point first,
 * GameProcess.WithAgent starts the game, and the test often lets go of the agent before it ends,
 * breaks or kills the process. The code is 2 for options that aren't understood, 1 for other
 * refusals and crashes, and 0 for an orderly end. Tests that read the log of a crash share
 * ReadLastLog.
 */
using System.Diagnostics;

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
        // One case becomes "--data --headless --headless": what follows --data is an option here
        // and must not be taken for a folder.
        using var game = new GameProcess(options + " --headless");
        Assert.Equal(2, game.WaitForEnd());
        Assert.Contains(complaint, game.Errors);
        // The complaint is a single line, so no stack trace may come with it.
        Assert.Single(game.Errors.TrimEnd().Split('\n'));
    }

    [Fact]
    public void Two_games_never_play_with_the_same_progress()
    {
        using var first = GameProcess.WithAgent("--headless", out var agent);
        // Only the agent goes. The game runs on and keeps its progress to itself until Terminate.
        agent.Dispose();
        string options = $"--headless --data \"{first.DataFolder}\"";
        using var second = new GameProcess(options);
        Assert.Equal(1, second.WaitForEnd());
        Assert.Contains($"already running with the progress in {first.DataFolder}", second.Errors);
        first.Terminate();
        // The same options that were refused have to work once the first game is gone.
        using var next = GameProcess.WithAgent(options, out agent);
        agent.Dispose();
    }

    [Fact]
    public void A_game_that_lacks_its_own_files_says_what_to_do_and_leaves_a_log()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "The virtual screen is an X server.");
        using var screen = new VirtualScreen(640, 360);
        using var game = GameProcess.WithAgent("--mute --size 640x360", out var agent, screen.Name, StartupHook.BreakableThread);
        agent.Dispose();
        game.BreakThread();
        Assert.Contains("Broken on purpose", ReadLastLog(game));
    }

    /// <summary>As after a start as an administrator. Without its progress, the game would begin anew.</summary>
    [Theory]
    [InlineData("user.dat")]
    [InlineData("")]
    public void A_saved_game_that_the_player_may_not_read_says_so(string hidden)
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Other systems have other rights.");
        // The line above has already skipped the test on Windows. The compiler's analysis doesn't
        // know that, but it understands this check and then accepts the calls for Unix file modes.
        if (OperatingSystem.IsWindows()) return;
        using var first = GameProcess.WithAgent("--headless", out var agent);
        agent.Await("Question");
        agent.Ask("Quit");
        Assert.Equal(0, first.WaitForEnd());
        agent.Dispose();
        // For an ordinary user "modest" stays unset and the script starts dotnet directly. For
        // root it puts setpriv in front, which takes away the two capabilities that pass over file
        // permissions. Because of exec the game takes the place of the shell, so the exit code is
        // its own.
        string folder = first.DataFolder, path = Path.Combine(folder, hidden), program = Path.GetTempFileName();
        // Root may read everything, so it has to do without that right.
        File.WriteAllText(program, $"""
            #!/bin/sh
            PATH=/usr/local/bin:/usr/bin:/bin
            [ "$(id -u)" != 0 ] || modest="setpriv --bounding-set=-dac_override,-dac_read_search"
            exec $modest dotnet "{Path.Combine(AppContext.BaseDirectory, "BobbleRally.dll")}" "$@"
            """);
        const UnixFileMode Owner = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;
        File.SetUnixFileMode(program, Owner);
        File.SetUnixFileMode(path, UnixFileMode.None);
        using var game = new GameProcess($"--headless --data \"{folder}\"", program: program);
        int code = game.WaitForEnd();
        // Gives the rights back before anything is asserted, so that a failed check leaves nothing
        // locked behind. A folder needs the right to execute, too, or nobody could enter it.
        File.SetUnixFileMode(path, Owner);
        File.Delete(program);
        Assert.Equal(1, code);
        Assert.Contains("Give yourself the rights to its folder", game.Errors);
    }

    [Fact]
    public void A_program_that_was_unpacked_alone_says_what_to_do()
    {
        using var game = new GameProcess("--agent", fault: StartupHook.NoContent);
        Assert.Equal(1, game.WaitForEnd());
        Assert.StartsWith("Unpack the whole archive first.", game.Errors);
        Assert.Single(game.Errors.TrimEnd().Split('\n'));
    }

    [Fact]
    public void Who_started_it_from_a_menu_reads_the_last_words_in_a_window()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "The virtual screen is an X server.");
        using var screen = new VirtualScreen(1280, 720);
        using var game = new GameProcess("--mute --size 640x360", screen.Name, StartupHook.BreakableThread);
        // There is no agent to ask, so the window is the sign that the game has started.
        Patience.Await(() => screen.FindWindow("Bobble Rally") != null);
        game.BreakThread();
        Assert.Equal(1, game.WaitForEnd());
        // The game has ended by now, so this window belongs to another process that outlives it.
        // The colours show that something is drawn in it.
        Patience.Await(() => screen.FindWindow("Bobble Rally") != null && screen.CountColours() > 100);
    }

    [Theory]
    [InlineData("Return")]
    [InlineData("space")]
    [InlineData("Escape")]
    public void One_key_closes_the_last_words(string key)
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "The virtual screen is an X server.");
        using var screen = new VirtualScreen(1280, 720);
        var clock = Stopwatch.StartNew();
        using var box = new GameProcess("--complaint \"Start it with --data DIR.\" \"\"", screen.Name);
        Patience.Await(() => screen.FindWindow("Bobble Rally") != null && screen.CountColours() > 100);
        bool isSlow = clock.Elapsed.TotalSeconds > 5;       // after standing still for seconds, a window forgets what was pressed meanwhile
        nint window = screen.FindWindow("Bobble Rally")!.Value;
        // If the window came quickly, a single press has to be enough. Only on a slow machine is
        // the key pressed again, every 20 seconds until the box closes or the patience ends.
        do
        {
            screen.Press(window, key, isDown: true);
            screen.Press(window, key, isDown: false);
        }
        while (isSlow && !box.EndsWithin(TimeSpan.FromSeconds(20)) && clock.Elapsed < Patience.Limit);
        Assert.Equal(0, box.WaitForEnd());
    }

    /// <summary>Also when the player comes to the same progress through a link.</summary>
    [Fact]
    public void A_second_start_opens_the_window_of_the_first()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "The virtual screen is an X server.");
        using var screen = new VirtualScreen(1280, 720, hasDesktop: true);
        using var first = GameProcess.WithAgent("--mute --size 640x360", out var agent, screen.Name);
        agent.Await("Question");
        agent.Dispose();
        screen.OpenRedWindow();
        // The red window has to cover the first game completely. Any other colour there later
        // means that the game has come to the front.
        Patience.Await(() => screen.ShareOfRed((640, 360), 300) == 1);
        string link = Directory.CreateSymbolicLink(first.DataFolder + "-link", first.DataFolder).FullName;
        var clock = Stopwatch.StartNew();
        using var second = new GameProcess($"--data \"{link}\"", screen.Name);
        Patience.Await(() => screen.ShareOfRed((640, 360), 300) < 1);
        double untilAnswer = clock.Elapsed.TotalSeconds;
        Assert.Equal(1, second.WaitForEnd());
        File.Delete(link);
        // An answer after 1 second allows 2 * 1 + 5 = 7 seconds in all, less than those ten. The
        // factor gives slow machines more time.
        Assert.InRange(clock.Elapsed.TotalSeconds, 0, 2 * untilAnswer + 5);       // for a game that is just closing, it would wait ten seconds
    }

    [Fact]
    public void A_thread_that_breaks_does_too_and_the_log_says_what_came_before()
    {
        using var game = GameProcess.WithAgent("--headless", out var agent, fault: StartupHook.BreakableThread);
        agent.Await("Game:GameSettings");
        agent.Dispose();
        game.BreakThread();
        string log = ReadLastLog(game);
        // A missing text has the index -1, so this fails if either is missing, and also if they
        // come in the wrong order.
        Assert.InRange(log.IndexOf("System Specs:", StringComparison.Ordinal), 0, log.IndexOf("Broken on purpose", StringComparison.Ordinal));
    }

    /// <summary>
    /// In the first case every write fails as on a full disk, in the second both outputs are closed
    /// from the start.
    /// </summary>
    [Theory]
    [InlineData(">/dev/full 2>&1")]
    [InlineData(">&- 2>&-")]
    public void The_game_goes_on_without_the_terminal_that_it_was_started_from(string outputs)
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Only there is a file that takes nothing.");
        using var game = GameProcess.WithAgent("--headless", out var agent, outputs: outputs);
        using var done = agent;
        agent.Await("Question");
        agent.Ask("Quit");
        Assert.Equal(0, game.WaitForEnd());
    }

    [Fact]
    public void A_run_that_was_killed_leaves_its_story_to_the_next_one()
    {
        using var first = GameProcess.WithAgent("--headless", out var agent);
        agent.Await("Game:GameSettings");
        agent.Dispose();
        first.Kill();
        // It is this start, with the same folder, that has to turn what the killed game left into
        // last.log and add the closing sentence.
        using var next = GameProcess.WithAgent($"--headless --data \"{first.DataFolder}\"", out agent);
        agent.Dispose();
        string log = File.ReadAllText(Path.Combine(first.DataFolder, "last.log"));
        Assert.Contains("Event: StartSession", log);
        Assert.EndsWith("The game ended here without a word.", log.TrimEnd());
    }

    [Theory]
    [InlineData("pt_BR.UTF-8", "Em que ano você nasceu?")]
    [InlineData("C.UTF-8", "When were you born?")]
    public void It_speaks_as_the_system_does(string locale, string question)
    {
        // LC_ALL outranks the other variables for the language, so the machine's own settings
        // don't matter. The locale C names no language, and the game then speaks English.
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Other systems don't say it in the environment.");
        using var game = GameProcess.WithAgent("--headless", out var agent, environment: new() { ["LC_ALL"] = locale });
        using var done = agent;
        Assert.Equal(question, agent.TextOf(agent.Await("Question")));
    }

    [Theory]
    [InlineData("", "Start the game on one")]
    [InlineData("wayland-0", "Install the package xwayland")]
    public void Without_a_display_it_says_how_to_get_one(string wayland, string help)
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Other systems always have a display.");
        // No screen is passed. In a Wayland session the advice has to differ, because only the X
        // server is missing there.
        using var game = new GameProcess("", environment: new() { ["WAYLAND_DISPLAY"] = wayland });
        Assert.Equal(1, game.WaitForEnd());
        Assert.Contains(help, game.Errors);
        Assert.Single(game.Errors.TrimEnd().Split('\n'));
    }

    [Fact]
    public void A_display_that_refuses_the_window_is_no_crash()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "The virtual screen is an X server.");
        using var screen = new VirtualScreen(640, 360);
        // Makes Mesa report a version below the 3.3 that the game needs, on a display that
        // otherwise works.
        using var game = new GameProcess("--mute", screen.Name, environment: new() { ["MESA_GL_VERSION_OVERRIDE"] = "2.1" });
        Assert.Equal(1, game.WaitForEnd());
        // Compares everything that was printed: a refusal must not point to a log as a crash does.
        Assert.Equal("The window can't be opened: the display offers no OpenGL 3.3.\n", game.Errors);
        Assert.False(File.Exists(Path.Combine(game.DataFolder, "running.log")));       // the next start would tell of a crash
    }

    /// <summary>For example when a headset was unplugged. A game that never ended would keep the next one from its progress.</summary>
    [Fact]
    public void A_sound_device_that_has_stopped_answering_keeps_no_game_from_ending()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Only there can a file describe a sound device.");
        using var screen = new VirtualScreen(640, 360);
        string device = Path.GetTempFileName();
        // The sound goes into a pipe that "sleep" never reads. As soon as the pipe is full, the
        // next write blocks. PULSE_SERVER leads nowhere, so that no sound server of the machine is
        // used instead.
        File.WriteAllText(device, """pcm.!default { type file slave.pcm { type null } file "|exec sleep 1000 >/dev/null 2>&1" format raw }""");      // takes a moment of sound
        using var game = GameProcess.WithAgent("--size 640x360", out var agent, screen.Name,
            environment: new() { ["ALSA_CONFIG_PATH"] = device, ["PULSE_SERVER"] = "unix:/nowhere" });
        // Gives the game time to fill the pipe, so that the device is stuck before the end begins.
        agent.Wait(frames: 90);
        agent.Dispose();
        game.Terminate();
        Assert.Equal(0, game.WaitForEnd());
        File.Delete(device);
    }

    /// <summary>A headset that is plugged in later, pulled out and plugged in again. The library rereads its description when that has changed.</summary>
    [Fact]
    public void A_sound_device_that_comes_later_is_heard_and_so_is_the_next_one()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Only there can a file describe a sound device.");
        using var screen = new VirtualScreen(640, 360);
        string folder = Directory.CreateTempSubdirectory().FullName, device = Path.Combine(folder, "device"), speaker = Path.Combine(folder, "speaker");
        File.WriteAllText(device, "");
        using var game = GameProcess.WithAgent("--size 640x360", out var agent, screen.Name,
            environment: new() { ["ALSA_CONFIG_PATH"] = device, ["PULSE_SERVER"] = "unix:/nowhere" });
        using var done = agent;
        agent.Await("Question");
        Process.Start("mkfifo", speaker).WaitForExit();
        File.WriteAllText(device, $$"""pcm.!default { type file slave.pcm { type null } file "{{speaker}}" format raw }""");
        // Listen closes the pipe when it returns, which is the pulling out. The second round
        // succeeds only if the game opens the device again.
        for (int time = 0; time < 2; time++)
        {
            // Opening a pipe to read blocks until someone opens it to write, so this can't run on
            // the thread that waits with patience.
            var hearing = Task.Run(() => Listen(speaker), TestContext.Current.CancellationToken);
            Patience.Await(() => hearing.IsCompletedSuccessfully);
        }
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>Returns when something is heard. Then the device is gone.</summary>
    private static void Listen(string speaker)
    {
        using var samples = new BinaryReader(File.OpenRead(speaker));
        // Reads raw samples as 32-bit floats and passes over silence. If the game closes the pipe
        // before that, ReadSingle throws, the task fails and the test runs out of patience.
        while (MathF.Abs(samples.ReadSingle()) < 0.01f) { }
    }

    private static string ReadLastLog(GameProcess game)
    {
        // Waits for the end first, because only then is the log complete. The callers have all
        // broken a thread, hence the 1.
        Assert.Equal(1, game.WaitForEnd());
        string file = Path.Combine(game.DataFolder, "last.log"), log = File.ReadAllText(file);
        Assert.EndsWith($"{file} tells what happened.\n", game.Errors);
        Assert.DoesNotMatch(@" in .*[\\/]", log);       // a player's folders may tell who it is
        return log;
    }
}
