/*
 * Checks how a Truck, which holds the player's progress with a vehicle, acts on the
 * TruckController that drives on the road, on the player's money and on those who listen to
 * events. Each test opens a headless game that already has a vehicle loaded, and most change
 * levels with doEvent off, so that preparing a state costs nothing and tells nobody. A changed
 * level or attribute reaches the controller only through ApplyUpgrades.
 */
using Engine;
using Part = BobbleRally.UpgradeLibrary.UpgradePart;

namespace BobbleRally.Tests;

public sealed class TruckTests
{
    [Fact]
    public void An_upgrade_reaches_the_vehicle_on_the_road()
    {
        using var game = HeadlessGame.Open();
        var truck = Game.Player.Truck!;
        float speed = truck.TruckController!.m_forwardSpeed;
        Assert.Equal(truck.Data.Handling.ForwardSpeed, speed);
        truck.GetUpgradeComponent(Part.Engine).SetLevel(3, doEvent: false);
        truck.ApplyUpgrades();
        Assert.Equal(speed + Game.UpgradeLibrary.GetItem(truck.Name, Part.Engine, 3)!.ForwardSpeed, truck.TruckController.m_forwardSpeed);
        // The player sees a tenth of the speed, without its fraction.
        Assert.Equal((int)(truck.TruckController.m_forwardSpeed / 10),
            truck.GetUpgradeDisplayValue(truck.GetUpgradeComponent(Part.Engine).GetItem()!, Part.Engine));

        // A value from the service replaces the one from the tables, but the controller takes it
        // over only with the next ApplyUpgrades.
        BraskAnalytics.Get.Receive(new Dictionary<string, string> { ["Vossik.MaxRotateSpeed"] = "333" });
        truck.ApplyUpgrades();
        Assert.Equal(333, truck.TruckController.m_midAirMaxRotate);
    }

    [Fact]
    public void There_is_one_vehicle_on_the_road_and_it_stays_until_another_is_needed()
    {
        using var game = HeadlessGame.Open();
        var first = Game.Player.Truck!.TruckController;
        Game.Player.LoadTruck("Vossik", saveAsLastLoadedTruck: true);
        // Loading what is already on the road changes nothing. Once IsSupercharged differs from
        // what the controller was built with, the next load replaces it.
        Assert.Same(first, Game.Player.Truck.TruckController);

        Game.Player.Truck.IsSupercharged = true;
        Game.Player.LoadTruck("Vossik", saveAsLastLoadedTruck: true);
        Assert.True(!first.IsAlive() && Game.Player.Truck.TruckController!.Supercharged);

        Game.Player.LoadTruck("Micro", saveAsLastLoadedTruck: true);
        // The count of 1 shows that the controllers of the earlier loads have left the world.
        Assert.Equal(("Micro", 1), (Game.Player.LastLoadedTruck, game.World.FindAll<TruckController>().Count));
    }

    [Fact]
    public void A_new_start_takes_all_coins_and_keeps_the_vehicle_earning()
    {
        using var game = HeadlessGame.Open();
        var truck = Game.Player.Truck!;
        game.World.Resources.Add("prestige", new PrestigeData([new(truck.Name, [new(1, Color.White, Color.White, Color.White)])]));
        var cost = Game.UpgradeLibrary.GetPrestigeCost(truck.Name);
        Game.Currency.SetBalance(cost.Name, cost.Quantity + 500);
        // The money would be enough, but the parts are not yet at their highest level.
        Assert.False(truck.Prestige());
        foreach (var component in truck.UpgradeComponents) component.SetLevel(component.MaxLevel, doEvent: false);
        truck.EngineUpgrade.IsUntried = true;
        Assert.True(truck.Prestige());
        // The 500 beyond the price are gone as well, since a new start empties the balance.
        Assert.Equal((0, 4), (Currency.GetBalance(cost.Name), truck.NumUpgrades));
        Assert.False(truck.EngineUpgrade.IsUntried);
        truck.AddCurrency(10);
        Assert.Equal(10, Currency.GetBalance(cost.Name));
    }

    // Statistics, medals and the player's experience depend on these events.
    [Fact]
    public void What_happens_to_a_vehicle_is_told_once_with_all_that_others_count()
    {
        using var game = HeadlessGame.Open();
        var news = new List<object?>();
        EventRouter.Global.Subscribe((Enum code, object? with) =>
        {
            // Spending is left out because the list below is about the vehicle, and its purchase
            // would add entries of its own.
            if (code is not GameEventCode.Currency_Spent) news.Add((code, with));
        }, typeof(GameEventCode));
        var truck = Game.SetLibrary.GetTruck("Micro")!;
        game.World.Resources.Add("prestige", new PrestigeData([new(truck.Name, [new(1, Color.White, Color.White, Color.White)])]));
        Game.Currency.SetBalance(Currency.k_premium, truck.PurchaseCost);
        // The price is kept before the purchase, since the event is expected to carry what was
        // paid.
        int price = truck.PurchaseCost;
        truck.Purchase(price, Truck.TruckPurchaseLocation.VehicleScreen);
        // This calls the setter twice, and the list below expects a single event: setting the same
        // value again is no news.
        truck.IsSupercharged = truck.IsSupercharged = true;
        // The purchase has used up the premium currency, so this level is paid by the ad, which
        // the event reports as FromAd.
        truck.TiltUpgrade.ProcessUpgrade(adWatched: true);
        foreach (var part in truck.UpgradeComponents) part.SetLevel(part.MaxLevel, doEvent: false);
        Game.Currency.SetBalance(Game.UpgradeLibrary.GetPrestigeCost(truck.Name));
        truck.Prestige();
        // The order counts as well as the content. The levels set in between are missing here
        // because doEvent was off.
        Assert.Equal(
        [
            (GameEventCode.Vehicle_OwnershipChanged, truck),
            (GameEventCode.Vehicle_Unlocked, new VehicleUnlock(truck, price, Truck.TruckPurchaseLocation.VehicleScreen, IsReported: true)),
            (GameEventCode.Vehicle_Supercharged, truck),
            (GameEventCode.PlayerLevel_XPChanged, Game.UpgradeLibrary.GetPurchaseXP(truck.Name, Part.Tilt, 2)),
            (GameEventCode.Vehicle_PartUpgraded, new PartUpgrade(truck.Name, Part.Tilt, 2, FromAd: true)),
            (GameEventCode.Vehicle_PrestigeReached, new PrestigeStep(truck.Name, 1)),
        ], news.Cast<(Enum, object?)>());
    }

    [Fact]
    public void A_race_may_lend_parts_and_leaves_the_players_own_as_they_are()
    {
        using var game = HeadlessGame.Open();
        var truck = Game.Player.Truck!;
        truck.EngineUpgrade.SetLevel(2, doEvent: false);
        truck.TyresUpgrade.SetLevel(3, doEvent: false);
        Game.UpgradeLibrary.LentLevel = (vehicle, part) => part == Part.Engine ? 5 : null;
        // A lent level hides the player's own one when Level is read: the engine shows 5 instead
        // of 2. Null lends nothing, so the tyres stay at 3.
        Assert.Equal((5, 3), (truck.EngineUpgrade.Level, truck.TyresUpgrade.Level));
        Game.RaceMode = new StageRace();
        // The loan ends with the change of the race mode, although LentLevel itself is still set.
        // The 2 shows that the loan did not overwrite the player's level.
        Assert.Equal((2, 3), (truck.EngineUpgrade.Level, truck.TyresUpgrade.Level));
    }
}
