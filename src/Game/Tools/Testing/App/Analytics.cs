using Engine;

namespace BobbleRally.Testing;

/// <summary>Sends events, and tells what the player is; the remote attributes open over it.</summary>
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
        m_remoteConfig.Owner.SetActive(false);
    }
}

internal static class LogAnalyticsEvent
{
    public static void SendTestAnalyticsEvent() => LogEvent("TestEvent", "EventPropertyTest");

    /// <param name="properties">Each key with its value after it. A last key without one is left out.</param>
    public static void LogEvent(string name, params ReadOnlySpan<object?> properties)
    {
        var values = new Dictionary<string, string>();
        for (int i = 0; i + 1 < properties.Length; i += 2) values[$"{properties[i]}"] = $"{properties[i + 1]}";
        BraskAnalytics.Log(name, values);
        TestPage.Say($"Sent: {name}");
    }
}

/// <summary>Tells one thing of the player to whoever keeps a picture of each.</summary>
internal sealed class LogUserProperty : Component
{
    private TextField m_userPropertyName = null!, m_userPropertyValue = null!;

    protected override void OnCreated() => TestParts.Row(
        m_userPropertyName = TestParts.Field("User property name", "Property"), m_userPropertyValue = TestParts.Field("User property value", "Value"),
        TestParts.Press("LogUserProperty", OnLogUserPropertyPressed)).In(this).Fill();

    private void OnLogUserPropertyPressed()
    {
        BraskAnalytics.LogUserUpdate(new Dictionary<string, string> { [m_userPropertyName.Text] = m_userPropertyValue.Text });
        TestPage.Say($"Told of the player: {m_userPropertyName.Text} = {m_userPropertyValue.Text}");
    }
}
