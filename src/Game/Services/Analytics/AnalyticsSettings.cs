namespace BobbleRally;

/// <summary>Where the game may tell of itself: content/analytics.json. Without an address nothing leaves the machine.</summary>
public sealed record AnalyticsSettings
{
    /// <summary>"https://stats.example.org"; hits go to its path "/collect".</summary>
    public string WebAddress { get; set; } = "";
    public string WebPropertyId { get; set; } = "";
    public string WebAppName { get; set; } = "Bobble Rally";

    /// <summary>One player in this many is counted.</summary>
    public int WebSampleRate { get; set; } = 100;
    public string WebDefaultCategory { get; set; } = "Game";

    /// <summary>Takes the story of a run that has broken down, as text.</summary>
    public string CrashAddress { get; set; } = "";

    /// <summary>Events take values from live components, as content/BraskAnalytics_PayloadConfig.txt says.</summary>
    public bool UsesPayloads { get; init; }
}
