namespace BobbleRally.Play;

public sealed class LogInTests
{
    /// <summary>To the service inside of it, unless "./package --try" names one that runs by itself.</summary>
    [Fact]
    public void The_real_game_logs_in()
    {
        string? service = Environment.GetEnvironmentVariable("BOBBLE_RALLY_SERVICE");
        using var game = GameProcess.WithAgent(service == null ? "--headless" : $"--headless --backend {service}", out var agent);
        using var done = agent;
        string backend = agent.Await("BraskBackend:BraskBackend");
        Patience.Await(() => agent.Read(backend, "IsLoggedIn") == "True", () =>
        {
            Assert.Equal("False", agent.Read(backend, "IsShutOut"));
            agent.Wait(frames: 10);
        });
    }
}
