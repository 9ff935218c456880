using Engine;

namespace BobbleRally;

/// <summary>Offers all vehicles of the second set at once, with coins for each. Those that the player owns stand aside, and get coins, too.</summary>
public sealed class UIUpsellSetPopup : UpsellPopup<UIUpsellSetPopup.UpsellSetPopupData>
{
    public const string k_name = "UpsellPopupSet";

    internal Box m_trucks = null!;

    public sealed class UpsellSetPopupData(Products.Product product, Truck[] trucks, Action? onCloseAction) : OfferData(product, onCloseAction)
    {
        public Truck[] Trucks { get; } = trucks;
    }

    protected override TimeSpan Reprieve => TimeSpan.Zero;

    protected override bool EndsOffline => true;

    protected override void OnPopupDataRecieved(UpsellSetPopupData popupData)
    {
        base.OnPopupDataRecieved(popupData);
        Truck[] owned = [.. popupData.Trucks.Where(static truck => truck.IsUnlocked)], others = [.. popupData.Trucks.Except(owned)];
        if (others.Length == 0) (owned, others) = ([], owned);
        Present(others);
        if (others.Length == 1) Stage!.StepDown();
        TitleText!.Text = BraskCore.Localise(popupData.Product.GameItem).ToUpper(Localisation.Here.Culture);
        int coins = popupData.Product.BundleCoins;
        for (int i = 0; i < others.Length; i++) Stage!.PutBelow(UpsellLayout.Vehicle(others[i], coins).In(m_trucks), i);
        for (int i = 0; i < owned.Length; i++) UpsellLayout.Owned(owned[i], coins).In(m_trucks).At(Corner.Right, 60, -i * UpsellLayout.OwnedHeight, UpsellLayout.Card, UpsellLayout.OwnedHeight);
    }
}
