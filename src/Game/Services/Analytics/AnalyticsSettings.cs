namespace BobbleRally;

/// <summary>Where the game may send its analytics (content/analytics.json). Without an address nothing leaves the machine.</summary>
public sealed record AnalyticsSettings
{
    /// <summary>Such as "https://stats.example.org"; hits go to its path "/collect".</summary>
    public string WebAddress { get; set; } = "";
    public string WebPropertyId { get; set; } = "";
    public string WebAppName { get; set; } = "Bobble Rally";

    /// <summary>One player in this many is counted.</summary>
    public int WebSampleRate { get; set; } = 100;
    public string WebDefaultCategory { get; set; } = "Game";

    /// <summary>Receives the log of a run that has crashed, as text.</summary>
    public string CrashAddress { get; set; } = "";

    /// <summary>Designers may add values of live components to events; content/BraskAnalytics_PayloadConfig.txt lists them.</summary>
    public bool UsesPayloads { get; init; }
}
