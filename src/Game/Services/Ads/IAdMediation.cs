namespace BobbleRally;

/// <summary>A network of advertisements: it loads them, covers the game with them, and pays. Its events come on the game's own thread.</summary>
public interface IAdMediation
{
    event Action<BraskAds.AdType>? Opened;
    event Action<BraskAds.AdType>? Closed;
    event Action<BraskAds.AdType, bool>? AvailabilityChanged;

    /// <summary>Somebody has watched to the end. Most networks say so while the film still covers the game, some a moment after it.</summary>
    event Action<AdPayment>? Rewarded;

    /// <summary>What was to be shown isn't.</summary>
    event Action<BraskAds.AdType, AdError>? ShowFailed;
    event Action<BraskAds.AdType, AdError>? LoadFailed;

    void Start(BraskAds.Configuration configuration);
    bool IsAvailable(BraskAds.AdType type);
    void Load(BraskAds.AdType type);
    void Show(BraskAds.AdType type, string? placement);
    void Hide(BraskAds.AdType type);

    /// <summary>To be told of the player more than an advertisement needs.</summary>
    void SetConsent(bool isGiven);
    void SetPaused(bool isPaused);
}

public sealed record AdPayment(string Placement, string Reward, int Amount);

public sealed record AdError(int Code, string Description);
