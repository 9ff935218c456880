// When to show an advertisement, and what one brings. The game's screens ask here, by the place that they are.
//   AdsManager.Watching      films that pay
//   AdsManager.RewardPopup   an offer now and then, after many races
//   AdsManager.Message       how to end the adverts
//   AdsManager.Tuning        figures that can be changed from afar
//   AdsManager.Debug         for developers
using Engine;

namespace BobbleRally;

public sealed partial class AdsManager : Component, IBroadcastListener
{
    private const string k_sSuppressAdZone = "SuppressAdZone_";

    public enum ZoneType { Default, RainbowReward, GiftDoubler, AfterRace, Upgrade, Life, RewardPopup }

    /// <summary>The place that was last asked for, as <see cref="BraskAds"/> counts them.</summary>
    public int CurrentAdZone { get; set; } = -1;

    public bool IsAdShowing => BraskAds.Get.IsShowingAd;

    /// <summary>True when one is on its way to the screen. The game is mute until it has gone, and stands still.</summary>
    public bool ShowAdIfRequired(ZoneType zone)
    {
        if (!Game.DeviceSupportsAdvertisements || !Choose(zone) || IsAdZoneSuppressed(zone)) return false;
        Game.Settings.MuteAllSounds(true);
        bool isShown = BraskAds.Get.ShowAd(CurrentAdZone);
        if (!isShown) Unmute();
        return isShown;
    }

    /// <summary>Between two screens, when it is time for one. True when it covers the game: the caller goes on in the next frame.</summary>
    public bool ShowInterstitial()
    {
        const ZoneType Zone = ZoneType.AfterRace;
        if (!Game.ShouldShowInterstitials) return false;
        if (!IsAdCached(Zone))
        {
            CacheAd(Zone);      // it is there the next time
            return false;
        }
        if (!BraskCore.IsInternetAvailable || !ShowAdIfRequired(Zone)) return false;
        EventRouter.Global.RouteEvent(GameEventCode.Advert_InterstitialShown);
        return true;
    }

    public bool IsAdCached(ZoneType zone) => Game.DeviceSupportsAdvertisements && IndexOf(zone) is { } index && BraskAds.Get.IsAdCached(index);

    /// <summary>Loads one, to be shown later.</summary>
    public void CacheAd(ZoneType zone)
    {
        if (Game.DeviceSupportsAdvertisements && Choose(zone)) BraskAds.Get.CacheAd(CurrentAdZone);
    }

    /// <summary>The player needn't see adverts at this place.</summary>
    public bool IsAdZoneSuppressed(ZoneType zone) => IndexOf(zone) == null || BraskPlayerPrefs.GetInt(k_sSuppressAdZone + zone, 0) == 1;

    public static void SuppressAdZone(ZoneType zone, bool suppress) => BraskPlayerPrefs.SetInt(k_sSuppressAdZone + zone, suppress ? 1 : 0);

    protected override void OnStarted()
    {
        var ads = BraskAds.Get;
        ads.IncentivePerformed += OnIncentivePerformed;
        ads.AdClosed += Unmute;
        ads.ErrorOccured += OnErrorOccured;
        BraskAnalytics.Get.ApplyABTestAttributes(Owner.Name);
        m_rewardPopupTimer.KeepReadable();
        DebugPanel.RegisterSection("Ads", 100, RenderDebugPanel);
        DebugPanel.RegisterSection("IronSource", 100, RenderZones);
    }

    protected override void OnDestroyed()
    {
        DebugPanel.UnregisterSection("IronSource");
        if (!BraskAds.Exists) return;
        var ads = BraskAds.Get;
        ads.IncentivePerformed -= OnIncentivePerformed;
        ads.AdClosed -= Unmute;
        ads.ErrorOccured -= OnErrorOccured;
    }

    private void OnErrorOccured(BraskAds.ShowAdResult result, BraskAds.ErrorDescription error) => Unmute();

    // The next one may have failed to load while this one is still to be seen.
    private void Unmute()
    {
        if (!IsAdShowing) Game.Settings.MuteAllSounds(false);
    }

    private bool Choose(ZoneType zone)
    {
        if (IndexOf(zone) is not { } index) return false;
        CurrentAdZone = index;
        return true;
    }

    private static int? IndexOf(ZoneType zone)
    {
        var zones = BraskAds.Get.AdZones;
        for (int i = 0; i < zones.Count; i++)
            if (zones[i].Name == zone.ToString()) return i;
        BraskCore.LogError($"[AdManager] - Couldn't get zone settings for {zone}");
        return null;
    }
}
