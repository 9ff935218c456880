using System.Net.WebSockets;
using System.Text;
using System.Threading.Channels;
using BobbleRally.Backend;

namespace BobbleRally.Server;

/// <summary>
/// The line to one game. Its requests are answered one after the other, so that no game gets more than its share. One that says nothing for
/// long, or doesn't log in soon, is let go.
/// </summary>
internal sealed class PlayerConnection(WebSocket socket, Connections connections, Line line, Func<string, Task<string>> ask) : IAsyncDisposable
{
    private const int k_mostWaiting = 100, k_mostPlayers = 10;

    private static readonly TimeSpan s_timeToLogIn = TimeSpan.FromSeconds(20), s_timeToSend = TimeSpan.FromSeconds(20);

    // A game sends one or two in a second, so these are more than it ever needs.
    private const int k_requestsAtOnce = 200, k_requestsPerSecond = 20;

    private readonly byte[] m_part = new byte[4 * 1024];
    private readonly Channel<string> m_news = Channel.CreateBounded<string>(k_mostWaiting);
    private readonly SemaphoreSlim m_free = new(1);     // a socket sends one message at a time
    private readonly CancellationTokenSource m_end = new();
    private string? m_player;
    private int m_players;

    public async Task Serve(CancellationToken stopping)
    {
        m_end.CancelAfter(s_timeToLogIn);
        using var ending = CancellationTokenSource.CreateLinkedTokenSource(stopping, m_end.Token);
        var sending = SendNews(ending.Token);
        try { await AnswerAll(ending.Token); }
        catch (Exception error) when (IsEnd(error)) { }
        await m_end.CancelAsync();
        await sending;
    }

    /// <summary>News for the player. When too many are waiting already, the game isn't reading any more, and the line ends.</summary>
    public void Tell(string message)
    {
        if (!m_news.Writer.TryWrite(message)) m_end.Cancel();
    }

    public ValueTask DisposeAsync()
    {
        if (m_player != null) connections.Remove(m_player, this);
        m_end.Dispose();
        m_free.Dispose();
        return ValueTask.CompletedTask;
    }

    private async Task AnswerAll(CancellationToken end)
    {
        var pace = new Pace(k_requestsAtOnce, k_requestsPerSecond);
        while (await Receive(end) is { } request)
        {
            await pace.Take(end);
            string reply = await ask(request);
            if (line.Player is { } player) Know(player);
            await Send(reply, end);      // a game that doesn't read its replies gets no further: long ones would pile up here
        }
    }

    private void Know(string player)
    {
        if (player == m_player) return;
        if (m_player == null) m_end.CancelAfter(Timeout.InfiniteTimeSpan);
        if (++m_players > k_mostPlayers) m_end.Cancel();
        if (m_player != null) connections.Remove(m_player, this);
        connections.Add(m_player = player, this);
    }

    /// <returns>Null when the other side has gone, or makes no sense.</returns>
    private async Task<string?> Receive(CancellationToken end)
    {
        using var message = new MemoryStream();
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(end);
        while (true)
        {
            var part = await socket.ReceiveAsync(m_part.AsMemory(), patience.Token);
            if (part.MessageType != WebSocketMessageType.Text || message.Length + part.Count > Service.k_longestRequest) return null;
            if (part.EndOfMessage && message.Length == 0) return Encoding.UTF8.GetString(m_part, 0, part.Count);
            if (message.Length == 0) patience.CancelAfter(s_timeToSend);        // whatever has begun has to end
            message.Write(m_part, 0, part.Count);
            if (part.EndOfMessage) return Encoding.UTF8.GetString(message.GetBuffer(), 0, (int)message.Length);
        }
    }

    private async Task SendNews(CancellationToken end)
    {
        try
        {
            await foreach (string message in m_news.Reader.ReadAllAsync(end)) await Send(message, end);
        }
        catch (Exception error) when (IsEnd(error)) { await m_end.CancelAsync(); }
    }

    private async Task Send(string message, CancellationToken end)
    {
        await m_free.WaitAsync(end);
        try
        {
            var sending = socket.SendAsync(Encoding.UTF8.GetBytes(message).AsMemory(), WebSocketMessageType.Text, endOfMessage: true, end);
            if (sending.IsCompleted) await sending;
            else await sending.AsTask().WaitAsync(s_timeToSend, end);
        }
        finally { m_free.Release(); }
    }

    private static bool IsEnd(Exception error) => error is WebSocketException or OperationCanceledException or IOException or TimeoutException;
}
