// What is sold for real money, as offers to the player.
//   Products.Product     one of them, in its usual and its cheaper variant
//   Products.Purchases   buying one, and what it brings
//   Products.Offers      which vehicle is offered after a race
//   Products.Timers      and for how long
//   Products.Debug       for developers
//   content/products.json
using Engine;

namespace BobbleRally;

public sealed partial class Products : Component
{
    public const string k_upsellStarter = "upsell_starter", k_upsellAllSet2 = "upsell_all_set2";

    private Product[] m_products = [];

    public enum Type { k_eCoins, k_eFree, k_eOther, k_ePremium, k_eVehicle }

    public IReadOnlyList<Product> AllProducts => m_products;

    public List<Product> GetProducts(Type type) => [.. m_products.Where(product => product.ProductType == type)];

    /// <summary>Knows a product by either of its ids.</summary>
    public Product? GetProductForID(string productID) => Array.Find(m_products, product => product.IsProduct(productID));

    public static void ProductsLog(string sMessage) => BraskCore.Log("Products: " + sMessage);

    public static void ProductsLogWarning(string sMessage) => BraskCore.LogWarning("Products: " + sMessage);

    protected override void OnCreated()
    {
        m_products = Array.ConvertAll(ProductData.ReadAll(World), data => new Product(data));
        var store = BraskStore.Get;
        store.PurchaseComplete += OnPurchaseComplete;
        store.PurchaseHasFailed += ForgetLocation;
        store.PurchaseIsCancelled += ForgetLocation;
    }

    protected override void OnStarted() => DebugPanel.RegisterSection("Products", 90, RenderDebugPanel);
}
