using Engine;

namespace BobbleRally;

/// <summary>When to offer an advertisement. This machine shows none.</summary>
public sealed class AdsManager : Component
{
    public enum ZoneType { Default, RainbowReward, GiftDoubler, AfterRace, Upgrade, Life, RewardPopup }

    /// <summary>True when one is coming up.</summary>
    public bool ShowAdIfRequired(ZoneType zone) => false;

    public bool IsAdCached(ZoneType zone) => false;

    /// <summary>Loads one, to be shown later.</summary>
    public void CacheAd(ZoneType zone) { }

    public void ApplyLatestABTestData() { }

    public static void SuppressAdZone(ZoneType zone, bool suppress) =>
        BraskPlayerPrefs.SetInt($"SuppressAdZone_{zone}", suppress ? 1 : 0);
}
