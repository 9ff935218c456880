// Tells whoever runs the game how it is played. Nobody calls it: it listens to what happens, and makes of it events with a name and a
// payload. Where they go is the business of BraskAnalytics; on a player's machine that is nowhere, unless its settings name an address and
// the player has agreed.
//   AnalyticsCollector.News        what it hears, and which event that is
//   AnalyticsCollector.Tutorial    a new player's first steps
//   AnalyticsCollector.Races       from the start to the results
//   AnalyticsCollector.Economy     what is earned, bought and opened
//   AnalyticsCollector.Social      who comes with friends
//   AnalyticsCollector.Store       what is offered and bought for real money
//   AnalyticsCollector.Adverts     what is watched
//   AnalyticsCollector.Daily       races of the day
//   AnalyticsCollector.Duels       races against others
//   AnalyticsCollector.Promotion   other games that the player has heard of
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

    /// <summary>Where most events begin.</summary>
    private static Payload Basic => new Payload().AddBasicPayload();

    public void Status() => Log("Status", Basic.AddStatusPayload());

    /// <summary>Who the player has become, for services that keep a picture of each.</summary>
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
