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
        // Whatever is wrong with a request, the game goes on.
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
        m_job = null;       // who has hung up keeps nobody else waiting
        return job.Response ?? new StringResponse();
    }

    private void Step(Job job)
    {
        if (m_job != job) return;
        job.Process();
        if (!job.IsComplete) World.Post(() => Step(job));
    }
}
