// The store behind the wallet: balances, and what can be bought for real money.
//   BraskStore.Currencies   balances, each saved under the currency's name
//   BraskStore.Bundles      several currencies in one
//   BraskStore.Products     what is sold, and what it costs here
//   BraskStore.Purchases    buying it
//   BraskStore.Orders       granting what has been paid for
//   BraskStore.Prices       how a shop writes what something costs
//   IBilling                the shop itself, where the machine has one
using Engine;

namespace BobbleRally;

public sealed partial class BraskStore : BraskSingleton<BraskStore>, IBillingClient
{
    private IBilling? m_billing;
    private bool m_isBillingSupported;

    protected override void OnCreated()
    {
        BraskPlayerPrefs.Get.PrefsUpdatedEvent += CurrencyLoadBalances;
        PurchaseComplete += CurrencyPurchaseComplete;
        PurchaseComplete += BundlePurchaseComplete;
        m_billing = World.Own<Providers>().Find<IBilling>();
        m_billing?.Initialise(this);
    }

    protected override void OnFrame()
    {
        EndListRequestInTime();
        EndPurchaseInTime();
    }

    protected override void OnDestroyed()
    {
        if (BraskPlayerPrefs.Exists) BraskPlayerPrefs.Get.PrefsUpdatedEvent -= CurrencyLoadBalances;
    }

    // The wallet names the products. Before it is there, there is nothing to ask for.
    void IBillingClient.OnBillingSupported()
    {
        m_isBillingSupported = true;
        if (m_storeProducts.Count > 0) RequestProductList();
    }

    void IBillingClient.OnBillingNotSupported(string reason)
    {
        BraskCore.Log("BraskStore: billing not supported: " + reason);
        m_isBillingSupported = false;
    }

    /// <summary>A name and a number: every price, reward and balance.</summary>
    public class CurrencyAmount(string name, int quantity)
    {
        public string Name { get; set; } = name;
        public virtual int Quantity { get; set; } = quantity;
    }
}
