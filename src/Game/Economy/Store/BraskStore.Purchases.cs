namespace BobbleRally;

// No shop sells to this machine, and nothing pretends to: a purchase fails at once.
public sealed partial class BraskStore
{
    private readonly Dictionary<string, Product> m_products = [];

    /// <summary>The product, and whether money changed hands: not when the player owned it already.</summary>
    public event Action<string, bool>? PurchaseComplete;
    public event Action? PurchaseHasFailed;
    public event Action? PurchaseIsCancelled;

    public bool IsStoreSetup => false;

    public bool AddProduct(Product newProduct) => m_products.TryAdd(newProduct.ProductIdentifier, newProduct);

    public bool StartPurchaseStoreProduct(string productId)
    {
        PurchaseHasFailed?.Invoke();
        return false;
    }

    internal void CancelPurchase() => PurchaseIsCancelled?.Invoke();

    internal void CompletePurchase(string productId, bool isActualSale) => PurchaseComplete?.Invoke(productId, isActualSale);

    /// <summary>Something for real money.</summary>
    public sealed record Product(string ProductIdentifier, int Quantity = 1)
    {
        /// <summary>The currency, bundle or vehicle that it gives.</summary>
        public string GameItem { get; set; } = "";
        public bool IsConsumable { get; set; }
    }
}
