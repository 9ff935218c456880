namespace BobbleRally;

/// <summary>The way to those who show advertisements. They learn here what the player allows.</summary>
public sealed class BraskAds : BraskSingleton<BraskAds>
{
    public enum GDPRConsent { Unknown, NotNeeded, Pending, Given, NotGiven }

    private GDPRConsent m_consent;

    /// <summary>Nobody shows any on a desktop.</summary>
    public bool IsSupported => false;

    public void SetGDPRConsent(GDPRConsent consent) => m_consent = consent;

    public GDPRConsent GetGDPRConsent() => m_consent;
}
