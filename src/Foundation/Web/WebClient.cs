using Engine;

namespace BobbleRally;

/// <summary>
/// Files and other bytes over HTTP. A transfer runs on other threads, and its owner looks in each frame whether it is over.
/// </summary>
public static class WebClient
{
    public const int k_mostBytes = 4 << 20;

    public static WebTransfer Get(string address, IReadOnlyDictionary<string, string>? headers = null, int mostBytes = k_mostBytes) =>
        Send(HttpMethod.Get, address, null, headers, mostBytes);

    public static WebTransfer Post(string address, byte[] body, IReadOnlyDictionary<string, string>? headers = null, int mostBytes = k_mostBytes) =>
        Send(HttpMethod.Post, address, new ByteArrayContent(body), headers, mostBytes);

    /// <summary>As a form in which a file has been chosen.</summary>
    public static WebTransfer PostFile(string address, string field, byte[] file) =>
        Send(HttpMethod.Post, address, new MultipartFormDataContent { { new ByteArrayContent(file), field, field } }, null, k_mostBytes);

    private static WebTransfer Send(HttpMethod method, string address, HttpContent? body, IReadOnlyDictionary<string, string>? headers, int mostBytes)
    {
        // Only these two: an address from outside must never lead to a file.
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https"))
            return WebTransfer.Failed($"\"{address}\" is no web address.");
        var request = new HttpRequestMessage(method, uri) { Content = body };
        foreach (var (name, value) in headers ?? new Dictionary<string, string>()) AddHeader(request, name, value);
        var access = World.Current.Own<Access>();
        return new WebTransfer(request, access.Client, mostBytes, access.Patience);
    }

    private static void AddHeader(HttpRequestMessage request, string name, string value)
    {
        if (request.Headers.TryAddWithoutValidation(name, value) || request.Content == null) return;
        request.Content.Headers.Remove(name);
        request.Content.Headers.TryAddWithoutValidation(name, value);
    }

    /// <summary>How this game reaches the web. The program that starts it may put something of its own in between.</summary>
    public sealed class Access
    {
        private readonly Lazy<HttpClient> m_client;

        public Access() => m_client = new(() => new HttpClient(Handler ?? MakeHandler()) { Timeout = Timeout.InfiniteTimeSpan });

        public HttpMessageHandler? Handler { get; set; }

        /// <summary>For a whole transfer. What takes longer is given up.</summary>
        public TimeSpan Patience { get; set; } = TimeSpan.FromSeconds(NetworkPatience.k_file);

        internal Lazy<HttpClient> Client => m_client;

        /// <summary>Goes nowhere but to the address. A reply that leads elsewhere could lead to any machine in the player's own network.</summary>
        public static SocketsHttpHandler MakeHandler() => new() { AllowAutoRedirect = false };
    }
}
