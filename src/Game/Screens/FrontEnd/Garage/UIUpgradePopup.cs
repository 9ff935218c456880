/*
 * Asks the player to confirm an upgrade and shows its price on the confirm button. The opener
 * passes in the component, the preference key and both actions, so the popup itself does not buy
 * anything. Every way out goes through Answer.
 */
using Engine;

namespace BobbleRally;

/// <summary>Says what the next level of a part does before it is paid for.</summary>
public sealed class UIUpgradePopup : PopupBase<UIUpgradePopup.UpgradePopupData>
{
    public Label UpgradeCostLabel { get; set; } = null!;
    public CoinIcon CoinIcon { get; set; } = null!;
    public Toggle DontShowToggle { get; set; } = null!;

    /// <param name="dontShowKey">Where the player's wish not to be asked again is kept.</param>
    public sealed class UpgradePopupData(
        string title, string body, Truck truck, UpgradeComponent upgradeComponent, string dontShowKey, Action confirmAction, Action cancelAction)
        : PopupData(title, body)
    {
        public Truck Truck { get; } = truck;
        public UpgradeComponent UpgradeComponent { get; } = upgradeComponent;
        public string DontShowKey { get; } = dontShowKey;
        public Action ConfirmAction { get; } = confirmAction;
        public Action CancelAction { get; } = cancelAction;
    }

    public void OnConfirmButtonClicked()
    {
        // Confirming spends coins, so the press has to pass the shared button check first.
        // Cancelling does without it.
        if (ScreenCollection.CanPressButton()) Answer(Confirm);
    }

    public void OnCancelButtonClicked() => Answer(Data?.CancelAction);

    public override bool OnBackButton()
    {
        // Going back counts as cancelling, so the opener's cancel action runs as well.
        OnCancelButtonClicked();
        return true;
    }

    protected override void OnPopupDataRecieved(UpgradePopupData popupData)
    {
        UpgradeCostLabel.Text = Kit.Number(popupData.UpgradeComponent.CostForNextLevel.Quantity);
        CoinIcon.Colours = popupData.Truck.CoinColours;
    }

    private void Confirm()
    {
        if (Data == null) return;
        // Stored before the action runs, because OnUpgradeConfirmed reads this key again.
        // Cancelling leaves the wish unsaved, even with the switch on.
        if (DontShowToggle.IsOn) BraskPlayerPrefs.SetInt(Data.DontShowKey, 1);
        Data.ConfirmAction();
    }
}
