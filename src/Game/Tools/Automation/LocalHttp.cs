using System.Globalization;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace BobbleRally.Drov;

/// <summary>
/// A tiny HTTP server for test drivers: it takes a body by POST from this machine, and sends one back. The listener of .NET's own library isn't used,
/// as it fails if somebody connects while it starts, which test drivers do.
/// </summary>
internal sealed class LocalHttp : IDisposable
{
    private const int k_mostBytes = 1 << 20, k_patience = 5000;     // milliseconds

    private readonly TcpListener m_listener;
    private readonly Func<string, Func<bool>, string> m_answer;
    private readonly Lock m_answering = new();
    private volatile bool m_isOver;

    /// <param name="answer">Called on a separate thread, for one request at a time. Its second argument tells whether the caller is still waiting.</param>
    /// <exception cref="SocketException">The port is in use.</exception>
    public LocalHttp(int port, Func<string, Func<bool>, string> answer)
    {
        m_answer = answer;
        m_listener = new TcpListener(IPAddress.Loopback, port);
        m_listener.Start();
        new Thread(ServeAll) { IsBackground = true, Name = "Automation agent" }.Start();
    }

    /// <summary>A caller who is waiting for an answer still gets it.</summary>
    public void Dispose()
    {
        m_isOver = true;
        lock (m_answering) m_listener.Dispose();
    }

    private void ServeAll()
    {
        while (!m_isOver)
        {
            try
            {
                using var client = m_listener.AcceptTcpClient();
                client.NoDelay = true;
                Serve(client);
            }
            catch (Exception)
            {
                // The caller has gone, or the game is ending. Nothing that happens outside may stop the game.
            }
        }
    }

    // The request is read outside of the lock, so a slow caller can't delay the end of the game.
    private void Serve(TcpClient client)
    {
        using var stream = new BufferedStream(client.GetStream());
        string status, call;
        using (HangUpLater(client)) (status, call) = Read(stream);
        lock (m_answering)
        {
            string reply = status == "200 OK" ? m_answer(call, () => IsWaiting(client.Client)) : "";
            using (HangUpLater(client)) Write(stream, status, reply);
        }
    }

    /// <summary>Closes the connection after a while. A time limit for each read wouldn't stop a caller who sends one letter at a time.</summary>
    private static Timer HangUpLater(TcpClient client) => new(_ => client.Close(), null, k_patience, Timeout.Infinite);

    // A closed connection counts as readable, but has no data.
    private static bool IsWaiting(Socket caller) => !caller.Poll(0, SelectMode.SelectRead) || caller.Available > 0;

    private static (string Status, string Call) Read(Stream stream)
    {
        var (status, length) = ReadHead(stream);
        byte[] body = new byte[length];
        stream.ReadExactly(body);
        return (status, Encoding.UTF8.GetString(body));
    }

    private static void Write(Stream stream, string status, string reply)
    {
        int size = Encoding.UTF8.GetByteCount(reply);
        stream.Write(Encoding.UTF8.GetBytes(
            $"HTTP/1.1 {status}\r\nContent-Type: application/json\r\nContent-Length: {size}\r\nConnection: close\r\n\r\n{reply}"));
        stream.Flush();
    }

    private static (string Status, int Length) ReadHead(Stream stream)
    {
        var head = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        for (string line = ReadLine(stream); line != ""; line = ReadLine(stream))
            if (line.IndexOf(':') is > 0 and var colon) head[line[..colon]] = line[(colon + 1)..].Trim();
        if (!int.TryParse(head.GetValueOrDefault("Content-Length"), NumberStyles.None, CultureInfo.InvariantCulture, out int length) || length > k_mostBytes)
            return ("411 Length Required", 0);
        return (IsFromWebPage(head) ? "403 Forbidden" : "200 OK", length);
    }

    // A page in the player's browser could also connect. Its requests can be recognised by their origin, or by the name that they use for this machine.
    private static bool IsFromWebPage(Dictionary<string, string> head) =>
        head.ContainsKey("Origin") || head.GetValueOrDefault("Host")?.Split(':')[0] is not ("localhost" or "127.0.0.1");

    private static string ReadLine(Stream stream)
    {
        var line = new StringBuilder();
        for (int letter = stream.ReadByte(); letter != '\n'; letter = stream.ReadByte())
        {
            if (letter < 0 || line.Length > k_mostBytes) throw new IOException("The call broke off.");
            if (letter != '\r') line.Append((char)letter);
        }
        return line.ToString();
    }
}
