/*
 * Draws the developers' panel for gifts, which OnStarted registers: a start button while nothing
 * is charging, otherwise the timer's state and buttons that move it through the other part's own
 * methods.
 */
using System.Globalization;

namespace BobbleRally;

public sealed partial class GiftManager
{
    private void RenderDebugPanel()
    {
        if (GiftTimer == null)
        {
            if (DebugGUI.Button("Start First Gift")) StartGiftFromIndex(0);
            return;
        }
        DebugGUI.Label($"Current prize: {m_giftIndex}");
        DebugGUI.Label(string.Create(CultureInfo.InvariantCulture, $"Gift timer value {GiftTimer:u}"));
        DebugGUI.Label($"Gift Time Remaining: {TellTime(SecondsUntilNextGift)}");
        using (DebugGUI.Row())
        {
            // Sets the timer to now, which makes both charges ready and not just the next one.
            if (SecondsUntilNextGift > 0 && DebugGUI.Button("Make Available")) ChargeFor(0);
            if (m_giftIndex > 0 && DebugGUI.Button("Previous Gift")) StartPreviousGiftTimer();
            // Also offered at the list's last gift, from where the next step leads to
            // k_cycleIndex. Without a list the comparison with null is false.
            if (m_giftIndex < m_giftData?.GiftCount && DebugGUI.Button("Next Gift")) StartNextGiftTimer();
            if (DebugGUI.Button("Reset")) ResetGiftTimer();
            if (DebugGUI.Button("Remove")) RemoveGiftTimer();
        }
        DebugGUI.Label($"Gift Charges Available: {NumGiftChargesAvailable}");
    }

    private static string TellTime(double seconds)
    {
        if (seconds <= 0) return "READY";
        // Rounded up before the format is chosen, so 0.4 seconds show as 00:01 and 3599.5 as
        // 01:00:00. Hours are counted in total, so 90061 seconds give 25:01:01.
        var time = TimeSpan.FromSeconds(Math.Ceiling(seconds));
        return time < TimeSpan.FromHours(1) ? $"{time:mm\\:ss}" : $"{(int)time.TotalHours:00}:{time:mm\\:ss}";
    }
}
