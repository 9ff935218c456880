// Reports how the game is played. It listens to what happens in the game and turns that into events, each with a name and a payload.
// BraskAnalytics decides where they go; on a player's machine they go nowhere, unless its settings name an address and the player has agreed.
//   AnalyticsCollector.News        which events of the game are reported, and how
//   AnalyticsCollector.Tutorial    a new player's first steps
//   AnalyticsCollector.Races       from the start to the results
//   AnalyticsCollector.Economy     what the player earns, buys and unlocks
//   AnalyticsCollector.Social      log-ins and friends in social networks
//   AnalyticsCollector.Store       what is offered and bought for real money
//   AnalyticsCollector.Adverts     advertisements that the player watches
//   AnalyticsCollector.Daily       races of the day
//   AnalyticsCollector.Duels       races against other players
//   AnalyticsCollector.Promotion   other games that were shown to the player
//   AnalyticsCollector.Debug       for developers
namespace BobbleRally;

public sealed partial class AnalyticsCollector : BraskSingleton<AnalyticsCollector>
{
    private readonly List<RouterSubscription> m_subs = [];

    public int NumSessions => Usage.NumSessions;
    public int NumStoreViews => Usage.NumStoreViews;
    public int NumPurchasesStarted => Usage.NumPurchasesStarted;
    public int RunsComplete => Usage.RunsComplete;
    public int RunsToday => Usage.RunsToday;
    public int RunsThisSession => Usage.RunsThisSession;
    public float DaysSinceFirstBoot => Usage.DaysSinceFirstBoot;

    /// <summary>In seconds.</summary>
    public float TotalGameTime => (float)Usage.TotalGameTime;

    private static UsageCounters Usage => UsageCounters.Get;

    /// <summary>The values with which most events begin.</summary>
    private static Payload Basic => new Payload().AddBasicPayload();

    public void Status() => Log("Status", Basic.AddStatusPayload());

    /// <summary>Sends the player's present properties, for services that store a profile of each player.</summary>
    public void UserUpdateEvent() => BraskAnalytics.LogUserUpdate(Basic.AddUserUpdatePayload());

    protected override void OnCreated()
    {
        m_subs.Add(EventRouter.Global.Subscribe(Hear, typeof(GameEventCode)));
        BraskSocial.NetworkLogInSuccess += OnSocialNetworkLogInSuccess;
    }

    protected override void OnStarted()
    {
        DebugPanel.RegisterSection("Analytics", 100, RenderDebugPanel);
        UserUpdateEvent();
    }

    protected override void OnQuit() => TellRace(null);

    protected override void OnDestroyed()
    {
        foreach (var subscription in m_subs) subscription.Dispose();
        m_subs.Clear();
    }

    private static void Log(string name, Payload payload) => BraskAnalytics.LogWithPayload(name, payload);
}
