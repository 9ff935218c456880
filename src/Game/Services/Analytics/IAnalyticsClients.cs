namespace BobbleRally;

/// <summary>
/// The client libraries for product analytics, the social network and attribution. They receive data only about
/// players who aren't children and have agreed.
/// </summary>
public interface IAnalyticsClients
{
    void StartSession(EAnalyticsProvider provider);

    void EndSession(EAnalyticsProvider provider);

    void Log(EAnalyticsProvider provider, string sEventName, IReadOnlyDictionary<string, string> parameters);

    /// <summary>Stores these properties in the player's profile at the product analytics.</summary>
    void SetUserProperties(IReadOnlyDictionary<string, string> parameters);

    void SetUserId(string userID);

    void LogRevenue(double dRevenue);
}
