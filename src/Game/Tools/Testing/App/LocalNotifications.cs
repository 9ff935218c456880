/*
 * Tests a local notification in two steps: the button only arms it, and moving the game to the
 * background schedules it. OnBackground handles both directions, so coming back restores the
 * button's caption. Notifications that arrive while the screen is enabled are written to the test
 * page.
 */
using Engine;

namespace BobbleRally.Testing;

/// <summary>Schedules a notification, which appears a second after the window was minimised.</summary>
internal sealed class LocalNotifications : TestAppScreen
{
    private const string k_defaultButtonText = "Local notification", k_backgroundAppButtonText = "Background the app";

    private Label m_buttonText = null!;
    private bool m_allowNotification;

    protected override void OnCreated()
    {
        BraskNotifications.Create();
        var button = TestParts.Press(k_backgroundAppButtonText, ShowLocalNotification, k_defaultButtonText);
        Show(TestParts.Row(button));
        m_buttonText = button.Owner.Require<ButtonLook>().Caption!;
        m_buttonText.Text = k_defaultButtonText;
    }

    protected override void OnEnabled() => BraskNotifications.Get.NotificationReceived += OnNotificationReceived;

    protected override void OnDisabled()
    {
        // The service may already be gone when the screen is disabled, for example as the game
        // closes, so it is checked before Get.
        if (BraskNotifications.Exists) BraskNotifications.Get.NotificationReceived -= OnNotificationReceived;
    }

    protected override void OnBackground()
    {
        if (!World.IsInBackground) m_buttonText.Text = k_defaultButtonText;
        else if (m_allowNotification) BraskNotifications.Get.AddLocalNotification("BraskPlatformTest", "Title", "Body", nFireSecondsFromNow: 1);
        // Cleared on each change, so one press schedules at most one notification.
        m_allowNotification = false;
    }

    private void ShowLocalNotification()
    {
        m_allowNotification = true;
        m_buttonText.Text = k_backgroundAppButtonText;
    }

    private static void OnNotificationReceived(IReadOnlyDictionary<string, string> parameters) =>
        TestPage.Say($"Notification received: {string.Join(", ", parameters)}");
}
