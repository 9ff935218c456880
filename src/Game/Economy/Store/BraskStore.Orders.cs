using System.Collections;

namespace BobbleRally;

// What has been paid for is granted exactly once, whenever the game ends meanwhile. The shop names a purchase until it is consumed. So it is
// granted first, its order is saved together with the balances, and only then it is consumed. An order that the shop names again is known by then.
public sealed partial class BraskStore
{
    private const string k_settledOrdersKey = "SettledOrders";

    private static string[] SettledOrders => BraskPlayerPrefs.GetString(k_settledOrdersKey, "").Split(' ', StringSplitOptions.RemoveEmptyEntries);

    void IBillingClient.OnConsumeSucceeded(BillingPurchase purchase)
    {
        BraskCore.Log("BraskStore: Consume succeeded for product: " + purchase.ProductId);
        Forget(purchase.OrderId);
        if (GetProduct(purchase.ProductId) is { } product) EndConsumption(product);
    }

    // Tried again with the next purchase, or when the game starts again.
    void IBillingClient.OnConsumeFailed(string productId, string error)
    {
        BraskCore.Log("BraskStore: Consume failed. Error=" + error);
        if (GetProduct(productId) is not { } product) return;
        if (error.Contains("Item not owned")) EndConsumption(product);
        else
        {
            product.IsBeingConsumed = false;
            if (m_purchaseAfterConsumption && productId == m_purchaseProductId) FailPurchase();
        }
    }

    private void Settle(BillingPurchase purchase, bool isActualSale)
    {
        if (purchase.State != BillingPurchase.PurchaseState.Purchased || GetProduct(purchase.ProductId) is not { } product) return;
        product.HasBeenPurchased = true;
        if (Remember(purchase.OrderId))
        {
            BraskAnalytics.LogPurchaseAttempt(purchase.ProductId, purchase.OrderId, purchase.Data, null, purchase.Signature, bSuccessful: true, isActualSale,
                EAnalyticsProvider.k_eAll);
            CompletePurchase(purchase.ProductId, isActualSale);
        }
        if (product is { IsConsumable: true, IsBeingConsumed: false }) Run(ConsumeWhenSaved(product));
    }

    private IEnumerator ConsumeWhenSaved(Product product)
    {
        product.IsBeingConsumed = true;
        yield return BraskPlayerPrefs.UntilSaved();
        // With a full disk the player has it only until the game ends. As long as the shop remembers it, it comes again.
        if (BraskPlayerPrefs.CanSave) m_billing!.Consume(product.ProductIdentifier);
        else ((IBillingClient)this).OnConsumeFailed(product.ProductIdentifier, "it can't be saved now");
    }

    private void Consume(Product product)
    {
        if (!product.IsBeingConsumed) Run(ConsumeWhenSaved(product));
    }

    private void EndConsumption(Product product)
    {
        product.IsBeingConsumed = product.HasBeenPurchased = false;
        if (!m_purchaseAfterConsumption || product.ProductIdentifier != m_purchaseProductId) return;
        m_purchaseAfterConsumption = false;
        m_billing!.Purchase(product.ProductIdentifier);
    }

    /// <summary>False for one that has been granted.</summary>
    private static bool Remember(string order)
    {
        if (SettledOrders.Contains(order)) return false;
        BraskPlayerPrefs.SetString(k_settledOrdersKey, string.Join(' ', [.. SettledOrders, order]));
        return true;
    }

    private static void Forget(string order) => BraskPlayerPrefs.SetString(k_settledOrdersKey, string.Join(' ', SettledOrders.Where(other => other != order)));
}
