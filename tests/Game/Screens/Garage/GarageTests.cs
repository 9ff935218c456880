/*
 * Plays through the garage: buying parts and vehicles, prestige, hints, the promise of the first
 * visit and the ways in and out. OpenGarage starts a game, grants coins and switches to the
 * garage; Press then works an element by mouse, keyboard or gamepad and waits until the screen has
 * followed. The results are read from the static Game members, which belong to the running game,
 * so one game has to be closed before the next is opened. Many tests rely on a popup being open
 * after the first press and confirm it through its first selected element.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class GarageTests
{
    [Theory]
    [InlineData("mouse")]
    [InlineData("keyboard")]
    [InlineData("gamepad")]
    public void Coins_become_a_better_part_and_the_better_vehicle_races(string hands)
    {
        using var game = OpenGarage(coins: 120);
        var engine = Game.Player.Truck!.EngineUpgrade;
        // Taken before the purchase, because the vehicle that starts the race at the end has to be
        // compared with it.
        float torque = Game.Player.Truck.TruckController!.m_maxTorque;
        var garage = game.Find<UIVehicleScreen>();

        if (hands != "mouse")
        {
            game.Tap(hands == "keyboard" ? Key.Down : Key.PadDown);
            game.Tap(hands == "keyboard" ? Key.Up : Key.PadUp);
            Assert.Same(garage.m_upgradeInfoUIs[0].Button.Owner, EventSystem.Current!.Selected);        // it was selected from the beginning
        }
        Press(game, garage.m_upgradeInfoUIs[0].Button, hands);
        Press(game, game.Find<UIUpgradePopup>().FirstSelectedUIObject!, hands);
        // The price is asked from the upgrade itself, with its discount, so that the test holds
        // for another price list as long as 120 coins suffice.
        Assert.Equal((2, 120 - engine.GetCost(2, applyDiscount: true).Quantity), (engine.Level, Currency.GetBalance("VossikCoins")));

        Assert.False(garage.IsFTUEMessage2Open);            // the hint waits for the animation
        game.Run(2);
        Press(game, garage.Hints.Message2Button, hands);
        Press(game, garage.SelectButton, hands);
        game.Run(1);
        Assert.IsType<UIHudScreen>(Game.ScreenManager.TopScreen);
        Assert.True(Game.Player.Truck.TruckController!.m_maxTorque > torque);
        // An exception that ends up in the log doesn't fail a test by itself, so the log is
        // searched for lines that begin like one.
        Assert.DoesNotContain(game.Log, line => line.StartsWith("Exception", StringComparison.Ordinal) || line.StartsWith("Error", StringComparison.Ordinal));
    }

    [Fact]
    public void Pictures_of_two_levels_taken_at_once_show_one_vehicle_each()
    {
        using var game = HeadlessGame.Open();
        // No frame runs between the three pictures, so their vehicles have to stand in the world
        // at the same time. Each has its own growth, by which a mix-up would be seen.
        for (int level = 3; level <= 5; level++) new Snapshot(Game.Player.Truck!, new Honours { Growth = Growth.At(level, level, level, level) }).Take();
        float[] places = [.. game.World.FindAll<DisplayVehicle>().Select(vehicle => vehicle.Owner.Position.Y).Order()];
        Assert.Equal(3, places.Length);
        // After sorting, neighbours must be more than 30 units apart in height, so that no picture
        // can catch the vehicle of another one. The heights are the message if this fails.
        Assert.True(places[1] - places[0] > 30 && places[2] - places[1] > 30, string.Join(", ", places));
    }

    [Theory]
    [InlineData(200, 2)]
    [InlineData(2000, 3)]       // enough upgrades to try in the next race
    public void The_keys_lead_to_the_part_that_lags_behind_and_soon_to_the_race(int coins, int parts)
    {
        using var game = OpenGarage(coins);
        var garage = game.Find<UIVehicleScreen>();
        int bought = 0;
        // Each round buys one part by keys alone, and the loop ends when the focus has moved on to
        // the race button. The limit of 9 lets a focus that never gets there fail the count below
        // instead of looping forever.
        for (; EventSystem.Current!.Selected != garage.SelectButton.Owner && bought < 9; bought++)
        {
            game.Tap(Key.Enter);
            game.Run(0.5);
            game.Tap(Key.Enter);        // confirms the upgrade
            game.Run(2.5);
            // An open hint holds the focus. Without this tap, the Enter of the next round would
            // close the hint instead of opening an upgrade.
            if (garage.IsFTUEMessage2Open) game.Tap(Key.Enter);
            game.Run(0.5);
        }
        Assert.Equal(parts, bought);
        // No part may be above level 2, which means that the purchases went to different parts
        // instead of piling up on one.
        Assert.DoesNotContain(Game.Player.Truck!.UpgradeComponents, part => part.Level > 2);
    }

    [Fact]
    public void Who_puts_the_mouse_down_before_a_hint_finds_its_button_by_gamepad()
    {
        using var game = OpenGarage(coins: 120);
        var garage = game.Find<UIVehicleScreen>();
        // Both presses are made with the mouse, so that no focus is visible when the hint opens.
        // This is why the gamepad below needs two taps.
        Press(game, garage.m_upgradeInfoUIs[0].Button, "mouse");
        Press(game, game.Find<UIUpgradePopup>().FirstSelectedUIObject!, "mouse");
        game.Run(2);
        Assert.True(garage.IsFTUEMessage2Open);
        game.Tap(Key.PadA);     // shows the focus
        game.Tap(Key.PadA);
        game.Run(0.5);
        Assert.False(garage.IsFTUEMessage2Open);
    }

    [Fact]
    public void A_part_that_takes_its_time_counts_down_and_comes_at_once_for_gems()
    {
        using var game = OpenGarage(coins: 120);
        var row = game.Find<UIVehicleScreen>().m_upgradeInfoUIs[0];
        var engine = Game.Player.Truck!.EngineUpgrade;
        // The cast to an array allows an entry to be replaced in place. Index 1 holds what level 2
        // costs, as the purchase below shows.
        var levels = (UpgradeItem[])Game.UpgradeLibrary.GetUpgradeData("Vossik")!.GetList(UpgradeLibrary.UpgradePart.Engine).Items;
        levels[1] = levels[1] with { WaitTime = 600, SkipCost = new(Currency.k_premium, 40) };
        Game.Currency.SetBalance(Currency.k_premium, 50);
        Press(game, row.Button, "mouse");
        Press(game, game.Find<UIUpgradePopup>().FirstSelectedUIObject!, "mouse");
        // The coins have been accepted, but the level stays at 1 while the part is being fitted,
        // and the button now names the 40 gems that end the wait.
        Assert.Equal((1, "40"), (engine.Level, row.Button.Owner.Require<ButtonLook>().Caption!.Text));
        Assert.StartsWith("Being fitted: ", row.NoteLabel.Text, StringComparison.Ordinal);
        Press(game, row.Button, "mouse");
        Press(game, Game.ScreenManager.TopPopup!.FirstSelectedUIObject!, "mouse");
        // Of 50 gems, 40 are gone, and the level has come without the 600 seconds having passed.
        Assert.Equal((2, 10), (engine.Level, Currency.GetBalance(Currency.k_premium)));
    }

    [Fact]
    public void Without_enough_coins_nothing_is_granted()
    {
        using var game = OpenGarage(coins: 10);
        var garage = game.Find<UIVehicleScreen>();
        // Row 1 belongs to the tyres, whose level is checked below. The upgrade popup still opens
        // with too few coins; only its confirmation leads to the refusal.
        Press(game, garage.m_upgradeInfoUIs[1].Button, "mouse");
        Press(game, game.Find<UIUpgradePopup>().FirstSelectedUIObject!, "mouse");
        Assert.IsType<UINotEnoughPopup>(Game.ScreenManager.TopPopup);
        Press(game, Game.ScreenManager.TopPopup!.FirstSelectedUIObject!, "mouse");
        Assert.Equal((1, 10), (Game.Player.Truck!.TyresUpgrade.Level, Currency.GetBalance("VossikCoins")));
        Assert.True(Game.ScreenManager.IsOnTop(garage));
    }

    [Fact]
    public void A_plain_button_buys_a_part_of_the_driven_vehicle_as_long_as_the_coins_last()
    {
        using var game = OpenGarage(coins: 0);
        var truck = Game.Player.Truck!;
        // The button is built by hand on the top screen, so its part and its labels have to be set
        // before the first refresh.
        var button = Game.ScreenManager.TopScreen!.Owner.Add<UIUpgradeButton>();
        button.UpgradePart = UpgradeLibrary.UpgradePart.Engine;
        button.NameLabel = new Label();
        button.LevelLabel = new Label();
        button.CostLabel = new Label();
        float torque = truck.TruckController!.m_maxTorque;
        // One coin more than the price: the first click buys level 2, and the second finds a
        // single coin and must leave it alone.
        Game.Currency.SetBalance(truck.CurrencyName, truck.EngineUpgrade.CostForNextLevel.Quantity + 1);
        button.OnRefreshContent(new object());
        for (int i = 0; i < 2; i++) button.OnClicked();
        Assert.Equal((2, 1, "2 / 7"), (truck.EngineUpgrade.Level, Currency.GetBalance(truck.CurrencyName), button.LevelLabel.Text));
        Assert.True(truck.TruckController.m_maxTorque > torque);
    }

    [Theory]
    [InlineData(0, 2, 0)]           // coins beyond the price, the resulting level, and the coins left beyond zero
    [InlineData(-1, 1, -1)]
    [InlineData(1000, 2, 1000)]
    public void Two_clicks_buy_one_level_and_only_with_all_its_coins(int more, int level, int left)
    {
        using var game = OpenGarage(coins: 0);
        var row = game.Find<UIVehicleScreen>().m_upgradeInfoUIs[0];
        var engine = Game.Player.Truck!.EngineUpgrade;
        int cost = engine.GetCost(2, applyDiscount: true).Quantity;
        Game.Currency.SetBalance("VossikCoins", cost + more);
        game.World.Frame();
        // No time is run between the two clicks, as with a hasty double click. They must open one
        // popup, and the two clicks on its button must buy one level, even with 1000 coins to
        // spare.
        game.Click(row.Button.Owner);
        game.Click(row.Button.Owner);
        game.Run(0.7);
        var yes = game.Find<UIUpgradePopup>().FirstSelectedUIObject!.Owner;
        game.Click(yes);
        game.Click(yes);
        game.Run(0.7);
        // The last column counts from zero after a purchase and from the price without one. With
        // -1, the player has one coin less than the price and keeps exactly that.
        Assert.Equal((level, level == 1 ? cost + left : left), (engine.Level, Currency.GetBalance("VossikCoins")));
        // The second click could land on whatever lies behind the closing popup, so no other part
        // may have risen.
        Assert.All(Game.Player.Truck.UpgradeComponents, part => Assert.True(part == engine || part.Level == 1));
        Assert.DoesNotContain(game.Log, line => line.StartsWith("Exception", StringComparison.Ordinal) || line.StartsWith("Error", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData(false, "mouse")]
    [InlineData(false, "keyboard")]
    [InlineData(true, "gamepad")]
    public void The_next_vehicle_is_bought_with_gems_or_won_with_the_last_upgrade(bool isWon, string hands)
    {
        using var game = OpenGarage(coins: 100_000);
        var garage = game.Find<UIVehicleScreen>();
        var first = Game.SetLibrary.Trucks[0];
        var next = Game.SetLibrary.Trucks[1];
        // The gems match the price exactly, so that the balance must be 0 after the purchase. When
        // the vehicle is won, there are none at all.
        Game.Currency.AddToBalance(new Currency.Amount(Currency.k_premium, isWon ? 0 : next.PurchaseCost), logAnalytics: false, isPurchase: false);
        if (isWon)
        {
            foreach (var part in first.UpgradeComponents) part.SetLevel(part.MaxLevel, doEvent: false);
            // All parts are finished except for one level of the engine, so the next purchase is
            // the last upgrade of the first vehicle.
            first.EngineUpgrade.SetLevel(first.EngineUpgrade.MaxLevel - 1, doEvent: false);
            garage.RefreshSelectedVehicleInfo();
            Press(game, garage.m_upgradeInfoUIs[0].Button, hands);
            Press(game, game.Find<UIUpgradePopup>().FirstSelectedUIObject!, hands);
        }
        else
        {
            Press(game, garage.m_vehicleButtons[1].Selectable, hands);
            // A vehicle that isn't owned can be looked at, but no race can be started in it.
            Assert.False(garage.SelectButton.IsUsable);
            Press(game, garage.Unlock.UnlockVehicleButton, hands);
            Press(game, Game.ScreenManager.TopPopup!.FirstSelectedUIObject!, hands);
            Assert.Equal(0, Currency.GetBalance(Currency.k_premium));
        }
        Assert.True(next.IsUnlocked);
        game.Run(3);
        Press(game, game.Find<UICarUnlock>().ContinueButton, hands);
        Assert.True(Game.ScreenManager.IsOnTop(garage));
        // The new vehicle has to be selected for the player and also remembered by its set, at
        // index 1.
        Assert.Equal((next, 1), (Game.Player.SelectedTruck, Game.SelectedSet!.LastLoadedTruckIndex));
        Assert.True(garage.SelectButton.IsUsable);
        Assert.DoesNotContain(game.Log, line => line.Contains("has no text", StringComparison.Ordinal));
    }

    [Fact]
    public void Vehicles_that_arrive_together_have_the_window_to_themselves()
    {
        using var game = OpenGarage(coins: 0);
        var garage = game.Find<UIVehicleScreen>().Owner.Require<Group>();
        UICarUnlock.Welcome(Game.SetLibrary.Sets[0].Trucks.Take(2), then: null);
        // Two vehicles are welcomed, one after the other. Both times the garage has to be
        // invisible, and only after the second click on the continue button may it return.
        foreach (float alpha in (ReadOnlySpan<float>)[0, 0, 1])
        {
            game.Run(3);
            Assert.Equal(alpha, garage.Alpha);
            if (alpha == 0) game.Click(game.Find<UICarUnlock>().ContinueButton.Owner);
        }
    }

    /// <summary>The second time, the switch stands as the player has left it.</summary>
    [Theory]
    [InlineData(false, 3)]
    [InlineData(true, 2)]
    public void A_part_is_explained_once_unless_the_player_wants_to_be_asked_again(bool isSwitchedOff, int level)
    {
        using var game = OpenGarage(coins: 1000);
        var rows = game.Find<UIVehicleScreen>().m_upgradeInfoUIs;
        var truck = Game.Player.Truck!;
        // The hint would open after the first purchase and take the second press, so it is marked
        // as shown.
        game.Find<UIVehicleScreen>().Hints.Message2.HasBeenShown = true;
        Press(game, rows[0].Button, "mouse");
        if (isSwitchedOff) Press(game, game.Find<UIUpgradePopup>().DontShowToggle, "mouse");
        Press(game, game.Find<UIUpgradePopup>().FirstSelectedUIObject!, "mouse");
        Press(game, rows[0].Button, "mouse");
        // The switch is on at first. Left on, the second press buys level 3 without asking.
        // Switched off, the same press opens the popup again, the level stays at 2, and the switch
        // is still off.
        Assert.Equal((level, isSwitchedOff), (truck.EngineUpgrade.Level, Game.ScreenManager.TopPopup is UIUpgradePopup { DontShowToggle.IsOn: false }));
        if (isSwitchedOff) Press(game, game.Find<UIUpgradePopup>().CancelButton, "mouse");
        Press(game, rows[1].Button, "mouse");
        // The choice holds for one part only: the tyres haven't been explained yet, so their first
        // press must ask and not buy.
        Assert.Equal(1, truck.TyresUpgrade.Level);
        Assert.IsType<UIUpgradePopup>(Game.ScreenManager.TopPopup);
    }

    [Theory]
    [InlineData(Key.Enter)]
    [InlineData(Key.PadA)]
    [InlineData(Key.MouseLeft)]
    public void A_held_press_goes_on_buying_until_the_coins_are_spent_and_starts_no_race(Key key)
    {
        using var game = OpenGarage(coins: 300);
        var garage = game.Find<UIVehicleScreen>();
        garage.Hints.Message2.HasBeenShown = true;
        // With an explanation still to come, a held press would stop at the popup. Each title has
        // a key of its own, so all of them are set, and the garage is refreshed afterwards.
        foreach (string title in UIUpgradeInfo.k_upgradeNameTitles) BraskPlayerPrefs.SetInt(UIUpgradePopup.k_dontShowKey + title, 1);
        garage.RefreshSelectedVehicleInfo();
        // Keys act on the selected element, but a mouse button acts where the pointer is, so the
        // pointer has to be put on the row first.
        if (key == Key.MouseLeft) game.World.Input.FeedPointer(garage.m_upgradeInfoUIs[0].Button.Box.AreaInWindow.Center);
        garage.m_upgradeInfoUIs[0].Select();
        game.Hold(key);
        game.Run(6);
        game.Release(key);
        game.Run(1);
        Assert.True(Game.Player.Truck!.UpgradeComponents.Sum(static part => part.Level) >= 3);
        Assert.False(garage.m_upgradeInfoUIs[0].IsAffordable);
        // The key stays down long after the coins are gone. That must neither start a race nor
        // leave a popup open.
        Assert.Equal((garage, false), (Game.ScreenManager.TopScreen, Game.ScreenManager.IsPopupShowing));
    }

    [Theory]
    [InlineData(false, "Vossik")]
    [InlineData(true, "Micro")]
    public void Whoever_goes_back_home_takes_a_new_vehicle_along_but_none_that_he_only_looked_at(bool isBought, string driven)
    {
        using var game = OpenGarage(coins: 0);
        var garage = game.Find<UIVehicleScreen>();
        Press(game, garage.m_vehicleButtons[1].Selectable, "mouse");
        if (isBought)
        {
            Game.Currency.AddToBalance(new Currency.Amount(Currency.k_premium, 9000), logAnalytics: false, isPurchase: false);
            // Buys directly, without the question. The 9000 gems are more than enough for the
            // price of 1500 given here.
            garage.PurchaseVehicleByIndex(1, 1500);
            game.Run(5);
            Press(game, Game.ScreenManager.TopPopup!.FirstSelectedUIObject!, "mouse");
        }
        game.Tap(Key.Escape);
        game.Run(1);
        Assert.IsType<UIHomeScreen>(Game.ScreenManager.TopScreen);
        // The vehicle that exists in the world and the selected one have to agree, whether it was
        // bought or only looked at.
        Assert.Equal((driven, driven), (Game.Player.Truck!.Name, Game.Player.SelectedTruck!.Name));
        Assert.Equal(Game.Player.Truck.CoinColours, UITopBar.Instance!.CoinIcon.Colours);
    }

    [Fact]
    public void A_refused_payment_brings_no_vehicle()
    {
        using var game = OpenGarage(coins: 0);
        var garage = game.Find<UIVehicleScreen>();
        var next = Game.SetLibrary.Trucks[1];
        // Without gems, the attempt has to return false and open a popup, which is closed before
        // the next step.
        Assert.False(garage.TryUnlockVehicle(next.Index, next.PurchaseCost));
        Game.ScreenManager.TopPopup!.ClosePopup();
        game.Run(0.5);
        // This call skips the check made before the question, so it has to look at the balance
        // itself. It may neither unlock the vehicle nor open a popup.
        garage.PurchaseVehicleByIndex(next.Index, next.PurchaseCost);       // as if the gems had been spent while the question was open
        Assert.False(next.IsUnlocked);
        Assert.Null(Game.ScreenManager.TopPopup);
    }

    /// <summary>Whatever the player does, the parts come after the next race and not before. All else can be looked at, and every way out is open.</summary>
    [Theory]
    [InlineData("mouse", Key.Escape)]
    [InlineData("keyboard", Key.Escape)]
    [InlineData("gamepad", Key.PadB)]
    [InlineData("keyboard", Key.Escape, true)]
    [InlineData("gamepad", Key.PadB, true)]
    public void The_first_garage_keeps_its_promise_and_nobody_in_it(string hands, Key back, bool isTelevision = false)
    {
        // Both games use this folder, so the second one finds what the first has saved.
        using var folder = new TestFolder();
        using (var first = OpenGarage(coins: 500, isFirstVisit: true, _ => BraskCore.IsDeviceTV = isTelevision, folder.Path))
        {
            var garage = first.Find<UIVehicleScreen>();
            AssertPromise(garage);
            Press(first, garage.m_vehicleButtons[1].Selectable, hands);
            // Both would speak of a vehicle that has to be bought first.
            Assert.Equal((1, false, false), (garage.Choice.Index, garage.Hints.FtuePointer.IsThere(), garage.OpeningSign.Owner.IsActive));
            GoBack(first);
            Assert.IsType<UIHomeScreen>(Game.ScreenManager.TopScreen);
            Enter(first);
            AssertPromise(garage);
            Press(first, garage.SelectButton, hands);
            Assert.IsType<UIHudScreen>(Game.ScreenManager.TopScreen);
            // Going back out of a race that has only just begun leads to the garage again, and the
            // race doesn't count.
            first.Tap(back);
            first.Run(1);
            Assert.IsType<UIVehicleScreen>(Game.ScreenManager.TopScreen);
            AssertPromise(garage);
        }
        // OpenGarage declares the player no longer new here. The promise must hold all the same,
        // from what was saved.
        using var game = OpenGarage(coins: 0, folder: folder.Path);
        AssertPromise(game.Find<UIVehicleScreen>());
        Press(game, game.Find<UIVehicleScreen>().SelectButton, hands);
        game.Hold(Key.Right);
        game.Run(2);
        Game.Level!.Reset();        // a race that is given up is none
        game.Run(1);
        Assert.False(Game.Player.MayBuyParts);
        // Ends the race in an accident. Unlike the reset above, this counts as a race, so parts
        // can be bought afterwards.
        Game.Player.Truck!.TruckController!.ForceAntennaBreak(0);
        game.Release(Key.Right);
        // The results have to be fully in before the screen is switched, or the change would meet
        // a transition that is still running.
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIEndOfRunScreen { HasTransitionedIn: true });
        Enter(game);
        var open = game.Find<UIVehicleScreen>();
        Assert.Equal((false, true), (open.OpeningSign.Owner.IsActive, open.m_upgradeInfoUIs[0].Button.IsInteractable));

        void GoBack(HeadlessGame game)
        {
            if (hands == "mouse") game.Click(UITopBar.Instance!.BackButton.Owner);
            else game.Tap(back);
            game.Run(1);
        }

        static void Enter(HeadlessGame game)
        {
            Game.ScreenManager.SwitchTo(Game.k_vehicleSelectScreenName);
            game.Run(1);
        }

        static void AssertPromise(UIVehicleScreen garage)
        {
            // While the promise holds, every row hides its price and can't be pressed.
            Assert.All(garage.m_upgradeInfoUIs, row => Assert.Equal((false, false), (row.CostTag.Owner.IsActive, row.Button.IsInteractable)));
            Assert.Equal((true, true, "SPEED 2 COMES NEXT!"), (garage.OpeningSign.Owner.IsActive, garage.Hints.FtuePointer.IsThere(), garage.Praise.Headline.Text));
        }
    }

    /// <summary>
    /// A new start takes all coins but needs at least 2000 of them or 1500 gems instead. With 500
    /// coins and 1600 gems, both are taken down to 0 and 100. With 1400 gems nothing is taken,
    /// although the answer is yes.
    /// </summary>
    [Theory]
    [InlineData(false, 5000, 0, null, 5000, 0)]
    [InlineData(true, 5000, 40, "Confirm", 0, 40)]
    [InlineData(true, 5000, 40, "Cancel", 5000, 40)]
    [InlineData(true, 500, 1600, "Confirm", 0, 100)]         // gems stand in for 1500 coins
    [InlineData(true, 500, 1400, "Confirm", 500, 1400)]
    public void A_vehicle_with_everything_starts_over_in_shining_metal_for_all_its_coins(
        bool ownsNext, int coins, int gems, string? answer, int coinsLeft, int gemsLeft)
    {
        using var game = OpenGarage(coins);
        var garage = game.Find<UIVehicleScreen>();
        var truck = Game.Player.Truck!;
        var honours = truck.Honours;
        Game.Currency.AddToBalance(new Currency.Amount(Currency.k_premium, gems), logAnalytics: false, isPurchase: false);
        foreach (var part in truck.UpgradeComponents) part.SetLevel(part.MaxLevel, doEvent: false);
        Game.SetLibrary.Trucks[1].IsUnlocked = ownsNext;
        garage.UpdatePrestigeButton();
        // Even with every part finished, prestige is offered only to a player who owns the next
        // vehicle.
        Assert.Equal(ownsNext, garage.PrestigeButton.Owner.IsActive);
        if (answer != null)
        {
            Press(game, garage.PrestigeButton, "mouse");
            // If neither coins nor gems suffice, the popup names the 1,500 gems that are needed.
            // Otherwise it names the coins that will go, such as 500 next to 1600 gems.
            Assert.Contains(coins < 2000 && gems < 1500 ? "1,500" : Kit.Number(coins), game.Find<UIPrestigePopup>().CostLabel.Text);
            game.Click(game.Find<UIPrestigePopup>().Owner.FindAllBelow<Button>().Find(button => button.Owner.Name == answer)!.Owner);
            game.Run(1);
        }
        // In each case of this test, no coins are left exactly when the new start took place, so
        // this tells the cases apart.
        bool isDone = coinsLeft == 0;
        Assert.Equal((coinsLeft, gemsLeft), (Currency.GetBalance("VossikCoins"), Currency.GetBalance(Currency.k_premium)));
        // A new start puts the engine back from level 7 to 1 and changes the metal. Otherwise both
        // have to stay.
        Assert.Equal((isDone ? 1 : 7, isDone), (truck.EngineUpgrade.Level, truck.Honours.Metal != honours.Metal));
        Assert.Equal(truck.Honours.Metal, truck.TruckController!.Metal);        // also in the next race
        Assert.Equal(truck.Picture, garage.m_vehicleButtons[0].Image.Sprite);
        // Whatever the answer was, the way back must be open again once the popup has gone.
        Assert.True(Game.ScreenManager.AllowBackButton);
    }

    [Fact]
    public void Without_a_stage_the_garage_stays_and_answers()
    {
        using var game = OpenGarage(coins: 0);
        var garage = game.Find<UIVehicleScreen>();
        // Both the stage in the world and the selected one are taken away, so there is nothing
        // that a race could start on.
        Game.Level!.Owner.Destroy();
        Game.SelectedStage = null;
        Press(game, garage.SelectButton, "mouse");
        Press(game, Game.ScreenManager.TopPopup!.FirstSelectedUIObject!, "mouse");
        Assert.True(Game.ScreenManager.IsOnTop(garage));
        Assert.True(garage.SelectButton.IsUsable);
    }

    [Fact]
    public void An_advertisement_pays_for_one_level_and_then_for_nothing_more()
    {
        // The service and the adverts have to join the world before the game starts, which is what
        // the prepare step is for.
        using var game = OpenGarage(coins: 0, prepare: world =>
        {
            new FakeService().Join(world);
            Adverts.Add(world);
        });
        var garage = game.Find<UIVehicleScreen>();
        var truck = Game.Player.Truck!;
        UsageCounters.Get.CountRaceStart();
        UITutorialPopup.SetShown(0, 1);
        UITutorialPopup.SetShown(1, 1);
        truck.TyresUpgrade.SetLevel(2, doEvent: false);
        garage.RefreshSelectedVehicleInfo();
        // With the tyres at level 2 and the other parts at 1, only the tyres' row offers an
        // advert.
        Assert.Equal([false, true, false, false], garage.m_upgradeInfoUIs.Select(row => row.WatchToEarnActive));

        Press(game, garage.m_upgradeInfoUIs[1].Button, "mouse");
        Press(game, game.Find<UIUpgradePopup>().WatchAdToUpgradeButton, "mouse");
        game.Watch(Adverts.End.Watched);
        // The player has no coins, so level 3 can only have come from the advert.
        Assert.Equal(3, truck.TyresUpgrade.Level);
        Assert.DoesNotContain(garage.m_upgradeInfoUIs, row => row.WatchToEarnActive);
    }

    [Fact]
    public void A_supercharged_vehicle_is_shown_and_explained_once()
    {
        using var game = OpenGarage(coins: 0);
        var garage = game.Find<UIVehicleScreen>();
        var truck = Game.SetLibrary.Trucks[1];          // the last race was driven in another one
        truck.IsUnlocked = truck.IsSupercharged = true;
        garage.m_vehicleButtons[1].Select();
        game.Run(3);
        var popup = game.Find<UISuperchargedFtuePopup>();
        Assert.True(game.World.FindObject($"Snapshot of {truck.Name}")!.FindBelow<DisplayVehicle>()!.Honours.IsSupercharged);
        Press(game, popup.FirstSelectedUIObject!, "mouse");
        // Asks for the same display once more. The explanation has been seen, so no popup may
        // come.
        garage.SetSuperchargeUI();
        game.Run(3);
        Assert.Null(Game.ScreenManager.TopPopup);
        // Supercharged vehicles have 20 levels, where the others end at 7.
        Assert.Equal("/ 20", garage.m_upgradeInfoUIs[0].MaxLevelLabel.Text);
    }

    [Fact]
    public void A_hint_waits_until_the_supercharged_vehicle_has_been_shown_and_explained()
    {
        using var game = OpenGarage(coins: 0);
        var garage = game.Find<UIVehicleScreen>();
        var truck = Game.Player.Truck!;
        // Leaves the garage first, so that it meets the changed vehicle and hints when it is
        // entered again.
        game.Tap(Key.Escape);
        game.Run(1);
        truck.IsSupercharged = true;
        truck.EngineUpgrade.SetLevel(2, doEvent: false);
        garage.Hints.Message1.HasBeenShown = true;
        garage.Hints.Message2.HasBeenShown = false;
        Game.ScreenManager.SwitchTo(Game.k_vehicleSelectScreenName);
        game.Run(1.5);
        // The hint has every reason to open, as the engine is at level 2 and the hint unseen, but
        // it must keep waiting. Two seconds later the explanation is there.
        Assert.False(garage.IsFTUEMessage2Open);
        game.Run(2);
        Press(game, game.Find<UISuperchargedFtuePopup>().FirstSelectedUIObject!, "keyboard");
        // Press has run 0.7 s since the explanation was confirmed, and by then the hint must be
        // open.
        Assert.True(garage.IsFTUEMessage2Open);
        game.Tap(Key.Escape);           // closes only the hint
        game.Run(0.5);
        Assert.False(garage.IsFTUEMessage2Open);
        Assert.True(Game.ScreenManager.IsOnTop(garage));
    }

    /// <summary>
    /// An ordinary vehicle fills 0.8 of the bar with its last level, 7. The rest leaves room for
    /// level 20 at 0.95.
    /// </summary>
    [Theory]
    [InlineData(1, 0.2857f)]
    [InlineData(7, 0.8f)]
    [InlineData(20, 0.95f)]          // only supercharged vehicles reach this level
    public void A_parts_worth_follows_the_range_drawn_for_its_vehicle(int level, float share)
    {
        using var game = HeadlessGame.Open();
        var truck = Game.SetLibrary.Trucks[0];
        Assert.Equal(share, UpgradeBar.ValueAt(truck, truck.TiltUpgrade, level), 0.001f);
    }

    /// <summary>Presses an element as players do: with the pointer, or by moving the focus until it is there.</summary>
    private static void Press(HeadlessGame game, Selectable element, string hands)
    {
        if (hands == "mouse") game.Click(element.Owner);
        else
        {
            // A random walk finds the element in whatever layout, and the fixed seed makes it take
            // the same way in each run. The element must be reachable within 300 taps; the
            // assertion after the loop tells if it wasn't.
            var luck = new SeededRandom(5);
            Key[] ways = hands == "keyboard" ? [Key.Up, Key.Down, Key.Left, Key.Right] : [Key.PadUp, Key.PadDown, Key.PadLeft, Key.PadRight];
            for (int i = 0; i < 300 && EventSystem.Current!.Selected != element.Owner; i++) game.Tap(luck.Pick(ways));
            Assert.Same(element.Owner, EventSystem.Current!.Selected);
            game.Tap(hands == "keyboard" ? Key.Enter : Key.PadA);
        }
        // Gives popups time to open or close, so that callers can go on with the next element at
        // once.
        game.Run(0.7);
    }

    private static HeadlessGame OpenGarage(int coins, bool isFirstVisit = false, Action<World>? prepare = null, string? folder = null)
    {
        var game = HeadlessGame.Open(GameScenes.First, setup: new WorldSetup { DataFolder = folder }, prepare: prepare);
        game.Run(1.5);
        // Has to be set before the switch to the garage, which decides on entering whether it
        // makes its promise.
        Game.Player.IsFirstTimeUser = isFirstVisit;
        // The coins are added to the balance, not set. The exact amounts in the tests rely on a
        // new player having none.
        Game.Currency.AddToBalance(new Currency.Amount("VossikCoins", coins), logAnalytics: false, isPurchase: false);
        Game.ScreenManager.SwitchTo(Game.k_vehicleSelectScreenName);
        game.Run(1);
        return game;
    }
}
