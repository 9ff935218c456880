namespace BobbleRally.Server;

/// <summary>
/// Where this service is, as far as it knows. It tells games that have come here from those that have called a false service, which passes everything on.
/// </summary>
internal sealed class Whereabouts(ILogger log)
{
    private static readonly object s_neighbour = new();

    private int m_hasWarned;

    /// <summary>To be called before the service takes a proxy's word for who calls.</summary>
    public static Task NoteNeighbour(HttpContext call, RequestDelegate next)
    {
        call.Items[s_neighbour] = call.Connection.RemotePort;
        return next(call);
    }

    /// <summary>
    /// Whether a game that has called this address may have come here with it. The header "Host" proves nothing, as a false service writes what it likes.
    /// The host needn't be compared, as a player has other keys for each. What remains is whether the line is a secure one, and the port.
    /// </summary>
    public bool Has(Uri place, HttpContext call)
    {
        // Not every proxy tells that players come to it on a secure line. But whoever answers there has a certificate for the host.
        if (place.Scheme == "wss") return true;
        if (call.Request.IsHttps) return false;
        int port = call.Connection.LocalPort;
        if (place.Port == port || HasProxy(call)) return true;
        if (Interlocked.Exchange(ref m_hasWarned, 1) == 0)
            log.LogWarning("A player who has called port {Called} was refused, as this is port {Port}: see \"Other ports\" in README.md", place.Port, port);
        return false;
    }

    /// <summary>One that is trusted, and has told who calls.</summary>
    private static bool HasProxy(HttpContext call) => call.Items[s_neighbour] is int port && port != call.Connection.RemotePort;
}
