/*
 * Load waits on a hidden Loading component, because this class is no component and can't run
 * coroutines itself. When the time is up, the type becomes available or LoadFailed is raised. Show
 * uses up what was loaded, opens a MockAd or a banner, and turns the ad's events into those of the
 * network. Start must come first, since it creates the component and brings the zones that name
 * the rewards.
 */
using Engine;
using static BobbleRally.BraskAds;

namespace BobbleRally;

/// <summary>
/// Takes the place of a network of advertisements: it needs time to load, shows a <see cref="MockAd"/>, and pays what content/adverts.json says.
/// </summary>
public sealed class PlaceholderAds(World world) : IAdMediation
{
    /// <summary>
    /// A type is in m_loading while it waits, then here until it is shown, so there is at most one
    /// advertisement of each type in stock.
    /// </summary>
    private readonly HashSet<AdType> m_loaded = [];
    private readonly HashSet<AdType> m_loading = [];
    private Loading? m_host;
    private SceneObject? m_banner;
    private IReadOnlyList<AdZone> m_zones = [];

    public event Action<AdType>? Opened;
    public event Action<AdType>? Closed;
    public event Action<AdType, bool>? AvailabilityChanged;
    public event Action<AdPayment>? Rewarded;
    public event Action<AdType, AdError>? ShowFailed;
    public event Action<AdType, AdError>? LoadFailed;

    /// <summary>Seconds until an advertisement has loaded.</summary>
    public float FilmSeconds { get; init; } = 3;
    public float InterstitialSeconds { get; init; } = 12;

    /// <summary>Behaves like a network that has no advertisements left.</summary>
    public bool IsEmpty { get; set; }

    public void Start(Configuration configuration)
    {
        m_zones = configuration.AdZones;
        // A second start takes the new zones but keeps the component, along with what is loading
        // on it.
        m_host ??= world.Create(nameof(PlaceholderAds), owner => owner.IsKept = true).Add<Loading>();
        Load(AdType.k_rewardedVideo);
    }

    public bool IsAvailable(AdType type) => m_loaded.Contains(type);

    public void Load(AdType type)
    {
        // The Add must stay last: it marks the type as loading, which may happen only if the type
        // is supported and not in stock. It returns false if a load is already on its way.
        if (type is not (AdType.k_rewardedVideo or AdType.k_interstitial or AdType.k_banner) || IsAvailable(type) || !m_loading.Add(type)) return;
        m_host!.After(type == AdType.k_interstitial ? InterstitialSeconds : FilmSeconds, () =>
        {
            // Must precede the Load below, which would otherwise take the type for still loading
            // and do nothing.
            m_loading.Remove(type);
            if (!IsEmpty) SetAvailable(type, true);
            else LoadFailed?.Invoke(type, new AdError((int)IronsourceStrategy.IronsourceErrorCode.NoAdsToShow, "There is none."));
            // After a success this returns at once, as the film is in stock. While IsEmpty is set,
            // it tries again every FilmSeconds. Interstitials and banners wait for the next call
            // of Load.
            if (type == AdType.k_rewardedVideo) Load(type);
        });
    }

    public void Show(AdType type, string? placement)
    {
        if (!IsAvailable(type))
        {
            ShowFailed?.Invoke(type, new AdError((int)IronsourceStrategy.IronsourceErrorCode.NoAdsToShow, "None is loaded."));
            return;
        }
        // Without a placement, the first zone of the type counts. If none matches, the
        // advertisement is still shown but pays nothing.
        var zone = m_zones.FirstOrDefault(zone => zone.Type == type && (placement == null || zone.PlacementName == placement));
        if (type == AdType.k_banner) m_banner = MockBanner.Show(world);
        var ad = type == AdType.k_banner ? null : MockAd.Show(world, type, zone?.PlacementName ?? "");
        // Comes before Opened, so listeners already see that the stock is used up.
        SetAvailable(type, false);
        Opened?.Invoke(type);
        if (ad == null) return;
        // Pays when the film reaches its end, not when it closes; whoever leaves early gets
        // nothing.
        if (type == AdType.k_rewardedVideo && zone != null) ad.Watched += () => Rewarded?.Invoke(new AdPayment(zone.PlacementName, zone.Reward, zone.Amount));
        ad.Gone += isBroken => End(type, isBroken);
    }

    /// <summary>Other types can't be hidden.</summary>
    public void Hide(AdType type) => m_banner?.Destroy();

    public void SetConsent(bool isGiven) { }

    public void SetPaused(bool isPaused) { }

    /// <summary>
    /// An advertisement that breaks off raises ShowFailed instead of Closed. In both cases the next
    /// film starts to load.
    /// </summary>
    private void End(AdType type, bool isBroken)
    {
        if (isBroken) ShowFailed?.Invoke(type, new AdError((int)IronsourceStrategy.IronsourceErrorCode.NoInternetConnection, "It broke off."));
        else Closed?.Invoke(type);
        if (type == AdType.k_rewardedVideo) Load(type);
    }

    private void SetAvailable(AdType type, bool isAvailable)
    {
        if (isAvailable) m_loaded.Add(type);
        else m_loaded.Remove(type);
        AvailabilityChanged?.Invoke(type, isAvailable);
    }

    private sealed class Loading : Component
    {
        public void After(float seconds, Action act) => Run(Wait(seconds, act));

        private static System.Collections.IEnumerator Wait(float seconds, Action act)
        {
            // Wait alone would mean the method here, hence the full name.
            yield return Engine.Wait.RealSeconds(seconds);
            act();
        }
    }
}
