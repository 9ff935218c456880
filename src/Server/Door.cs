/*
 * Wraps Kestrel's socket transport, so that a connection is counted before the server reads
 * anything from it. BindAsync gives out a Listener, whose AcceptAsync puts each new connection to
 * Enter. That wants a free place in the whole process first, then one from the Neighbourhood for
 * the address. An accepted connection gives both back when it closes.
 */
using System.Net;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using SocketOptions = Microsoft.Extensions.Options.Options;

namespace BobbleRally.Server;

/// <summary>
/// Lets connections in, and counts them right there: one that says nothing takes a place, too. Each is an open file, and a process that has
/// none left ends.
/// </summary>
internal sealed class Door(Neighbourhood neighbourhood, Figures figures, ILoggerFactory log) : IConnectionListenerFactory
{
    private const int k_most = 20_000;

    // For the database, ghosts on their way, and connections that are being turned away.
    private const int k_filesForOthers = 500;

    /// <summary>Connections at a time.</summary>
    public static int Places { get; } = CountPlaces(CountFiles());

    private readonly SocketTransportFactory m_sockets = new(SocketOptions.Create(new SocketTransportOptions()), log);

    public async ValueTask<IConnectionListener> BindAsync(EndPoint endpoint, CancellationToken cancellationToken = default) =>
        new Listener(await m_sockets.BindAsync(endpoint, cancellationToken), this);

    /// <summary>
    /// At most half of the files are kept for others, so that a low limit still leaves places: 600
    /// files give 300, 1,024 give 524, and 65,536 give k_most.
    /// </summary>
    private static int CountPlaces(int files) => Math.Min(k_most, files - Math.Min(k_filesForOthers, files / 2));

    private static int CountFiles()
    {
        const string Limits = "/proc/self/limits", Name = "Max open files";
        const int Otherwise = 10_000;       // what macOS allows at least
        string? line = File.Exists(Limits) ? File.ReadLines(Limits).FirstOrDefault(static line => line.StartsWith(Name, StringComparison.Ordinal)) : null;
        // The first word behind the name is the soft limit, the one that holds for the process.
        // Without the file or the line, or with "unlimited" there, parsing fails and Otherwise
        // counts.
        return int.TryParse(line?[Name.Length..].Split(' ', StringSplitOptions.RemoveEmptyEntries)[0], out int files) ? files : Otherwise;
    }

    private bool Enter(ConnectionContext connection)
    {
        if (figures.Connections >= Places)
        {
            figures.Refuse();
            return false;
        }
        var place = neighbourhood.Connect(((IPEndPoint)connection.RemoteEndPoint!).Address);
        if (!place.IsAcquired) return false;
        figures.Enter();
        // Registered only for connections that were let in, so that Leave matches an Enter and the
        // address gets its place back.
        connection.ConnectionClosed.Register(() =>
        {
            figures.Leave();
            place.Dispose();
        });
        return true;
    }

    private sealed class Listener(IConnectionListener sockets, Door door) : IConnectionListener
    {
        public EndPoint EndPoint => sockets.EndPoint;

        public async ValueTask<ConnectionContext?> AcceptAsync(CancellationToken cancellationToken = default)
        {
            // Null tells Kestrel that the listener has ended, so a refused connection is dropped
            // here and the loop waits for the next one.
            while (await sockets.AcceptAsync(cancellationToken) is { } connection)
            {
                if (door.Enter(connection)) return connection;
                connection.Abort(new ConnectionAbortedException("There are too many connections."));
                await connection.DisposeAsync();
            }
            return null;
        }

        public ValueTask UnbindAsync(CancellationToken cancellationToken = default) => sockets.UnbindAsync(cancellationToken);

        public ValueTask DisposeAsync() => sockets.DisposeAsync();
    }
}
