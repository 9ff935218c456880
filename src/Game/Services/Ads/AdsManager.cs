/*
 * Keeps the rules for offering advertisements: a saved time for the reward popup, and the sessions
 * and races needed before the first one between two screens. Resetting the popup's time also
 * passes it to the server-tracked timers, and ApplyLatestABTestData can replace the counts.
 * Requests to show or load an advertisement have no effect here, and questions about one are
 * answered with false.
 */
using Engine;

namespace BobbleRally;

/// <summary>When to offer an advertisement. This machine shows none.</summary>
public sealed class AdsManager : Component
{
    private const string k_rewardPopupTimerKey = "RewardPopupTimer";

    private readonly SavedTime m_rewardPopupTimer;
    private readonly int m_rewardTimeBeforeRefresh = 24 * 60 * 60;      // seconds
    /// <summary>
    /// Both must be reached: with 2 and 2, a player in the third session who has run one race in it
    /// hasn't settled in yet.
    /// </summary>
    private int m_numSessionsBeforeFirstInterstitial = 2, m_numRacesBeforeFirstInterstitial = 2;

    public enum ZoneType { Default, RainbowReward, GiftDoubler, AfterRace, Upgrade, Life, RewardPopup }

    public AdsManager() => m_rewardPopupTimer = new SavedTime(k_rewardPopupTimerKey, OnUnreadableTimer);

    /// <summary>When offers begin to count anew. None: nothing has been offered.</summary>
    public DateTimeOffset? RewardPopupTimer { get => m_rewardPopupTimer.Value; set => m_rewardPopupTimer.Value = value; }

    public void ResetRewardPopupTimer()
    {
        // Counts from now, not from the old time: 86400 seconds, which is one day.
        RewardPopupTimer = Time.UtcNow.AddSeconds(m_rewardTimeBeforeRefresh);
        Game.ServerTrackedTimerManager.UpdateTimer(ServerTrackedTimerManager.TimerType.RewardPopup, RewardPopupTimer, null);
    }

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

    /// <summary>
    /// The zone's name is part of the key, as in SuppressAdZone_Life, so renaming a ZoneType loses
    /// sight of what was saved for it.
    /// </summary>
    public static void SuppressAdZone(ZoneType zone, bool suppress) =>
        BraskPlayerPrefs.SetInt($"SuppressAdZone_{zone}", suppress ? 1 : 0);

    private void OnUnreadableTimer(string text)
    {
        BraskCore.LogError($"[RewardPopup] - Reward timer string '{text}' is not a valid date time value so may have been tampered with.");
        // Replaces the unreadable time with a valid one, at the price of a full new day.
        ResetRewardPopupTimer();
    }
}
