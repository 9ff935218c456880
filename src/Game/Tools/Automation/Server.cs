// Lets a program outside find any element, press it and ask it: POST {"command": "FindElement", …} to the port. Only this
// machine can reach it. README.md has an example, the folder Requests all commands.
using System.Text.Json;
using System.Text.Json.Nodes;
using Engine;

namespace BobbleRally.Drov;

/// <summary>Takes requests on a thread of its own and has them done on the game's.</summary>
public sealed class Server : Component
{
    public const int DefaultPort = 14813;

    private LocalHttp? m_http;
    private volatile Job? m_job;
    private volatile bool m_isStopping;

    /// <exception cref="System.Net.Sockets.SocketException">The port is taken.</exception>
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

    private string Answer(string call)
    {
        try
        {
            var data = JsonNode.Parse(call) as JsonObject ?? throw new JsonException("A request is a JSON object.");
            var response = JobRequest.Create(data) is { } request
                ? Do(request)
                : new StringResponse($"There is no command \"{data["command"]}\".") { Status = JobResponse.EStatus.UnknownCommand };
            return response.ToString();
        }
        // Whatever is wrong with a request, the game goes on.
        catch (Exception error) { return new StringResponse(error.Message) { Status = JobResponse.EStatus.UnhandledError }.ToString(); }
    }

    private JobResponse Do(JobRequest request)
    {
        var job = new Job(request);
        m_job = job;
        if (m_isStopping) job.Fail("The game has ended.");
        else World.Post(() => Step(job));
        while (!job.IsComplete) job.Await();
        m_job = null;
        return job.Response!;
    }

    private void Step(Job job)
    {
        job.Process();
        if (!job.IsComplete) World.Post(() => Step(job));
    }
}
