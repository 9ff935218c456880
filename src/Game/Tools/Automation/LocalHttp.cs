using System.Globalization;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace BobbleRally.Drov;

/// <summary>
/// The little of HTTP that a test driver needs: a body comes by POST from this machine, and one goes back. The library's own
/// listener falls over when somebody calls while it starts, and test drivers do.
/// </summary>
internal sealed class LocalHttp : IDisposable
{
    private const int k_mostBytes = 1 << 20, k_patience = 5000;     // milliseconds

    private readonly TcpListener m_listener;
    private readonly Func<string, string> m_answer;
    private readonly Lock m_answering = new();
    private volatile bool m_isOver;

    /// <param name="answer">On a thread of its own, one call at a time.</param>
    /// <exception cref="SocketException">The port is taken.</exception>
    public LocalHttp(int port, Func<string, string> answer)
    {
        m_answer = answer;
        m_listener = new TcpListener(IPAddress.Loopback, port);
        m_listener.Start();
        new Thread(ServeAll) { IsBackground = true, Name = "Automation agent" }.Start();
    }

    /// <summary>Whoever waits for an answer gets it first.</summary>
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
                (client.NoDelay, client.ReceiveTimeout) = (true, k_patience);
                lock (m_answering) Serve(client.GetStream());
            }
            catch (Exception error) when (error is SocketException or IOException or ObjectDisposedException or InvalidOperationException)
            {
                // The caller has gone, or the game ends.
            }
        }
    }

    private void Serve(NetworkStream stream)
    {
        using var buffered = new BufferedStream(stream);
        var (status, length) = ReadHead(buffered);
        byte[] body = new byte[length];
        buffered.ReadExactly(body);
        string reply = status == "200 OK" ? m_answer(Encoding.UTF8.GetString(body)) : "";
        int size = Encoding.UTF8.GetByteCount(reply);
        stream.Write(Encoding.UTF8.GetBytes(
            $"HTTP/1.1 {status}\r\nContent-Type: application/json\r\nContent-Length: {size}\r\nConnection: close\r\n\r\n{reply}"));
    }

    private static (string Status, int Length) ReadHead(Stream stream)
    {
        (string status, int? length) = ("200 OK", null);
        for (string line = ReadLine(stream); line != ""; line = ReadLine(stream))
        {
            if (line.StartsWith("Content-Length:", StringComparison.OrdinalIgnoreCase)
                && int.TryParse(line.AsSpan("Content-Length:".Length).Trim(), NumberStyles.None, CultureInfo.InvariantCulture, out int given)) length = given;
            // A page in the player's browser could call too, but can't hide where it comes from.
            if (line.StartsWith("Origin:", StringComparison.OrdinalIgnoreCase)) status = "403 Forbidden";
        }
        if (length is null or > k_mostBytes) return ("411 Length Required", 0);
        return (status, length.Value);
    }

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
