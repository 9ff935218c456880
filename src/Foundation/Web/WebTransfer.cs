namespace BobbleRally;

/// <summary>One file on its way here or there.</summary>
public sealed class WebTransfer : Engine.Wait, IDisposable
{
    private readonly CancellationTokenSource m_end = new();
    private readonly Task<byte[]> m_transfer;

    internal WebTransfer(HttpRequestMessage request, Lazy<HttpClient> client, int mostBytes, TimeSpan patience)
    {
        m_end.CancelAfter(patience);
        var end = m_end.Token;
        // The first one readies a good part of the library, which a frame hasn't the time for.
        m_transfer = Task.Run(() => Transfer(request, client.Value, mostBytes, end), end);
    }

    private WebTransfer(string error) => m_transfer = Task.FromException<byte[]>(new HttpRequestException(error));

    public override bool IsOver => m_transfer.IsCompleted;

    /// <summary>What went wrong; none when all went well, or while it still runs.</summary>
    public string? Error => m_transfer switch
    {
        { IsCanceled: true } => "It took too long.",
        { IsFaulted: true } => m_transfer.Exception!.InnerException!.Message,
        _ => null,
    };

    /// <summary>What came back; nothing while it runs, or when it has failed.</summary>
    public byte[] Bytes => m_transfer.IsCompletedSuccessfully ? m_transfer.Result : [];

    /// <summary>Ends the transfer when its owner has no use for it any more.</summary>
    public void Dispose() => m_end.Cancel();

    internal static WebTransfer Failed(string error) => new(error);

    private static async Task<byte[]> Transfer(HttpRequestMessage request, HttpClient client, int mostBytes, CancellationToken end)
    {
        using var sent = request;
        using var response = await client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, end);
        if (!response.IsSuccessStatusCode) throw new HttpRequestException($"{(int)response.StatusCode} {response.ReasonPhrase}");
        return await Read(response.Content, mostBytes, end);
    }

    private static async Task<byte[]> Read(HttpContent content, int mostBytes, CancellationToken end)
    {
        await using var stream = await content.ReadAsStreamAsync(end);
        using var bytes = new MemoryStream();
        var buffer = new byte[16 * 1024];
        for (int count; (count = await stream.ReadAsync(buffer, end)) > 0;)
        {
            if (bytes.Length + count > mostBytes) throw new HttpRequestException($"It is longer than {mostBytes} bytes.");
            bytes.Write(buffer, 0, count);
        }
        return bytes.ToArray();
    }
}
