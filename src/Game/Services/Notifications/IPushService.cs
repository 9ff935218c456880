namespace BobbleRally;

/// <summary>
/// The system's way to reach a game that isn't running. How each wish ended, it tells the manager with <c>OnDevice…</c>, on the game's thread.
/// Desktops have none.
/// </summary>
public interface IPushService
{
    void Register(PushNotificationManager manager);
    void Unregister(PushNotificationManager manager);
}
