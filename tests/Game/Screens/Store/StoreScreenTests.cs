/*
 * Runs the game without a window against a LocalShop and checks what the player sees, pays and
 * receives. The shop's Next decides how it answers a purchase and its Delay how long that takes,
 * so the seconds given to Run have to be read together with Delay. Open brings a game to the home
 * screen, while tests that need a finished race start from Races.Open. From there a test acts by
 * keys, clicks or direct calls, lets game time pass, and compares screens, balances and unlocked
 * vehicles. The game is reached through statics such as Game and BraskStore, so a test has one
 * game open at a time.
 */
using Engine;
using Answer = BobbleRally.LocalShop.Answer;

namespace BobbleRally.Tests;

public sealed class StoreScreenTests
{
    /// <summary>There must be no button to a shop, no price in money, and no empty space.</summary>
    [Fact]
    public void Who_has_no_shop_sees_nothing_of_one()
    {
        using var game = Open(out _, hasShop: false);
        // Micro is locked and its starter offer is running, so there is something to sell. Without
        // this the screens below could pass merely because no offer was due.
        Game.SetLibrary.GetTruck("Micro")!.IsUnlocked = false;
        Game.Products.StartUpsellTimer(Game.Products.GetProductForID(Products.k_upsellStarter)!);
        Assert.False(Game.ScreenManager.HasScreen(Game.k_shopScreenName));
        foreach (string screen in (string[])[Game.k_mapScreenName, Game.k_collectionScreenName, Game.k_vehicleSelectScreenName])
        {
            Game.ScreenManager.SwitchTo(screen);
            game.Run(1.5);
            Assert.DoesNotContain(game.World.Roots.SelectMany(root => root.FindAllBelow<Label>()), label => label.Text.Contains('$') || label.Text == "N/A");
            Assert.Null(UITopBar.Instance?.Premium.Plus);
        }
        // Who_lacks_gems_finds_the_shop_and_the_way_back takes the same steps with a shop and
        // lands on the shop screen. Here Enter may only close the popup and leave the player in
        // the garage.
        Game.Player.OfferPremium(9000);
        game.Run(0.5);
        game.Tap(Key.Enter);
        game.Run(0.5);
        Assert.Equal((false, Game.k_vehicleSelectScreenName), (Game.ScreenManager.IsPopupShowing, Game.ScreenManager.TopScreen!.Owner.Name));
    }

    /// <summary>Only with keys: the player lacks gems, goes to the shop, tries to buy some, and comes back. That must work with every answer.</summary>
    [Theory]
    [InlineData(Answer.Sell, 1200)]
    [InlineData(Answer.Cancel, 0)]
    [InlineData(Answer.Refuse, 0)]
    [InlineData(Answer.Ignore, 0)]
    public void Who_lacks_gems_finds_the_shop_and_the_way_back(Answer answer, int gems)
    {
        using var game = Open(out var shop);
        int before = Currency.GetBalance(Currency.k_premium);
        shop!.Next = answer;
        Game.ScreenManager.SwitchTo(Game.k_vehicleSelectScreenName);
        game.Run(2);
        Game.Player.OfferPremium(9000);
        game.Run(0.5);
        game.Tap(Key.Enter);
        game.Run(1.5);
        Assert.Equal((Game.k_shopScreenName, 1), (Game.ScreenManager.TopScreen!.Owner.Name, UsageCounters.Get.NumStoreViews));
        // The shop opens with a gem pack already selected, so Enter alone starts the purchase.
        game.Tap(Key.Enter);
        // An answer comes after the 0.8 seconds set by Open, so 6 seconds are plenty. Ignore
        // brings no answer, and 200 seconds let the game give up by itself.
        game.Run(answer == Answer.Ignore ? 200 : 6);
        Assert.Equal(before + gems, Currency.GetBalance(Currency.k_premium));
        // A refusal or a missing answer has to be explained in a popup. After a sale or the
        // player's own cancelling, nothing may be left to close.
        Assert.Equal(answer is Answer.Refuse or Answer.Ignore, Game.ScreenManager.IsPopupShowing);
        // Escape may first have to close a popup and only then leaves the shop. The screen is
        // checked before each press, so that no Escape reaches the garage, and four presses are
        // the limit.
        for (int i = 0; i < 4 && Game.ScreenManager.TopScreen!.Owner.Name == Game.k_shopScreenName; i++)
        {
            game.Tap(Key.Escape);
            game.Run(1);
        }
        Assert.Equal((false, Game.k_vehicleSelectScreenName), (Game.ScreenManager.IsPopupShowing, Game.ScreenManager.TopScreen!.Owner.Name));
    }

    [Fact]
    public void Only_what_is_true_is_said_of_prices()
    {
        using var game = Open(out _);
        // The product list is requested and given time to arrive before the shop screen opens, so
        // that the ribbon and the saving are checked with the shop's prices known.
        BraskStore.Get.RequestProductList();
        game.Run(5);
        Game.ScreenManager.SwitchTo(Game.k_shopScreenName);
        game.Run(2);
        // Assert.Single does two things: it fails unless exactly one panel has an active ribbon,
        // and it returns that panel for the comparison.
        Assert.Equal("gem_pack_4", Assert.Single(game.Find<UIShopScreen>().m_panels, static panel => panel.m_ribbon is { Owner.IsActive: true }).m_productID);
        // 1,500 gems for the vehicle and 3,000 for its coins would cost $4.50 in the largest pack, so more than twice as much.
        Assert.Equal("-50%", Game.Products.GetProductForID(Products.k_upsellStarter)!.SavingText);
    }

    /// <summary>After the offer, the game goes on once. The offer is repeated only if the purchase has failed.</summary>
    [Theory]
    [InlineData(Answer.Sell, true, false)]
    [InlineData(Answer.Refuse, false, true)]
    [InlineData(Answer.Ignore, false, true)]
    [InlineData(Answer.Cancel, false, false)]
    public void An_offer_after_a_race_leads_on(Answer answer, bool isBought, bool comesAgain)
    {
        using var game = Open(out var shop);
        shop!.Next = answer;
        var micro = Game.SetLibrary.GetTruck("Micro")!;
        var buggy = Game.SetLibrary.GetTruck("Buggy")!;
        // These settings make AfterRace choose the Buggy's offer: Micro is owned, its parts are at
        // level 2 and the tutorial popups count as seen. With Micro still locked, Show returns
        // false, as The_first_offer_is_only_seen_in_the_garage_and_ends shows.
        micro.IsUnlocked = true;
        foreach (var part in micro.UpgradeComponents) part.SetLevel(2, doEvent: false);
        for (int i = 0; i < 3; i++) UITutorialPopup.SetShown(i, 1);
        // Counts the calls of goOn. At the end it must be exactly 1: with 0 the player would be
        // stuck after the race, with 2 the game would go on twice.
        int timesLeft = 0;
        Assert.True(new AfterRace(goOn: () => timesLeft++).Show(CauseOfDeath.None, hasFinished: false, Game.SetLibrary.Stages[0]));
        game.Run(1);
        var popup = Assert.IsType<UIUpsellPopup>(Game.ScreenManager.TopPopup);
        popup.OnPurchaseClicked();
        game.Run(answer == Answer.Ignore ? 200 : 6);
        // Closes whatever the answer has brought, be it the new vehicle or a message. The limit of
        // twenty keeps a popup that won't close from hanging the test.
        for (int i = 0; i < 20 && Game.ScreenManager.IsPopupShowing; i++)
        {
            game.Tap(Key.Escape);
            game.Run(0.5);
        }
        var offer = Game.Products.GetProductForID("upsell_buggy")!;
        // Cancel gives (1, false, false): the game went on, nothing was bought and the offer isn't
        // shown again. Refuse gives (1, false, true), as the player did want to buy.
        Assert.Equal((1, isBought, comesAgain), (timesLeft, buggy.IsUnlocked, offer.CanStillBeShown));
        // The offer's time runs on after each outcome but a sale, even after Cancel, where the
        // popup itself doesn't return.
        Assert.Equal(!isBought, Game.Products.GetTimeLeft(buggy) > TimeSpan.Zero);
    }

    [Fact]
    public void Without_a_connection_an_offer_stays_until_it_can_be_tried_again()
    {
        using var game = Open(out var shop);
        shop!.Next = Answer.Sell;
        int timesLeft = 0;
        // ShowUpsell is called directly, so the offer appears whatever AfterRace would have
        // chosen.
        Assert.True(AfterRace.ShowUpsell(Game.Products.GetProductForID("upsell_buggy")!, goOn: () => timesLeft++));
        game.Run(1);
        var offer = game.Find<UIUpsellPopup>();
        BraskCore.IsInternetAvailable = false;
        game.Click(offer.m_buyButton.Owner);
        game.Run(1);
        Assert.IsType<UIConfirmationPopup>(Game.ScreenManager.TopPopup);
        game.Tap(Key.Enter);
        game.Run(1);
        // The message has to uncover the very same popup object, not a new one, and goOn must not
        // have been called, since the player hasn't decided yet.
        Assert.Equal((offer, 0), (Game.ScreenManager.TopPopup, timesLeft));
        BraskCore.IsInternetAvailable = true;
        game.Click(offer.m_buyButton.Owner);
        game.Run(6);
        Assert.True(Game.SetLibrary.GetTruck("Buggy")!.IsUnlocked);
    }

    /// <summary>Neither the results nor the top bar may lie over it.</summary>
    [Theory]
    [InlineData("upsell_buggy", "UICarUnlock")]
    [InlineData("upsell_all_set2", "UIWorldOpening UICarUnlock UICarUnlock")]
    public void What_is_bought_after_a_race_has_the_window_to_itself(string product, string arrivals)
    {
        // The shop is added while the world is being prepared, and its answer is fixed there too,
        // as Races.Open returns only the game.
        using var game = Races.Open(world => LocalShop.AddTo(world).Next = Answer.Sell);
        Races.SkipTutorials();
        game.DriveAndDie(metres: 5);
        game.Run(3);
        var results = game.Find<UIEndOfRunScreen>();
        Assert.True(AfterRace.ShowUpsell(Game.Products.GetProductForID(product)!, goOn: null));
        game.Run(1);
        // An offer for one vehicle and an offer for a whole set have different popup classes, so
        // the product decides which one is found.
        if (Game.ScreenManager.TopPopup is UIUpsellPopup offer) offer.OnPurchaseClicked();
        else game.Find<UIUpsellSetPopup>().OnPurchaseClicked();
        game.Run(2);
        // The arrivals come one after another, and closing one brings the next. For
        // upsell_all_set2 that is the world first and then its two vehicles, with the results
        // invisible and the top bar stopped at each check.
        foreach (string arrival in arrivals.Split(' '))
        {
            game.Run(3);
            Assert.Equal((arrival, 0, false), (Game.ScreenManager.TopPopupName, results.Owner.Require<Group>().Alpha, UITopBar.Instance!.IsRunning));
            if (arrival == "UICarUnlock") Assert.True(game.Find<GarageRoom>().Vehicle.IsAlive());
            Game.ScreenManager.TopPopup!.OnBackButton();
        }
        // Only when the last arrival has been closed may the results and the top bar come back.
        game.Run(1);
        Assert.Equal((1, true), (results.Owner.Require<Group>().Alpha, UITopBar.Instance!.IsRunning));
    }

    /// <summary>The offer stays in the garage for a day.</summary>
    [Fact]
    public void The_first_offer_is_only_seen_in_the_garage_and_ends()
    {
        using var game = Open(out _);
        for (int i = 0; i < 3; i++) UITutorialPopup.SetShown(i, 1);
        var micro = Game.SetLibrary.GetTruck("Micro")!;
        var news = new AfterRace(goOn: () => { });
        // Show returns false as there is no popup to wait for, but the same call starts the
        // starter offer, which GetRunningOffer then finds for Micro and not for the Buggy.
        Assert.False(news.Show(CauseOfDeath.None, hasFinished: false, Game.SetLibrary.Stages[0]));
        Assert.Equal(Products.k_upsellStarter, Game.Products.GetRunningOffer(micro)?.ProductID);
        Assert.Null(Game.Products.GetRunningOffer(Game.SetLibrary.GetTruck("Buggy")!));
        game.World.Preferences.SetString("upsell_offer_name_starter_time", DateTimeOffset.MaxValue.ToString("O"));      // by a clock that was wrong
        // A start time in the far future must not make the offer last for ages: the time left is
        // held to one day at most.
        Assert.InRange(Game.Products.GetTimeLeft(micro), TimeSpan.FromHours(23), TimeSpan.FromDays(1));
        // 25 hours are more than the day the offer lasts, so the lookup finds nothing and the
        // offer's name must be gone from the preferences.
        game.World.Preferences.SetString("upsell_offer_name_starter_time", game.World.Time.UtcNow.AddHours(-25).ToString("O"));
        Assert.Null(Game.Products.GetRunningOffer(micro));
        Assert.False(game.World.Preferences.Has("upsell_offer_name_starter"));
        // Another race must not start the ended offer anew.
        Assert.False(news.Show(CauseOfDeath.None, hasFinished: false, Game.SetLibrary.Stages[0]));
        Assert.Null(Game.Products.GetRunningOffer(micro));
    }

    [Fact]
    public void Whoever_runs_the_game_hears_where_an_offer_was_seen()
    {
        using var game = Open(out _);
        var story = new Story();
        // The story takes the place of the event sink before anything is shown, so that it records
        // the events the game reports.
        game.World.Own<Providers>().Use<IEventSink>(story);
        Game.Products.StartUpsellTimer(Game.Products.GetProductForID(Products.k_upsellStarter)!);
        Game.ScreenManager.SwitchTo(Game.k_collectionScreenName);
        game.Run(1.5);
        game.Find<UICollectionScreen>().m_vehicleButtons.Single(button => button.Truck.Name == "Micro").OnVehicleCloseup();
        game.Run(1);
        Assert.Single(story.Events, told => told.Name == "UpsellShown");
        Assert.Contains("CarType=Micro", story.Find("UpsellShown"), StringComparison.Ordinal);
        // The end of the event is compared as a whole: seen in the gallery, not bought, and seen
        // for the first time.
        Assert.EndsWith("PurchaseLocation=Gallery Purchased=FALSE NumberOfTimesViewed=1", story.Find("UpsellShown"), StringComparison.Ordinal);
    }

    /// <summary>Whoever comes back from the shop has neither arrived nor raced again.</summary>
    [Theory]
    [InlineData(0.3)]       // before the coins have been paid
    [InlineData(8)]
    public void A_visit_to_the_shop_leaves_the_results_as_they_were(double seconds)
    {
        var story = new Story();
        using var game = Races.Open(world =>
        {
            LocalShop.AddTo(world);
            world.Own<Providers>().Use<IEventSink>(story);
        });
        Races.SkipTutorials();
        // One race takes this from 2 to 1. If a return from the shop counted as a race too, it
        // would be lower than 1 at the end.
        Game.Player.NumRacesUntilUpgradePrompt = 2;
        int tunes = 0;
        EventRouter.Global.Subscribe(() => tunes++, AudioEventCode.RaceLost);
        game.DriveAndDie(metres: 45);
        var results = game.Find<UIEndOfRunScreen>();
        game.Run(seconds);
        // Two visits, because something that goes wrong on coming back may only show, or add up,
        // the second time.
        for (int visit = 0; visit < 2; visit++)
        {
            Game.Player.GotoShop();
            game.RunUntil(() => Game.ScreenManager.TopScreen is UIShopScreen { HasTransitionedIn: true });
            game.Run(0.5);
            game.Tap(Key.Escape);
            // It must be the same results object as before the visit, already on top while it is
            // still moving in.
            game.RunUntil(() => Game.ScreenManager.TopScreen == results);
            Assert.Equal(1, results.Card.ShareCounted);         // from the first picture on
            game.RunUntil(() => results.HasTransitionedIn);
            // The label has to show the full sum of coins, even if the player left while they were
            // still being counted.
            Assert.Equal((UIEndOfRunScreen.EndState.Results, results.Card.Coins), (results.State, results.Card.m_coinsCollectedLabel.Value));
            game.Run(1);
        }
        // The results must still take input after both visits: Q leads on to the next race.
        game.Tap(Key.Q);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIHudScreen);
        Assert.Equal((1, 1, 1), (tunes, Game.Player.NumRacesUntilUpgradePrompt, story.FindAll("Race.Finished").Count()));
    }

    /// <summary>The player goes on, taps again and again, and is at home when the shop answers at last, and once more.</summary>
    [Theory]
    [InlineData("gem_pack_1")]
    [InlineData("upsell_buggy")]
    public void A_shop_that_takes_its_time_holds_nobody_up_and_delivers_once(string product)
    {
        using var game = Open(out var shop);
        var home = game.Find<UIHomeScreen>();
        bool isVehicle = product == "upsell_buggy";
        shop!.Next = Answer.Sell;
        BraskStore.Get.RequestProductList();
        game.Run(5);
        // The delay is raised only after the product list has arrived, so that the purchase alone
        // is slow.
        shop.Delay = 60;
        int sold = 0, gems = Currency.GetBalance(Currency.k_premium);
        shop.Sold += _ => sold++;
        var results = new List<StorePurchase.Result>();
        Buy();
        game.Run(3);
        game.Tap(Key.Escape);
        // After 3 seconds Escape must not close the loading popup. The player gets away by its
        // leave button, clicked below after 10 seconds.
        Assert.True(UILoadingPopup.IsShowing);          // most shops answer by now
        game.Run(7);
        game.Click(game.Find<UILoadingPopup>().m_leaveButton.Owner);
        game.Run(1);
        game.Tap(Key.Escape);       // it says that the shop is still to answer
        game.Run(1);
        // Each round takes about a second. With the 12 seconds before, that makes about 42, so all
        // thirty attempts fall within the 60 seconds in which the first purchase is still open.
        for (int i = 0; i < 30; i++)
        {
            Buy();
            game.Run(0.3);
            game.Tap(Key.Escape);
            game.Run(0.7);
        }
        // Leaving the loading popup reported Cancelled once. The thirty later attempts must not
        // have reported anything.
        Assert.Equal([StorePurchase.Result.Cancelled], results);
        Assert.True(Game.ScreenManager.IsOnTop(home));
        // About 82 seconds have now passed since the first purchase, so its answer is in, though
        // its caller was told Cancelled long ago.
        game.Run(40);
        Assert.Equal(1, sold);
        // The Buggy must be unlocked and shown over the home screen. Gems arrive without a popup.
        Assert.Equal((isVehicle, isVehicle), (Game.SetLibrary.GetTruck("Buggy")!.IsUnlocked, Game.ScreenManager.TopPopup is UICarUnlock));
        if (!isVehicle) Assert.Equal((gems + 1200, gems + 1200), (Currency.GetBalance(Currency.k_premium), home.Premium.Value));
        BraskStore.Get.RequestProductList();            // the shop names it again, as it hasn't heard that it was delivered
        game.Run(200);
        if (!isVehicle) Assert.Equal(gems + 1200, Currency.GetBalance(Currency.k_premium));

        void Buy() => StorePurchase.Start(product, () => isVehicle ? Game.Products.StartPurchase(product, "") : Game.Currency.StartPurchase(product), results.Add);
    }

    /// <summary>The shop has sold them, but the game was closed before it heard of it.</summary>
    [Fact]
    public void What_arrives_while_the_player_is_at_home_is_seen_at_once()
    {
        using var folder = new TestFolder();
        int gems;
        // The block closes the first game before the second opens the same folder. The folder is
        // declared outside, so it outlives both.
        using (var game = Open(out var shop, folder: folder.Path))
        {
            gems = Currency.GetBalance(Currency.k_premium);
            // With this answer the shop sells but doesn't tell the game, so both products are
            // still to be delivered when the game closes.
            shop!.Next = Answer.SellWithoutWord;
            foreach (string product in (string[])["gem_pack_1", "upsell_buggy"])
            {
                shop.Purchase(product);
                game.Run(2);
            }
        }
        // Open lets only 2.5 seconds pass, less than the delay of 5, so the home screen is first
        // seen with the old balance.
        using var next = Open(out var slow, folder: folder.Path, delay: 5);
        var home = next.Find<UIHomeScreen>();
        Assert.Equal((gems, false), (home.Premium.Value, Game.ScreenManager.IsPopupShowing));
        BraskStore.Get.RequestProductList();
        next.Run(8);
        Assert.True(home.Premium.Value > gems);
        Assert.Equal(Currency.GetBalance(Currency.k_premium), home.Premium.Value);
        Assert.IsType<UICarUnlock>(Game.ScreenManager.TopPopup);
    }

    /// <summary>The player has gone on, but stays in the garage, and may even have found the gems for the same vehicle.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_a_slow_shop_delivers_to_the_garage_is_seen_there_and_all_of_it_comes(bool hasGems)
    {
        using var game = Open(out var shop);
        for (int i = 0; i < 3; i++) UITutorialPopup.SetShown(i, 1);
        shop!.Next = Answer.Sell;
        BraskStore.Get.RequestProductList();
        game.Run(5);
        Game.ScreenManager.SwitchTo(Game.k_vehicleSelectScreenName);
        game.Run(2);
        var garage = game.Find<UIVehicleScreen>();
        var buggy = Game.SetLibrary.GetTruck("Buggy")!;
        game.Click(garage.m_vehicleButtons[buggy.Index].Owner);
        // The answer is due after 30 seconds. Leaving takes about 12 and buying with gems a few
        // more, so the player has the vehicle before the shop delivers it.
        shop.Delay = 30;
        StorePurchase.Start("upsell_buggy", () => Game.Products.StartPurchase("upsell_buggy", ""), _ => { });
        game.Run(10);
        game.Click(game.Find<UILoadingPopup>().m_leaveButton.Owner);
        game.Run(1);
        game.Tap(Key.Escape);
        game.Run(1);
        if (hasGems)
        {
            // Exactly the price of the vehicle, so that buying it with gems succeeds.
            Game.Currency.SetBalance(Currency.k_premium, buggy.PurchaseCost);
            garage.PurchaseVehicleByIndex(buggy.Index, buggy.PurchaseCost);
            Welcome(game);
        }
        Assert.Equal(0, Currency.GetBalance(buggy.CurrencyName));
        game.Run(30);
        // The coins of the bundle must come even if the vehicle in it has been bought with gems
        // meanwhile.
        Assert.Equal(Game.Products.GetProductForID("upsell_buggy")!.BundleCoins, Currency.GetBalance(buggy.CurrencyName));
        if (!hasGems) Welcome(game);
        // With hasGems the vehicle was already welcomed, so a second UICarUnlock would cover the
        // garage and fail here.
        Assert.Equal((buggy, true, true), (garage.Choice.Truck, garage.SelectButton.IsUsable, Game.ScreenManager.IsOnTop(garage)));

        static void Welcome(HeadlessGame game)
        {
            game.RunUntil(() => Game.ScreenManager.TopPopup is UICarUnlock { HasTransitionedIn: true });
            game.Run(3);
            game.Click(game.Find<UICarUnlock>().ContinueButton.Owner);
            game.Run(2);
        }
    }

    /// <summary>
    /// Opens the game at home as a returning player. The shop is null if hasShop is false. A folder
    /// shared by two calls carries the saved state from one game to the next.
    /// </summary>
    private static HeadlessGame Open(out LocalShop? shop, bool hasShop = true, string? folder = null, double delay = 0.8)
    {
        // A lambda can't capture an out parameter, so the shop goes through this local first.
        LocalShop? built = null;
        var game = HeadlessGame.Open(GameScenes.First, setup: new WorldSetup { DataFolder = folder }, prepare: world => built = hasShop ? LocalShop.AddTo(world) : null);
        shop = built;
        shop?.Delay = delay;
        game.Run(2.5);
        Game.Player.IsFirstTimeUser = false;
        return game;
    }
}
