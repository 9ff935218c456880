using System.Net.Security;
using System.Net.WebSockets;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using System.Text.Json.Nodes;

namespace BobbleRally.Tests;

/// <summary>A client that isn't the game and can send anything.</summary>
internal sealed class RawClient : IDisposable
{
    private readonly ClientWebSocket m_socket = new();
    private readonly byte[] m_buffer = new byte[1 << 16];

    /// <summary>Where the client believes the service to be, which it signs.</summary>
    public string Place { get; set; } = "";

    /// <param name="from">The client's address, as a proxy would report it.</param>
    public static async Task<RawClient> Connect(Uri address, string? from = null, string scheme = "http")
    {
        var client = new RawClient { Place = new UriBuilder(address) { Scheme = scheme == "https" ? "wss" : address.Scheme }.Uri.AbsoluteUri };
        client.m_socket.Options.RemoteCertificateValidationCallback = IsFromHere;
        if (from != null)
        {
            client.m_socket.Options.SetRequestHeader("X-Forwarded-For", from);
            client.m_socket.Options.SetRequestHeader("X-Forwarded-Proto", scheme);
        }
        await client.m_socket.ConnectAsync(address, CancellationToken.None);
        return client;
    }

    /// <returns>Null if the service can't be reached.</returns>
    public static async Task<RawClient?> TryToConnect(Uri address)
    {
        try { return await Connect(address); }
        catch (WebSocketException) { return null; }
    }

    public async Task Enter(string name)
    {
        if (!await TryToEnter(name)) throw new InvalidOperationException("The service has hung up.");
    }

    /// <returns>False if the service has closed the connection.</returns>
    public async Task<bool> TryToEnter(string name) =>
        await LogIn(name) is { } reply && (reply["userId"] != null ? true : throw new InvalidOperationException($"The service refuses {name}: {reply}"));

    /// <returns>Null if the service has closed the connection.</returns>
    public async Task<JsonNode?> LogIn(string name)
    {
        using var identity = new DeviceIdentity(name);
        var logIn = new JsonObject { ["@class"] = ".DeviceAuthenticationRequest", ["publicKey"] = identity.PublicKey, ["displayName"] = name };
        if (await Ask(logIn.ToJsonString()) is not { } refusal) return null;
        logIn["place"] = Place;
        logIn["signedPlace"] = identity.Sign(LogInProof.Of(JsonNode.Parse(refusal)!["error"]!["riddle"]!.GetValue<string>(), Place));
        return await Ask(logIn.ToJsonString()) is { } reply ? JsonNode.Parse(reply) : null;
    }

    /// <summary>Sends a request without reading the reply.</summary>
    public Task Say(string request) =>
        m_socket.SendAsync(Encoding.UTF8.GetBytes(request), WebSocketMessageType.Text, endOfMessage: true, CancellationToken.None);

    /// <returns>Null if the service has closed the connection.</returns>
    public async Task<string?> Ask(string request, WebSocketMessageType type = WebSocketMessageType.Text)
    {
        using var patience = new CancellationTokenSource(Patience.Limit);
        try
        {
            await m_socket.SendAsync(Encoding.UTF8.GetBytes(request), type, endOfMessage: true, patience.Token);
            int length = 0;
            while (true)
            {
                var part = await m_socket.ReceiveAsync(m_buffer.AsMemory(length), patience.Token);
                if (part.MessageType == WebSocketMessageType.Close) return null;
                length += part.Count;
                if (part.EndOfMessage) return Encoding.UTF8.GetString(m_buffer, 0, length);
            }
        }
        catch (WebSocketException) { return null; }
    }

    public Task<string?> AskEvent(string name, string arguments = "\"x\": 0") =>
        Ask($$"""{"@class": ".LogEventRequest", "eventKey": "{{name}}", {{arguments}}}""");

    /// <summary>Accepts certificates that were made for a test and that nobody has signed.</summary>
    public static bool IsFromHere(object sender, X509Certificate? certificate, X509Chain? chain, SslPolicyErrors errors) =>
        certificate?.Subject == "CN=localhost";

    public void Dispose() => m_socket.Dispose();
}
