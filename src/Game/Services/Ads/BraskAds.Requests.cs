/*
 * Turns requests for an advertisement, by zone number or by type, into calls to the provider.
 * Numbers go through Resolve, which yields a valid zone or null. Showing then passes through Ask,
 * which checks a given placement against the zones, while availability and loading go by type
 * alone. Without a provider nothing is shown, loaded or available.
 */
namespace BobbleRally;

public sealed partial class BraskAds
{
    /// <summary>False when no advertisement will be shown; <see cref="ErrorOccured"/> has said why.</summary>
    public bool ShowAd(int nAdZone) => Resolve(nAdZone) is { } zone && ShowAd(zone.Type, zone.PlacementName);

    /// <param name="placement">Null leaves the place to the network.</param>
    public bool ShowAd(AdType type, string? placement = null)
    {
        var result = Ask(type, placement);
        if (result == ShowAdResult.Success) return true;
        // The description is the same for each refusal; the code and name tell them apart, such as
        // 10003 and ZoneNotCorrect.
        TellError(result, new ErrorDescription((int)result, result.ToString(), "Unable to show ad. Placement or type is incorrect."));
        return false;
    }

    /// <summary>
    /// Asks for the zone's type, so two valid zones of one type get the same answer.
    /// </summary>
    public bool IsAdCached(int nAdZone) => Resolve(nAdZone) is { } zone && IsAdTypeAvailable(zone.Type);

    public void CacheAd(int nAdZone)
    {
        if (Resolve(nAdZone) is { } zone) TryCacheAd(zone.Type);
    }

    public bool IsAdTypeAvailable(AdType type) => m_adProvider?.IsAdTypeAvailable(type) == true;

    public void TryCacheAd(AdType type) => m_adProvider?.CacheAd(type);

    public bool ShowRewardedVideo(string? placement = null) => ShowAd(AdType.k_rewardedVideo, placement);
    public bool ShowInterstitial(string? placement = null) => ShowAd(AdType.k_interstitial, placement);
    public bool ShowBanner(string? placement = null) => ShowAd(AdType.k_banner, placement);
    [ForPhones] public bool ShowOfferWall(string? placement = null) => ShowAd(AdType.k_offerWall, placement);

    public bool IsRewardedVideoAvailable() => IsAdTypeAvailable(AdType.k_rewardedVideo);
    public bool IsInterstitialAvailable() => IsAdTypeAvailable(AdType.k_interstitial);
    public bool IsBannerAvailable() => IsAdTypeAvailable(AdType.k_banner);
    [ForPhones] public bool IsOfferWallAvailable() => IsAdTypeAvailable(AdType.k_offerWall);

    [ForPhones] public void CacheRewardedVideo() => TryCacheAd(AdType.k_rewardedVideo);
    public void CacheInterstitial() => TryCacheAd(AdType.k_interstitial);
    public void CacheBanner() => TryCacheAd(AdType.k_banner);
    [ForPhones] public void CacheOfferWall() => TryCacheAd(AdType.k_offerWall);

    public void HideBanner() => m_adProvider?.HideAd(AdType.k_banner);

    private ShowAdResult Ask(AdType type, string? placement)
    {
        if (m_adProvider == null) return ShowAdResult.ZoneNotHandled;
        if (placement == null) return m_adProvider.ShowAd(type);
        // The zone must be of the requested type: asking for an interstitial at a placement that
        // pays a reward gives ZoneNotCorrect, and the provider isn't asked.
        return FindZone(placement) is { } zone && zone.IsValid() && zone.Type == type ? m_adProvider.ShowAd(placement, type) : ShowAdResult.ZoneNotCorrect;
    }

    private AdZone? Resolve(int nAdZone)
    {
        // Both special numbers, -1 and -2, mean the first zone. Other numbers outside the list
        // find nothing and give null, as does a zone without a name or placement.
        if (nAdZone is k_nDefaultAdZone or k_nCurrentAdZone) nAdZone = 0;
        return m_adZones.ElementAtOrDefault(nAdZone) is { } zone && zone.IsValid() ? zone : null;
    }
}
