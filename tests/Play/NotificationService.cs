/*
 * Starts a session bus of its own and takes the name of the desktop's notification service on it,
 * so that a program that is given Address sends its notifications here. All of that is done when
 * the constructor returns. From then on calls come in through HandleMethodAsync, which numbers
 * each notification, adds a line to Heard and replies. Heard is a concurrent queue, so a test can
 * read it while calls arrive.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using Tmds.DBus.Protocol;

namespace BobbleRally.Play;

/// <summary>A replacement for the desktop's notification service, on a session bus of its own. It remembers all notifications.</summary>
internal sealed class NotificationService : IPathMethodHandler, IDisposable
{
    private const string k_name = "org.freedesktop.Notifications";

    private readonly Process m_daemon;
    private readonly DBusConnection m_connection;
    private uint m_lastNotice;

    public NotificationService()
    {
        // With --nofork this process is the daemon itself, so Dispose can kill it. It prints its
        // address as a line, and reading that also waits until there is one.
        m_daemon = Process.Start(new ProcessStartInfo("dbus-daemon", "--session --nofork --print-address") { RedirectStandardOutput = true })!;
        Address = m_daemon.StandardOutput.ReadLine()!;
        m_connection = new DBusConnection(Address);
        m_connection.ConnectAsync().AsTask().Wait();
        // The handler comes before the name: whoever finds the name on the bus gets an answer.
        m_connection.AddMethodHandler(this);
        m_connection.RequestNameAsync(k_name, RequestNameOptions.None).Wait();
    }

    /// <summary>The value for DBUS_SESSION_BUS_ADDRESS.</summary>
    public string Address { get; }

    /// <summary>The notifications and their ends, such as "1 A gift! There's …" and "1 closed".</summary>
    public ConcurrentQueue<string> Heard { get; } = new();

    public string Path => "/org/freedesktop/Notifications";

    public bool HandlesChildPaths => false;

    public ValueTask HandleMethodAsync(MethodContext context)
    {
        var reader = context.Request.GetBodyReader();
        if (context.Request.MemberAsString == "Notify")
        {
            // The reader only goes forward, so the three arguments before title and text have to
            // be read, too.
            reader.ReadString();
            reader.ReadUInt32();
            reader.ReadString();
            // Counts before use, so the first notification is 1. The reply carries the same
            // number, by which the sender closes it later.
            Heard.Enqueue($"{++m_lastNotice} {reader.ReadString()} {reader.ReadString()}");
            using var writer = context.CreateReplyWriter("u");
            writer.WriteUInt32(m_lastNotice);
            context.Reply(writer.CreateMessage());
        }
        else if (context.Request.MemberAsString == "CloseNotification")
        {
            Heard.Enqueue($"{reader.ReadUInt32()} closed");
            using var writer = context.CreateReplyWriter(null);
            context.Reply(writer.CreateMessage());
        }
        return ValueTask.CompletedTask;
    }

    public void Dispose()
    {
        m_connection.Dispose();
        m_daemon.Kill();
        m_daemon.WaitForExit();
        m_daemon.Dispose();
    }
}
