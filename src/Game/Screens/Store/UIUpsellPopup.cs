namespace BobbleRally;

/// <summary>Offers a vehicle with coins for its parts. If the player declines, the offer stays in the garage for a while.</summary>
public sealed class UIUpsellPopup : UpsellPopup<UIUpsellPopup.UpsellPopupData>
{
    public const string k_name = "UpsellPopup";

    public sealed class UpsellPopupData(Products.Product product, Action? onCloseAction) : OfferData(product, onCloseAction);

    protected override TimeSpan Reprieve => TimeSpan.FromDays(Game.Player.UpsellTimerInDays);

    protected override void OnPopupDataRecieved(UpsellPopupData popupData)
    {
        base.OnPopupDataRecieved(popupData);
        if (popupData.Product.Truck is { } truck) Present([truck]);
    }
}
