namespace BobbleRally.Play;

/// <summary>The program as a new player finds it.</summary>
public sealed class FirstStartTests : IDisposable
{
    private readonly string m_data = Directory.CreateTempSubdirectory("bobble-rally-").FullName;

    [Fact]
    public void One_click_leads_into_a_race_and_the_gas_starts_it()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "The virtual screen is an X server.");
        using var screen = new VirtualScreen(640, 360);
        using var game = GameProcess.WithAgent($"--mute --data \"{m_data}\" --size 640x360", out var agent, screen.Name);
        using var done = agent;
        string play = agent.Await("Play");
        agent.Wait(frames: 30);
        agent.Click(play);
        agent.Wait(frames: 30);
        string level = agent.Await("Forest1:Level");
        Assert.Equal("False", agent.Read(level, "HasRaceStarted"));
        agent.Ask("Key", new { key = "Right", phase = "down" });
        agent.Wait(frames: 60);
        Assert.Equal("True", agent.Read(level, "HasRaceStarted"));
        agent.Ask("Quit");
        Assert.Equal(0, game.WaitForEnd());
        Assert.Equal("", game.Errors);
    }

    public void Dispose() => Directory.Delete(m_data, recursive: true);
}
