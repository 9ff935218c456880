namespace BobbleRally;

public sealed partial class UIVehicleScreen
{
    // The choice stays while the garage is left and entered, and while the player looks at other vehicles.
    private string m_vehicleNameWithW2EActive = "";
    private int m_upgradeIndexWithW2EActive = -1;

    /// <summary>Of all parts that may be had for an advertisement, the best one is.</summary>
    public void SetW2EUpgradeUI()
    {
        if (Game.Player.W2UpgradeCooldownTime > Time.UtcNow) ForgetOffer();
        else if (m_vehicleNameWithW2EActive == "") ChooseOffer();
        else if (OfferedRow >= 0 && !m_upgradeInfoUIs[OfferedRow].IsEligibleForWatchToEarn()) ForgetOffer();
        int offered = OfferedRow;
        for (int i = 0; i < m_upgradeInfoUIs.Length; i++) m_upgradeInfoUIs[i].WatchToEarnActive = i == offered;
    }

    /// <summary>-1 when it is none of this vehicle's.</summary>
    private int OfferedRow => m_vehicleNameWithW2EActive == m_selectedTruck.Name ? m_upgradeIndexWithW2EActive : -1;

    private void ForgetOffer() => (m_vehicleNameWithW2EActive, m_upgradeIndexWithW2EActive) = ("", -1);

    private void ChooseOffer()
    {
        const float Even = 0.5f;
        int best = 0;
        for (int i = 0; i < m_upgradeInfoUIs.Length; i++)
        {
            int level = m_upgradeInfoUIs[i].UpgradeComp.Level;
            if (level < best || !m_upgradeInfoUIs[i].IsEligibleForWatchToEarn() || level == best && World.Random.Share() <= Even) continue;
            (best, m_vehicleNameWithW2EActive, m_upgradeIndexWithW2EActive) = (level, m_selectedTruck.Name, i);
        }
    }
}
