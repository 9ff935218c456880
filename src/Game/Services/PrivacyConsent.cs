using Engine;

namespace BobbleRally;

/// <summary>Asks for consent to personal advertisements, but no child, and nobody who has only just arrived.</summary>
public sealed class PrivacyConsent : Component
{
    private const string k_sNumSessionsKey = "AdSessions";

    private int m_numSessions;

    /// <summary>Time to ask the player.</summary>
    public static event Action? AskForConsent
    {
        add => World.Current.Own<Listeners>().AskForConsent += value;
        remove => World.Current.Own<Listeners>().AskForConsent -= value;
    }

    /// <summary>The player's; below 0 when nobody has asked.</summary>
    public int CoppaAge { get; set; } = 13;

    /// <summary>The highest age of a child.</summary>
    public int CoppaMaxChildAge { get; set; } = 13;

    /// <summary>The first session in which the question may come.</summary>
    public int ConsentSessions { get; set; } = 2;

    public bool IsChild => CoppaAge >= 0 && CoppaAge <= CoppaMaxChildAge;

    public bool CanAskForConsent => !IsChild && m_numSessions >= ConsentSessions;

    public static void HasGivenConsent() => BraskAds.Get.SetGDPRConsent(BraskAds.GDPRConsent.Given);

    public static void HasNotGivenConsent() => BraskAds.Get.SetGDPRConsent(BraskAds.GDPRConsent.NotGiven);

    protected override void OnCreated()
    {
        m_numSessions = BraskPlayerPrefs.GetInt(k_sNumSessionsKey, 0) + 1;
        BraskPlayerPrefs.SetInt(k_sNumSessionsKey, m_numSessions);
        if (CanAskForConsent) World.Own<Listeners>().AskForConsent?.Invoke();
    }

    private sealed class Listeners
    {
        public Action? AskForConsent { get; set; }
    }
}
