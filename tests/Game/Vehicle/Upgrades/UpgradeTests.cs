/*
 * Checks what upgrades and vehicles cost, what a level brings and when it arrives. The first tests
 * work on lists and tables alone, while the others open a headless game and go through its
 * UpgradeComponents and Trucks. Levels that take time need two helpers: Slow gives the second
 * level a wait of an hour before the game reads its tables, and Clock lets a test move time by
 * hand. Balances are set just before a purchase, so that a result shows exactly what was taken.
 */
using System.Runtime.CompilerServices;
using Engine;
using Part = BobbleRally.UpgradeLibrary.UpgradePart;

namespace BobbleRally.Tests;

public sealed class UpgradeTests
{
    [Fact]
    public void Prices_follow_the_later_row_the_discount_and_the_multiplier()
    {
        var list = new UpgradeList(Part.Tilt, [new(1), new(2) { Cost = 5 }, new(2) { Cost = 999, SkipCost = new("Premium", 25) }])
        {
            DiscountMultiplier = 0.5f,
        };
        // Level 2 has two rows and the later one sets the price. Half of 999 is 499.5, which is
        // cut to 499, and -1 says that there is no level 3.
        Assert.Equal((999, 499, -1), (list.GetCost(2, false), list.GetCost(2, true), list.GetCost(3, true)));
        // The price for skipping is rounded up instead, from 12.5 to 13. The total adds both rows
        // of level 2, so 5 and 999 make 1004, and a level beyond the end of the list does no harm.
        Assert.Equal((13, 1004, 5),
            (list.GetSkipCost(2, true)!.Quantity, list.GetTotalCostPreSC(7), list.GetRemainingCostFromLevelPreSC(1, 2)));
    }

    /// <summary>
    /// An empty size counts as 1 and one that is no number as 0. A style that is empty or null
    /// stays Narrow.
    /// </summary>
    [Theory]
    [InlineData("", "", 1, Truck.WheelStyle.Narrow)]
    [InlineData("7", "Wide", 7, Truck.WheelStyle.Wide)]
    [InlineData("12", "Narrow", 12, Truck.WheelStyle.Narrow)]
    [InlineData("big", null, 0, Truck.WheelStyle.Narrow)]
    public void Tyres_look_as_the_cells_of_their_table_say(string size, string? style, int expectedSize, Truck.WheelStyle expectedStyle)
    {
        var item = new TyreItem(2);
        item.SetFrontTyreSize(size);
        item.SetFrontTyreStyle(style);
        // The unknown style is refused before anything is stored, since the style from the row is
        // still expected below.
        Assert.Throws<ArgumentException>(() => item.SetFrontTyreStyle("Round"));
        var list = new TyreUpgradeList([item]);
        Assert.Equal((expectedSize, expectedStyle), (list.GetTyreSize(Truck.WheelPosition.Front, 2), list.GetTyreStyle(Truck.WheelPosition.Front, 2)));
        // A tyre whose size was never set and a level that is not in the list both give size 1.
        Assert.Equal((1, 1), (list.GetTyreSize(Truck.WheelPosition.Rear, 2), list.GetTyreSize(Truck.WheelPosition.Front, 3)));
    }

    [Fact]
    public void A_level_brings_its_share_of_the_steps()
    {
        var tables = new UpgradeTables(
            [new(0, 0), new(100, 20) { Steps = 1.5f }, new(200, 40) { Steps = 0.5f, Wait = 60, SkipCost = 25 }],
            new() { [Part.Tyres] = new() { Description = "GRIP" } },
            [
                new("Vossik", 1, new() { ForwardSpeed = 40 }, new() { WheelFriction = 0.2f, ForwardSpeed = 10 }, new(), new()),
                new("Micro", 1, new() { ForwardSpeed = 40 }, new(), new(), new()) { Steps = [3] },
            ]);
        var data = tables.ToData().First();
        var engine = data.GetList(Part.Engine);
        var tyres = data.GetList(Part.Tyres);
        // Levels add up: 40 times 1.5 is 60, and 40 times 0.5 adds 20 to make 80.
        Assert.Equal([0, 60, 80], engine.Items.Select(item => item.ForwardSpeed));
        // The vehicle's own Steps replace the common ones from the second level on, as far as they
        // go. So 3 times 40 is 120, and the last level falls back to 0.5 and adds 20.
        Assert.Equal([0, 120, 140], tables.ToData().Last().GetList(Part.Engine).Items.Select(item => item.ForwardSpeed));
        Assert.Equal((15, 0.3f), (tyres.Items[1].ForwardSpeed, tyres.Items[1].WheelFriction));
        Assert.Equal((60, 25, "GRIP"), (tyres.GetWaitTime(3), tyres.GetSkipCost(3, applyDiscount: false)!.Quantity, tyres.GetDescription(3)));
    }

    [Fact]
    public void A_level_comes_only_when_it_is_paid()
    {
        using var game = HeadlessGame.Open();
        var engine = Game.SetLibrary.Trucks[0].GetUpgradeComponent(Part.Engine);
        // The cost is read before the upgrade, because afterwards the property speaks of the level
        // after that.
        var cost = engine.CostForNextLevel;
        Assert.False(engine.ProcessUpgrade(adWatched: false));
        Assert.Equal((1, UpgradeComponent.UpgradeResult.NotEnoughCurrency), (engine.Level, engine.CheckUpgradeAvailabilty()));

        Game.Currency.SetBalance(cost);
        Assert.True(engine.ProcessUpgrade(adWatched: false));
        Assert.Equal((2, 0), (engine.Level, Currency.GetBalance(cost.Name)));
        // A new component for the same vehicle and part finds level 2, so the level is stored
        // outside of the component.
        Assert.Equal(2, new UpgradeComponent(engine.TruckType, engine.TruckType, Part.Engine).Level);

        engine.SetLevel(engine.MaxLevel, doEvent: false);
        Game.Currency.SetBalance(cost.Name, 1_000_000);
        Assert.False(engine.ProcessUpgrade(adWatched: false));
        // At the highest level a purchase has to fail without taking any money.
        Assert.Equal((engine.MaxLevel, 1_000_000), (engine.Level, Currency.GetBalance(cost.Name)));
    }

    [Fact]
    public void What_has_been_paid_and_waited_for_arrives_though_the_game_was_closed_meanwhile()
    {
        using var folder = new TestFolder();
        var clock = new Clock();
        // All sessions share this folder and this clock, so a saved wait is found again by the
        // next one.
        var setup = new WorldSetup { DataFolder = folder.Path, Clock = clock };
        using (var game = HeadlessGame.Open(setup: setup, prepare: Slow)) BuySlowly();
        clock.Now += TimeSpan.FromMinutes(30);
        using (var game = HeadlessGame.Open(setup: setup, prepare: Slow)) AssertEngine(1, UpgradeComponent.UpgradeResult.UpgradeHasWaitTime);
        // The end of the wait now lies 400 days ahead. The game must not keep the player waiting
        // that long, but it must not hand out the part at once either.
        clock.Now -= TimeSpan.FromDays(400);        // the clock was wrong and has been corrected
        using (var game = HeadlessGame.Open(setup: setup, prepare: Slow)) AssertEngine(1, UpgradeComponent.UpgradeResult.UpgradeHasWaitTime);
        clock.Now += TimeSpan.FromMinutes(61);
        // 61 minutes after the correction are enough, so the wait that is left can never have been
        // longer than the full hour.
        using (var game = HeadlessGame.Open(setup: setup, prepare: Slow)) AssertEngine(2, UpgradeComponent.UpgradeResult.NotEnoughCurrency);

        static void BuySlowly()
        {
            var engine = Game.SetLibrary.Trucks[0].EngineUpgrade;
            Game.Currency.SetBalance(engine.CostForNextLevel);
            // False does not mean that nothing happened: the level is paid for but has to be
            // waited for.
            Assert.False(engine.ProcessUpgrade(adWatched: false));
            Game.Currency.SetBalance(engine.CostForNextLevel);
            Assert.False(engine.ProcessUpgrade(adWatched: false));
            // Nothing may be left, or the last session would not find NotEnoughCurrency for the
            // level that follows.
            Game.Currency.SetBalance(engine.CurrencyType, 0);
        }

        static void AssertEngine(int level, UpgradeComponent.UpgradeResult result)
        {
            var engine = Game.SetLibrary.Trucks[0].EngineUpgrade;
            Assert.Equal(result, engine.CheckUpgradeAvailabilty());
            Assert.Equal(level, engine.Level);
        }
    }

    [Fact]
    public void A_countdown_ends_with_the_part_that_has_been_paid()
    {
        var clock = new Clock();
        using var game = HeadlessGame.Open(setup: new WorldSetup { Clock = clock }, prepare: Slow);
        var engine = Game.SetLibrary.Trucks[0].EngineUpgrade;
        Game.Currency.SetBalance(engine.CostForNextLevel);
        engine.ProcessUpgrade(adWatched: false);
        // Paying alone does not start the countdown. ActivateWaitTimer does.
        Assert.Equal(0, engine.RemainingSeconds);
        engine.ActivateWaitTimer();
        Assert.Equal(3600, engine.RemainingSeconds);
        engine.ReduceWaitTimerDuration(600);
        clock.Now += TimeSpan.FromSeconds(2999.5);
        Assert.False(engine.UpdateWaitTimer());
        // 3600 less 600 and 2999.5 leaves half a second, which is shown as 1. So 0 appears only
        // when the wait is really over.
        Assert.Equal((1, 1), (engine.RemainingSeconds, engine.Level));
        clock.Now += TimeSpan.FromSeconds(1);
        Assert.True(engine.UpdateWaitTimer());
        Assert.Equal((0, 2, false), (engine.RemainingSeconds, engine.Level, engine.IsWaitingForUpgrade));
    }

    [Fact]
    public void No_vehicle_for_sale_becomes_free()
    {
        using var game = HeadlessGame.Open();
        // ToList fixes the choice before the upgrades below, which lower prices.
        var forSale = Game.SetLibrary.Trucks.Where(truck => truck.FullPrice > 0).ToList();
        foreach (var truck in Game.SetLibrary.Trucks)
            foreach (var part in truck.UpgradeComponents) part.SetLevel(truck.NumOfUpgradesBeforeSC, doEvent: false);
        Assert.All(forSale, truck => Assert.True(truck.PurchaseCost > 0, truck.Name));
    }

    [Fact]
    public void A_vehicle_costs_a_third_once_the_one_before_it_is_upgraded()
    {
        using var game = HeadlessGame.Open();
        var first = Game.SetLibrary.Trucks[2];
        var second = Game.SetLibrary.Trucks[3];
        int full = second.PurchaseCost;
        Assert.Equal(0, first.UpgradeRatio);
        // The price of a vehicle depends on how far the one before it in the list is upgraded,
        // from a ratio of 0 to 1.
        foreach (var part in first.UpgradeComponents) part.SetLevel(first.NumOfUpgradesBeforeSC, doEvent: false);
        Assert.Equal(1, first.UpgradeRatio);
        Assert.InRange(second.PurchaseCost, full / 3 - 250, full / 3 + 250);        // prices are rounded

        Assert.False(second.Purchase(second.PurchaseCost, Truck.TruckPurchaseLocation.VehicleScreen));
        Assert.False(second.IsUnlocked);
        Game.Currency.SetBalance(Currency.k_premium, second.PurchaseCost);
        Assert.True(second.Purchase(second.PurchaseCost, Truck.TruckPurchaseLocation.VehicleScreen));
        Assert.True(second.IsUnlocked);
        Assert.Equal(0, Currency.GetBalance(Currency.k_premium));

        Game.Currency.SetBalance(Currency.k_premium, second.PurchaseCost);
        // The vehicle is owned already, so the money has to stay although it would be enough.
        Assert.False(second.Purchase(second.PurchaseCost, Truck.TruckPurchaseLocation.VehicleScreen));       // a second click
        Assert.Equal(second.PurchaseCost, Currency.GetBalance(Currency.k_premium));
    }

    [Theory]
    [InlineData(1499, 1000)]
    [InlineData(1500, 2000)]
    [InlineData(10250, 10000)]
    public void Prices_of_a_new_start_are_in_thousands(int number, int rounded) =>
        Assert.Equal(rounded, UpgradeLibrary.RoundToNearest(number, 1000));

    /// <summary>
    /// The coins fall short by 2000 and one premium unit stands for one coin. With 1999 the new
    /// start fails, and then neither balance nor the levels may change.
    /// </summary>
    [Theory]
    [InlineData(2000, true, 0)]
    [InlineData(1999, false, 1999)]
    public void Premium_currency_pays_what_is_missing_for_a_new_start(int premium, bool isDone, int premiumLeft)
    {
        using var game = HeadlessGame.Open(prepare: world =>
            world.Resources.Add("prestige", new PrestigeData([new PrestigeList("Vossik", [new PrestigeItem(1, Color.White, Color.White, Color.White)])])));
        var truck = Game.SetLibrary.Trucks[0];
        foreach (var part in truck.UpgradeComponents) part.SetLevel(part.MaxLevel, doEvent: false);
        int coins = Game.UpgradeLibrary.GetPrestigeCost(truck.Name).Quantity - 2000;
        Game.Currency.SetBalance(truck.CurrencyName, coins);
        Game.Currency.SetBalance(Currency.k_premium, premium);
        Assert.Equal(isDone, truck.Prestige());
        Assert.Equal((isDone ? 0 : coins, premiumLeft), (Currency.GetBalance(truck.CurrencyName), Currency.GetBalance(Currency.k_premium)));
        Assert.Equal(isDone ? 1 : truck.TyresUpgrade.MaxLevel, truck.TyresUpgrade.Level);
    }

    [Fact]
    public void One_bad_attribute_from_outside_does_not_keep_the_others_from_being_applied()
    {
        using var game = HeadlessGame.Open();
        // Three of these cannot be applied: a scale that is no number, a part without its brackets
        // and a field called Time. Each has to leave one error in the log.
        BraskAnalytics.Get.Receive(new Dictionary<string, string>
        {
            ["UpgradeCostScale"] = "cheap",
            ["PrestigeCostScale"] = "3",
            ["UpgradeLibrary.Vossik.Engine2.Cost"] = "1",
            ["UpgradeLibrary.Vossik.Engine[1].Time"] = "1",
            ["UpgradeLibrary.Vossik.Engine[1].Cost"] = "1500",
        });
        // The index in the brackets starts at 0, so Engine[1] is level 2.
        Assert.Equal(1500, Game.UpgradeLibrary.GetItem("Vossik", Part.Engine, 2)!.Cost);
        Assert.Equal(3, game.Log.Count(line => line.StartsWith("Error", StringComparison.Ordinal)));
    }

    // Each load of a vehicle makes its parts anew. Over an evening that adds up, if anything holds on to the old ones.
    [Fact]
    public void Parts_of_an_earlier_load_take_no_memory()
    {
        using var game = HeadlessGame.Open();
        var earlier = LoadAnew(Game.SetLibrary.Trucks[0]);
        GC.Collect();
        Assert.False(earlier.IsAlive);
    }

    /// <summary>
    /// Inlined, this could leave a reference to the old part in the frame of the test, and the
    /// collector would then keep the part alive.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static WeakReference LoadAnew(Truck truck)
    {
        var earlier = new WeakReference(truck.EngineUpgrade);
        truck.SetUpgradeComponents();
        return earlier;
    }

    private static void Slow(World world)
    {
        // Levels is a list from 0, so entry 1 is the second level. This has to run before the game
        // opens, which is why it is passed as prepare.
        var levels = world.Resources.Find<UpgradeTables>("upgrades")!.Levels;
        levels[1] = levels[1] with { Wait = 3600 };
    }

    /// <summary>
    /// Time stands still until a test changes Now, so waits end at exact moments and no test has to
    /// sleep.
    /// </summary>
    private sealed class Clock : TimeProvider
    {
        public DateTimeOffset Now = new(2026, 3, 4, 18, 0, 0, TimeSpan.Zero);

        public override DateTimeOffset GetUtcNow() => Now;
    }
}
