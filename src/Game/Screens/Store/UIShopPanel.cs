using Engine;

namespace BobbleRally;

/// <summary>A product in the shop. The whole panel is a button.</summary>
public sealed class UIShopPanel : UIElement
{
    private const string k_notFoundText = "N/A", k_noAds = "no_ads";

    internal Button m_button = null!;
    internal Label m_itemLabel = null!, m_priceLabel = null!;
    internal string m_productID = "";

    /// <summary>Says that nothing else brings as much for the money. None for what isn't counted.</summary>
    internal Panel? m_ribbon;
    internal UIShopScreen m_screen = null!;

    private BraskStore.Product? Product => BraskStore.Get.GetProduct(m_productID);

    private float Value => Product is { Quantity: > 1, Cost: > 0 } product ? product.Quantity / product.Cost : 0;

    public override void OnRefreshContent(object parameter)
    {
        base.OnRefreshContent(parameter);
        if (m_productID == k_noAds) Owner.SetActive(Game.DeviceSupportsAdvertisements && !Game.Currency.IsPayingCustomer);
        var product = Product;
        m_itemLabel.Text = product == null ? k_notFoundText
            : product.Quantity > 0 ? Kit.Number(product.Quantity)
            : BraskCore.Localise(product.GameItem);
        m_priceLabel.Text = product is { FormattedPrice: not "" } ? product.FormattedPrice : k_notFoundText;
        m_ribbon?.Owner.SetActive(Value > 0 && Array.TrueForAll(m_screen.m_panels, other => other == this || other.Value < Value));
    }

    public void OnButtonClicked()
    {
        if (!ScreenCollection.CanPressButton()) return;
        if (Game.State == Game.GameState.Beta) Game.ShowNews("POPUP_SORRY", "BETA_STORE_UNAVAILABLE", topic: "cart");
        else if (!BraskCore.IsInternetAvailable) Game.ShowNews("POPUP_SORRY", "APP_STORE_UNAVAILABLE_BODY", topic: "cart");
        else StorePurchase.Start(m_productID, () => Game.Currency.StartPurchase(m_productID), m_screen.OnPurchaseEnded);
    }
}
