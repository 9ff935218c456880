using Engine;

namespace BobbleRally;

/// <summary>Tells the player how much is missing, and offers a way to get it. The action happens only once, however often the button is pressed.</summary>
public sealed class UINotEnoughPopup : PopupBase<NotEnoughPopupData>
{
    public Label ConfirmText { get; set; } = null!;

    /// <summary>Null if the popup doesn't show this amount.</summary>
    public Label? NormalCurrencyText { get; set; }
    public Label? PremiumCurrencyText { get; set; }
    public CoinIcon? CoinIcon { get; set; }
    public UINavigationController? ConfirmNavigationController { get; set; }
    public Component CancelButton { get; set; } = null!;

    /// <summary>On the button: the gems that can replace the missing coins.</summary>
    public Component[] Exchange { get; set; } = [];

    /// <summary>If there is nothing to confirm, this is the only button, and does the same as cancelling.</summary>
    public void OnConfirmButtonClicked() => Answer(Data?.ConfirmAction ?? Data?.CancelAction);

    public override bool OnBackButton() => Handle(OnCancelButtonClicked);

    protected override void OnPopupDataRecieved(NotEnoughPopupData popupData)
    {
        if (NormalCurrencyText != null) NormalCurrencyText.Text = Kit.Number(popupData.NormalCurrency);
        if (PremiumCurrencyText != null) PremiumCurrencyText.Text = Kit.Number(popupData.PremiumCurrency);
        if (CoinIcon != null && Game.SetLibrary.GetTruck(popupData.TruckType) is { } truck) CoinIcon.Colours = truck.CoinColours;
        if (popupData.ConfirmationEventString != "") ConfirmNavigationController?.SetSubmissionEvent(popupData.ConfirmationEventString);
        LocaliseStringToTextComponent(ConfirmText, popupData.ConfirmationButtonText);
        CancelButton.Owner.SetActive(popupData.ConfirmAction != null);
        foreach (var part in Exchange) part.Owner.SetActive(popupData.ConfirmAction != null);
        if (popupData.Body == "") LocaliseStringToTextComponent(BodyText, "GEMS_FROM");
    }
}
