/*
 * Takes a press on a part's price through to the purchase. OnClicked opens the confirmation popup,
 * or goes straight to ConfirmUpgrade if the player no longer wants to be asked. That checks the
 * component's state and either buys or opens the popup about the missing coins, which can lead
 * back to OnUpgradeConfirmed.
 */
using Engine;
using Result = BobbleRally.UpgradeComponent.UpgradeResult;

namespace BobbleRally;

public sealed partial class UIUpgradeInfo
{
    public void OnClicked()
    {
        if (!ScreenCollection.CanPressButton()) return;
        if (!m_showConfirmationPopup)
        {
            ConfirmUpgrade();
            return;
        }
        var data = new UIUpgradePopup.UpgradePopupData(
            "~" + BraskCore.Localise(k_upgradeNameTitles[Part]), "~" + BraskCore.Localise(k_upgradeDescriptions[Part]),
            m_truck, m_upgradeComponent, DontShowKey, ConfirmUpgrade, UpdateButton);
        Game.ScreenManager.OpenPopup(Game.k_upgradePopupName, data);
    }

    public void ConfirmUpgrade()
    {
        var result = m_upgradeComponent.CheckUpgradeAvailabilty();
        if (result == Result.ReadyToProcess) OnUpgradeConfirmed();
        else if (result != Result.NoFurtherUpgrades) SayWhatIsMissing(canPayTheRest: result == Result.ReadyButNeedsRainbowCurrency);
    }

    public void OnUpgradeConfirmed()
    {
        bool isDone = m_upgradeComponent.ProcessUpgrade(adWatched: false);
        // Read again, as the popup may have stored the player's wish just before it called this.
        m_showConfirmationPopup = BraskPlayerPrefs.GetInt(DontShowKey, 0) == 0;
        if (isDone)
        {
            Game.FrontEndAudio.UpgradeSuccess.Play();
            this.ScaleTo(1, 0.3f, Ease.BackOut, from: 1.06f);
            ParentScreen?.OnUpgrade(m_upgradeComponent.UpgradePart);
        }
        // Runs after a failed purchase too, so that row and balance show the actual state.
        ParentScreen?.RefreshSelectedVehicleInfo();
        ParentScreen?.OnUpgradeButtonUpdated();
        EventRouter.Global.RouteEvent(Currency.Event.BalanceUpdate, m_truck);
    }

    /// <summary>Gems can stand in for coins that are missing.</summary>
    private void SayWhatIsMissing(bool canPayTheRest)
    {
        // With a cost of 500 and a balance of 380 this is 120.
        int missing = m_upgradeComponent.CostForNextLevel.Quantity - Currency.GetBalance(m_truck.CurrencyName);
        var data = new UINotEnoughPopup.NotEnoughPopupData(
            "POPUP_YOU_NEED", "", missing, missing, m_truck.Name, canPayTheRest ? OnUpgradeConfirmed : null, null);
        // There is no action to confirm in this case, so the button just says OK.
        if (!canPayTheRest) data.SetConfirmationText("BUTTON_OK");
        Game.ScreenManager.OpenPopup(Game.k_notEnoughPopupScreenName, data);
    }
}
