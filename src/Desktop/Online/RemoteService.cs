using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Net.WebSockets;
using System.Text;
using System.Text.Json;
using System.Threading.Channels;
using Engine;

namespace BobbleRally.Desktop;

/// <summary>The online service on another machine. As long as it can't be reached, it is tried again and again, every few seconds.</summary>
internal sealed class RemoteService(Uri address, Action<LogKind, string> log) : IServiceConnection
{
    // The game reads its messages sooner than so many come together. Then the service has to wait: otherwise, one that never stops fills the memory.
    private const int k_mostBytes = 1 << 20, k_mostWaiting = 8;

    // No service has so much to say. Whatever is read leaves garbage, and while that is collected, the whole game stands still.
    private const int k_bytesPerMillisecond = 1000;

    // Some lines break without a word. Then this tells it, and a call into the void doesn't hold up the next one.
    private static readonly TimeSpan s_patience = TimeSpan.FromSeconds(NetworkPatience.k_line);

    private static readonly HttpMessageInvoker s_web = new(WebClient.Access.MakeHandler());

    private readonly Uri m_socket = new UriBuilder(address) { Scheme = address.Scheme is "https" or "wss" ? "wss" : "ws" }.Uri;
    private readonly Channel<IReadOnlyDictionary<string, object?>> m_messages = Channel.CreateBounded<IReadOnlyDictionary<string, object?>>(k_mostWaiting);
    private readonly Lock m_changing = new();
    private CancellationTokenSource? m_end;
    private volatile Channel<string>? m_requests;
    private volatile int m_line;
    private int m_lines;

    /// <summary>Players keep their account when the service moves to another port or behind a proxy.</summary>
    public string Address => address.Host;

    public string Place => m_socket.AbsoluteUri;

    public int Line => m_line;

    /// <summary>Gets the service's time with each new line, on another thread.</summary>
    public Action<DateTimeOffset>? TimeTold { get; init; }

    public void Open()
    {
        lock (m_changing)
        {
            if (m_end != null) return;
            m_end = new CancellationTokenSource();
            var end = m_end.Token;
            _ = Task.Run(() => StayConnected(end), end);
        }
    }

    public void Close()
    {
        lock (m_changing)
        {
            m_end?.Cancel();
            m_end = null;
            m_line = 0;
        }
    }

    public void Send(string message) => m_requests?.Writer.TryWrite(message);

    public bool TryReceive([MaybeNullWhen(false)] out IReadOnlyDictionary<string, object?> message) => m_messages.Reader.TryRead(out message);

    public void Dispose() => Close();

    private async Task StayConnected(CancellationToken end)
    {
        for (double pause = NetworkPatience.k_shortestPause; !end.IsCancellationRequested; pause = Math.Min(2 * pause, NetworkPatience.k_longestPause))
        {
            try
            {
                using var socket = new ClientWebSocket
                {
                    Options = { KeepAliveInterval = s_patience, KeepAliveTimeout = s_patience, CollectHttpResponseDetails = true },
                };
                await Connect(socket, end);
                pause = NetworkPatience.k_shortestPause;
                await Serve(socket, end);
            }
            catch (Exception error) when (error is WebSocketException or HttpRequestException or IOException
                || error is OperationCanceledException && !end.IsCancellationRequested)
            {
                // Once: the player may go on for days without it.
                if (pause == NetworkPatience.k_shortestPause) log(LogKind.Plain, $"The online service can't be reached: {error.Message}");
            }
            catch (OperationCanceledException) { }
            // Not all at once, when many have lost it.
            if (!end.IsCancellationRequested) await Task.Delay(TimeSpan.FromSeconds(pause * (0.5 + Random.Shared.NextDouble())), CancellationToken.None);
        }
    }

    private async Task Connect(ClientWebSocket socket, CancellationToken end)
    {
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(end);
        patience.CancelAfter(s_patience);
        await socket.ConnectAsync(m_socket, s_web, patience.Token);
        string? date = socket.HttpResponseHeaders?.GetValueOrDefault("Date")?.FirstOrDefault();
        if (DateTimeOffset.TryParseExact(date, "r", CultureInfo.InvariantCulture, DateTimeStyles.None, out var time)) TimeTold?.Invoke(time);
    }

    private async Task Serve(ClientWebSocket socket, CancellationToken end)
    {
        using var broken = CancellationTokenSource.CreateLinkedTokenSource(end);
        var requests = Channel.CreateUnbounded<string>();
        m_requests = requests;
        ComeUp(end);
        var sending = SendAll(socket, requests.Reader, broken.Token);
        try { await ReceiveAll(socket, broken.Token); }
        finally
        {
            GoDown(end);
            await broken.CancelAsync();
            await sending.ContinueWith(_ => { }, TaskScheduler.Default);
        }
    }

    // If it was closed meanwhile, the game wants no line any more.
    private void ComeUp(CancellationToken end)
    {
        lock (m_changing)
            if (!end.IsCancellationRequested) m_line = ++m_lines;
    }

    private void GoDown(CancellationToken end)
    {
        lock (m_changing)
            if (!end.IsCancellationRequested) m_line = 0;
    }

    private static async Task SendAll(ClientWebSocket socket, ChannelReader<string> requests, CancellationToken end)
    {
        await foreach (string request in requests.ReadAllAsync(end))
            await socket.SendAsync(Encoding.UTF8.GetBytes(request), WebSocketMessageType.Text, endOfMessage: true, end);
    }

    private async Task ReceiveAll(ClientWebSocket socket, CancellationToken end)
    {
        var buffer = new byte[16 * 1024];
        using var message = new MemoryStream();
        bool hasComplained = false;
        int heard = 0;
        while (true)
        {
            var part = await socket.ReceiveAsync(buffer.AsMemory(), end);
            if (part.MessageType == WebSocketMessageType.Close) return;
            if (message.Length + part.Count > k_mostBytes) throw new IOException("A message is too long.");
            message.Write(buffer, 0, part.Count);
            if (!part.EndOfMessage) continue;
            try { await m_messages.Writer.WriteAsync(ServiceJson.Read(message.GetBuffer().AsMemory(0, (int)message.Length)), end); }
            catch (JsonException error)
            {
                if (!hasComplained) log(LogKind.Error, $"The online service has sent a message that can't be read: {error.Message}");
                hasComplained = true;
            }
            heard += (int)message.Length;
            await Task.Delay(heard / k_bytesPerMillisecond, end);
            heard %= k_bytesPerMillisecond;
            message.SetLength(0);
        }
    }
}
