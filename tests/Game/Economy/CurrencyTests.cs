/*
 * Checks the wallet, and the granting of what a shop has sold, in a headless game that each test
 * opens for itself. Balances are set through Game.Currency and read back through the static
 * Currency.GetBalance, so both refer to the game that is open at that moment. A test that needs a
 * second game closes the first before it opens the next on the same folder. No shop is added here,
 * so purchases either fail or are completed by calling the store directly.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class CurrencyTests
{
    private const string k_coins = "VossikCoins";

    /// <summary>
    /// In the third row, 300 coins are asked and 100 are there, so the missing 200 are taken from
    /// 900 premium, one for one, which leaves 700. In the fourth, 199 premium is one short, and
    /// both balances stay as they were.
    /// </summary>
    [Theory]
    [InlineData(500, 0, 300, false, true, 200, 0)]
    [InlineData(100, 900, 300, false, false, 100, 900)]
    [InlineData(100, 900, 300, true, true, 0, 700)]         // premium currency replaces missing coins
    [InlineData(100, 199, 300, true, false, 100, 199)]      // all or nothing
    [InlineData(100, 0, -5, true, false, 100, 0)]           // nothing is free because of a missing price
    public void Paying_takes_all_or_nothing(int coins, int premium, int price, bool useRainbow, bool isPaid, int coinsLeft, int premiumLeft)
    {
        using var game = HeadlessGame.Open();
        Game.Currency.SetBalance(k_coins, coins);
        Game.Currency.SetBalance(Currency.k_premium, premium);
        var cost = new Currency.Amount(k_coins, price);
        // Asked before paying, since paying changes the balances, and both answers have to agree.
        Assert.Equal(isPaid, useRainbow ? Game.Currency.CanAffordWithRainbow(cost) : Game.Currency.CanAfford(cost));
        Assert.Equal(isPaid, Game.Currency.RemoveFromBalance(cost, "Upgrade", "Engine", useRainbow, logAnalytics: true));
        Assert.Equal((coinsLeft, premiumLeft), (Currency.GetBalance(k_coins), Currency.GetBalance(Currency.k_premium)));
    }

    [Fact]
    public void Nothing_is_paid_for_a_currency_that_does_not_exist()
    {
        using var game = HeadlessGame.Open();
        // 900 would cover the price of 100, so the refusal has to come from the unknown name.
        Game.Currency.SetBalance(Currency.k_premium, 900);
        var cost = new Currency.Amount("WagonCoins", 100);
        Assert.False(Game.Currency.CanAffordWithRainbow(cost));
        Assert.False(Game.Currency.RemoveFromBalance(cost, "Upgrade", "Engine", useRainbow: true, logAnalytics: false));
        Assert.Equal(900, Currency.GetBalance(Currency.k_premium));
    }

    /// <summary>
    /// The wallet holds 10,000,000 at most, so only 10 of the 100 fit in the second row. In the
    /// third, a plain int sum would overflow.
    /// </summary>
    [Theory]
    [InlineData(10, 100, 110)]
    [InlineData(9_999_990, 100, 10_000_000)]
    [InlineData(10_000_000, int.MaxValue, 10_000_000)]
    public void A_full_wallet_takes_no_more(int balance, int added, int left)
    {
        using var game = HeadlessGame.Open();
        Game.Currency.SetBalance(k_coins, balance);
        var amount = new Currency.Amount(k_coins, added);
        Assert.True(Game.Currency.AddToBalance(amount, logAnalytics: false, isPurchase: false));
        Assert.Equal((left, added), (Currency.GetBalance(k_coins), amount.OriginalQuantity));
        // Only what fitted counts as earned, 100, 10 and 0 in the three rows, and a balance that
        // was merely set doesn't count.
        Assert.Equal(left - balance, BraskPlayerPrefs.GetInt("LifetimeEarnings", 0));
    }

    [Fact]
    public void A_notice_can_give_but_not_take()
    {
        using var game = HeadlessGame.Open();
        int before = Currency.GetBalance(Currency.k_premium);
        // The negative entry is skipped without spoiling the other one in the same notice.
        BraskNotifications.Get.Receive(new Dictionary<string, string> { ["Premium"] = "-50", [k_coins] = "20", ["IsPurchased"] = "1" });
        Assert.Equal((before, 20), (Currency.GetBalance(Currency.k_premium), Currency.GetBalance(k_coins)));
        Assert.Equal(0, BraskPlayerPrefs.GetInt("LifetimeEarnings", 0));        // a gift isn't earned
    }

    [Fact]
    public void Coins_collected_in_a_race_survive_a_window_that_closes_in_the_middle_of_it()
    {
        using var folder = new TestFolder();
        using (var game = HeadlessGame.Open(setup: new WorldSetup { DataFolder = folder.Path }))
        {
            Prefs.m_blockAutoSave = true;
            Game.Currency.AddToBalance(new(k_coins, 35), logAnalytics: false, isPurchase: false);
        }
        using var next = HeadlessGame.Open(setup: new WorldSetup { DataFolder = folder.Path });
        Assert.Equal(35, Currency.GetBalance(k_coins));
    }

    [Fact]
    public void A_coin_in_a_race_makes_no_garbage()
    {
        using var game = HeadlessGame.Open();
        var coin = new Currency.Amount(k_coins, 5);
        // Gets one-time allocations of the first calls out of the way before the measurement.
        for (int i = 0; i < 100; i++) Game.Currency.AddToBalance(coin, logAnalytics: false, isPurchase: false);
        Assert.Equal(0, Garbage.Of(() => Game.Currency.AddToBalance(coin, logAnalytics: false, isPurchase: false)));
    }

    [Fact]
    public void A_purchase_without_a_shop_fails_at_once_and_does_not_bar_the_next()
    {
        using var game = HeadlessGame.Open();
        var failed = new List<string>();
        Game.Currency.PurchaseFailed += failed.Add;
        // No time passes before the check below, so the event has to be raised within
        // StartPurchase.
        Assert.False(Game.Currency.StartPurchase("gem_pack_4"));
        Assert.False(Game.Currency.StartPurchase("no_ads"));
        Assert.Equal(["gem_pack_4", "no_ads"], failed);
    }

    [Fact]
    public void What_a_shop_sells_arrives_in_the_wallet()
    {
        using var game = HeadlessGame.Open();
        var store = BraskStore.Get;
        var sold = new List<string>();
        Game.Currency.PurchaseSucceeded += sold.Add;
        store.AddProduct(new("gems", Quantity: 500) { GameItem = Currency.k_premium });
        store.AddProduct(new("starter") { GameItem = "Starter" });
        Assert.True(store.AddBundle("Starter") && !store.AddBundle("Starter"));
        Assert.True(store.AddBundleCurrency("Starter", Currency.k_premium, 10) && store.AddBundleCurrency("Starter", k_coins, 100));
        // Setting replaces the 100 instead of adding to it, and fails for a currency that the
        // bundle doesn't hold.
        Assert.True(store.SetBundleCurrencyQuantity("Starter", k_coins, 200) && !store.SetBundleCurrencyQuantity("Starter", "WagonCoins", 200));

        store.CompletePurchase("gems", isActualSale: true);
        store.CompletePurchase("starter", isActualSale: true);
        store.CompletePurchase("hat", isActualSale: false);         // bought long ago, and worth no coins
        Assert.Equal((510, 200), (Currency.GetBalance(Currency.k_premium), Currency.GetBalance(k_coins)));
        // The hat isn't among the products added above, and completing it must raise no event.
        Assert.Equal(["gems", "starter"], sold);
        Assert.True(Game.Currency.IsPayingCustomer);
    }
}
