/*
 * Draws two developer panels for adverts. RenderDebugPanel shows and changes the same fields that
 * decide when adverts and offers come, so a change counts at once; the count of offers and their
 * timer are also saved. RenderZones lists the advert zones as a table. Where the device has no
 * adverts, both end with a label that says so.
 */
using System.Globalization;

namespace BobbleRally;

public sealed partial class AdsManager
{
    private void RenderDebugPanel()
    {
        // Comes before the check of the device, so the popup can be tried without adverts.
        if (DebugGUI.Button("Show tired of ads popup")) Game.ScreenManager.OpenPopup(k_messagePopup);
        if (!Game.DeviceSupportsAdvertisements)
        {
            DebugGUI.Label("Ads disabled on this type of device.");
            return;
        }
        DebugGUI.Label("Interstitial ads:");
        ForceShowAds = DebugGUI.Toggle("Force show ads", ForceShowAds);
        // Forced adverts skip the wait for sessions and races, which leaves nothing to count down.
        if (!ForceShowAds) DebugGUI.Label(DescribeNextAd());
        DebugGUI.Label("Timed Reward Popup:");
        m_rewardPopupEnabled = DebugGUI.Toggle("Timed Reward Popup Enabled", m_rewardPopupEnabled);
        IsRewardPopupEnabledForSpenders = DebugGUI.Toggle("Timed Reward Popup Enabled for Spenders", IsRewardPopupEnabledForSpenders);
        DebugGUI.Label($"Rewards Watched: {NumRewardPopupsShown} of a maximum of {m_rewardPopupsPerTime}");
        DebugGUI.Label(string.Create(CultureInfo.InvariantCulture, $"Time remaining till reset: {SecondsUntilNextRewardPopup:0}"));
        using (DebugGUI.Row())
        {
            // The day goes on, and so does the session's own count: another offer still has to
            // fall due by races.
            if (DebugGUI.Button("Reset Watched Reward Count")) NumRewardPopupsShown = 0;
            if (DebugGUI.Button("Reset Time remaining till reset")) ResetRewardPopupTimer();
            // Zero seconds end the day at once, so its limit no longer holds back an offer. The
            // next one shown begins a new day with a count of 1.
            if (DebugGUI.Button("Clear Time remaining till reset")) StartRewardPopupTimer(seconds: 0);
        }
        DebugGUI.Label($"Number of races this session: {Game.NumRacesThisSession}");
        using (DebugGUI.Row())
        {
            DebugGUI.Label($"Races between popups: {m_numRacesBetweenRewardPopups}");
            if (DebugGUI.Button("-")) m_numRacesBetweenRewardPopups = Math.Max(m_numRacesBetweenRewardPopups - 1, 1);
            if (DebugGUI.Button("+")) m_numRacesBetweenRewardPopups++;
        }
    }

    private string DescribeNextAd()
    {
        // Sessions are counted down first, and races only once there are enough of them. With 2
        // needed, the first session reads "1 launches".
        int launches = m_numSessionsBeforeFirstInterstitial - UsageCounters.Get.NumSessions;
        return launches > 0 ? $"Next ad in: {launches} launches"
            : $"Next ad in: {Math.Max(m_numRacesBeforeFirstInterstitial - Game.NumRacesThisSession, 0)} races";
    }

    private static void RenderZones()
    {
        if (!Game.DeviceSupportsAdvertisements)
        {
            DebugGUI.Label("Ads disabled on this type of device.");
            return;
        }
        RenderZone("Zone", "Type", "Placement", "Available");
        // Availability is asked by type, so zones of one type show the same answer.
        foreach (var zone in BraskAds.Get.AdZones)
            RenderZone(zone.Name, $"{zone.Type}", zone.PlacementName, $"{BraskAds.Get.IsAdTypeAvailable(zone.Type)}");
    }

    private static void RenderZone(params ReadOnlySpan<string> cells)
    {
        // One fixed width for header and rows keeps the columns in line.
        const float Width = 170;
        using var row = DebugGUI.Row();
        foreach (string cell in cells) DebugGUI.Label(cell, Width);
    }
}
