using Engine;

namespace BobbleRally;

/// <summary>When to offer an advertisement. This machine shows none.</summary>
public sealed class AdsManager : Component
{
    private int m_numSessionsBeforeFirstInterstitial = 2, m_numRacesBeforeFirstInterstitial = 2;

    public enum ZoneType { Default, RainbowReward, GiftDoubler, AfterRace, Upgrade, Life, RewardPopup }

    /// <summary>True when one is coming up.</summary>
    public bool ShowAdIfRequired(ZoneType zone) => false;

    public bool IsAdCached(ZoneType zone) => false;

    /// <summary>Loads one, to be shown later.</summary>
    public void CacheAd(ZoneType zone) { }

    /// <summary>Enough sessions and races for the first one between two screens.</summary>
    public bool HasPlayerSettledIn =>
        UsageCounters.Get.NumSessions >= m_numSessionsBeforeFirstInterstitial && Game.NumRacesThisSession >= m_numRacesBeforeFirstInterstitial;

    public int InterstitialsPerMessage { get; private set; } = 10;

    public void ApplyLatestABTestData()
    {
        m_numSessionsBeforeFirstInterstitial = BraskAnalytics.GetABTestAttributeInt("SessionsBeforeFirstAd", m_numSessionsBeforeFirstInterstitial);
        m_numRacesBeforeFirstInterstitial = BraskAnalytics.GetABTestAttributeInt("RacesBeforeFirstAd", m_numRacesBeforeFirstInterstitial);
        InterstitialsPerMessage = BraskAnalytics.GetABTestAttributeInt("AdsPerPurchaseMessage", InterstitialsPerMessage);
    }

    public static void SuppressAdZone(ZoneType zone, bool suppress) =>
        BraskPlayerPrefs.SetInt($"SuppressAdZone_{zone}", suppress ? 1 : 0);
}
