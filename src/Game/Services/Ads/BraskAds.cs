// Everything about advertisements goes through here. This class knows the places for them, asks the provider on this machine to show one,
// and reports what became of it. When one is due is decided in Economy/Adverts.
//   BraskAds.Types      places, kinds and results
//   BraskAds.Requests   requests by place or by type
using Engine;

namespace BobbleRally;

public sealed partial class BraskAds : BraskSingleton<BraskAds>
{
    public const int k_nDefaultAdZone = -1, k_nCurrentAdZone = -2;

    private IAdProviderStrategy? m_adProvider;
    private AdZone[] m_adZones = [];
    private GDPRConsent m_consent;

    /// <summary>The player has watched an advertisement to its end: the reward's name and amount.</summary>
    public event Action<string, int>? IncentivePerformed;

    /// <summary>Follows each reward.</summary>
    public event Action? UpdateVideoDetails;

    /// <summary>An advertisement of any type has closed. Its reward may still follow.</summary>
    public event Action? AdClosed;

    /// <summary>Follows <see cref="AdClosed"/>.</summary>
    public event Action? InterstitialClosed;

    public event Action<AdType, bool>? AdAvailabilityChanged;

    /// <summary>A request was refused, or something failed later.</summary>
    public event Action<ShowAdResult, ErrorDescription>? ErrorOccured;

    /// <summary>This machine has a provider of advertisements.</summary>
    public bool IsSupported => m_adProvider != null;

    public bool IsShowingAd => m_adProvider is { IsShowingAd: true };

    public IReadOnlyList<AdZone> AdZones => m_adZones;

    public void SetGDPRConsent(GDPRConsent consent)
    {
        m_consent = consent;
        m_adProvider?.SetGDPRConsent(consent);
    }

    public GDPRConsent GetGDPRConsent() => m_consent;

    /// <summary>Null when no zone has this placement.</summary>
    [ForPhones] public AdZone? GetAdZoneInfo(string placement)
    {
        var found = FindZone(placement);
        if (found?.IsValid() != true) World.Log(LogKind.Warning, $"Unable to get info for adzone {placement}. Ensure that the adzone exists.");
        return found;
    }

    internal void TellReward(string reward, int amount)
    {
        IncentivePerformed?.Invoke(reward, amount);
        EventRouter.Global.RouteEvent(GameEventCode.Advert_Watched, new AdvertReward(reward, amount));
        UpdateVideoDetails?.Invoke();
    }

    internal void TellClosed(AdType type)
    {
        AdClosed?.Invoke();
        if (type == AdType.k_interstitial) InterstitialClosed?.Invoke();
    }

    internal void TellAvailability(AdType type, bool isAvailable) => AdAvailabilityChanged?.Invoke(type, isAvailable);

    internal void TellError(ShowAdResult result, ErrorDescription error) => ErrorOccured?.Invoke(result, error);

    protected override void OnCreated()
    {
        m_adZones = World.Resources.Find<AdZone[]>("adverts") ?? [];
        m_adProvider = World.Own<Providers>().Find<IAdProviderStrategy>();
        m_adProvider?.Initialize(new Configuration(m_adZones));
    }

    protected override void OnBackground() => m_adProvider?.OnPauseChanged(World.IsInBackground);

    // This comes before the saved game is written for the last time, so rewards earned by now are kept.
    protected override void OnQuit() => m_adProvider?.Shutdown();

    protected override void OnDestroyed() => m_adProvider?.Shutdown();

    private AdZone? FindZone(string placement) => Array.Find(m_adZones, zone => zone.PlacementName == placement);
}

/// <summary>What the player gets for watching an advertisement.</summary>
public sealed record AdvertReward(string Reward, int Amount);
