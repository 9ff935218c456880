/*
 * Leads a press on the row to Upgrade, which does the buying for coins, gems and adverts alike.
 * OnClicked goes to ConfirmUpgrade at once or by way of the popup, and a watched advert comes in
 * through OnUpgradeFromW2EConfirmed.
 */
using Engine;
using Result = BobbleRally.UpgradeComponent.UpgradeResult;

namespace BobbleRally;

public sealed partial class UIUpgradeInfo
{
    /// <summary>Asks first, unless the player wants to be asked no more.</summary>
    public void OnClicked()
    {
        if (m_hasBoughtMeanwhile || !ScreenCollection.CanPressButton()) return;
        if (IsWaiting)
        {
            OfferNotToWait();
            return;
        }
        // An advert on offer opens the popup even for players who don't want to be asked, since
        // only there can they choose it.
        if (!m_showConfirmationPopup && !m_watchToEarnActive)
        {
            ConfirmUpgrade();
            return;
        }
        var data = new UIUpgradePopup.UpgradePopupData(
            "~" + BraskCore.Localise(k_upgradeNameTitles[Part]), "~" + BraskCore.Localise(k_upgradeDescriptions[Part]),
            m_upgradeComponent, k_upgradeNameTitles[Part], m_watchToEarnActive, ConfirmUpgrade, OnUpgradeFromW2EConfirmed, UpdateButton);
        data.SetConfirmationText("BUTTON_UPGRADE");
        Game.ScreenManager.OpenPopup(Game.k_upgradePopupName, data);
    }

    public void ConfirmUpgrade()
    {
        var result = m_upgradeComponent.CheckUpgradeAvailabilty();
        // A part with no further levels is passed over silently.
        if (result == Result.ReadyToProcess) OnUpgradeConfirmed();
        else if (result != Result.NoFurtherUpgrades) SayWhatIsMissing(canPayTheRest: result == Result.ReadyButNeedsRainbowCurrency);
    }

    public void OnUpgradeConfirmed() => Upgrade(isPaidByAdvert: false);

    private void Upgrade(bool isPaidByAdvert)
    {
        // The field is set, not the property, whose setter would refresh the row before the
        // purchase.
        m_watchToEarnActive = false;
        bool isDone = m_upgradeComponent.ProcessUpgrade(isPaidByAdvert);
        // The popup may just have saved a new answer.
        ReadDontShow();
        if (isDone)
        {
            if (!isPaidByAdvert && ParentScreen != null && UITopBar.Instance is { IsRunning: true } bar)
                SpentCoins.Throw(ParentScreen, bar.Coins.Icon.Box, ValueBar.Owner.Require<Box>(), m_truck.CoinColours);
            WelcomePart();
        }
        UpdateButton();
        ParentScreen?.OnUpgradeButtonUpdated();
        EventRouter.Global.RouteEvent(Currency.Event.BalanceUpdate, m_truck);
    }

    /// <summary>
    /// Also called when a wait ends or is skipped.
    /// </summary>
    private void WelcomePart()
    {
        Game.FrontEndAudio.UpgradeSuccess.Play();
        this.ScaleTo(1, 0.3f, Ease.BackOut, from: 1.06f);
        ParentScreen?.OnUpgrade(m_upgradeComponent.UpgradePart);
    }

    /// <summary>Gems can stand in for coins that are missing.</summary>
    private void SayWhatIsMissing(bool canPayTheRest)
    {
        // With a price of 500 and a balance of 420, Missing is 80. Confirming goes straight to
        // OnUpgradeConfirmed, because ConfirmUpgrade would find the coins still missing and ask
        // again.
        var data = new NotEnoughPopupData(
            "POPUP_YOU_NEED", "", Missing, Missing, m_truck.Name, canPayTheRest ? OnUpgradeConfirmed : null, null);
        if (!canPayTheRest) data.SetConfirmationText("BUTTON_OK");
        Game.ScreenManager.OpenPopup(Game.k_notEnoughPopupScreenName, data);
    }
}
