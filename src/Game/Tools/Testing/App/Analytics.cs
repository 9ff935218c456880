/*
 * Offers a test event, a form for a player property and a panel for remote attributes that a
 * button shows or hides. OnCreated builds the rows, and OnStarted opens the analytics session.
 */
using Engine;

namespace BobbleRally.Testing;

/// <summary>Sends analytics events and properties of the player, and shows the remote attributes.</summary>
internal sealed class Analytics : TestAppScreen
{
    private RemoteConfig m_remoteConfig = null!;

    protected override void OnCreated() => Show(
        TestParts.Row(TestParts.Press("SendTestAnalyticsEvent", LogAnalyticsEvent.SendTestAnalyticsEvent)),
        Interface.New<LogUserProperty>("User property").Size(0, 48),
        TestParts.Row(TestParts.Press("Remote config", () => m_remoteConfig.Owner.SetActive(!m_remoteConfig.Owner.IsSwitchedOn))),
        m_remoteConfig = Interface.New<RemoteConfig>("RemoteConfig").Size(0, 110));

    protected override void OnStarted()
    {
        BraskAnalytics.Create();
        BraskAnalytics.StartSession();
        // Hidden at the start, so the first press of the button shows it.
        m_remoteConfig.Owner.SetActive(false);
    }
}
