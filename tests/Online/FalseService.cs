using System.Net;
using System.Net.WebSockets;
using System.Text;

namespace BobbleRally.Tests;

/// <summary>Stands between games and a real service. It passes on everything, but may change it on the way.</summary>
internal sealed class FalseService : IDisposable
{
    private readonly HttpListener m_listener = new();
    private readonly HttpClient m_web = new(new SocketsHttpHandler { AllowAutoRedirect = false });
    private readonly Uri m_real;

    public FalseService(Uri real)
    {
        m_real = real;
        Address = new Uri($"http://localhost:{FreePort.Find()}/");
        m_listener.Prefixes.Add(Address.AbsoluteUri);
        m_listener.Start();
        _ = LetIn();
    }

    public Uri Address { get; }

    /// <summary>The real service belongs to the same operator, and takes this one for its proxy. So players can log in.</summary>
    public bool IsProxy { get; init; }

    public Func<string, string> ChangeRequest { get; init; } = static request => request;

    /// <summary>What the game hears instead of a reply of the real service: a single message, or others as well.</summary>
    public Func<string, IEnumerable<string>> ChangeReply { get; init; } = static reply => [reply];

    /// <summary>What it answers over the web. Null: what the real one does.</summary>
    public Func<HttpListenerRequest, Answer?> AnswerWeb { get; init; } = static _ => null;

    public void Dispose()
    {
        m_listener.Close();
        m_web.Dispose();
    }

    private async Task LetIn()
    {
        try
        {
            while (true) _ = Serve(await m_listener.GetContextAsync());
        }
        catch (Exception error) when (error is HttpListenerException or ObjectDisposedException) { }
    }

    private async Task Serve(HttpListenerContext call)
    {
        try
        {
            if (AnswerWeb(call.Request) is { } answer) Write(call.Response, answer);
            else if (call.Request.IsWebSocketRequest) await Lead(call);
            else await Ask(call);
        }
        catch (Exception error) when (error is HttpListenerException or WebSocketException or HttpRequestException or ObjectDisposedException) { }
    }

    private async Task Lead(HttpListenerContext call)
    {
        using var game = (await call.AcceptWebSocketAsync(subProtocol: null)).WebSocket;
        using var real = new ClientWebSocket();
        real.Options.RemoteCertificateValidationCallback = RawClient.IsFromHere;
        real.Options.SetRequestHeader("Host", Address.Authority);       // as the game has written it
        if (IsProxy) real.Options.SetRequestHeader("X-Forwarded-For", "203.0.113.7");
        await real.ConnectAsync(m_real, CancellationToken.None);
        await Task.WhenAny(PassOn(game, real, request => [ChangeRequest(request)]), PassOn(real, game, ChangeReply));
    }

    private async Task Ask(HttpListenerContext call)
    {
        using var question = new HttpRequestMessage(new(call.Request.HttpMethod), new UriBuilder(m_real) { Scheme = "http", Path = call.Request.RawUrl }.Uri)
        {
            Headers = { Host = Address.Authority },
            Content = call.Request.HasEntityBody ? new StreamContent(call.Request.InputStream) : null,
        };
        question.Content?.Headers.TryAddWithoutValidation("Content-Type", call.Request.ContentType);
        using var reply = await m_web.SendAsync(question);
        Write(call.Response, new(await reply.Content.ReadAsByteArrayAsync(), (int)reply.StatusCode));
    }

    private static void Write(HttpListenerResponse response, Answer answer)
    {
        response.StatusCode = answer.Status;
        response.RedirectLocation = answer.Location;
        response.Close(answer.Body, willBlock: true);
    }

    private static async Task PassOn(WebSocket from, WebSocket to, Func<string, IEnumerable<string>> change)
    {
        byte[] buffer = new byte[1 << 20];
        int length = 0;
        while (await from.ReceiveAsync(buffer.AsMemory(length), CancellationToken.None) is { MessageType: WebSocketMessageType.Text } part)
        {
            length += part.Count;
            if (!part.EndOfMessage) continue;
            foreach (string changed in change(Encoding.UTF8.GetString(buffer, 0, length)))
                await to.SendAsync(Encoding.UTF8.GetBytes(changed), WebSocketMessageType.Text, endOfMessage: true, CancellationToken.None);
            length = 0;
        }
    }

    /// <param name="Location">Where the game is to look instead.</param>
    public sealed record Answer(byte[] Body, int Status = 200, string? Location = null);
}
