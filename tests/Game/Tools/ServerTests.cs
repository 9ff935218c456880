/*
 * Talks to the server inside a headless game over plain TCP, with HTTP requests written by hand so
 * that they can be malformed, come from elsewhere or never end. StartServer puts it on a free
 * port, Call sends one request and waits for the whole reply, and Dawdle keeps a connection busy
 * without finishing. Call blocks the thread that would run the frames, so the tests ask only for
 * what needs none.
 */
using System.Diagnostics;
using System.Net.Sockets;
using System.Text;
using BobbleRally.Drov;

namespace BobbleRally.Tests;

public sealed class ServerTests
{
    private const string k_host = "Host: localhost";

    // The server answers this without waiting for a frame of the game.
    private const string k_unknown = """{"command":"Dance"}""";

    /// <summary>
    /// The first names its command twice, the second breaks off, and the third is valid JSON but no
    /// object. The second call in the test shows that the server still listens.
    /// </summary>
    [Theory]
    [InlineData("""{"command":"Quit","command":"Quit"}""")]
    [InlineData("""{"command":""")]
    [InlineData("[]")]
    public void A_request_that_makes_no_sense_is_refused_and_the_next_is_heard(string request)
    {
        using var game = HeadlessGame.Open(GameScenes.Environment);
        int port = StartServer(game);
        Assert.Contains("\"status\":\"13\"", Call(port, request, k_host));
        Assert.Contains("\"status\":\"9\"", Call(port, k_unknown, k_host));
    }

    /// <summary>
    /// The name in Host must match as a whole, in any case of the header and with or without a
    /// port. A missing Host is refused, and so is any Origin, even that of the local machine.
    /// </summary>
    [Theory]
    [InlineData(true, "Host: localhost")]
    [InlineData(true, "Host: localhost:14813")]
    [InlineData(true, "Host: 127.0.0.1")]
    [InlineData(true, "host: 127.0.0.1:14813")]
    [InlineData(false, "Host: rally.example")]
    [InlineData(false, "Host: rally.example:14813")]
    [InlineData(false, "Host: localhost.rally.example")]
    [InlineData(false, "Host: 127.0.0.1.rally.example")]
    [InlineData(false, "Accept: */*")]
    [InlineData(false, "Host: localhost", "Origin: https://rally.example")]
    [InlineData(false, "Host: localhost:14813", "origin: http://localhost:14813")]
    [InlineData(false, "Host: localhost", "Origin: null")]
    public void Web_pages_are_kept_out(bool isHeard, params string[] head)
    {
        using var game = HeadlessGame.Open(GameScenes.Environment);
        string reply = Call(StartServer(game), k_unknown, head);
        Assert.StartsWith(isHeard ? "HTTP/1.1 200 " : "HTTP/1.1 403 ", reply);
        // A refused request must not have its command repeated in the reply.
        Assert.Equal(isHeard, reply.Contains("Dance"));
    }

    [Fact]
    public void Who_never_ends_a_request_holds_up_neither_the_others_nor_the_end_of_the_game()
    {
        using var game = HeadlessGame.Open(GameScenes.Environment);
        int port = StartServer(game);
        using var first = Dawdle(port);
        Assert.Contains("Dance", Call(port, k_unknown, k_host));
        // This one is still open when the server is destroyed, so Destroy would overrun the limit
        // if it waited for the request to end.
        using var second = Dawdle(port);
        var clock = Stopwatch.StartNew();
        game.Find<Server>().Destroy();
        Assert.InRange(clock.Elapsed, TimeSpan.Zero, Patience.Limit);
    }

    private static int StartServer(in HeadlessGame game)
    {
        int port = FreePort.Find();
        Server.Start(game.World, port);
        return port;
    }

    /// <summary>Sends a request and returns the whole answer.</summary>
    private static string Call(int port, string body, params string[] head)
    {
        // The timeout turns a server that stays silent into a failed test instead of one that
        // hangs.
        using var client = new TcpClient("127.0.0.1", port) { ReceiveTimeout = (int)Patience.Limit.TotalMilliseconds };
        // Content-Length counts characters, which equals the bytes as long as the bodies are
        // ASCII, as those here are.
        client.GetStream().Write(Encoding.UTF8.GetBytes($"POST / HTTP/1.1\r\n{string.Join("\r\n", head)}\r\nContent-Length: {body.Length}\r\n\r\n{body}"));
        // This returns only once the server closes the connection.
        return new StreamReader(client.GetStream()).ReadToEnd();
    }

    /// <summary>Sends a request so slowly that it never ends.</summary>
    private static Timer Dawdle(int port)
    {
        var client = new TcpClient("127.0.0.1", port);
        return new Timer(_ =>
        {
            // No line ever ends, so the head stays incomplete. When the server has hung up,
            // writing fails and the client is disposed, and later ticks end in the same catch.
            try { client.GetStream().WriteByte((byte)'a'); }
            catch (Exception error) when (error is IOException or InvalidOperationException) { client.Dispose(); }
        }, null, 0, period: 200);
    }
}
