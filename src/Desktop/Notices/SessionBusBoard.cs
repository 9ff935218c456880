/*
 * Shows notices by calling the desktop's notification service over the session bus. Find makes a
 * board only where the environment names a bus, and IsThere opens the connection and subscribes to
 * clicks. Show keeps the number that the service gives each notice in m_shown; OnClick looks there
 * before it calls m_comeBack, and TakeDown removes the number again.
 */
using System.Collections.Concurrent;
using Tmds.DBus.Protocol;

namespace BobbleRally.Desktop;

/// <summary>The notification service of Linux desktops (org.freedesktop.Notifications). A click on a notice brings the game back.</summary>
internal sealed class SessionBusBoard : INoticeBoard
{
    private const string k_service = "org.freedesktop.Notifications", k_path = "/org/freedesktop/Notifications";
    private const string k_click = "default";
    private const int k_asLongAsUsual = -1;

    private readonly DBusConnection m_bus;
    private readonly ConcurrentDictionary<uint, bool> m_shown = [];      // every program hears of every click
    private readonly Action m_comeBack;

    private SessionBusBoard(string address, Action comeBack)
    {
        m_bus = new(address);
        m_comeBack = comeBack;
    }

    /// <summary>None without a desktop, which names its bus to all that is started there.</summary>
    public static SessionBusBoard? Find(Action comeBack) =>
        Environment.GetEnvironmentVariable("DBUS_SESSION_BUS_ADDRESS") is { Length: > 0 } address ? new(address, comeBack) : null;

    // Some desktops start the service with its first notice.
    public async Task<bool> IsThere()
    {
        await m_bus.ConnectAsync();
        // The second list is asked for only when the service isn't running yet. If neither has it,
        // no signal is watched.
        if (!(await m_bus.ListServicesAsync()).Contains(k_service) && !(await m_bus.ListActivatableServicesAsync()).Contains(k_service)) return false;
        await m_bus.WatchSignalAsync<uint>(k_service, k_path, k_service, "ActionInvoked", ReadClick, OnClick, ObserverFlags.None);
        return true;
    }

    public async Task<uint> Show(string title, string text)
    {
        uint notice = await m_bus.CallMethodAsync(WriteNotice(title, text), static (message, _) => message.GetBodyReader().ReadUInt32());
        m_shown[notice] = true;
        return notice;
    }

    public Task TakeDown(uint notice)
    {
        // Forgotten before the call goes out, so a click that comes in while the notice is closing
        // no longer brings the game back.
        m_shown.TryRemove(notice, out _);
        return m_bus.CallMethodAsync(WriteEnd(notice));
    }

    public void Dispose() => m_bus.Dispose();

    /// <summary>
    /// The signal carries the notice's number and then the action's key. The key stays unread, as a
    /// notice offers only k_click.
    /// </summary>
    private static uint ReadClick(Message message, object? state) => message.GetBodyReader().ReadUInt32();

    private void OnClick(Notification<uint> click)
    {
        if (click.HasValue && m_shown.ContainsKey(click.Value)) m_comeBack();
    }

    private MessageBuffer WriteNotice(string title, string text)
    {
        using var writer = m_bus.GetMessageWriter();
        // The signature fixes type and order of the writes below: "susss" covers the first five,
        // "as" the actions, "a{sv}" the hints, "i" the timeout. Change one without the other, and
        // the service can't read the message.
        writer.WriteMethodCallHeader(k_service, k_path, k_service, "Notify", "susssasa{sv}i");
        writer.WriteString("Bobble Rally");
        writer.WriteUInt32(0);                      // takes no other one's place
        writer.WriteString("applications-games");
        writer.WriteString(title);
        writer.WriteString(text);
        // Actions are pairs of key and label; "default" is the key for a click on the notice
        // itself.
        writer.WriteArray(new string[] { k_click, title });
        writer.WriteDictionary(new Dictionary<string, VariantValue>());
        writer.WriteInt32(k_asLongAsUsual);
        return writer.CreateMessage();
    }

    private MessageBuffer WriteEnd(uint notice)
    {
        using var writer = m_bus.GetMessageWriter();
        writer.WriteMethodCallHeader(k_service, k_path, k_service, "CloseNotification", "u");
        writer.WriteUInt32(notice);
        return writer.CreateMessage();
    }
}
