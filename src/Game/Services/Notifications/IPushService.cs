namespace BobbleRally;

/// <summary>
/// The system's way to deliver messages while the game is closed. It reports the result of each call to the manager's <c>OnDevice…</c> methods, on
/// the game's thread. Desktops have none.
/// </summary>
public interface IPushService
{
    void Register(PushNotificationManager manager);
    void Unregister(PushNotificationManager manager);
}
