using System.Net;
using System.Net.WebSockets;
using System.Text;

namespace BobbleRally.Tests;

/// <summary>Has the host name of a real service, but another port. It passes on everything, and may change it on the way.</summary>
internal sealed class FalseService : IDisposable
{
    private readonly HttpListener m_listener = new();
    private readonly Uri m_real;

    public FalseService(Uri real)
    {
        m_real = real;
        Address = new Uri($"http://localhost:{ServiceProcess.FindFreePort()}/");
        m_listener.Prefixes.Add(Address.AbsoluteUri);
        m_listener.Start();
        _ = LetIn();
    }

    public Uri Address { get; }

    public Func<string, string> ChangeRequest { get; init; } = static request => request;
    public Func<string, string> ChangeReply { get; init; } = static reply => reply;

    public void Dispose() => m_listener.Close();

    private async Task LetIn()
    {
        try
        {
            while (true) _ = Lead(await m_listener.GetContextAsync());
        }
        catch (Exception error) when (error is HttpListenerException or ObjectDisposedException) { }
    }

    private async Task Lead(HttpListenerContext call)
    {
        using var game = (await call.AcceptWebSocketAsync(subProtocol: null)).WebSocket;
        using var real = new ClientWebSocket();
        real.Options.RemoteCertificateValidationCallback = RawClient.IsFromHere;
        real.Options.SetRequestHeader("Host", Address.Authority);       // as the game has written it
        try
        {
            await real.ConnectAsync(m_real, CancellationToken.None);
            await Task.WhenAny(PassOn(game, real, ChangeRequest), PassOn(real, game, ChangeReply));
        }
        catch (WebSocketException) { }
    }

    private static async Task PassOn(WebSocket from, WebSocket to, Func<string, string> change)
    {
        byte[] buffer = new byte[1 << 16];
        while (await from.ReceiveAsync(buffer.AsMemory(), CancellationToken.None) is { MessageType: WebSocketMessageType.Text } message)
        {
            string changed = change(Encoding.UTF8.GetString(buffer, 0, message.Count));
            await to.SendAsync(Encoding.UTF8.GetBytes(changed), WebSocketMessageType.Text, endOfMessage: true, CancellationToken.None);
        }
    }
}
