namespace BobbleRally;

/// <summary>What game and service tell each other when the player comes, and what the home screen shows.</summary>
public static class VisitField
{
    // The game describes itself.
    public const string k_clientInformation = "clientInformation";
    public const string k_version = "version";
    public const string k_utcTime = "utcTime";
    public const string k_localTime = "localTime";
    public const string k_platform = "platform";
    public const string k_languageCode = "languageCode";

    /// <summary>Advertisers know the machine by it.</summary>
    public const string k_advertisingId = "ADID";

    /// <summary>The service still understands this version of the game.</summary>
    public const string k_validClientVersion = "validClientVersion";
    public const string k_serverVersion = "serverVersion";
    public const string k_serverTime = "serverTime";

    /// <summary>Campaigns for other games that run now.</summary>
    public const string k_events = "events";

    // The home screen's two parts.
    public const string k_dailyChallenge = "dailyChallenge";
    public const string k_multiPlayer = "multiPlayer";
}
