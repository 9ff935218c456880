using System.Globalization;

namespace BobbleRally;

public sealed partial class AdsManager
{
    private void RenderDebugPanel()
    {
        if (!Game.DeviceSupportsAdvertisements)
        {
            DebugGUI.Label("Ads disabled on this type of device.");
            return;
        }
        DebugGUI.Label(HasPlayerSettledIn ? "Interstitials come after races." : "The player is new: no interstitials yet.");
        m_rewardPopupEnabled = DebugGUI.Toggle("Timed Reward Popup Enabled", m_rewardPopupEnabled);
        IsRewardPopupEnabledForSpenders = DebugGUI.Toggle("Timed Reward Popup Enabled for Spenders", IsRewardPopupEnabledForSpenders);
        DebugGUI.Label($"Rewards Watched: {NumRewardPopupsShown} of a maximum of {m_rewardPopupsPerTime}");
        DebugGUI.Label(string.Create(CultureInfo.InvariantCulture, $"Time remaining till reset: {SecondsUntilNextRewardPopup:0}"));
        using (DebugGUI.Row())
        {
            if (DebugGUI.Button("Reset Watched Reward Count")) NumRewardPopupsShown = 0;
            if (DebugGUI.Button("Reset Time remaining till reset")) ResetRewardPopupTimer();
            if (DebugGUI.Button("Clear Time remaining till reset")) RemoveRewardPopupTimer();
        }
        DebugGUI.Label($"Number of races this session: {Game.NumRacesThisSession}");
        using (DebugGUI.Row())
        {
            DebugGUI.Label($"Races between popups: {m_numRacesBetweenRewardPopups}");
            if (DebugGUI.Button("-")) m_numRacesBetweenRewardPopups = Math.Max(m_numRacesBetweenRewardPopups - 1, 1);
            if (DebugGUI.Button("+")) m_numRacesBetweenRewardPopups++;
        }
        foreach (var zone in BraskAds.Get.AdZones)
            DebugGUI.Label($"{zone.Name}: {zone.PlacementName}, {(BraskAds.Get.IsAdTypeAvailable(zone.Type) ? "available" : "not loaded")}");
    }
}
