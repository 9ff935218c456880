using Engine;

namespace BobbleRally;

/// <summary>A product in the shop. The whole panel is a button.</summary>
public sealed class UIShopPanel : UIElement
{
    private const string k_notFoundText = "N/A", k_noAds = "no_ads";

    internal Button m_button = null!;
    internal Label m_itemLabel = null!, m_priceLabel = null!;
    internal string m_productID = "";
    internal UIShopScreen m_screen = null!;

    private BraskStore.Product? m_product;

    public override void OnRefreshContent(object parameter)
    {
        base.OnRefreshContent(parameter);
        if (m_productID == k_noAds) Owner.SetActive(Game.DeviceSupportsAdvertisements && !Game.Currency.IsPayingCustomer);
        m_product = BraskStore.Get.GetProduct(m_productID);
        m_itemLabel.Text = m_product == null ? k_notFoundText
            : m_product.Quantity > 0 ? Kit.Number(m_product.Quantity)
            : BraskCore.Localise(m_product.GameItem);
        m_priceLabel.Text = m_product is { FormattedPrice: not "" } ? m_product.FormattedPrice : k_notFoundText;
    }

    public void OnButtonClicked()
    {
        if (!ScreenCollection.CanPressButton()) return;
        if (Game.State == Game.GameState.Beta) Game.ShowNews("POPUP_SORRY", "BETA_STORE_UNAVAILABLE", topic: "cart");
        else if (!BraskCore.IsInternetAvailable) Game.ShowNews("POPUP_SORRY", "APP_STORE_UNAVAILABLE_BODY", topic: "cart");
        else StorePurchase.Start(m_productID, () => Game.Currency.StartPurchase(m_productID), m_screen.OnPurchaseEnded);
    }
}
