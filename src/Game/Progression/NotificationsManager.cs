using Engine;

namespace BobbleRally;

/// <summary>
/// Reminds the player of a gift or a chest that becomes ready while the game is minimised. A player who is back sees it in the game, and a game
/// that has ended reminds of nothing.
/// </summary>
public sealed class NotificationsManager : Component
{
    public const string k_giftNotification = "GiftNotification", k_stuntNotification = "StuntNotification";

    private static BraskNotifications Notifications => BraskNotifications.Get;

    protected override void OnBackground()
    {
        Notifications.RemoveAllLocalNotifications();
        if (!World.IsInBackground || !Game.Settings.EnableNotifications) return;
        Remind(k_giftNotification, "GIFT_NOTIFICATION", Game.Player.GiftManager.SecondsUntilNextGift);
        if (Game.Player.StuntTracker is { IsLocked: true } chest) Remind(k_stuntNotification, "STUNT_NOTIFICATION", chest.SecondsUntilNextStuntChest);
    }

    protected override void OnQuit() => Notifications.RemoveAllLocalNotifications();

    // Never before it is ready: who comes at once and leaves again would be told twice.
    private static void Remind(string name, string text, double seconds)
    {
        if (seconds > 0) Notifications.AddLocalNotification(new(name, $"{text}_TITLE", $"{text}_BODY", (long)Math.Ceiling(seconds)));
    }
}
