using Engine;

namespace BobbleRally;

/// <summary>
/// The one part that may be had for watching an advertisement: the best of those that may. The choice stays while the garage is left and
/// entered, and while the player looks at other vehicles.
/// </summary>
internal sealed class AdvertOffer
{
    private string m_vehicleNameWithW2EActive = "";
    private int m_upgradeIndexWithW2EActive = -1;

    public void Renew(Truck truck, UIUpgradeInfo[] rows)
    {
        Game.Player.ShortenCooldown();
        if (Game.Player.W2UpgradeCooldownTime > World.Current.Time.PatientNow) Forget();
        else if (m_vehicleNameWithW2EActive == "") Choose(truck, rows);
        else if (RowFor(truck) is >= 0 and var row && !rows[row].IsEligibleForWatchToEarn()) Forget();
        int offered = RowFor(truck);
        for (int i = 0; i < rows.Length; i++) rows[i].WatchToEarnActive = i == offered;
    }

    /// <summary>-1 when the part belongs to another vehicle.</summary>
    private int RowFor(Truck truck) => m_vehicleNameWithW2EActive == truck.Name ? m_upgradeIndexWithW2EActive : -1;

    private void Forget()
    {
        m_vehicleNameWithW2EActive = "";
        m_upgradeIndexWithW2EActive = -1;
    }

    private void Choose(Truck truck, UIUpgradeInfo[] rows)
    {
        const float Even = 0.5f;
        int best = 0;
        for (int i = 0; i < rows.Length; i++)
        {
            int level = rows[i].UpgradeComp.Level;
            if (level < best || !rows[i].IsEligibleForWatchToEarn() || level == best && World.Current.Random.Share() <= Even) continue;
            best = level;
            m_vehicleNameWithW2EActive = truck.Name;
            m_upgradeIndexWithW2EActive = i;
        }
    }
}
