// Tells whoever runs the game how it is played. Nobody calls it: it listens to what happens, and makes of it events with a name and
// values. They stay on this machine.
//   AnalyticsCollector.News      what it hears, and which event that is
//   AnalyticsCollector.Tutorial  a new player's first steps
//   AnalyticsCollector.Races     from the start to the results
//   AnalyticsCollector.Economy   what is earned, bought and opened
//   AnalyticsCollector.Social    who comes with friends
//   AnalyticsCollector.Promotion other games that the player has heard of
using System.Globalization;

namespace BobbleRally;

public sealed partial class AnalyticsCollector : BraskSingleton<AnalyticsCollector>
{
    private readonly List<RouterSubscription> m_subs = [];

    /// <summary>Every event with its values, in their order.</summary>
    public event Action<string, IReadOnlyDictionary<string, string>>? Logged;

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

    public void Status() => Log("Status");

    protected override void OnCreated()
    {
        m_subs.Add(EventRouter.Global.Subscribe(Hear, typeof(GameEventCode)));
        BraskSocial.NetworkLogInSuccess += OnSocialNetworkLogInSuccess;
    }

    protected override void OnQuit() => TellRace(null);

    protected override void OnDestroyed()
    {
        foreach (var subscription in m_subs) subscription.Dispose();
        m_subs.Clear();
    }

    private void Log(string name, params ReadOnlySpan<(string Key, object Value)> values)
    {
        var payload = new OrderedDictionary<string, string>();
        foreach (var (key, value) in values) payload.Add(key, Convert.ToString(value, CultureInfo.InvariantCulture)!);
        BraskAnalytics.Log(name, payload);
        Logged?.Invoke(name, payload);
    }
}
