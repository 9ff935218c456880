namespace BobbleRally;

// From the player's press to its end. No purchase stays under way for good.
public sealed partial class BraskStore
{
    private const double k_purchaseWaitTime = 180;

    private string m_purchaseProductId = "";
    private bool m_awaitsProductList, m_purchaseAfterConsumption;

    // The shop says that the player owns it already, which the game doesn't know.
    private bool m_asksWhatIsOwned;
    private double m_waitingForPurchaseTimeout;

    public event Action<string>? PurchaseStart;

    /// <summary>The product, and whether money changed hands: not when the player owned it already.</summary>
    public event Action<string, bool>? PurchaseComplete;
    public event Action? PurchaseHasFailed;
    public event Action? PurchaseIsCancelled;

    public bool IsWaitingForPurchase => m_purchaseProductId != "";

    /// <summary>
    /// One purchase at a time: false when there is another, or when nothing can be bought. It begins as soon as the shop has said what it sells,
    /// and always ends with one of the events.
    /// </summary>
    public bool RequestPurchase(string productId)
    {
        if (IsWaitingForPurchase) return false;
        Await(productId);
        if (IsStoreSetup) return BeginOrFail(productId);
        m_awaitsProductList = true;
        RequestProductList();
        if (m_awaitsProductList && !m_waitingForProductList) BeginAwaitedPurchase();
        return IsWaitingForPurchase;
    }

    /// <summary>False, and nothing happens, for what the shop doesn't sell.</summary>
    public bool StartPurchaseStoreProduct(string productId)
    {
        if (GetProduct(productId) is not { IsAvailable: true } product || !m_isBillingSupported) return false;
        BraskCore.Log("BraskStore: Start purchase of product: " + productId);
        Await(productId);
        PurchaseStart?.Invoke(productId);
        m_purchaseAfterConsumption = product is { IsConsumable: true, HasBeenPurchased: true };
        if (m_purchaseAfterConsumption) Consume(product);
        else m_billing!.Purchase(productId);
        return true;
    }

    void IBillingClient.OnPurchaseSucceeded(BillingPurchase purchase)
    {
        BraskCore.Log("BraskStore: PurchaseSuccessful for product: " + purchase.ProductId);
        Settle(purchase, isActualSale: true);
    }

    void IBillingClient.OnPurchaseFailed(string error, int responseCode)
    {
        BraskCore.Log($"BraskStore: Purchase failed. Response={responseCode} Error={error}");
        if (!IsWaitingForPurchase) return;
        if (error.Contains("User canceled")) CancelPurchase();
        else if (!error.Contains("Item Already Owned")) FailPurchase();
        else if (GetProduct(m_purchaseProductId) is { IsConsumable: true })
        {
            m_asksWhatIsOwned = true;
            m_billing!.QueryProducts([m_purchaseProductId]);
        }
        else CompletePurchase(m_purchaseProductId, isActualSale: false);
    }

    internal void CancelPurchase()
    {
        BraskCore.Log("BraskStore: PurchaseCancelled: " + m_purchaseProductId);
        m_purchaseProductId = "";
        PurchaseIsCancelled?.Invoke();
    }

    internal void CompletePurchase(string productId, bool isActualSale)
    {
        BraskCore.Log("BraskStore: CompletePurchase " + productId);
        if (productId == m_purchaseProductId) m_purchaseProductId = "";
        PurchaseComplete?.Invoke(productId, isActualSale);
    }

    private void FailPurchase()
    {
        BraskCore.Log("BraskStore: PurchaseFailed: " + m_purchaseProductId);
        if (m_purchaseAfterConsumption && GetProduct(m_purchaseProductId) is { } owned) owned.IsBeingConsumed = false;      // asked again the next time
        m_purchaseProductId = "";
        m_awaitsProductList = m_purchaseAfterConsumption = m_asksWhatIsOwned = false;
        PurchaseHasFailed?.Invoke();
    }

    private void Await(string productId)
    {
        if (!IsWaitingForPurchase) m_waitingForPurchaseTimeout = Time.RealNow + k_purchaseWaitTime;
        m_purchaseProductId = productId;
    }

    private bool BeginOrFail(string productId)
    {
        if (StartPurchaseStoreProduct(productId)) return true;
        FailPurchase();
        return false;
    }

    private void BeginAwaitedPurchase()
    {
        if (!m_awaitsProductList) return;
        m_awaitsProductList = false;
        if (IsWaitingForPurchase) BeginOrFail(m_purchaseProductId);     // or one that was paid for earlier has taken its place
    }

    /// <summary>If the player does pay later, it is still granted.</summary>
    private void EndPurchaseInTime()
    {
        if (IsWaitingForPurchase && Time.RealNow > m_waitingForPurchaseTimeout) FailPurchase();
    }

    /// <summary>What the shop has named may have been paid for and never granted: that has ended the purchase. An older one has to go before it.</summary>
    private void GoOnWithOwned()
    {
        if (!m_asksWhatIsOwned) return;
        m_asksWhatIsOwned = false;
        if (!IsWaitingForPurchase) return;
        if (GetProduct(m_purchaseProductId) is { HasBeenPurchased: true }) BeginOrFail(m_purchaseProductId);
        else FailPurchase();
    }
}
