// The store behind the wallet: balances, and what can be bought for real money.
//   BraskStore.Currencies   balances, each saved under the currency's name
//   BraskStore.Bundles      several currencies in one
//   BraskStore.Purchases    products; nothing sells them on this machine
namespace BobbleRally;

public sealed partial class BraskStore : BraskSingleton<BraskStore>
{
    protected override void OnCreated()
    {
        BraskPlayerPrefs.Get.PrefsUpdatedEvent += CurrencyLoadBalances;
        PurchaseComplete += CurrencyPurchaseComplete;
        PurchaseComplete += BundlePurchaseComplete;
    }

    protected override void OnDestroyed()
    {
        if (BraskPlayerPrefs.Exists) BraskPlayerPrefs.Get.PrefsUpdatedEvent -= CurrencyLoadBalances;
    }

    /// <summary>A name and a number: every price, reward and balance.</summary>
    public class CurrencyAmount(string name, int quantity)
    {
        public string Name { get; set; } = name;
        public virtual int Quantity { get; set; } = quantity;
    }
}
