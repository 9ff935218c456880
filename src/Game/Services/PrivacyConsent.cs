using Engine;

namespace BobbleRally;

/// <summary>
/// Whether the player agrees to analytics and personalised advertisements. Newcomers aren't asked yet, and children
/// never. The answer is saved for this machine.
/// </summary>
public sealed class PrivacyConsent : Component
{
    private const string k_sNumSessionsKey = "AdSessions", k_answerKey = "Consent";

    private int m_numSessions;

    /// <summary>The player should be asked now.</summary>
    public static event Action? AskForConsent
    {
        add => World.Current.Own<Listeners>().AskForConsent += value;
        remove => World.Current.Own<Listeners>().AskForConsent -= value;
    }

    /// <summary>The player's age; below 0 while it is unknown.</summary>
    public int CoppaAge { get; set; } = 13;

    /// <summary>The highest age of a child.</summary>
    public int CoppaMaxChildAge { get; set; } = 13;

    /// <summary>The question comes in this session at the earliest.</summary>
    public int ConsentSessions { get; set; } = 2;

    public bool IsChild => CoppaAge >= 0 && CoppaAge <= CoppaMaxChildAge;

    public bool CanAskForConsent => !IsChild && m_numSessions >= ConsentSessions;

    /// <summary>Some service would receive data about the player. Otherwise there is no need to ask.</summary>
    public static bool Matters => BraskAds.Get.IsSupported || BraskAnalytics.Get.HasListeners;

    public static bool HasAnswer => World.Current.Preferences.Has(k_answerKey);

    /// <summary>Without an answer, the player hasn't agreed.</summary>
    public static bool IsGiven => World.Current.Preferences.GetInt(k_answerKey) == 1;

    public static void HasGivenConsent() => Answer(isGiven: true);

    public static void HasNotGivenConsent() => Answer(isGiven: false);

    /// <summary>Passes on the answer that was saved on this machine.</summary>
    public static void Restore() => BraskAds.Get.SetGDPRConsent(IsGiven ? BraskAds.GDPRConsent.Given : BraskAds.GDPRConsent.NotGiven);

    protected override void OnCreated()
    {
        m_numSessions = BraskPlayerPrefs.GetInt(k_sNumSessionsKey, 0) + 1;
        BraskPlayerPrefs.SetInt(k_sNumSessionsKey, m_numSessions);
        if (CanAskForConsent) World.Own<Listeners>().AskForConsent?.Invoke();
    }

    private static void Answer(bool isGiven)
    {
        World.Current.Preferences.SetInt(k_answerKey, isGiven ? 1 : 0);
        Restore();
    }

    private sealed class Listeners
    {
        public Action? AskForConsent { get; set; }
    }
}
