namespace BobbleRally;

/// <summary>The way to those who show advertisements. They learn here what the player allows.</summary>
public sealed class BraskAds : BraskSingleton<BraskAds>
{
    public enum GDPRConsent { Unknown, NotNeeded, Pending, Given, NotGiven }

    private GDPRConsent m_consent;

    /// <summary>Nobody shows any on a desktop.</summary>
    public bool IsSupported { get; internal set; }

    /// <summary>An advertisement has been watched to its end: the reward's name and how much of it.</summary>
    public event Action<string, int>? IncentivePerformed;

    public void SetGDPRConsent(GDPRConsent consent) => m_consent = consent;

    public GDPRConsent GetGDPRConsent() => m_consent;

    /// <summary>For those who show them.</summary>
    internal void Reward(string reward, int quantity) => IncentivePerformed?.Invoke(reward, quantity);
}
