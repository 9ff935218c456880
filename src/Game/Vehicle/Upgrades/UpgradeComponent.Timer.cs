namespace BobbleRally;

// The countdown of a wait. It runs while the garage shows it.
public partial class UpgradeComponent
{
    private bool m_updateUpgradeTimer;

    /// <summary>Whole ones, rounded up. 0 while no countdown runs.</summary>
    public int RemainingSeconds { get; private set; }

    public void ActivateWaitTimer()
    {
        m_updateUpgradeTimer = true;
        CountDown();
    }

    public void DeactivateWaitTimer()
    {
        m_updateUpgradeTimer = false;
        RemainingSeconds = 0;
    }

    public bool IsWaitTimerExpired() => GetCurrentWaitTime() <= 0;

    /// <summary>The level comes so much earlier.</summary>
    [ForPhones] public void ReduceWaitTimerDuration(float seconds)
    {
        if (seconds <= 0) return;
        UpdateUpgradeTime(seconds);
        CountDown();
    }

    /// <summary>For each frame. True when the wait is over; with a countdown, what has been paid for is there then.</summary>
    public bool UpdateWaitTimer()
    {
        if (m_updateUpgradeTimer)
        {
            FinishWaiting();
            CountDown();
        }
        return IsWaitTimerExpired();
    }

    private void CountDown()
    {
        if (m_updateUpgradeTimer) RemainingSeconds = (int)MathF.Ceiling(GetCurrentWaitTime());
    }
}
