namespace BobbleRally;

public sealed partial class Currency
{
    /// <summary>A price below 0 is none: there is nothing to buy.</summary>
    public bool CanAfford(Amount cost) => cost.Name == k_free || cost.Quantity >= 0 && GetBalance(cost.Name) >= cost.Quantity;

    /// <summary>What is missing may be paid in premium currency.</summary>
    public bool CanAffordWithRainbow(Amount cost) =>
        CanAfford(cost)
        || cost.Name != k_premium && GetBalance(cost.Name) is >= 0 and var own && cost.Quantity > own && GetBalance(k_premium) >= cost.Quantity - own;

    /// <summary>What doesn't fit into the wallet is lost, and taken off the amount.</summary>
    public bool AddToBalance(Amount amount, bool logAnalytics, bool isPurchase)
    {
        int balance = GetBalance(amount.Name);
        if (balance < 0) return false;
        amount.OriginalQuantity = amount.Quantity;
        amount.Quantity = LimitToRoom(amount.Quantity, balance);
        if (amount.Name.EndsWith(k_normal, StringComparison.Ordinal)) CountEarnings(amount.Quantity);
        if (isPurchase) Game.FrontEndAudio.PurchaseSuccess.Play();
        return BraskStore.Get.CurrencyAddToBalance(amount.Name, amount.Quantity, logAnalytics);
    }

    /// <summary>
    /// Takes all or nothing. With useRainbow, premium currency pays what is missing, one for one, and the amount becomes what was
    /// taken of its own currency.
    /// </summary>
    public bool RemoveFromBalance(Amount amount, string itemType, string item, bool useRainbow, bool logAnalytics)
    {
        bool isPremium = amount.Name == k_premium;
        int premiumSpent = isPremium ? amount.Quantity : 0;
        int balance = GetBalance(amount.Name);
        if (balance < 0 || amount.Quantity < 0) return false;
        if (amount.IsFree) return true;
        if (useRainbow && !isPremium && balance < amount.Quantity)
        {
            premiumSpent = amount.Quantity - balance;
            if (!BraskStore.Get.CurrencySubtractFromBalance(k_premium, premiumSpent, false)) return false;
            amount.Quantity = balance;
        }
        if (!BraskStore.Get.CurrencySubtractFromBalance(amount.Name, amount.Quantity, false)) return false;
        if (logAnalytics) EventRouter.Global.RouteEvent(GameEventCode.Currency_Spent, new Payment(itemType, item, premiumSpent, amount));
        return true;
    }

    private int LimitToRoom(int quantity, int balance) => Math.Min(quantity, Math.Max(0, m_maxCurrency - balance));

    private static void CountEarnings(int earned)
    {
        long sum = (long)BraskPlayerPrefs.GetInt(k_lifetimeEarnings, 0) + earned;
        BraskPlayerPrefs.SetInt(k_lifetimeEarnings, (int)Math.Min(sum, int.MaxValue));
    }
}
