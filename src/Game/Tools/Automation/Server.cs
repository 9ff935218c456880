// Lets a program on this machine find elements of the game, press them and read their properties: POST {"command": "FindElement", …} to the
// port. README.md has an example, and the folder Requests has all commands.
using System.Text.Json;
using System.Text.Json.Nodes;
using Engine;

namespace BobbleRally.Drov;

/// <summary>Receives requests on a thread of its own, and carries them out on the game's thread.</summary>
public sealed class Server : Component
{
    public const int DefaultPort = 14813;

    private LocalHttp? m_http;
    private volatile Job? m_job;
    private volatile bool m_isStopping;

    /// <exception cref="System.Net.Sockets.SocketException">The port is in use.</exception>
    public static Server Start(World world, int port = DefaultPort)
    {
        var server = world.Create("AutomationAgent").Add<Server>();
        server.Owner.IsKept = true;
        server.m_http = new LocalHttp(port, server.Answer);
        return server;
    }

    protected override void OnDestroyed()
    {
        m_isStopping = true;
        m_job?.Fail("The game has ended.");
        m_http?.Dispose();
    }

    private string Answer(string call, Func<bool> isAwaited)
    {
        try
        {
            var data = JsonNode.Parse(call) as JsonObject ?? throw new JsonException("A request is a JSON object.");
            var response = JobRequest.Create(data) is { } request
                ? Do(request, isAwaited)
                : new StringResponse($"There is no command \"{data["command"]}\".") { Status = JobResponse.EStatus.UnknownCommand };
            return response.ToString();
        }
        // An invalid request must not stop the game.
        catch (Exception error) { return new StringResponse(error.Message) { Status = JobResponse.EStatus.UnhandledError }.ToString(); }
    }

    private JobResponse Do(JobRequest request, Func<bool> isAwaited)
    {
        var job = new Job(request);
        m_job = job;
        if (m_isStopping) job.Fail("The game has ended.");
        else World.Post(() => Step(job));
        do job.Await();
        while (!job.IsComplete && isAwaited());
        m_job = null;       // a caller who has hung up doesn't keep others waiting
        return job.Response ?? new StringResponse();
    }

    private void Step(Job job)
    {
        if (m_job != job) return;
        job.Process();
        if (!job.IsComplete) World.Post(() => Step(job));
    }
}
