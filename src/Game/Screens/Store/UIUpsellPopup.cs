using Engine;

namespace BobbleRally;

/// <summary>Offers a vehicle with coins for its parts. If the player declines, the offer stays in the garage for a while.</summary>
public sealed class UIUpsellPopup : UpsellPopup<UIUpsellPopup.UpsellPopupData>
{
    public const string k_name = "UpsellPopup";

    internal Label m_truckName = null!, m_worth = null!;
    internal Picture m_picture = null!;
    internal Panel m_extras = null!;
    internal Component m_value = null!;
    internal Bundle m_bundle = null!;

    public sealed class UpsellPopupData(Products.Product product, Action? onCloseAction) : OfferData(product, onCloseAction);

    protected override TimeSpan Reprieve => TimeSpan.FromDays(Game.Player.UpsellTimerInDays);

    protected override void OnPopupDataRecieved(UpsellPopupData popupData)
    {
        base.OnPopupDataRecieved(popupData);
        if (popupData.Product.Truck is not { } truck) return;
        Present([truck]);
        Stage!.StepBack();
        if (popupData.Product.BundleCoins > 0) Stage.AddChest(truck.CoinColours);
        BesideMascot.Heed(Stage, this);
        m_truckName.Text = truck.LocalisedName.ToUpper(Localisation.Here.Culture);
        m_picture.Sprite = truck.Picture;
        m_bundle.Show(popupData.Product, truck);
        UpsellLayout.ShowWorth(this, popupData.Product);
    }
}
