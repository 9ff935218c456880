namespace BobbleRally;

// After many races in one go the player may be offered something for a film, and only so often within a day.
public sealed partial class AdsManager
{
    private const string k_rewardPopupTimerKey = "RewardPopupTimer", k_rewardPopupCountKey = "RewardPopupCount";

    private readonly SavedTime m_rewardPopupTimer;
    private int m_numRewardPopupsShownSession;

    public AdsManager() => m_rewardPopupTimer = new SavedTime(k_rewardPopupTimerKey, OnUnreadableTimer);

    /// <summary>When the offers of a day begin to count anew. None: nothing has been offered.</summary>
    public DateTimeOffset? RewardPopupTimer { get => m_rewardPopupTimer.Value; set => m_rewardPopupTimer.Value = value; }

    /// <summary>Below 0 when no day is running.</summary>
    public double SecondsUntilNextRewardPopup => (RewardPopupTimer - Time.PatientNow)?.TotalSeconds ?? -1;

    public bool CanShowTimeRewardPopup =>
        m_rewardPopupEnabled && Game.DeviceSupportsAdvertisements && !Game.Settings.DisableAdOffers
        && (IsRewardPopupEnabledForSpenders || !Game.Currency.IsPayingCustomer)
        && (!IsDayRunning || NumRewardPopupsShown < m_rewardPopupsPerTime)
        && NumRewardPopupsDue > m_numRewardPopupsShownSession;

    /// <summary>A day that ends later than a day from now was begun by a clock that was wrong.</summary>
    private bool IsDayRunning => SecondsUntilNextRewardPopup is > 0 and var left && left <= m_rewardTimeBeforeRefresh;

    private int NumRewardPopupsDue => Game.NumRacesThisSession / Math.Max(m_numRacesBetweenRewardPopups, 1);

    private static int NumRewardPopupsShown
    {
        get => BraskPlayerPrefs.GetInt(k_rewardPopupCountKey, 0);
        set => BraskPlayerPrefs.SetInt(k_rewardPopupCountKey, value);
    }

    /// <summary>The first offer after a while begins a new day.</summary>
    public void IncrementRewardPopupsShown()
    {
        bool isNewDay = !IsDayRunning;
        if (isNewDay) ResetRewardPopupTimer();
        NumRewardPopupsShown = isNewDay ? 1 : NumRewardPopupsShown + 1;
        // Offers that fell due while there were enough for the day aren't made up for on the next one.
        m_numRewardPopupsShownSession = Math.Max(m_numRewardPopupsShownSession + 1, NumRewardPopupsDue);
    }

    public void ResetRewardPopupTimer() => StartRewardPopupTimer(m_rewardTimeBeforeRefresh);

    [ForPhones] public void RemoveRewardPopupTimer() => RewardPopupTimer = null;

    private void StartRewardPopupTimer(int seconds)
    {
        RewardPopupTimer = Time.PatientNow.AddSeconds(seconds);
        Game.ServerTrackedTimerManager.UpdateTimer(ServerTrackedTimerManager.TimerType.RewardPopup, RewardPopupTimer, null);
    }

    private void OnUnreadableTimer(string text)
    {
        BraskCore.LogError($"[RewardPopup] - Reward timer string '{text}' is not a valid date time value so may have been tampered with.");
        ResetRewardPopupTimer();
    }
}
