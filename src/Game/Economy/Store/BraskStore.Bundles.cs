/*
 * Lets one product grant several currencies. Bundles are kept by name, and a completed purchase
 * finds its bundle through the product's game item, then adds each amount straight to the store's
 * balances. The wallet's maximum isn't applied on this way, only the limits of Change.
 */
namespace BobbleRally;

public sealed partial class BraskStore
{
    private readonly Dictionary<string, Bundle> m_bundles = [];

    public bool AddBundle(Bundle newBundle) => m_bundles.TryAdd(newBundle.Name, newBundle);

    [ForPhones] public bool AddBundle(string bundleName) => AddBundle(new Bundle(bundleName));

    public Bundle? GetBundle(string bundleName) => m_bundles.GetValueOrDefault(bundleName);

    /// <summary>The same currency may come more than once.</summary>
    [ForPhones] public bool AddBundleCurrency(string bundleName, string currency, int quantity)
    {
        if (GetBundle(bundleName) is not { } bundle) return false;
        bundle.CurrencyAmounts.Add(new CurrencyAmount(currency, quantity));
        return true;
    }

    [ForPhones] public bool SetBundleCurrencyQuantity(string bundleName, string currency, int quantity)
    {
        // Only the first entry of that currency is altered; later ones keep their quantity.
        if (GetBundle(bundleName)?.CurrencyAmounts.Find(amount => amount.Name == currency) is not { } amount) return false;
        amount.Quantity = quantity;
        return true;
    }

    private void BundlePurchaseComplete(string productId, bool isActualSale)
    {
        if (GetProduct(productId) is not { } product || GetBundle(product.GameItem) is not { } bundle) return;
        foreach (var amount in bundle.CurrencyAmounts)
        {
            // Set anew for each amount, because a logged grant clears the context: the second
            // currency would otherwise be reported without a reason.
            SetCurrencyGiveContext($"Bundle_{amount.Name}_{amount.Quantity}", 1);
            CurrencyAddToBalance(amount.Name, amount.Quantity, logAnalytics: true);
        }
    }

    /// <summary>Several currencies in one. A product grants them when its game item has the bundle's name.</summary>
    public sealed record Bundle(string Name)
    {
        public List<CurrencyAmount> CurrencyAmounts { get; } = [];
    }
}
