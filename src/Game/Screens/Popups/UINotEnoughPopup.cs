using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Tells how much is missing, and offers a way to get it. It acts once, however often it is pressed.</summary>
public sealed class UINotEnoughPopup : PopupBase<NotEnoughPopupData>
{
    public Label ConfirmText { get; set; } = null!;

    /// <summary>Either amount may have no place in the popup.</summary>
    public Label? NormalCurrencyText { get; set; }
    public Label? PremiumCurrencyText { get; set; }
    public CoinIcon? CoinIcon { get; set; }
    public UINavigationController? ConfirmNavigationController { get; set; }
    public Component CancelButton { get; set; } = null!;

    /// <summary>The gems that can stand in for a vehicle's coins.</summary>
    public Component? Exchange { get; set; }

    /// <summary>Said where the shortage has nothing of its own to say: how one comes by more.</summary>
    public string Advice { get; set; } = "";

    /// <summary>The room between title and amounts, which closes when there is nothing to say.</summary>
    public float BodyRoom { get; set; }

    /// <summary>Without anything to confirm it is the only button, and no different from the way back.</summary>
    public void OnConfirmButtonClicked() => Answer(Data?.ConfirmAction ?? Data?.CancelAction);

    public void OnCancelButtonClicked() => Answer(Data?.CancelAction);

    public override bool OnBackButton()
    {
        OnCancelButtonClicked();
        return true;
    }

    protected override void OnPopupDataRecieved(NotEnoughPopupData popupData)
    {
        if (NormalCurrencyText != null) NormalCurrencyText.Text = Kit.Number(popupData.NormalCurrency);
        if (PremiumCurrencyText != null) PremiumCurrencyText.Text = Kit.Number(popupData.PremiumCurrency);
        if (CoinIcon != null && Game.SetLibrary.GetTruck(popupData.TruckType) is { } truck) CoinIcon.Colours = truck.CoinColours;
        if (popupData.ConfirmationEventString != "") ConfirmNavigationController?.SetSubmissionEvent(popupData.ConfirmationEventString);
        LocaliseStringToTextComponent(ConfirmText, popupData.ConfirmationButtonText);
        CancelButton.Owner.SetActive(popupData.ConfirmAction != null);
        Exchange?.Owner.SetActive(popupData.ConfirmAction != null);
        if (popupData.Body != "") return;
        if (Advice != "") LocaliseStringToTextComponent(BodyText, Advice);
        else Owner.FindBelow<Frame>()!.Window.Box.SizeDelta -= new Vector2(0, BodyRoom);
    }
}
