using Engine;

namespace BobbleRally;

// A press that is held on buys one level after the other. Where the player wants to be asked, each level takes a press of its own.
public sealed partial class UIUpgradeInfo
{
    private const double k_secondsForOne = 0.5;

    private double m_nextPurchase = double.PositiveInfinity;

    /// <summary>A held press ends with a click, which mustn't buy one level more.</summary>
    private bool m_hasBoughtMeanwhile;

    private bool IsClickHeld => Button.State == SelectableState.Pressed;

    private bool BuysAtOnce => Button.IsUsable && IsAffordable && !m_showConfirmationPopup && !m_watchToEarnActive;

    private void WatchHeldPress()
    {
        m_hasBoughtMeanwhile &= IsClickHeld;
        if (!BuysAtOnce || !IsClickHeld && !(Button.IsSelected && BraskInput.UI.IsAcceptHeld)) m_nextPurchase = Time.RealNow + k_secondsForOne;
        if (Time.RealNow < m_nextPurchase) return;
        m_nextPurchase = Time.RealNow + k_secondsForOne;
        m_hasBoughtMeanwhile = IsClickHeld;
        ConfirmUpgrade();
    }
}
