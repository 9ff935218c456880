// The wallet. All code that pays, earns or asks for a balance comes here; the balances themselves are in BraskStore.
//   Currency.Payments    adding and paying
//   Currency.Purchases   for real money, and gifts from notices
//   Currency.Amount      so much of one currency
//   Currency.Debug       for developers
using Engine;

namespace BobbleRally;

[Order(-900)]       // after the root, which adds the vehicles' coins, and before the player
public sealed partial class Currency : Component
{
    public const string k_free = "Free", k_normal = "Coins", k_premium = "Premium";

    private const string k_numProductsPurchased = "Purchases", k_lifetimeEarnings = "LifetimeEarnings";

    private readonly Dictionary<string, CurrencyChangeEventData> m_changes = [];
    private List<BraskStore.Currency>? m_currencies;
    private int m_maxCurrency = 10_000_000;

    public enum Event
    {
        /// <summary>Comes with a <see cref="CurrencyChangeEventData"/>.</summary>
        BalanceChanged,

        /// <summary>Counters should show the coins of the vehicle that comes with it.</summary>
        BalanceUpdate,
    }

    public List<BraskStore.Currency> Currencies => m_currencies ??= ReadCurrencies();

    public static int GetBalance(string currencyName) => BraskStore.Get.GetBalance(currencyName);

    /// <summary>Only before the wallet wakes.</summary>
    public void AddCurrency(string name) => Currencies.Add(new BraskStore.Currency(name));

    public bool SetBalance(string currencyName, int amount) =>
        BraskStore.Get.SetBalance(currencyName, Math.Clamp(amount, 0, m_maxCurrency));

    [ForPhones] public bool SetBalance(Amount amount) => SetBalance(amount.Name, amount.Quantity);

    public void ResetBalance(string currencyType) => BraskStore.Get.SetBalance(currencyType, 0);

    /// <summary>Tells all displays of this balance that it has changed.</summary>
    public static void SendCurrency(string currencyName, int balance, int change)
    {
        var changes = Game.Currency.m_changes;
        if (!changes.TryGetValue(currencyName, out var data)) changes[currencyName] = data = new CurrencyChangeEventData(currencyName);
        data.NewBalance = balance;
        data.BalanceChange = change;
        EventRouter.Global.RouteEvent(Event.BalanceChanged, data);
    }

    /// <summary>For developers.</summary>
    public void MaxAllCurrencies()
    {
        foreach (var currency in Currencies) SetBalance(currency.Name, m_maxCurrency);
    }

    protected override void OnCreated()
    {
        var store = BraskStore.Get;
        BraskCore.Log($"Currencies to add '{Currencies.Count}'");
        foreach (var currency in Currencies)
        {
            BraskCore.Log($"Add currency '{currency.Name}'");
            store.AddCurrency(currency);
            currency.Balance = Math.Clamp(currency.Balance, 0, m_maxCurrency);
        }
        store.CurrencyBalanceChanged += OnCurrencyBalanceChanged;
        store.StoreSetup += static () => BraskCore.Log("Currency: store has been setup.");
        store.PurchaseStart += OnPurchaseStart;
        store.PurchaseComplete += OnPurchaseComplete;
        store.PurchaseHasFailed += () => EndPurchase("failed", PurchaseFailed);
        store.PurchaseIsCancelled += () => EndPurchase("cancelled", PurchaseCancelled);
        BraskNotifications.Get.NotificationReceived += OnNotificationReceived;
    }

    protected override void OnStarted()
    {
        DebugPanel.RegisterSection("Currency", 90, RenderDebugPanel);
        BraskStore.Get.RequestProductList();        // what was paid for when the game ended last time arrives with it
    }

    private List<BraskStore.Currency> ReadCurrencies()
    {
        var data = World.Resources.Find<CurrencyData>("currencies");
        if (data == null) return [];
        m_maxCurrency = data.Maximum;
        var sold = ProductData.ReadAll(World);
        return [.. data.Currencies.Select(
            name => new BraskStore.Currency(name) { Products = [.. sold.Where(product => product.Item == name).Select(product => product.ToStoreProduct())] })];
    }

    private void OnCurrencyBalanceChanged(string currencyName, int balance, int nChange)
    {
        SendCurrency(currencyName, balance, nChange);
        BraskPlayerPrefs.CloudSync();
    }

    /// <summary>Valid only while its event runs: the next change of the same currency overwrites it.</summary>
    public sealed class CurrencyChangeEventData(string currencyName)
    {
        public string CurrencyName { get; } = currencyName;
        public int NewBalance { get; internal set; }
        public int BalanceChange { get; internal set; }
    }

    /// <summary>content/currencies.json</summary>
    internal sealed record CurrencyData(int Maximum, string[] Currencies);
}
