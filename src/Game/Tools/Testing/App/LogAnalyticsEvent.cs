namespace BobbleRally.Testing;

internal static class LogAnalyticsEvent
{
    public static void SendTestAnalyticsEvent() => LogEvent("TestEvent", "EventPropertyTest");

    /// <param name="properties">Keys and values in turn. A last key without a value is ignored.</param>
    public static void LogEvent(string name, params ReadOnlySpan<object?> properties)
    {
        var values = new Dictionary<string, string>();
        for (int i = 0; i + 1 < properties.Length; i += 2) values[$"{properties[i]}"] = $"{properties[i + 1]}";
        BraskAnalytics.Log(name, values);
        TestPage.Say($"Sent: {name}");
    }
}
