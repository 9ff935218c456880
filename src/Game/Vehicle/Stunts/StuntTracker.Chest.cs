namespace BobbleRally;

public sealed partial class StuntTracker
{
    private const string k_stuntLevelKey = "StuntLevel", k_unlockTimeKey = "StuntUnlockTime", k_currentChestRaceNumKey = "CurrentChestRaceNum";
    private const float k_lockedXp = -1;

    internal int m_xpNeededForStuntChest = 13000, m_xpNeededForFirstStuntChest = 13000, m_lockTimeHours = 22;

    private readonly SavedTime m_unlockTime;
    private float m_xp;

    public StuntTracker() => m_unlockTime = new SavedTime(k_unlockTimeKey, OnUnreadableUnlockTime);

    /// <summary>Experience towards the chest, and beyond it until the chest is claimed; -1 while the chest is locked.</summary>
    public float XP
    {
        get => m_xp;
        set
        {
            m_xp = value;
            BraskPlayerPrefs.SetFloat(k_stuntLevelKey, value);
        }
    }

    /// <summary>Earned in this run.</summary>
    public float LevelXP { get; set; }

    /// <summary>New players flip less. The service may ask less for the first chest, so that it comes soon all the same.</summary>
    public int XPNeededForStuntChest => ChestNumber == 0 ? Math.Min(m_xpNeededForFirstStuntChest, m_xpNeededForStuntChest) : m_xpNeededForStuntChest;

    public bool IsBarFull => m_xp >= XPNeededForStuntChest;

    public bool IsLocked => m_xp == k_lockedXp;

    /// <summary>Races since the last chest.</summary>
    public int CurrentChestRaceNum
    {
        get => BraskPlayerPrefs.GetInt(k_currentChestRaceNumKey, 0);
        set => BraskPlayerPrefs.SetInt(k_currentChestRaceNumKey, value);
    }

    /// <summary>When a locked chest opens by itself. The clock runs before it is locked, too. None only until the next frame.</summary>
    public DateTimeOffset? UnlockTime
    {
        get => m_unlockTime.Value;
        set => m_unlockTime.Value = value;
    }

    /// <summary>Negative once its time has come.</summary>
    public double SecondsUntilNextStuntChest => ((UnlockTime ?? EndOfWait) - Time.PatientNow).TotalSeconds;

    private DateTimeOffset EndOfWait => Time.PatientNow.AddHours(m_lockTimeHours);

    /// <summary>The next chest is open, and empty.</summary>
    public void Unlock() => XP = 0;

    /// <summary>The wait is over: a locked chest opens with the next frame.</summary>
    [ForPhones] public void UnlockNow() => UnlockTime = null;

    public void ResetUnlockTime()
    {
        UnlockTime = EndOfWait;
        CurrentChestRaceNum = 0;
        World.Find<ServerTrackedTimerManager>()?.UpdateTimer(ServerTrackedTimerManager.TimerType.StuntTracker, UnlockTime, null);
    }

    private void ApplyChestAttributes()
    {
        m_lockTimeHours = BraskAnalytics.GetABTestAttributeInt("StuntLockTimeHours", m_lockTimeHours);
        m_xpNeededForStuntChest = BraskAnalytics.GetABTestAttributeInt("StuntXpNeededForStuntChest", m_xpNeededForStuntChest, nLeast: 1);
        m_xpNeededForFirstStuntChest = BraskAnalytics.GetABTestAttributeInt("StuntXpNeededForFirstStuntChest", m_xpNeededForFirstStuntChest, nLeast: 1);
    }

    private void ReadXp() => m_xp = BraskPlayerPrefs.GetFloat(k_stuntLevelKey, 0);

    private void CheckLock()
    {
        if (UnlockTime > EndOfWait) ResetUnlockTime();      // it comes from a machine whose clock is ahead
        if (UnlockTime >= Time.PatientNow) return;
        Unlock();
        EventRouter.Global.RouteEvent(GameEventCode.StuntChest_Reset, new StuntChestReset(TimedUnlock: true, PremiumSpent: 0));
        ResetUnlockTime();
    }

    private void Earn(float xp)
    {
        if (IsLocked || Game.Course is { IsFilm: true }) return;
        XP += xp;
        LevelXP += xp;
    }

    private void OnUnreadableUnlockTime(string text)
    {
        BraskCore.LogError($"[StuntTracker] - Stunt Lock Start Time string '{text}' is not a valid date time value so may have been tampered with.");
        ResetUnlockTime();
    }
}
