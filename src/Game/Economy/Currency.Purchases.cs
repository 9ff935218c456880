using System.Globalization;

namespace BobbleRally;

public sealed partial class Currency
{
    private string m_purchaseProductId = "";

    public event Action<string>? PurchaseSucceeded;
    public event Action<string>? PurchaseFailed;

    /// <summary>By the player.</summary>
    public event Action<string>? PurchaseCancelled;

    public int NumProductsPurchased
    {
        get => BraskPlayerPrefs.GetInt(k_numProductsPurchased, 0);
        set => BraskPlayerPrefs.SetInt(k_numProductsPurchased, value);
    }

    public bool IsPayingCustomer => NumProductsPurchased != 0;

    /// <summary>What sells a currency.</summary>
    public BraskStore.Product[]? GetProducts(string type) => Currencies.Find(currency => currency.Name == type)?.Products;

    public BraskStore.Product? GetProductForId(string type, string productId) =>
        GetProducts(type)?.FirstOrDefault(product => product.ProductIdentifier == productId);

    /// <summary>One purchase at a time. How it ends is told by the events.</summary>
    public bool StartPurchase(string productId)
    {
        if (BraskStore.Get.IsWaitingForPurchase) return false;
        m_purchaseProductId = productId;
        return BraskStore.Get.RequestPurchase(productId);
    }

    // Also one that was begun elsewhere, or in another session.
    private void OnPurchaseComplete(string productId, bool isActualSale)
    {
        if (productId == m_purchaseProductId) m_purchaseProductId = "";
        NumProductsPurchased++;
        AdsManager.SuppressAdZone(AdsManager.ZoneType.AfterRace, true);
        if (!isActualSale) return;
        if (float.TryParse(BraskStore.Get.GetProduct(productId)?.ReferencePrice, CultureInfo.InvariantCulture, out float price)) UsageCounters.Get.CountSpending(price);
        PurchaseSucceeded?.Invoke(productId);
    }

    private void EndPurchase(Action<string>? tell)
    {
        (string productId, m_purchaseProductId) = (m_purchaseProductId, "");
        if (productId != "") tell?.Invoke(productId);
    }

    // A notice can bring a gift: a number under a currency's name. It comes from outside, so it can only give, and not too much.
    private void OnNotificationReceived(IReadOnlyDictionary<string, string> parameters)
    {
        foreach (var (name, text) in parameters)
        {
            if (GetBalance(name) < 0) continue;
            if (!int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out int given)) continue;
            BraskStore.Get.SetCurrencyGiveContext($"Notification_{name}_{given}", 1);
            AddToBalance(new Amount(name, given), logAnalytics: false, isPurchase: false);
        }
    }
}
