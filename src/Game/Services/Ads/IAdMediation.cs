namespace BobbleRally;

/// <summary>A network of advertisements: it loads them, shows them over the game, and pays rewards. Its events come on the game's thread.</summary>
public interface IAdMediation
{
    event Action<BraskAds.AdType>? Opened;
    event Action<BraskAds.AdType>? Closed;
    event Action<BraskAds.AdType, bool>? AvailabilityChanged;

    /// <summary>
    /// The player has watched to the end. Most networks report this while the advertisement still covers the game, some a moment after it has closed.
    /// </summary>
    event Action<AdPayment>? Rewarded;

    /// <summary>An advertisement could not be shown.</summary>
    event Action<BraskAds.AdType, AdError>? ShowFailed;
    event Action<BraskAds.AdType, AdError>? LoadFailed;

    void Start(BraskAds.Configuration configuration);
    bool IsAvailable(BraskAds.AdType type);
    void Load(BraskAds.AdType type);
    void Show(BraskAds.AdType type, string? placement);
    void Hide(BraskAds.AdType type);

    /// <summary>Whether the network may collect more about the player than an advertisement needs.</summary>
    void SetConsent(bool isGiven);
    void SetPaused(bool isPaused);
}

public sealed record AdPayment(string Placement, string Reward, int Amount);

public sealed record AdError(int Code, string Description);
