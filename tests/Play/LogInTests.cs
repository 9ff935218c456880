namespace BobbleRally.Play;

public sealed class LogInTests
{
    private const int k_mostWaits = 60;

    /// <summary>To the service inside of it, unless "./package --try" names one that runs by itself.</summary>
    [Fact]
    public void The_real_game_logs_in()
    {
        string? service = Environment.GetEnvironmentVariable("BOBBLE_RALLY_SERVICE");
        using var game = GameProcess.WithAgent(service == null ? "--headless" : $"--headless --backend {service}", out var agent);
        using var done = agent;
        string backend = agent.Await("BraskBackend:BraskBackend");
        for (int waits = 0; agent.Read(backend, "IsLoggedIn") != "True"; waits++)
        {
            Assert.True(waits < k_mostWaits && agent.Read(backend, "IsShutOut") != "True", "The game can't log in.");
            agent.Wait(frames: 10);
        }
    }
}
