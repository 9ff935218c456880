using Engine;

namespace BobbleRally;

/// <summary>Offers a vehicle that has everything to start over in a new coat, and says first what that takes.</summary>
public sealed class UIPrestigePopup : PopupBase<UIPrestigePopup.PrestigePopupData>
{
    public const string k_name = "PrestigePopup";

    /// <summary>One crown for each prestige of the vehicle, in its metal.</summary>
    public Component Crowns { get; set; } = null!;
    public Label PartsLabel { get; set; } = null!;

    /// <summary>The price: all coins of the vehicle, however many there are.</summary>
    public Label CostLabel { get; set; } = null!;
    public CoinIcon CoinIcon { get; set; } = null!;
    public Button ConfirmButton { get; set; } = null!;
    public Button CancelButton { get; set; } = null!;

    public sealed class PrestigePopupData(Truck truck, Action confirmAction, Action cancelAction) : PopupData(
        "~" + BraskCore.LocaliseFormat("PRESTIGE_TITLE", Game.UpgradeLibrary.GetPrestigeLevel(truck.Name) + 1),
        "PRESTIGE_BODY", confirmAction, cancelAction)
    {
        public Truck Truck { get; } = truck;
    }

    /// <summary>Nothing brings the coins back, so a hasty second press mustn't spend them.</summary>
    public void OnConfirmButtonClicked()
    {
        if (HasTransitionedIn) Answer(Data?.ConfirmAction);
    }

    public override bool OnBackButton() => Handle(OnCancelButtonClicked);

    protected override void OnPopupDataRecieved(PrestigePopupData popupData)
    {
        var truck = popupData.Truck;
        bool canPay = Game.UpgradeLibrary.CanPrestige(truck.Name, checkCanAfford: true, checkCanAffordWithRainbow: true);
        int coins = Currency.GetBalance(truck.CurrencyName), missing = Game.UpgradeLibrary.GetPrestigeCost(truck.Name).Quantity - coins;
        PrestigeLayout.ShowCrowns(Crowns, truck);
        CoinIcon.Colours = truck.CoinColours;
        CostLabel.Text = missing <= 0 ? BraskCore.LocaliseFormat("PRESTIGE_COINS", Kit.Number(coins))
            : canPay ? BraskCore.LocaliseFormat("PRESTIGE_GEMS", Kit.Number(coins), Kit.Number(missing))
            : BraskCore.LocaliseFormat("PRESTIGE_MISSING", Kit.Number(missing));
        ConfirmButton.IsInteractable = canPay;
        FirstSelectedUIObject = canPay ? ConfirmButton : CancelButton;
    }
}
