// Lets a program outside find any element, press it and ask it, over HTTP: POST {"command": "FindElement", …} to the port.
// Only this machine can reach it. README.md has an example, the folder Requests all commands.
using System.Net;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Engine;

namespace BobbleRally.Drov;

/// <summary>Takes requests on a thread of its own and has them done on the game's.</summary>
public sealed class Server : Component
{
    public const int DefaultPort = 14813;

    private readonly HttpListener m_listener = new();
    private readonly Lock m_answering = new();
    private volatile Job? m_job;
    private volatile bool m_isStopping;

    public bool AcceptConnections => m_listener.IsListening;

    /// <exception cref="HttpListenerException">The port is taken.</exception>
    public static Server Start(World world, int port = DefaultPort)
    {
        var server = world.Create("AutomationAgent").Add<Server>();
        server.Owner.IsKept = true;
        server.Listen(port);
        return server;
    }

    // Whoever waits gets an answer before the game ends.
    protected override void OnDestroyed()
    {
        m_isStopping = true;
        m_job?.Fail("The game has ended.");
        lock (m_answering) m_listener.Close();
    }

    private void Listen(int port)
    {
        // Each name needs its own: a request for the other would find nothing.
        m_listener.Prefixes.Add($"http://127.0.0.1:{port}/");
        m_listener.Prefixes.Add($"http://localhost:{port}/");
        m_listener.Start();
        new Thread(AnswerAll) { IsBackground = true, Name = "Automation agent" }.Start();
    }

    private void AnswerAll()
    {
        while (!m_isStopping)
        {
            try
            {
                var context = m_listener.GetContext();
                lock (m_answering) Answer(context);
            }
            catch (Exception error) when (error is HttpListenerException or ObjectDisposedException or IOException)
            {
                // The caller has gone, or the game ends.
            }
        }
    }

    private void Answer(HttpListenerContext context)
    {
        var response = context.Response;
        // A page in the player's browser could call too, but can't hide where it comes from.
        if (context.Request.Headers["Origin"] != null) response.StatusCode = (int)HttpStatusCode.Forbidden;
        else
        {
            byte[] reply = Encoding.UTF8.GetBytes(Answer(context.Request).ToString());
            response.ContentType = "application/json";
            // Of unknown length it would be sent in two pieces, and the second would wait 40 ms for the first.
            response.ContentLength64 = reply.Length;
            response.OutputStream.Write(reply);
        }
        response.Close();
    }

    private JobResponse Answer(HttpListenerRequest call)
    {
        try
        {
            using var body = new StreamReader(call.InputStream);
            var data = JsonNode.Parse(body.ReadToEnd()) as JsonObject ?? throw new JsonException("A request is a JSON object.");
            var request = JobRequest.Create(data);
            return request != null ? Do(request) : Refuse(JobResponse.EStatus.UnknownCommand, $"There is no command \"{data["command"]}\".");
        }
        catch (JsonException error) { return Refuse(JobResponse.EStatus.UnhandledError, error.Message); }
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

    private static StringResponse Refuse(JobResponse.EStatus status, string message) => new(message) { Status = status };
}
