using Engine;

namespace BobbleRally;

/// <summary>
/// Says what the next level of a part does before it is paid for, with coins or by watching an advertisement. Once is enough for most: unless the player
/// switches it off, the first answer for each part also says that it can be bought at once from now on.
/// </summary>
public sealed class UIUpgradePopup : PopupBase<UIUpgradePopup.UpgradePopupData>
{
    /// <summary>With the part's title behind it, the key under which is saved that the player doesn't want to be asked any more.</summary>
    internal const string k_dontShowKey = "DontShowUpgradePrompt";

    /// <summary>The same for a part about which the player has been asked.</summary>
    private const string k_shownKey = "UpgradeConfirmationShown";

    private bool m_dontShowToggled;

    public Label ConfirmText { get; set; } = null!;
    public Label CancelText { get; set; } = null!;
    public Button CancelButton { get; set; } = null!;
    public Button WatchAdToUpgradeButton { get; set; } = null!;
    public Toggle DontShowToggle { get; set; } = null!;
    public Component DontShowObject { get; set; } = null!;
    public Label UpgradeCostLabel { get; set; } = null!;
    public UpgradeScene Scene { get; set; } = null!;
    public CoinIcon CoinIcon { get; set; } = null!;
    public UINavigationController ConfirmNavigationController { get; set; } = null!;

    /// <param name="upgradeName">The end of the key under which the player's wish not to be asked any more is saved.</param>
    public sealed class UpgradePopupData(
        string title, string body, UpgradeComponent upgradeComponent, string upgradeName, bool isAdAvailable,
        Action? confirmAction, Action? watchAdAction, Action? cancelAction)
        : UIConfirmationPopup.ConfirmationPopupData(title, body, confirmAction, cancelAction)
    {
        public UpgradeComponent UpgradeComponent { get; } = upgradeComponent;
        public string UpgradeName { get; } = upgradeName;
        public bool IsAdAvailable { get; } = isAdAvailable;
        public Action? WatchAdAction { get; } = watchAdAction;
    }

    public void OnConfirmButtonClicked()
    {
        if (!ScreenCollection.CanPressButton()) return;
        if (m_dontShowToggled) BraskPlayerPrefs.SetInt(k_dontShowKey + Data?.UpgradeName, DontShowToggle.IsOn ? 1 : 0);
        if (DontShowObject.Owner.IsActive) BraskPlayerPrefs.SetInt(k_shownKey + Data?.UpgradeName, 1);
        Answer(Data?.ConfirmAction);
    }

    public override bool OnBackButton() => Handle(Data is { IsOneButton: true } ? OnConfirmButtonClicked : OnCancelButtonClicked);

    public void OnDontShowPromptAgain() => m_dontShowToggled = !m_dontShowToggled;

    public void OnWatchAdvertClicked()
    {
        WatchAdToUpgradeButton.IsInteractable = false;
        if (!BraskCore.IsInternetAvailable)
        {
            Game.ShowNoInternetPopup();
            return;
        }
        if (Game.AdsManager.WatchForReward(AdsManager.ZoneType.Upgrade, OnAdWatched)) return;
        WatchAdToUpgradeButton.IsInteractable = true;
        Game.ShowNews("POPUP_SORRY", "AD_UNAVAILABLE", topic: "tv");
    }

    private void OnAdWatched(int earned)
    {
        if (earned > 0 && HasActed) GrantLate();
        else if (earned > 0) Answer(Data?.WatchAdAction);
        else if (this.IsAlive()) WatchAdToUpgradeButton.IsInteractable = true;
    }

    // The player has closed the popup meanwhile, and finds the better part in the garage.
    private void GrantLate()
    {
        Game.Player.ResetCooldownTime();
        Data?.UpgradeComponent.ProcessUpgrade(adWatched: true);
        Game.Player.Truck?.ApplyUpgrades();
    }

    protected override void OnPopupDataRecieved(UpgradePopupData popupData)
    {
        var component = popupData.UpgradeComponent;
        LocaliseStringToTextComponent(ConfirmText, popupData.ConfirmButtonText);
        LocaliseStringToTextComponent(CancelText, popupData.CancelButtonText);
        CancelButton.Owner.SetActive(!popupData.IsOneButton);
        WatchAdToUpgradeButton.Owner.SetActive(popupData.IsAdAvailable);
        DontShowObject.Owner.SetActive(!popupData.IsAdAvailable);
        DontShowToggle.IsOn = !popupData.IsAdAvailable && BraskPlayerPrefs.GetInt(k_shownKey + popupData.UpgradeName, 0) == 0;
        GaragePopups.AddLevels(Owner.FindBelow<Frame>()!, component);
        UpgradeCostLabel.Text = Kit.Number(component.CostForNextLevel.Quantity);
        if (popupData.ConfirmationEventString != "") ConfirmNavigationController.SetSubmissionEvent(popupData.ConfirmationEventString);
        if (Game.SetLibrary.GetTruck(component.TruckType) is not { } truck) return;
        CoinIcon.Colours = truck.CoinColours;
        Poster!.Land.Show(truck.Topic);
        Scene.Show(Poster, truck, component);
    }
}
