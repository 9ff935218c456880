namespace BobbleRally;

// One row at most offers its next level for watching an advertisement. The garage chooses which.
public sealed partial class UIUpgradeInfo
{
    private const int k_leastStarterLevels = 5;

    private bool m_watchToEarnActive;
    private int m_maxUpgradeForW2E = 4;

    public bool WatchToEarnActive
    {
        get => m_watchToEarnActive;
        set
        {
            if (m_watchToEarnActive == value) return;
            m_watchToEarnActive = value;
            UpdateButton();
        }
    }

    public override void OnWillTransitionIn()
    {
        base.OnWillTransitionIn();
        BraskCore.Log("UIUpgradeInfo: applying latest AB test data");
        m_maxUpgradeForW2E = BraskAnalytics.GetABTestAttributeInt("MaxUpgradeForW2E", m_maxUpgradeForW2E);
    }

    /// <summary>For players who know the game by now, on the lower levels, once in a while.</summary>
    public bool IsEligibleForWatchToEarn() =>
        Game.DeviceSupportsAdvertisements && UsageCounters.Get.RunsThisSession > 0
        && m_upgradeComponent.Level <= m_maxUpgradeForW2E
        && m_truck.IsUnlocked
        && BraskCore.IsInternetAvailable
        && Game.Player.HasLearntToDrive
        && Game.SetLibrary.GetTruck(Truck.k_defaultTruckType) is { NumUpgrades: >= k_leastStarterLevels }
        && HasCooledDown();

    /// <summary>The advertisement has been watched to its end.</summary>
    public void OnUpgradeFromW2EConfirmed()
    {
        Game.Player.ResetCooldownTime();
        Upgrade(isPaidByAdvert: true);
    }

    private bool HasCooledDown()
    {
        if (Game.Player.W2UpgradeCooldownTime is not { } end) return true;
        if (end >= Time.PatientNow) return false;
        Game.Player.StopCooldownNow();
        return true;
    }
}
