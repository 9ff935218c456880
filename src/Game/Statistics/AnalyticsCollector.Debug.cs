/*
 * Shows the player's counters in the debug panel, reading them afresh at each call and changing
 * nothing.
 */
namespace BobbleRally;

public sealed partial class AnalyticsCollector
{
    private void RenderDebugPanel()
    {
        // The cast cuts off the fraction, so 1.9 days show as 1.
        DebugGUI.Label($"Sessions: {NumSessions}, on {Usage.DaysBooted} days; the first was {(int)DaysSinceFirstBoot} days ago");
        DebugGUI.Label($"Races: {RunsComplete}, on {Usage.DaysPlaying} days; today {RunsToday}, in this session {RunsThisSession}");
        // Days have their own place, so long times don't wrap: 93784 seconds show as 1:02:03:04.
        DebugGUI.Label($"Played for {TimeSpan.FromSeconds(TotalGameTime):d\\:hh\\:mm\\:ss}");
        DebugGUI.Label($"Adverts between screens: {Usage.NumInterstitialsSeen}. Visits of the store: {NumStoreViews}, purchases begun: {NumPurchasesStarted}");
        DebugGUI.Label(BraskAnalytics.Get.HasListeners ? "Services outside hear of players who agree." : "No service outside hears of it.");
    }
}
