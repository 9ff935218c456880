/*
 * Checks how prizes reach the player: stunt chests, which open from the home screen or on the way
 * from a race's results, and timed gifts, which can be doubled by watching an advert. The tests
 * prepare the stunt tracker or the gift manager, press buttons or keys, and then look at the top
 * screen or popup, the focus and the balance. Chests after a race need a driven race first, while
 * the others start from the home screen. The waits between the steps leave time for animations and
 * transitions.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using Engine;

namespace BobbleRally.Tests;

public sealed class PrizeTests
{
    /// <summary>With every key, the popup closes and the game goes on, once.</summary>
    [Theory]
    [InlineData(Key.Escape)]
    [InlineData(Key.Enter)]
    [InlineData(Key.MouseLeft)]
    public void A_chest_leads_on_by_every_way_out(Key key)
    {
        using var game = OpenHome();
        int timesLeft = 0;
        // The callback is counted instead of just noted, so that leaving twice would show.
        var chest = (UIStuntChestPopup)UIStuntChestPopup.Open(() => timesLeft++)!;
        Assert.False(Game.GameCamera!.Camera.IsRunning);        // nobody sees the world below
        // Early presses may fall into the animation, so the key is repeated, up to 30 times in 9
        // seconds. The loop ends as soon as the popup has led on, so that no further press reaches
        // the screen below.
        for (int i = 0; i < 30 && timesLeft == 0; i++)
        {
            if (key == Key.MouseLeft) game.Click(chest.m_continueButton.Owner);
            else game.Tap(key);
            game.Run(0.3);
        }
        // Leaves time for a second callback, which would make the count 2.
        game.Run(2);
        Assert.Equal((1, false), (timesLeft, Game.ScreenManager.IsPopupShowing));
        // The popup has to take its stage with it and switch the world's camera on again.
        Assert.Null(game.World.Find<PrizeStage>());
        Assert.True(Game.GameCamera!.Camera.IsRunning);
    }

    [Fact]
    public void A_full_chest_opens_on_the_way_from_the_results()
    {
        using var game = Races.Open();
        Races.SkipTutorials();
        var stunts = Game.Player.StuntTracker;
        // Exactly as many points as the chest needs, so it is full before the race starts.
        stunts.XP = stunts.XPNeededForStuntChest;
        stunts.ChestNumber = 5;
        game.DriveAndDie(metres: 10);
        game.Run(4);
        // The test asks for the home screen and never for the chest. The chest has to come in
        // between by itself, and its button then leads to where the player wanted to go.
        game.Find<UIEndOfRunScreen>().OnHomeClicked();
        game.Run(5);
        Assert.True(stunts.IsLocked);
        game.Click(game.Find<UIStuntChestPopup>().m_continueButton.Owner);
        game.Run(3);
        Assert.Equal((nameof(UIHomeScreen), false), (Game.ScreenManager.TopScreenName, Game.ScreenManager.IsPopupShowing));
    }

    /// <summary>The results have a button for the first chest. After that, the focus moves to the recommended button.</summary>
    [Fact]
    public void Keys_lead_through_the_first_chest_back_to_the_best_next_thing()
    {
        using var game = Races.Open();
        Races.SkipTutorials();
        Game.Player.IsFirstTimeUser = false;
        // With the engine already at level 2, the recommendation after the chest is expected to be
        // Stability 2.
        Game.Player.Truck!.EngineUpgrade.SetLevel(2, doEvent: false);
        Game.Player.StuntTracker.XP = Game.Player.StuntTracker.XPNeededForStuntChest;
        game.DriveAndDie(metres: 10);
        game.Run(4);
        var screen = game.Find<UIEndOfRunScreen>();
        Assert.Equal(screen.m_ftueStuntChestButton.Owner, EventSystem.Current!.Selected);
        // Three presses of Enter lead from the chest button on the results through the popup and
        // back. No test code moves the focus, so the game has to put it on the right button each
        // time.
        for (int i = 0; i < 3; i++)
        {
            game.Tap(Key.Enter);
            game.Run(4);
        }
        Assert.Equal((1, false), (Game.Player.StuntChestNumber, Game.ScreenManager.IsPopupShowing));
        // Before the chest, nothing could be bought.
        Assert.Equal((screen.m_upgradeButton, "Stability 2 waits in the garage!"), (screen.FirstSelectedUIObject, screen.Card.m_goal.Text.Text));
        // It isn't enough that the screen names its best button. The focus has to have moved
        // there, too.
        Assert.Equal(screen.FirstSelectedUIObject?.Owner, EventSystem.Current.Selected);
    }

    [Fact]
    public void Nothing_points_to_a_chest_that_is_open()
    {
        using var game = Races.Open();
        Races.SkipTutorials();
        Game.Player.StuntTracker.XP = Game.Player.StuntTracker.XPNeededForStuntChest;
        game.DriveAndDie(metres: 10);
        game.Run(4);
        // The hint is there at first. The chest is then opened from the top bar and not from the
        // hint's own button, and the hint has to disappear all the same.
        var hint = game.Find<UIEndOfRunScreen>().m_ftueStuntChest;
        Assert.True(hint.IsThere());
        game.Click(UITopBar.Instance!.StuntButton.Owner);
        game.Run(4);
        game.Click(game.Find<UIStuntChestPopup>().m_continueButton.Owner);
        game.Run(3);
        Assert.Equal((false, false), (Game.ScreenManager.IsPopupShowing, hint.IsThere()));
    }

    /// <summary>The second chest pays for the second vehicle. It has a star to win where the first one has been.</summary>
    [Theory]
    [InlineData("Garage", true, nameof(UIVehicleScreen), "Micro")]
    [InlineData("Home", true, nameof(UIHomeScreen), "Vossik")]
    [InlineData("Garage", false, nameof(UIVehicleScreen), "Vossik")]
    public void A_chest_for_another_vehicle_leads_to_what_its_coins_buy(string way, bool isOwned, string screen, string vehicle)
    {
        // If the second vehicle is owned, the way to the garage selects it, because the chest's
        // coins buy its next upgrade. The way home keeps the first vehicle. If the second one
        // isn't owned, the chest recommends nothing, and even the garage shows the first.
        using var game = Races.Open();
        Races.SkipTutorials();
        Game.Player.IsFirstTimeUser = false;
        Game.Fleet.Find("Micro")!.IsUnlocked = isOwned;
        var stunts = Game.Player.StuntTracker;
        stunts.XP = stunts.XPNeededForStuntChest;
        stunts.ChestNumber = 1;
        game.DriveAndDie(metres: 10);
        game.Run(4);
        // The button is found by the name of its object, "Garage" or "Home".
        game.Click(game.World.FindObject(way)!);
        game.Run(5);
        var chest = game.Find<UIStuntChestPopup>();
        // A hidden hint counts as no text, whatever its label still holds.
        Assert.Equal(isOwned ? "Micro: Speed 2 waits in the garage!" : "", chest.m_use.Owner.IsActive ? chest.m_useText.Text : "");
        game.Click(chest.m_continueButton.Owner);
        game.Run(3);
        Assert.Equal((screen, vehicle), (Game.ScreenManager.TopScreenName, Game.Player.SelectedTruck!.Name));
    }

    [Fact]
    public void A_world_that_the_race_has_opened_comes_before_what_a_chest_is_good_for()
    {
        using var game = Races.Open();
        Races.SkipTutorials();
        Game.Player.IsFirstTimeUser = false;
        // With this vehicle unlocked, the chest has something to recommend, too. So there are two
        // candidates for the goal on the card.
        Game.Fleet.Find("Micro")!.IsUnlocked = true;
        // As many stars as there are ghosts to beat, so that the one finished race opens the
        // second set.
        Game.SetLibrary.Sets[1].StarRequirement = Races.Ghosts.Length;
        Game.Player.StuntTracker.ChestNumber = 1;
        game.Finish();
        var results = game.Find<UIEndOfRunScreen>();
        // Remembered before the chest opens. Afterwards the card has to say the same, and the
        // continue button has to lead to the opening of the world.
        string opened = results.Card.m_goal.Text.Text;
        var chest = (UIStuntChestPopup)UIStuntChestPopup.Open()!;
        game.Run(5);
        game.Click(chest.m_continueButton.Owner);
        game.Run(3);
        Assert.Equal((false, opened), (Game.ScreenManager.IsPopupShowing, results.Card.m_goal.Text.Text));
        game.Click(results.m_continueButton.Owner);
        game.Run(1);
        Assert.IsType<UIWorldOpening>(Game.ScreenManager.TopPopup);
    }

    [Fact]
    public void Who_cannot_pay_for_the_next_chest_keeps_this_one_open()
    {
        using var game = OpenHome();
        // Three gems are too few for the next chest.
        Game.Currency.SetBalance(Currency.k_premium, 3);
        var chest = (UIStuntChestPopup)UIStuntChestPopup.Open()!;
        game.Run(5);
        chest.OnUnlockNextChest();
        game.Run(0.5);
        Assert.Equal(nameof(UINotEnoughPopup), Game.ScreenManager.TopPopupName);
        // Enter closes the message about the missing gems. The chest below must still be there,
        // with a continue button that works, or the player would be stuck.
        game.Tap(Key.Enter);
        game.Run(0.5);
        Assert.Equal((nameof(UIStuntChestPopup), true), (Game.ScreenManager.TopPopupName, chest.m_continueButton.IsInteractable));
    }

    /// <summary>A gift is used up as soon as it is opened, even if the player closes the game then.</summary>
    [Theory]
    [InlineData(1, 0, 0, 1)]
    [InlineData(2, 0, 1, 0)]
    [InlineData(2, 2, 0, 2)]
    public void Each_gift_is_opened_once(int ready, int boxesLeft, int chargesThen, int rowThen)
    {
        // In the first case the timer still has a second to go when the gift is opened, and one
        // box is all there is. In the others it has run out, so there are two. Opening one of the
        // two leaves a charge, and leaving both boxes leaves none and closes the popup.
        using var game = OpenHome();
        var gifts = Game.Player.GiftManager;
        gifts.StartGiftFromIndex(0);
        var first = gifts.CurrentGift;
        gifts.GiftTimer = game.World.Time.UtcNow.AddSeconds(ready == 2 ? -1 : 1);
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_ShowTabButtons, UITopBar.Tab.Vehicle);
        game.Run(0.3);
        game.Click(UITopBar.Instance!.GiftButton.Owner);
        game.Run(5);
        for (int i = 0; i < boxesLeft; i++)
        {
            game.Click(game.Find<UIGiftPopup>().m_continueButton.Owner);
            game.Run(5);
        }
        Assert.Equal(chargesThen, gifts.NumGiftChargesAvailable);
        // The gems are paid when a box opens, not when it is left. So one portion is there even if
        // boxesLeft is 0, and two when both have been left.
        Assert.Equal(first!.GetPremiumCurrency!.Quantity * Math.Max(1, boxesLeft), Currency.GetBalance(Currency.k_premium));
        // Read from the stored preferences, because that is what remains if the player closes the
        // game at this moment. The -1 would show that nothing was stored.
        Assert.Equal(rowThen, BraskPlayerPrefs.GetInt("GiftIndex", -1));
        Assert.Equal(boxesLeft < ready, Game.ScreenManager.IsPopupShowing);
    }

    /// <summary>The button is pressed from the first moment on, before anybody can see it, and every advertisement is watched.</summary>
    [Theory]
    [InlineData(Key.MouseLeft)]
    [InlineData(Key.Enter)]
    public void A_gift_is_doubled_once_however_often_the_button_is_pressed(Key key)
    {
        using var game = HeadlessGame.Open(GameScenes.First, prepare: world =>
        {
            new FakeService().Join(world);
            Adverts.Add(world);
        });
        game.Run(1.5);
        var gifts = Game.Player.GiftManager;
        gifts.StartGiftFromIndex(0);
        gifts.GiftTimer = game.World.Time.UtcNow.AddSeconds(-1);
        // The gift is awarded first and the popup opened by hand, so that the test holds the popup
        // from its first frame and can press the button before it is visible.
        gifts.AwardGift(repeatLastGift: false);
        Game.ScreenManager.OpenPopup(UIGiftPopup.k_name, new UIGiftPopup.GiftPopupData("", "", null));
        var popup = game.Find<UIGiftPopup>();
        int gems = gifts.LastAwardedGift!.GetPremiumCurrency!.Quantity;
        // The second round checks that the next box can be doubled again, and also just once.
        for (int box = 1; box <= 2; box++)
        {
            int films = 0;
            // Thirty attempts over at least 6 seconds, before, during and after the advert.
            for (int tap = 0; tap < 30; tap++)
            {
                if (key == Key.MouseLeft) game.Click(popup.m_doubleButton.Owner);
                else if (popup.m_doubleButton.IsUsable) GamepadController.SetSelectedElement(popup.m_doubleButton);
                // Enter goes to whatever is selected. Without this check it could press the
                // continue button and leave the box.
                if (key != Key.MouseLeft && EventSystem.Current!.Selected == popup.m_doubleButton.Owner) game.Tap(key);
                game.Run(0.2);
                if (!game.IsShowing()) continue;
                // An advert may start only when the offer can be seen, so the early presses must
                // have had no effect.
                Assert.True(popup.m_offers.Alpha > 0);
                films++;
                game.Watch(Adverts.End.Watched);
            }
            // If a box holds 5 gems, the balance is 10 after the first and 20 after the second,
            // with one advert for each.
            Assert.Equal((1, 2 * box * gems), (films, Currency.GetBalance(Currency.k_premium)));
            if (key == Key.MouseLeft) game.Click(popup.m_continueButton.Owner);
            else popup.OnBackButton();
        }
    }

    /// <summary>The service answers late. If the player has left in the meantime, the popup doesn't appear, but the gift isn't lost.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_gift_says_that_it_waits_and_never_covers_a_race(bool hasLeft)
    {
        var service = new FakeService();
        using var game = HeadlessGame.Open(GameScenes.First, prepare: service.Join);
        game.Run(1.5);
        var gifts = Game.Player.GiftManager;
        var bar = UITopBar.Instance!;
        gifts.StartGiftFromIndex(0);
        // The timer is far from its end, so what is opened here is a charge that the player
        // already has.
        gifts.GiftTimer = game.World.Time.UtcNow.AddMinutes(5);
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_ShowTabButtons, UITopBar.Tab.Vehicle);
        game.Run(0.3);
        // Silent from here on, but not during the start. The click's question for the time stays
        // open until the test answers it.
        service.IsSilent = true;
        int charges = gifts.NumGiftChargesAvailable;
        game.Click(bar.GiftButton.Owner);
        game.Run(0.5);
        Assert.Same(Kit.Sprite("hourglass")!.Texture, bar.GiftIcon.Sprite!.Texture);
        // The player goes to the race while the answer is still on its way.
        if (hasLeft) Game.ScreenManager.SwitchTo(Game.k_hudScreenName);
        game.Run(0.5);
        // The answer has to carry the id of the question that it belongs to. Last picks the newest
        // one, as the time may have been asked for before. The id is cloned because a JSON node
        // can have only one parent and this one still belongs to the request.
        service.Tell(new()
        {
            ["requestId"] = service.Requests.Last(static request => (string?)request["eventKey"] == "GetServerTime")["requestId"]!.DeepClone(),
            ["scriptData"] = new JsonObject { ["serverTime"] = game.World.Time.UtcNow.ToString("yyyy-MM-ddTHH:mm:ss.fffZ", CultureInfo.InvariantCulture) },
        });
        game.Run(0.5);
        // The charge is used only together with the popup. Whoever has left keeps it.
        Assert.Equal((hasLeft ? "" : nameof(UIGiftPopup), hasLeft ? charges : charges - 1), (Game.ScreenManager.TopPopupName, gifts.NumGiftChargesAvailable));
    }

    private static HeadlessGame OpenHome()
    {
        var game = HeadlessGame.Open(GameScenes.First);
        game.Run(1.5);
        return game;
    }
}
