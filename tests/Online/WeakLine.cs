using System.Diagnostics.CodeAnalysis;
using System.Net;
using System.Text.Json.Nodes;
using BobbleRally.Backend;
using Engine;

namespace BobbleRally.Tests;

/// <summary>A connection to a service in the same process. It can lose single messages.</summary>
internal sealed class WeakLine(Service service) : IServiceConnection
{
    private const string k_web = "http://weak.invalid/";

    public enum Loss { None, Request, Reply }

    private readonly Queue<IReadOnlyDictionary<string, object?>> m_replies = new();
    private Line m_visit = new(k_web);
    private int m_line;

    public string Address { get; init; } = "weak";
    public int Line => IsThere("") ? m_line : 0;

    /// <summary>Hears the name of each request first, and says whether the service still runs then.</summary>
    public Func<string, bool> IsThere { get; init; } = _ => true;

    /// <summary>Decides for each request about the races of the day whether it or its reply is lost.</summary>
    public Func<string, Loss> Weather { get; set; } = _ => Loss.None;

    /// <summary>Fetches ghosts.</summary>
    public HttpMessageHandler Web { get; } = new Files(service);

    public void Join(World world)
    {
        var access = world.Own<ServiceAccess>();
        access.Connection = this;
        access.WebAddress = k_web;
        world.Own<WebClient.Access>().Handler = Web;
    }

    public void Open()
    {
        m_visit = new Line(k_web);
        m_line++;
    }

    public void Close() => m_line = 0;

    public void Dispose() => Close();

    public void Send(string message)
    {
        string name = JsonNode.Parse(message)!["eventKey"]?.GetValue<string>() ?? "";
        if (!IsThere(name)) return;
        var loss = name.StartsWith("DC", StringComparison.Ordinal) ? Weather(name) : Loss.None;
        if (loss == Loss.Request) return;
        string reply = service.Answer(message, m_visit).Result;
        if (loss == Loss.None) m_replies.Enqueue(ServiceJson.Read(reply));
    }

    public bool TryReceive([MaybeNullWhen(false)] out IReadOnlyDictionary<string, object?> message) => m_replies.TryDequeue(out message);

    private sealed class Files(Service service) : HttpMessageHandler
    {
        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken) =>
            new(HttpStatusCode.OK) { Content = new ByteArrayContent(await service.Ghost(request.RequestUri!.Segments[^1]) ?? []) };
    }
}
