namespace BobbleRally;

/// <summary>Offers all vehicles of the second set at once, with coins for each, also for those that the player has.</summary>
public sealed class UIUpsellSetPopup : UpsellPopup<UIUpsellSetPopup.UpsellSetPopupData>
{
    public const string k_name = "UpsellPopupSet";

    public sealed class UpsellSetPopupData(Products.Product product, Truck[] trucks, Action? onCloseAction) : OfferData(product, onCloseAction)
    {
        public Truck[] Trucks { get; } = trucks;
    }

    protected override TimeSpan Reprieve => TimeSpan.Zero;

    protected override bool EndsOffline => true;

    protected override void OnPopupDataRecieved(UpsellSetPopupData popupData)
    {
        base.OnPopupDataRecieved(popupData);
        TitleText!.Text = BraskCore.Localise(popupData.Product.GameItem);
        Present(popupData.Trucks);
    }
}
