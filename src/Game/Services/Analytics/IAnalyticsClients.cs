namespace BobbleRally;

/// <summary>
/// The client libraries of services that follow players: product analytics, the social network and attribution. They hear only of
/// players who are grown up and have agreed.
/// </summary>
public interface IAnalyticsClients
{
    void StartSession(EAnalyticsProvider provider);

    void EndSession(EAnalyticsProvider provider);

    void Log(EAnalyticsProvider provider, string sEventName, IReadOnlyDictionary<string, string> parameters);

    /// <summary>Product analytics keeps a picture of each player.</summary>
    void SetUserProperties(IReadOnlyDictionary<string, string> parameters);

    void SetUserId(string userID);

    void LogRevenue(double dRevenue);
}
