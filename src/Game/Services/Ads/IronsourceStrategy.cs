using static BobbleRally.BraskAds;

namespace BobbleRally;

/// <summary>
/// Shows the advertisements of a network. A reward that arrives while the advertisement still covers the game is
/// paid when the player sees the game again.
/// </summary>
public sealed class IronsourceStrategy(IAdMediation network) : IAdProviderStrategy
{
    private Configuration m_configuration = new([]);
    private BraskAds m_ads = null!;
    private AdPayment? m_placementRewardOnClose;

    /// <summary>
    /// The places of all films that haven't paid yet: each does so once, however often the network reports it. Null: the network's own choice.
    /// </summary>
    private readonly List<string?> m_unpaid = [];

    private bool m_hasFailed;

    /// <summary>The network's error codes.</summary>
    public enum IronsourceErrorCode
    {
        MediationInitFailure = 508, NoAdsToShow = 509, LoadFailed = 510, NoInternetConnection = 520, PlacementHasReachedPaceLimit = 524,
        DailyCapReached = 526, AlreadyShowingRewardedVideo = 1022, NoRewardedVideosAvailable = 1023, AlreadyShowingAnInterstitial = 1036,
        CannotLoadInterstitialWhileInterstitialIsPlaying = 1037,
    }

    /// <summary>True while an advertisement covers the game. Banners don't count: the game goes on beside them.</summary>
    public bool IsShowingAd { get; private set; }

    public void Initialize(Configuration configuration)
    {
        m_configuration = configuration;
        m_ads = BraskAds.Get;
        network.Opened += OnOpened;
        network.Closed += OnClosed;
        network.AvailabilityChanged += m_ads.TellAvailability;
        network.Rewarded += OnRewarded;
        network.ShowFailed += OnShowFailed;
        network.LoadFailed += OnLoadFailed;
        network.Start(configuration);
        if (configuration.PreloadInterstitial) network.Load(AdType.k_interstitial);
    }

    public void Shutdown()
    {
        network.Opened -= OnOpened;
        network.Closed -= OnClosed;
        network.AvailabilityChanged -= m_ads.TellAvailability;
        network.Rewarded -= OnRewarded;
        network.ShowFailed -= OnShowFailed;
        network.LoadFailed -= OnLoadFailed;
        IsShowingAd = false;
        PayWhatIsHeld();
    }

    public ShowAdResult ShowAd(string placement, AdType type) => placement == "" ? ShowAdResult.ZoneNotSpecified : Show(type, placement);

    public ShowAdResult ShowAd(AdType type) => Show(type, null);

    public bool IsAdTypeAvailable(AdType type) => type != AdType.k_none && network.IsAvailable(type);

    /// <summary>Rewarded videos aren't loaded here: the network does that by itself.</summary>
    public void CacheAd(AdType type)
    {
        if (type is AdType.k_interstitial or AdType.k_banner) network.Load(type);
    }

    public void SetGDPRConsent(GDPRConsent consent) => network.SetConsent(consent == GDPRConsent.Given);

    public bool HideAd(AdType type)
    {
        if (type != AdType.k_banner) return false;
        network.Hide(type);
        m_ads.TellClosed(type);
        return true;
    }

    public void OnPauseChanged(bool isPaused) => network.SetPaused(isPaused);

    // The network may report a failure, or even that the advertisement has closed, before Show returns.
    private ShowAdResult Show(AdType type, string? placement)
    {
        if (type == AdType.k_none) return ShowAdResult.UnHandledAdType;
        if (IsShowingAd) return ShowAdResult.AdProviderError;
        IsShowingAd = type != AdType.k_banner;
        m_hasFailed = false;
        if (type == AdType.k_rewardedVideo) m_unpaid.Add(placement);
        network.Show(type, placement);
        if (!m_hasFailed) return ShowAdResult.Success;
        if (type == AdType.k_rewardedVideo) m_unpaid.Remove(placement);
        return ShowAdResult.AdProviderError;
    }

    private void OnOpened(AdType type)
    {
        if (type == AdType.k_rewardedVideo) m_placementRewardOnClose = null;
    }

    private void OnClosed(AdType type)
    {
        if (type != AdType.k_banner) IsShowingAd = false;
        m_ads.TellClosed(type);
        if (type == AdType.k_rewardedVideo) PayWhatIsHeld();
        if (type == AdType.k_interstitial && m_configuration.PreloadInterstitial) network.Load(type);
    }

    private void OnRewarded(AdPayment payment)
    {
        if (IsShowingAd) m_placementRewardOnClose = payment;
        else Pay(payment);
    }

    private void OnShowFailed(AdType type, AdError error)
    {
        m_hasFailed = true;
        if (type != AdType.k_banner) IsShowingAd = false;
        Report(error);
        if (type == AdType.k_rewardedVideo) PayWhatIsHeld();
    }

    private void OnLoadFailed(AdType type, AdError error) => Report(error);

    private void PayWhatIsHeld()
    {
        if (m_placementRewardOnClose is not { } payment) return;
        m_placementRewardOnClose = null;
        Pay(payment);
    }

    /// <summary>Ignores placements that content/adverts.json doesn't have.</summary>
    private void Pay(AdPayment payment)
    {
        int film = m_unpaid.FindLastIndex(placement => placement == null || placement == payment.Placement);
        if (film < 0 || m_configuration.AdZones.All(zone => zone.PlacementName != payment.Placement)) return;
        m_unpaid.RemoveAt(film);
        m_ads.TellReward(payment.Reward, payment.Amount);
    }

    private void Report(AdError error) => m_ads.TellError(
        ShowAdResult.AdProviderError, new ErrorDescription(error.Code, ((IronsourceErrorCode)error.Code).ToString(), error.Description));
}
