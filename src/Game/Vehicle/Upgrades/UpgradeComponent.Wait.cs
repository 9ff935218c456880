using Engine;

namespace BobbleRally;

// A level with a waiting time is paid at once and granted when the time is over. Premium currency can end the wait.
public partial class UpgradeComponent
{
    private const string k_upgradeTimerSuffixKey = "Time";

    /// <summary>When the wait began.</summary>
    private readonly SavedTime m_timeOfUpgrade;

    public bool IsWaitingForUpgrade => m_timeOfUpgrade.Value != null;

    [ForPhones] public float WaitTime => GetWaitTimeForLevel(Level);
    public float NextWaitTime => GetWaitTimeForLevel(Level + 1);

    /// <summary>Less than half of the wait is left, so it ends for half the price.</summary>
    public bool IsBelowHalfSkipTime => GetCurrentWaitTime() < Math.Max(0, NextWaitTime) / 2;

    [ForPhones] public Currency.Amount SkipCost => GetSkipCost(Level, applyDiscount: true);
    [ForPhones] public Currency.Amount UndiscountedSkipCost => GetSkipCost(Level, applyDiscount: false);
    public Currency.Amount SkipCostNextLevel => GetSkipCost(Level + 1, applyDiscount: true);
    [ForPhones] public Currency.Amount UndiscountedSkipCostNextLevel => GetSkipCost(Level + 1, applyDiscount: false);
    public Currency.Amount HalfSkipCostNextLevel => SkipCostNextLevel * 0.5f;

    private static DateTimeOffset Now => World.Current.Time.PatientNow;

    /// <summary>In seconds; -1 beyond the last level.</summary>
    public float GetWaitTimeForLevel(int level) => level > MaxLevel ? -1 : Library.GetWaitTime(TruckType, UpgradePart, level);

    /// <summary>Beyond the last level, that of the last.</summary>
    public Currency.Amount GetSkipCost(int level, bool applyDiscount) =>
        Library.GetSkipCost(TruckType, UpgradePart, Math.Min(level, MaxLevel), applyDiscount) ?? Currency.Amount.Zero;

    /// <summary>Seconds until the level that has been paid is there.</summary>
    public float GetCurrentWaitTime() =>
        m_timeOfUpgrade.Value is { } start ? Math.Max(0, NextWaitTime - (float)(Now - start).TotalSeconds) : 0;

    /// <summary>What it costs now to end the wait.</summary>
    public Currency.Amount PriceOfNoWait => IsBelowHalfSkipTime ? HalfSkipCostNextLevel : SkipCostNextLevel;

    /// <summary>Ends the wait, for its price or for nothing.</summary>
    public bool SkipUpgrade(bool chargeForSkip)
    {
        if (!IsWaitingForUpgrade) return false;
        if (!Pay(chargeForSkip ? PriceOfNoWait : Currency.Amount.Zero, "SkipUpgrade")) return false;
        RemoveWaitTime();
        AwardUpgrade(fromAd: false);
        return true;
    }

    /// <summary>Grants what has been paid and waited for.</summary>
    public void FinishWaiting()
    {
        if (m_timeOfUpgrade.Value > Now) m_timeOfUpgrade.Value = Now;       // it comes from a machine whose clock is ahead
        if (!IsWaitingForUpgrade || GetCurrentWaitTime() > 0) return;
        RemoveWaitTime();
        AwardUpgrade(fromAd: false);
    }

    /// <summary>Begins a wait now, or shortens the one that runs by so many seconds.</summary>
    public void UpdateUpgradeTime(float seconds)
    {
        if (seconds == 0) m_timeOfUpgrade.Value = Now;
        else if (m_timeOfUpgrade.Value is { } start) m_timeOfUpgrade.Value = start.AddSeconds(-seconds);
    }

    public void RemoveWaitTime()
    {
        m_timeOfUpgrade.Value = null;
        DeactivateWaitTimer();
    }

    private void OnUnreadableTime(string text)
    {
        BraskCore.LogError("[UpgradeComponent] - Failed to parse saved time of upgrade!");
        m_timeOfUpgrade.Value = Now;
    }
}
