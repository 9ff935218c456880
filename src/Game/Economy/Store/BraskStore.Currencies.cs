/*
 * Holds the balance of each currency in memory and saves it under the currency's name. A currency
 * must be added before its balance can be changed; until then the methods return false or -1.
 * Setting, adding, subtracting and reloading all end in Change, which limits the value, saves it
 * and then tells the listeners. The give and spend contexts wait beside the balances until a
 * logged change reports and clears them.
 */
namespace BobbleRally;

public sealed partial class BraskStore
{
    private readonly Dictionary<string, Currency> m_currencies = [];
    private (string RewardType, float Bonus) m_giveContext = ("", 1);
    private (string ItemType, string Item, float Discount) m_spendContext = ("", "", 1);

    /// <summary>Name, new balance, change.</summary>
    public event Action<string, int, int>? CurrencyBalanceChanged;

    /// <summary>Takes the saved balance. False when there is one of that name.</summary>
    public bool AddCurrency(Currency newCurrency)
    {
        // The balance passed in counts only when none has been saved under this name.
        newCurrency.Balance = BraskPlayerPrefs.GetInt(newCurrency.Name, newCurrency.Balance);
        if (!m_currencies.TryAdd(newCurrency.Name, newCurrency)) return false;
        foreach (var product in newCurrency.Products)
        {
            // CurrencyPurchaseComplete finds the currency to credit by this name. Being
            // consumable, the product is consumed once its grant is saved, and can then be bought
            // again.
            product.GameItem = newCurrency.Name;
            product.IsConsumable = true;
            AddProduct(product);
        }
        return true;
    }

    /// <summary>-1 for a currency that the store doesn't know.</summary>
    public int GetBalance(string currency) => m_currencies.TryGetValue(currency, out var found) ? found.Balance : -1;

    public bool SetBalance(string currency, int amount)
    {
        if (!m_currencies.TryGetValue(currency, out var found)) return false;
        Change(found, amount);
        return true;
    }

    public bool CurrencyAddToBalance(string currency, int amount, bool logAnalytics)
    {
        if (!m_currencies.TryGetValue(currency, out var found)) return false;
        // Summed as long, so that Change sees the true total: 2,000,000,000 + 500,000,000 ends at
        // int.MaxValue, whereas an int sum would turn negative and be clamped to 0.
        Change(found, (long)found.Balance + amount);
        if (!logAnalytics) return true;
        BraskAnalytics.LogCurrencyGiven(currency, amount, m_giveContext.RewardType, m_giveContext.Bonus);
        // Cleared so that a later grant isn't reported with this reason. Grants that aren't logged
        // return earlier and leave the context as it was.
        m_giveContext = ("", 1);
        BraskAnalytics.LogCurrencyBalance(currency, found.Balance);
        return true;
    }

    /// <summary>False, and nothing changes, when there isn't enough.</summary>
    public bool CurrencySubtractFromBalance(string currency, int amount, bool logAnalytics)
    {
        if (!m_currencies.TryGetValue(currency, out var found) || found.Balance < amount) return false;
        Change(found, (long)found.Balance - amount);
        if (!logAnalytics) return true;
        BraskAnalytics.LogCurrencySpent(currency, amount, m_spendContext.ItemType, m_spendContext.Item, m_spendContext.Discount);
        m_spendContext = ("", "", 1);
        BraskAnalytics.LogCurrencyBalance(currency, found.Balance);
        return true;
    }

    /// <summary>Why the next reported grant is given.</summary>
    public void SetCurrencyGiveContext(string rewardType, float bonus) => m_giveContext = (rewardType, bonus);

    /// <summary>What the next reported payment is for.</summary>
    [ForPhones] public void SetCurrencySpendContext(string itemType, string item, float discount) => m_spendContext = (itemType, item, discount);

    public static void StoreBalance(Currency currency) => BraskPlayerPrefs.SetInt(currency.Name, currency.Balance);

    // Whatever is added to it, a balance is never negative and never turns over.
    private void Change(Currency currency, long balance)
    {
        // Kept to report the change that took effect, not the one asked for: from 30, a request
        // for -10 gives balance 0 and change -30. Listeners run last, when the new balance is
        // already set and handed to the preferences.
        int before = currency.Balance;
        currency.Balance = (int)Math.Clamp(balance, 0, int.MaxValue);
        StoreBalance(currency);
        CurrencyBalanceChanged?.Invoke(currency.Name, currency.Balance, currency.Balance - before);
    }

    // The saved game has been replaced by another.
    private void CurrencyLoadBalances()
    {
        // A currency missing from the new save falls back to its present balance and so stays as
        // it is. Equal values are skipped, which spares listeners a change of 0.
        foreach (var currency in m_currencies.Values)
            if (BraskPlayerPrefs.GetInt(currency.Name, currency.Balance) is var saved && saved != currency.Balance) Change(currency, saved);
    }

    private void CurrencyPurchaseComplete(string productId, bool isActualSale)
    {
        // Products whose game item is no currency, such as those that sell a bundle, grant nothing
        // here.
        if (GetProduct(productId) is not { } product || !m_currencies.ContainsKey(product.GameItem)) return;
        SetCurrencyGiveContext($"IAP_{product.GameItem}_{product.Quantity}", 1);
        CurrencyAddToBalance(product.GameItem, product.Quantity, logAnalytics: true);
    }

    /// <summary>One kind of money.</summary>
    public sealed record Currency(string Name)
    {
        public Product[] Products { get; init; } = [];
        public int Balance { get; set; }
    }
}
