namespace BobbleRally;

// The shop is asked for twenty products at a time. What it doesn't know can't be bought.
public sealed partial class BraskStore
{
    private const int k_requestLimitPerCall = 20;
    private const double k_productListWaitTime = 30;

    private readonly Dictionary<string, Product> m_storeProducts = [];
    private bool m_waitingForProductList, m_receivedProductList;
    private double m_waitingForProductListTimeout;

    /// <summary>One product has got its price.</summary>
    public event Action<string>? ProductSetup;

    /// <summary>The first products have got their prices.</summary>
    public event Action? StoreSetup;
    public event Action? StoreSetupFailed;

    /// <summary>Something can be bought here and now. Never where the machine has no shop.</summary>
    public bool IsStoreSetup => m_isBillingSupported && m_receivedProductList && m_storeProducts.Values.Any(product => product.IsAvailable);

    /// <summary>False when there is one with that id.</summary>
    public bool AddProduct(Product newProduct) => m_storeProducts.TryAdd(newProduct.ProductIdentifier, newProduct);

    [ForPhones]
    public bool AddProduct(string productId, int quantity, bool isConsumable) => AddProduct(new Product(productId, quantity) { IsConsumable = isConsumable });

    public Product? GetProduct(string productId) => m_storeProducts.GetValueOrDefault(productId);

    [ForPhones] public IReadOnlyDictionary<string, Product> GetProductList() => m_storeProducts;

    [ForPhones] public bool IsProductAvailableInStore(string productId) => GetProduct(productId) is { IsAvailable: true };

    [ForPhones] public int GetProductQuantity(string productId, int defaultQuantity) => GetProduct(productId)?.Quantity ?? defaultQuantity;

    /// <summary>Once it has come, it holds until the game ends.</summary>
    public void RequestProductList()
    {
        if (m_waitingForProductList || m_receivedProductList || !m_isBillingSupported || !BraskCore.IsInternetAvailable) return;
        BraskCore.Log($"BraskStore: Request Product List ({m_storeProducts.Count} products)");
        m_waitingForProductList = true;
        m_waitingForProductListTimeout = Time.RealNow + k_productListWaitTime;
        if (!RequestNextProductPage()) FinishProductList();
    }

    private bool RequestNextProductPage()
    {
        var page = m_storeProducts.Values.Where(product => product is { ProductIdentifier: not "", Availability: Product.AvailabilityState.Unknown })
            .Take(k_requestLimitPerCall).Select(product => product.ProductIdentifier).ToList();
        if (page.Count == 0) return false;
        m_billing!.QueryProducts(page);
        return true;
    }

    void IBillingClient.OnProductListReceived(IReadOnlyList<BillingPurchase> purchases, IReadOnlyList<BillingProduct> details)
    {
        SetUp(details);
        foreach (var purchase in purchases) Settle(purchase, isActualSale: GetProduct(purchase.ProductId) is { IsConsumable: true });
        GoOnWithOwned();
        if (m_waitingForProductList && (details.Count == 0 || !RequestNextProductPage())) FinishProductList();
    }

    void IBillingClient.OnProductListRequestFailed(string error)
    {
        BraskCore.Log("BraskStore: ProductListRequestFailed: " + error);
        m_waitingForProductList = false;
        StoreSetupFailed?.Invoke();
        if (m_asksWhatIsOwned) FailPurchase();
        BeginAwaitedPurchase();
    }

    private void SetUp(IReadOnlyList<BillingProduct> details)
    {
        foreach (var found in details)
        {
            if (GetProduct(found.ProductId) is not { } product) continue;
            product.Availability = Product.AvailabilityState.Available;
            product.Title = found.Title;
            product.Description = found.Description;
            product.FormattedPrice = found.Price;
            SetPrice(product, found);
            ProductSetup?.Invoke(found.ProductId);
        }
        if (details.Count > 0) StoreSetup?.Invoke();
    }

    private void FinishProductList()
    {
        BraskCore.Log("BraskStore: Finished receiving products.");
        m_waitingForProductList = false;
        m_receivedProductList = true;
        BeginAwaitedPurchase();
    }

    private void EndListRequestInTime()
    {
        if (m_waitingForProductList && Time.RealNow > m_waitingForProductListTimeout) ((IBillingClient)this).OnProductListRequestFailed("no answer");
    }

    /// <summary>Something for real money.</summary>
    public sealed record Product(string ProductIdentifier, int Quantity = 1)
    {
        public enum AvailabilityState { Unknown = -1, Unavailable, Available }

        /// <summary>The currency, bundle or vehicle that it gives.</summary>
        public string GameItem { get; set; } = "";

        /// <summary>Can be bought again and again.</summary>
        public bool IsConsumable { get; set; }

        /// <summary>The same everywhere, for statistics.</summary>
        public string ReferencePrice { get; init; } = "";

        // From the shop.
        public AvailabilityState Availability { get; internal set; } = AvailabilityState.Unknown;
        public bool IsAvailable => Availability == AvailabilityState.Available;
        public string Title { get; internal set; } = "";
        public string Description { get; internal set; } = "";

        /// <summary>"4.99"</summary>
        public string Price { get; internal set; } = "";

        /// <summary>The same as a number. 0 if the shop hasn't said it.</summary>
        public float Cost => float.TryParse(Price, System.Globalization.CultureInfo.InvariantCulture, out float cost) ? cost : 0;

        public string CurrencySymbol { get; internal set; } = "";
        public string CurrencyCode { get; internal set; } = "";

        /// <summary>As the shop writes it: "€4,99".</summary>
        public string FormattedPrice { get; internal set; } = "";

        /// <summary>The shop still holds a purchase of it.</summary>
        public bool HasBeenPurchased { get; internal set; }

        internal bool IsBeingConsumed { get; set; }
    }
}
