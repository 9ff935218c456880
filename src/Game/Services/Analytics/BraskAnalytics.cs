// What the game reports about how it is played, and to which services. Developers read it in a local file. Nothing leaves the machine unless the
// settings name an address, the player has agreed, and the player is no child.
//   BraskAnalytics.Events     the events that can be reported
//   BraskAnalytics.Web        sends screens and events to a web-analytics service
//   BraskAnalytics.Payloads   values that designers add to events
//   BraskAnalytics.Crashes    logs of runs that have crashed
//   BraskAnalytics.Remote     attributes from the service that retune the game
using Engine;

namespace BobbleRally;

public sealed partial class BraskAnalytics : BraskSingleton<BraskAnalytics>
{
    private const EAnalyticsProvider k_clients = EAnalyticsProvider.k_eAmplitude | EAnalyticsProvider.k_eFacebook | EAnalyticsProvider.k_eAppsFlyer;

    private static readonly Dictionary<string, string> s_nothing = [];

    private EAnalyticsProvider m_eProvidersStarted;
    private bool m_bAttributionInited, m_wantsSession;

    private IAnalyticsClients? Clients => World.Own<Providers>().Find<IAnalyticsClients>();
    private AnalyticsSettings Settings => World.Resources.Find<AnalyticsSettings>("analytics") ?? new();

    /// <see cref="InitAttribution"/> is never called for a child.
    private bool MayFollowPlayer => m_bAttributionInited && BraskAds.Get.GetGDPRConsent() == BraskAds.GDPRConsent.Given;

    private EAnalyticsProvider Active =>
        (Clients == null ? EAnalyticsProvider.k_eNone : k_clients) | (IsWebActive ? EAnalyticsProvider.k_eGoogle : EAnalyticsProvider.k_eNone);

    /// <summary>Some service would receive data about the player if the player agreed.</summary>
    public bool HasListeners => Active != EAnalyticsProvider.k_eNone || Settings.CrashAddress != "";

    /// <summary>Must not be called for children.</summary>
    public void InitAttribution()
    {
        if (!m_bAttributionInited) BraskCore.Log("BraskAnalytics: InitAttribution");
        m_bAttributionInited = true;
    }

    /// <summary>The session begins as soon as the player has agreed.</summary>
    public static void StartSession()
    {
        BraskCore.Log("BraskAnalytics: StartSession");
        if (!Get.m_wantsSession) Tell(k_sEventStartSession, s_nothing);
        Get.m_wantsSession = true;
        Get.StartSessions();
    }

    [ForPhones] public static void EndSession()
    {
        foreach (var client in Each(Get.m_eProvidersStarted & k_clients)) Get.Clients?.EndSession(client);
        Get.m_eProvidersStarted = EAnalyticsProvider.k_eNone;
        Get.m_wantsSession = false;
    }

    [ForPhones] public static bool IsSessionStarted(EAnalyticsProvider eProviders) => (eProviders & Get.Active & ~Get.m_eProvidersStarted) == 0;

    /// <summary>Those of the given providers that may receive data about this player now.</summary>
    public static EAnalyticsProvider GetEventProviders(EAnalyticsProvider eProviders)
    {
        if (!Exists || !Get.MayFollowPlayer) return EAnalyticsProvider.k_eNone;
        Get.StartSessions();
        return (eProviders == EAnalyticsProvider.k_eNone ? EAnalyticsProvider.k_eAll : eProviders) & Get.Active & Get.m_eProvidersStarted;
    }

    protected override void OnCreated()
    {
        LoadPayloadConfig();
        SetUpWeb();
        GSLoadLocalGameConfig();
        Run(GSWaitForLogin());
    }

    protected override void OnBackground()
    {
        if (!World.IsInBackground && m_wantsSession) Send(k_sEventResumeSession, s_nothing, EAnalyticsProvider.k_eNone);
    }

    protected override void OnQuit() => BraskCore.Log("BraskAnalytics - Application quit.");

    private static IEnumerable<EAnalyticsProvider> Each(EAnalyticsProvider providers) =>
        Enum.GetValues<EAnalyticsProvider>().Distinct().Where(one => int.IsPow2((int)one) && providers.HasFlag(one));

    private static bool Has(EAnalyticsProvider eProviders, EAnalyticsProvider wanted) => (GetEventProviders(eProviders) & wanted) != 0;

    // The player may agree at any time, so every method that sends something calls this first.
    private void StartSessions()
    {
        if (!m_wantsSession || !MayFollowPlayer) return;
        SendLastStory();
        var fresh = Active & ~m_eProvidersStarted;
        m_eProvidersStarted |= fresh;
        foreach (var client in Each(fresh & k_clients)) Clients!.StartSession(client);
        if ((fresh & EAnalyticsProvider.k_eAmplitude) != 0) Clients!.Log(EAnalyticsProvider.k_eAmplitude, k_sEventStartSession, s_nothing);
        if ((fresh & EAnalyticsProvider.k_eFacebook) != 0) Clients!.Log(EAnalyticsProvider.k_eFacebook, "fb_mobile_activate_app", s_nothing);
    }

    // Some events happen before this singleton exists.
    private static void Tell(string sEventName, IReadOnlyDictionary<string, string> parameters)
    {
        World.Current.Own<Providers>().Find<IEventSink>()?.Write(sEventName, parameters);
        LogToCrashlytics($"Event: {sEventName}");
    }
}
