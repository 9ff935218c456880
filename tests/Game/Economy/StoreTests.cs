/*
 * Follows purchases from the click to the wallet, with a LocalShop whose next answer the test
 * chooses. Open puts the shop into the world and sets that answer; a test then starts a purchase,
 * lets the game run so that the shop can reply, and reads the balance. Tests about closing and
 * restarting open several games in turn on one TestFolder, each closed before the next, so that
 * the saved game and the shop's memory meet again. Two tests do without LocalShop: one splits
 * price texts, the other pages through a long product list with its own billing.
 */
using Engine;
using Answer = BobbleRally.LocalShop.Answer;

namespace BobbleRally.Tests;

/// <summary>The shop in these tests remembers purchases, even when the game is closed.</summary>
public sealed class StoreTests
{
    private const string k_pack = "gem_pack_1", k_starter = "upsell_starter";
    private const int k_gems = 1200;

    /// <summary>Whatever the shop answers, the purchase ends, and the next one can begin.</summary>
    [Theory]
    [InlineData(Answer.Sell, "succeeded", k_gems)]
    [InlineData(Answer.Cancel, "cancelled", 0)]
    [InlineData(Answer.Refuse, "failed", 0)]
    [InlineData(Answer.Ignore, "failed", 0)]
    public void A_purchase_ends_and_is_granted_once(Answer answer, string end, int gems)
    {
        using var game = Open(out var shop, answer);
        var heard = new List<string>();
        Game.Currency.PurchaseSucceeded += _ => heard.Add("succeeded");
        Game.Currency.PurchaseCancelled += _ => heard.Add("cancelled");
        Game.Currency.PurchaseFailed += _ => heard.Add("failed");
        Assert.True(Game.Currency.StartPurchase(k_pack));       // the shop hasn't sent its products yet
        // The first purchase is still open, so a second one is refused and must raise no event of
        // its own.
        Assert.False(Game.Currency.StartPurchase(k_pack));
        // Long enough for the ignored purchase, where no answer comes and the game has to give up
        // by itself.
        game.Run(200);
        Assert.Equal([end], heard);
        Assert.Equal(gems, Gems);

        shop.Next = Answer.Sell;
        // Bought twice to show that the pack can be had again: after a first sale the total is
        // 1200 + 2400 = 3600, otherwise 2400.
        for (int i = 0; i < 2; i++)
        {
            Assert.True(Game.Currency.StartPurchase(k_pack));
            game.Run(10);
        }
        Assert.Equal(gems + 2 * k_gems, Gems);
    }

    /// <summary>The player closes the window at any moment after the click, before or after the payment.</summary>
    [Fact]
    public void What_has_been_paid_arrives_once_whenever_the_game_ends()
    {
        // Tries 20 moments, from 0 to 4.75 seconds, each with a fresh folder.
        for (double seconds = 0; seconds < 5; seconds += 0.25)
        {
            using var folder = new TestFolder();
            int paid = Buy(folder, seconds, Answer.Sell);
            // The first start has to fetch what was paid but not granted, and the second must not
            // grant it again.
            for (int start = 0; start < 2; start++)
            {
                using var next = Open(out _, Answer.Sell, folder);
                next.Run(5);
                // The seconds stand on both sides only so that a failure shows the moment at which
                // it happened.
                Assert.Equal((seconds, paid * k_gems), (seconds, Gems));
            }
        }
    }

    [Fact]
    public void What_a_full_disk_has_lost_comes_again()
    {
        using var folder = new TestFolder();
        string inTheWay = folder.FileOf("user.dat.new");
        using (var game = Open(out _, Answer.Sell, folder))
        {
            // A directory with this name keeps a file of the same name from being written. It is
            // made after opening, so the game starts undisturbed.
            Directory.CreateDirectory(inTheWay);
            Game.Currency.StartPurchase(k_pack);
            game.Run(10);
            Assert.Equal(k_gems, Gems);
        }
        // Removed only after the first game has closed, so that closing can't save the gems
        // either.
        Directory.Delete(inTheWay);
        using var next = Open(out _, Answer.Sell, folder);
        next.Run(5);
        Assert.Equal(k_gems, Gems);
    }

    [Fact]
    public void A_purchase_that_the_game_never_heard_of_takes_the_place_of_the_next()
    {
        using var game = Open(out var shop, Answer.SellWithoutWord);
        Game.Currency.StartPurchase(k_pack);
        game.Run(200);
        Assert.Equal(0, Gems);
        shop.Next = Answer.Sell;
        Game.Currency.StartPurchase(k_pack);
        game.Run(10);
        // Two packs were sold but only one arrives, 1200 and not 2400, and the store is no longer
        // waiting.
        Assert.Equal((k_gems, false), (Gems, BraskStore.Get.IsWaitingForPurchase));
    }

    /// <summary>On a new machine, or if the saved game was deleted.</summary>
    [Fact]
    public void Vehicles_come_back_with_the_shops_memory_and_their_coins_only_once()
    {
        using var folder = new TestFolder();
        using (var game = Open(out _, Answer.Sell, folder))
        {
            Game.Products.StartPurchase(k_starter, "VehicleScreen");
            game.Run(10);
            Assert.Equal((true, 3000), (Game.SetLibrary.GetTruck("Micro")!.IsUnlocked, Currency.GetBalance("MicroCoins")));
        }
        // With the saved game intact, the remembered purchase must not pay again, which would make
        // 6000.
        for (int start = 0; start < 2; start++)
        {
            using var again = Open(out _, Answer.Sell, folder);
            again.Run(5);
            Assert.Equal(3000, Currency.GetBalance("MicroCoins"));
        }
        // Other files in the folder stay, as only the saved game is to be lost.
        foreach (string file in Directory.GetFiles(folder.Path, "user.dat*")) File.Delete(file);
        using var anew = Open(out _, Answer.Sell, folder);
        // Checked before any time passes, to show that the new game starts locked and the vehicle
        // comes from the shop afterwards.
        Assert.False(Game.SetLibrary.GetTruck("Micro")!.IsUnlocked);
        anew.Run(5);
        Assert.Equal((true, 3000), (Game.SetLibrary.GetTruck("Micro")!.IsUnlocked, Currency.GetBalance("MicroCoins")));
    }

    [Fact]
    public void The_second_set_pays_its_coins_once_however_often_it_is_reported()
    {
        using var game = Open(out _, Answer.Sell);
        Game.Products.StartPurchase(Products.k_upsellAllSet2, "Popup");
        game.Run(10);
        // Three purchases in all, yet each vehicle's currency must stay at 8000 instead of
        // reaching 24,000.
        for (int i = 0; i < 2; i++)
        {
            Game.Products.StartPurchase(Products.k_upsellAllSet2, "Popup");
            game.Run(10);
        }
        foreach (var truck in Game.SetLibrary.Sets[1].Trucks) Assert.Equal((true, 8000), (truck.IsUnlocked, Currency.GetBalance(truck.CurrencyName)));
    }

    /// <summary>The price of an offer may change with the first purchase, but the old one must be reported.</summary>
    [Theory]
    [InlineData("SDONCE", "0.99")]
    [InlineData("SD4EVAR", "0.99")]
    [InlineData("", "1.99")]
    public void What_a_player_has_really_paid_is_told(string group, string price)
    {
        using var game = Open(out _, Answer.Sell);
        // The group has to be known before the offer starts, since it decides the price: 0.99 for
        // the two named groups, 1.99 without one.
        BraskAnalytics.Get.Receive(new Dictionary<string, string> { ["AllowSubDollarExp"] = "true", ["SubDollarExp"] = group });
        var story = new Story();
        game.World.Own<Providers>().Use<IEventSink>(story);
        Game.Products.StartUpsellTimer(Game.Products.GetProductForID(k_starter)!);
        Game.Products.StartPurchase(k_starter, "Popup");
        game.Run(10);
        AnalyticsCollector.Get.UserUpdateEvent();
        // The space after the price makes the match end there, so that 0.99 isn't found in a
        // longer number.
        Assert.Contains($"UpsellPrice={price} ", story.Find("Upsell.Bought"), StringComparison.Ordinal);
        Assert.Contains($"NumberOfPurchases=1 TotalSpend={price} ", story.Find("UserUpdate"), StringComparison.Ordinal);
        Assert.Equal(1, UsageCounters.Get.NumPurchasesStarted);
    }

    /// <summary>
    /// The symbol may stand before or after the number, spaces between them are dropped, and a
    /// decimal comma becomes a point.
    /// </summary>
    [Theory]
    [InlineData("€0,99", "€", "0.99")]
    [InlineData("1,99 zł", "zł", "1.99")]
    [InlineData("US$ 4.99", "US$", "4.99")]
    public void A_price_is_read_as_the_shop_writes_it(string text, string symbol, string price) => Assert.Equal((price, symbol), BraskStore.Split(text));

    /// <summary>The shop can be asked for twenty products at a time. If it doesn't know a product, the list ends there.</summary>
    [Fact]
    public void A_long_list_comes_in_pages()
    {
        var billing = new Pages();
        using var game = HeadlessGame.Open(prepare: world => world.Own<Providers>().Use<IBilling>(billing));
        int products = BraskStore.Get.GetProductList().Count;
        // Fills the list up to 45 products, which need three pages, as two hold only 40.
        for (int i = products; i < 45; i++) BraskStore.Get.AddProduct($"hat_{i}", 1, isConsumable: false);
        int setups = 0;
        BraskStore.Get.StoreSetup += () => setups++;
        while (billing.Asked.Count > 0) billing.Answer();
        Assert.Equal((3, true), (setups, BraskStore.Get.IsStoreSetup));
    }

    private static int Gems => Currency.GetBalance(Currency.k_premium);

    // Counts sales in the shop, as only the shop knows whether money was taken.
    private static int Buy(TestFolder folder, double seconds, Answer answer)
    {
        // The window closes when this method returns, so the seconds decide how far the purchase
        // has come by then.
        using var game = Open(out var shop, answer, folder);
        int sold = 0;
        shop.Sold += _ => sold++;
        Game.Currency.StartPurchase(k_pack);
        game.Run(seconds);
        return sold;
    }

    private static HeadlessGame Open(out LocalShop shop, Answer answer, TestFolder? folder = null)
    {
        // A lambda can't assign an out parameter, so the shop goes through a local. The answer is
        // set only after the game has opened.
        LocalShop? built = null;
        var game = HeadlessGame.Open(setup: new WorldSetup { DataFolder = folder?.Path }, prepare: world => built = LocalShop.AddTo(world));
        (shop = built!).Next = answer;
        return game;
    }

    /// <summary>
    /// Billing that answers only when the test says so, which makes each page a separate step.
    /// </summary>
    private sealed class Pages : IBilling
    {
        private IBillingClient m_client = null!;

        public Queue<IReadOnlyList<string>> Asked { get; } = [];

        /// <summary>
        /// The client is stored before it is called, as it may ask for products at once.
        /// </summary>
        public void Initialise(IBillingClient client) => (m_client = client).OnBillingSupported();
        public void QueryProducts(IReadOnlyList<string> productIds) => Asked.Enqueue(productIds);
        public void Purchase(string productId) { }
        public void Consume(string productId) { }

        public void Answer()
        {
            // Taken off the queue before answering, because the answer may make the client ask for
            // the next page. Throws if nothing was asked.
            var ids = Asked.Dequeue();
            Assert.True(ids.Count <= 20);
            m_client.OnProductListReceived([], [.. ids.Select(id => new BillingProduct(id, id, "", "€1", 1_000_000))]);
        }
    }
}
