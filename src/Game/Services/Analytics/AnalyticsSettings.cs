namespace BobbleRally;

/// <summary>Where the game may tell of itself: content/analytics.json. Without an address nothing leaves the machine.</summary>
public sealed record AnalyticsSettings
{
    /// <summary>"https://stats.example.org"; hits go to its path "/collect".</summary>
    public string WebAddress { get; init; } = "";
    public string WebPropertyId { get; init; } = "";
    public string WebAppName { get; init; } = "Bobble Rally";

    /// <summary>One player in this many is counted.</summary>
    public int WebSampleRate { get; init; } = 100;
    public string WebDefaultCategory { get; init; } = "Game";

    /// <summary>Takes the story of a run that has broken down, as text.</summary>
    public string CrashAddress { get; init; } = "";

    /// <summary>Events take values from live components, as content/BraskAnalytics_PayloadConfig.txt says.</summary>
    public bool UsesPayloads { get; init; }
}
