namespace BobbleRally.Play;

/// <summary>However the game ends, the next start finds what the player has changed.</summary>
public sealed class SavedStateTests : IDisposable
{
    private readonly string m_data = Directory.CreateTempSubdirectory("bobble-rally-").FullName;

    [Theory]
    [InlineData("Quit")]
    [InlineData("Terminate")]
    [InlineData("Break a thread")]
    [InlineData("Close the window")]
    [InlineData("Minimise the window, then lose power")]
    public void What_was_changed_last_is_there_again(string end)
    {
        bool needsWindow = end.Contains("window");
        Assert.SkipUnless(!needsWindow || OperatingSystem.IsLinux(), "The virtual screen is an X server.");
        using var screen = needsWindow ? new VirtualScreen(640, 360) : null;
        string options = $"--data \"{m_data}\" --size 640x360 {(needsWindow ? "" : "--headless")}";
        string before = Change(options, end, screen);
        using var game = GameProcess.WithAgent(options, out var agent, screen?.Name ?? "");
        using var done = agent;
        Assert.NotEqual(before, agent.Read(agent.Await("Game:GameSettings"), "EnableNotifications"));
    }

    public void Dispose() => Directory.Delete(m_data, recursive: true);

    private static string Change(string options, string end, VirtualScreen? screen)
    {
        using var game = GameProcess.WithAgent(options, out var agent, screen?.Name ?? "", StartupHook.BreakableThread);
        using var done = agent;
        string settings = agent.Await("Game:GameSettings");
        string before = agent.Read(settings, "EnableNotifications");
        // From here on no frame passes that could save on its way.
        agent.Ask("Clock", new { step = true });
        agent.Call(settings, "ToggleNotifications");
        if (end == "Quit") agent.Ask("Quit");
        if (end == "Terminate") game.Terminate();
        if (end == "Break a thread") game.BreakThread();
        if (end == "Close the window") screen!.Close(WindowOn(screen));
        if (end.StartsWith("Minimise", StringComparison.Ordinal))
        {
            screen!.Minimise(WindowOn(screen));
            while (agent.Read(settings, "World.IsInBackground") != "True") Thread.Sleep(20);
            game.Kill();
        }
        Assert.Equal(end.Split(' ')[0] switch { "Break" => 1, "Minimise" => 137, _ => 0 }, game.WaitForEnd());
        return before;
    }

    private static nint WindowOn(VirtualScreen screen) => screen.FindWindow("Bobble Rally") ?? throw new InvalidOperationException("There is no window.");
}
