using System.Globalization;

namespace BobbleRally;

public sealed partial class Currency
{
    private string m_purchaseProductId = "";

    public event Action<string>? PurchaseSucceeded;
    public event Action<string>? PurchaseFailed;

    /// <summary>The player has decided not to buy.</summary>
    public event Action<string>? PurchaseCancelled;

    public int NumProductsPurchased
    {
        get => BraskPlayerPrefs.GetInt(k_numProductsPurchased, 0);
        set => BraskPlayerPrefs.SetInt(k_numProductsPurchased, value);
    }

    public bool IsPayingCustomer => NumProductsPurchased != 0;

    /// <summary>The products that sell this currency.</summary>
    public BraskStore.Product[]? GetProducts(string type) => Currencies.Find(currency => currency.Name == type)?.Products;

    [ForPhones] public BraskStore.Product? GetProductForId(string type, string productId) =>
        GetProducts(type)?.FirstOrDefault(product => product.ProductIdentifier == productId);

    /// <summary>One purchase at a time. How it ends is told by the events.</summary>
    public bool StartPurchase(string productId)
    {
        BraskCore.Log($"Currency: start purchase {productId} (m_purchaseProductId={(m_purchaseProductId == "" ? "NONE" : m_purchaseProductId)})");
        if (BraskStore.Get.IsWaitingForPurchase) return false;
        BraskCore.Log("Currency: starting purchase of " + productId);
        m_purchaseProductId = productId;
        return BraskStore.Get.RequestPurchase(productId);
    }

    private static void OnPurchaseStart(string productId)
    {
        BraskCore.Log($"Currency: purchase {productId} started.");
        UsageCounters.Get.CountPurchaseStart();
    }

    // Also one that was begun elsewhere, or in another session.
    private void OnPurchaseComplete(string productId, bool isActualSale)
    {
        BraskCore.Log($"Currency: purchase {productId} completed (isActualSale == {(isActualSale ? "TRUE" : "FALSE")}).");
        if (productId == m_purchaseProductId) m_purchaseProductId = "";
        NumProductsPurchased++;
        AdsManager.SuppressAdZone(AdsManager.ZoneType.AfterRace, true);
        if (!isActualSale) return;
        if (float.TryParse(BraskStore.Get.GetProduct(productId)?.ReferencePrice, CultureInfo.InvariantCulture, out float price))
            UsageCounters.Get.CountSpending(price);
        PurchaseSucceeded?.Invoke(productId);
    }

    private void EndPurchase(string how, Action<string>? tell)
    {
        BraskCore.Log($"Currency: purchase {m_purchaseProductId} {how}!");
        string productId = m_purchaseProductId;
        m_purchaseProductId = "";
        if (productId != "") tell?.Invoke(productId);
    }

    // A notice can bring a gift: a number under a currency's name. It comes from outside, so it can only give, and not too much. The player
    // hasn't earned it.
    private void OnNotificationReceived(IReadOnlyDictionary<string, string> parameters)
    {
        foreach (var (name, text) in parameters)
        {
            BraskCore.Log($"Notification parameter received: Key: {name} - Value: {text}");
            if (GetBalance(name) is not (>= 0 and var balance)) continue;
            if (!int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out int given)) continue;
            given = LimitToRoom(given, balance);
            BraskStore.Get.SetCurrencyGiveContext($"Notification_{name}_{given}", 1);
            BraskStore.Get.CurrencyAddToBalance(name, given, logAnalytics: false);
            BraskCore.Log($"  {given} {name} added.");
        }
    }
}
