namespace BobbleRally;

public sealed partial class BraskAds
{
    public enum AdType { k_none, k_rewardedVideo, k_interstitial, k_banner, k_offerWall }

    public enum ShowAdResult
    {
        Success = 0, ZoneNotSpecified = 10001, NoCachedAd = 10002, ZoneNotCorrect = 10003, ZoneNotHandled = 10004, UnHandledAdType = 10005,
        AdProviderError = 10006,
    }

    public enum GDPRConsent { Unknown, NotNeeded, Pending, Given, NotGiven }

    /// <summary>A place that can show an advertisement, as content/adverts.json has it.</summary>
    /// <param name="Placement">The network's name for this place.</param>
    /// <param name="Reward">What the network pays for watching to the end. Empty for an advertisement between two screens, which pays nothing.</param>
    public sealed record AdZone(string Name, string Placement, string Reward = "", int Amount = 1)
    {
        public AdType Type => Reward == "" ? AdType.k_interstitial : AdType.k_rewardedVideo;
        public string PlacementName => Placement;
        public string RewardCurrencyType => Reward;

        public bool IsValid() => Name != "" && Placement != "";
    }

    public sealed record ErrorDescription(int ErrorCode, string ErrorName, string Description);

    /// <summary>What a provider of advertisements has to know.</summary>
    /// <param name="PreloadInterstitial">Loads the next interstitial as soon as one has closed.</param>
    public sealed record Configuration(IReadOnlyList<AdZone> AdZones, string ApiKey = "", bool PreloadInterstitial = false, bool VerboseLogging = false);
}
