namespace BobbleRally;

/// <summary>Shows advertisements on this machine, and reports to <see cref="BraskAds"/> what becomes of them, on the game's thread.</summary>
public interface IAdProviderStrategy
{
    /// <summary>An advertisement covers the game, or is about to.</summary>
    bool IsShowingAd { get; }

    void Initialize(BraskAds.Configuration configuration);

    /// <summary>Called when the game ends.</summary>
    void Shutdown();

    /// <summary>Answers Success when the advertisement is on its way to the screen, and otherwise why it isn't.</summary>
    BraskAds.ShowAdResult ShowAd(string placement, BraskAds.AdType type);
    BraskAds.ShowAdResult ShowAd(BraskAds.AdType type);

    bool IsAdTypeAvailable(BraskAds.AdType type);

    /// <summary>Loads an advertisement, to be shown later.</summary>
    void CacheAd(BraskAds.AdType type);

    void SetGDPRConsent(BraskAds.GDPRConsent consent);

    /// <summary>False when there was nothing to hide.</summary>
    bool HideAd(BraskAds.AdType type);

    void OnPauseChanged(bool isPaused);
}
