namespace BobbleRally;

/// <summary>
/// Whoever shows advertisements on this machine. What becomes of them it tells <see cref="BraskAds"/>, on the game's own thread.
/// </summary>
public interface IAdProviderStrategy
{
    /// <summary>One that was asked for is on the screen.</summary>
    bool IsShowingAd { get; }

    void Initialize(BraskAds.Configuration configuration);

    /// <summary>The game ends.</summary>
    void Shutdown();

    /// <summary>It is on its way to the screen, or the answer says why not.</summary>
    BraskAds.ShowAdResult ShowAd(string placement, BraskAds.AdType type);
    BraskAds.ShowAdResult ShowAd(BraskAds.AdType type);

    bool IsAdTypeAvailable(BraskAds.AdType type);

    /// <summary>Loads one, to be shown later.</summary>
    void CacheAd(BraskAds.AdType type);

    void SetGDPRConsent(BraskAds.GDPRConsent consent);

    /// <summary>True when something was hidden.</summary>
    bool HideAd(BraskAds.AdType type);

    void OnPauseChanged(bool isPaused);
}
