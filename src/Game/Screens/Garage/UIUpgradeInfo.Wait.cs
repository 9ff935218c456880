using Engine;

namespace BobbleRally;

// A level that takes its time is paid for and comes later. Meanwhile its row counts down, and gems end the wait.
public sealed partial class UIUpgradeInfo
{
    /// <summary>In the place of the coin while the price is one of gems.</summary>
    public Component GemIcon { get; set; } = null!;

    private bool IsWaiting => m_isUnlocked && m_upgradeComponent.IsWaitingForUpgrade;

    protected override void UpdateCallback()
    {
        base.UpdateCallback();
        if (m_upgradeComponent == null) return;
        WatchHeldPress();
        if (!IsWaiting) return;
        int shown = m_upgradeComponent.RemainingSeconds;
        if (m_upgradeComponent.UpdateWaitTimer()) WelcomePart();
        if (m_upgradeComponent.RemainingSeconds != shown) UpdateButton();
    }

    private void OfferNotToWait()
    {
        var price = m_upgradeComponent.PriceOfNoWait;
        if (price.Quantity > Currency.GetBalance(price.Name))
        {
            Game.Player.OfferPremium(price.Quantity);
            return;
        }
        Game.Ask(new(k_upgradeNameTitles[Part], "UPGRADES_NO_WAIT", EndWait) { Topic = "hourglass" },
            "~" + Kit.Number(price.Quantity), "BUTTON_WAIT", "PurchasePopup");
    }

    private void EndWait()
    {
        if (m_upgradeComponent.SkipUpgrade(chargeForSkip: true)) WelcomePart();
        UpdateButton();
    }
}
