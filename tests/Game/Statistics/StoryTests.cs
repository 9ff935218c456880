/*
 * Plays the headless game, or calls its AnalyticsCollector directly, and compares the names, order
 * and values of the reported events. The tests that check events put a Story in as the IEventSink
 * while the world is being prepared, so that it also hears what is told during the start. They
 * then read it through Events, Find and FindAll, which join the values in the order they were sent
 * and leave out NumSessions and GameTime. Press is the step shared by tests that go through
 * screens. One test uses no Story and measures the memory that routing an event takes.
 */
using System.Text.Json.Nodes;
using Engine;

namespace BobbleRally.Tests;

public sealed class StoryTests
{
    [Fact]
    public void A_first_race_an_upgrade_and_a_new_vehicle_are_told_in_their_order_and_each_once()
    {
        var story = new Story();
        using var game = Races.Open(world => world.Own<Providers>().Use<IEventSink>(story));
        UITutorialPopup.SetShown(0, 1);
        UITutorialPopup.SetShown(1, 1);
        Game.Player.IsFirstTimeUser = false;
        Game.Player.HasCrashed = true;

        // The 30 metres and the death come back below as FurthestDistance=30, CauseOfDeath=Mascot
        // and Completed=False.
        game.DriveAndDie(metres: 30);
        // The balances are set after the race and must cover both purchases: the engine upgrade
        // costs 80 of the 100 coins, and the vehicle is paid for from the 4000 premium.
        Game.Currency.SetBalance("VossikCoins", 100);
        Game.Currency.SetBalance(Currency.k_premium, 4000);
        var results = game.Find<UIEndOfRunScreen>();
        // The garage button is pressed only when the screen has reached its results, as it goes
        // through other states first.
        game.RunUntil(() => results.State == UIEndOfRunScreen.EndState.Results);
        Press(game, results.m_garageButton);

        var garage = game.Find<UIVehicleScreen>();
        Press(game, garage.m_upgradeInfoUIs[0].Button);
        // The popup on top asks about the purchase. Its first selected element is the one that
        // agrees, here and again for the vehicle below.
        Press(game, Game.ScreenManager.TopPopup!.FirstSelectedUIObject!);
        game.Run(2);                                                           // first the joy
        Press(game, garage.Hints.Message2Button);
        Press(game, garage.m_vehicleButtons[1].Selectable);
        // The price is read from the fleet, so the expected texts still hold when the vehicle gets
        // a new price.
        int price = Game.Fleet.Find("Micro")!.PurchaseCost;
        Press(game, garage.Unlock.UnlockVehicleButton);
        Press(game, Game.ScreenManager.TopPopup!.FirstSelectedUIObject!);

        // The whole list is compared, so a missing, additional or misplaced event fails the test.
        // In both purchases SpendCurrency and Status come before the event that names what was
        // bought.
        Assert.Equal(
        [
            "StartSession", "Status", "UserUpdate",
            "Flow.LevelGasUsed", "NewRecord", "Flow.LevelFinished", "Race.Finished", "UserUpdate", "Flow.LevelEnd",
            "Flow.Upgrade", "SpendCurrency", "Status", "Upgrade.Purchase", "Flow.UnlockCarTip",
            "VehiclePreview", "SpendCurrency", "Status", "Car.Unlock",
        ], story.Events.Select(told => told.Name));
        // Both events must carry the same values, so the long text below checks the two of them at
        // once.
        Assert.Equal(story.Find("Flow.LevelFinished"), story.Find("Race.Finished"));
        // No service joins this world and both leaderboard values are FAIL. With a service and a
        // board, as in the test about friends, they are a number and a truth value.
        Assert.Equal(
            "CarType=Vossik TrackName=Forest1 VehicleNumber=0 SetNumber=0 LevelNumber=0 StuntPoints=0 StarsEarned=1 TotalStars=1 CarUpgrades=0000 "
            + "CurrencyCollected=25 PremiumCollected=0 RunNumber=1 FurthestDistance=30 Time=4 Completed=False CauseOfDeath=Mascot FrameRate=0 FrameRateAverage=0 "
            + "UsedBrake=False InverseControls=False LeaderboardFriends=FAIL LeaderboardWinner=FAIL BeatGhost=NA RunsSinceLastGhost=1",
            story.Find("Race.Finished"));
        // The upgrade is paid for in coins, so its premium part is 0, while the vehicle costs
        // premium alone and shows the same number twice.
        Assert.Equal(
            ["ItemType=Upgrade Item=Engine TotalCost=80 HowMuchPremium=0", $"ItemType=Car Item=Micro TotalCost={price} HowMuchPremium={price}"],
            story.FindAll("SpendCurrency"));
        // The name of the upgrade counts one higher than the level: the first purchase is "Engine
        // 2" but gives CarUpgrade.Engine=1. The engine is the first digit of CarUpgrades, so 0000
        // from the race has become 1000.
        Assert.Equal(
            "UpgradePurchased=Engine 2 CarType=Vossik CarUpgrades=1000 CarUpgrade.Engine=1 CarUpgrade.Tyres=0 CarUpgrade.Suspension=0 CarUpgrade.Tilt=0 "
            + "TotalUpgradeLevel=1 PrestigeLevel=0 TrackLastPlayed=Forest1 Source=Coins", story.Find("Upgrade.Purchase"));
        Assert.Equal($"Name=Micro VehicleNumber=2 SetNumber=0 LevelNumber=0 TotalStars=1 Acquired=Purchased Premium={price} PurchaseLocation=VehicleScreen",
            story.Find("Car.Unlock"));
    }

    [Fact]
    public void A_finish_and_the_stage_that_it_opens_are_told_as_they_were()
    {
        var story = new Story();
        using var game = Races.Open(world => world.Own<Providers>().Use<IEventSink>(story));
        var stages = Game.SetLibrary.Stages;
        game.Hold(Key.Right);
        // Waits for the event itself, so the length of the drive doesn't matter.
        game.RunUntil(() => story.Events.Exists(told => told.Name == "Track.Forest1.Complete"));
        // The two ways to open a stage differ in Acquired: setting IsUnlocked tells "Unlocked",
        // and Purchase tells "Purchased". The list below allows no further Track.Unlock, so
        // finishing the first stage must not add one.
        stages[1].IsUnlocked = true;
        stages[2].Purchase();
        // The spaces on both sides keep a value such as 10, or a longer name with the same ending,
        // from matching.
        Assert.Contains(" CompletedRuns=1 ", story.Find("Track.Forest1.Complete"));
        Assert.Equal(["Unlocked", "Purchased"], story.Events.Where(told => told.Name == "Track.Unlock").Select(told => told.Values["Acquired"]));
        Assert.Single(story.Events, told => told.Name == "Engaged");
    }

    [Fact]
    public void A_gift_is_told_with_all_that_was_in_it_and_twice_as_much_after_a_film()
    {
        var story = new Story();
        using var game = HeadlessGame.Open(prepare: world =>
        {
            new FakeService().Join(world);
            Adverts.Add(world);
            world.Own<Providers>().Use<IEventSink>(story);
        });
        game.LetPlayerIn();
        Game.Fleet.Find("Buggy")!.IsUnlocked = true;
        Game.Player.GiftManager.StartGiftFromIndex(6);
        // The gift is started, then awarded, and only then shown. The popup gets empty texts here,
        // so the values in the event must come from the gift and not from the popup's data.
        Game.Player.GiftManager.AwardGift(repeatLastGift: false);
        Game.ScreenManager.OpenPopup(UIGiftPopup.k_name, new UIGiftPopup.GiftPopupData("", "", null));
        game.Run(5);
        // The button asks for the film, Watch ends it as watched, and only then is the popup left.
        // The expected 300 coins and 60 premium are the doubled amounts, so the gift alone holds
        // 150 and 30.
        game.Click(game.Find<UIGiftPopup>().m_doubleButton.Owner);
        game.Watch(Adverts.End.Watched);
        game.Find<UIGiftPopup>().OnContinueClicked();
        Assert.Equal("TotalGiftsCollected=1 CurrencyGift=300 CurrencyVehicle=Buggy PremiumGift=60", story.Find("Gift.Collect"));
    }

    [Fact]
    public void A_race_is_told_once_with_how_friends_stand_on_its_board()
    {
        // The player has id 7 and is second with 30 metres, behind one friend with 50. That gives
        // LeaderboardFriends=1 and LeaderboardWinner=False below.
        var board = JsonNode.Parse("""
            { "leaderboardData": { "playerId": "7", "entries": [
                { "userId": "8", "userName": "Ben", "rank": 1, "distanceCovered": 50, "timeTaken": 5, "vehicleId": 1 },
                { "userId": "7", "userName": "Me", "rank": 2, "distanceCovered": 30, "timeTaken": 5, "vehicleId": 1 }] } }
            """)!;
        // The keys are the names of requests, the same names that Asked collects. FinishRace is
        // answered with an empty object.
        var service = new FakeService { Answers = { ["FinishRace"] = [], ["GetLeaderboard"] = board.AsObject() } };
        var story = new Story();
        using var game = Races.Open(world =>
        {
            service.Join(world);
            world.Own<Providers>().Use<IEventSink>(story);
        });
        Races.SkipTutorials();
        game.DriveAndDie(metres: 30);
        // Asked shows only that the question has been put. The second after it leaves time for the
        // answer to be taken in before the results are left.
        game.RunUntil(() => service.Asked.Contains("GetLeaderboard"));
        game.Run(1);
        Press(game, game.Find<UIEndOfRunScreen>().m_againWay);
        // Single fails if the race is told twice, and otherwise returns the event, so its values
        // can be read by name.
        var race = Assert.Single(story.Events, told => told.Name == "Race.Finished").Values;
        Assert.Equal(("Mascot", "1", "False"), (race["CauseOfDeath"], race["LeaderboardFriends"], race["LeaderboardWinner"]));
    }

    // Names and values must not change, because reports rely on them.
    [Fact]
    public void Rarer_events_say_what_they_always_have()
    {
        var story = new Story();
        using var game = HeadlessGame.Open(prepare: world => world.Own<Providers>().Use<IEventSink>(story));
        game.LetPlayerIn();
        game.Run(0.5);
        var tells = AnalyticsCollector.Get;
        tells.GiftCollectedWithRemind(0, "", 25);
        tells.StuntChestReset(timedUnlock: false, premiumSpent: 120);
        tells.FtueStuntChestClaimed(StuntTracker.StuntReward.Currency, "Vossik");
        tells.PrestigeLevelUp("Vossik", 1);
        tells.SetUnlock(1);
        // Without a purchase location the event has no PurchaseLocation at all, and Premium is N/A
        // instead of a number.
        tells.TruckUnlock("APC", 0, Truck.TruckPurchaseLocation.None);
        tells.TruckSupercharged(Game.Fleet.Find("Micro")!);
        // Four stages give three events: the first, third and fourth are told, and the second
        // tells nothing. Together with the other eleven calls that makes the 14 events taken
        // below.
        foreach (var stage in Game.SetLibrary.Stages.Take(4)) tells.TrackFirstCompletion(stage);
        tells.AfterFtue4Tip();
        tells.MPRaceRetry();
        tells.DailyChallengeLivesPurchased();
        // Premium is put in first but is told after the vehicle coins, whose name and amount are
        // written together, as MicroCoins40.
        tells.DailyChallengePrizeClaimed(new Dictionary<string, int> { ["Premium"] = 120, ["MicroCoins"] = 40 }, tokens: 2);
        // TakeLast drops what the start of the game has told. Each text is the name, a space and
        // the values, so an event without values ends in a space. Find returns the last event of a
        // name, which works here because the 14 names differ.
        Assert.Equal(
        [
            "Gift.RemindMe TotalGiftsCollected=1 CurrencyGift=0 CurrencyVehicle= PremiumGift=25",
            "StuntChest.Reset Earned=Premium PremiumCurrency=0 StuntChestNumberPremium=0 PremiumSpent=120",
            "Flow.StuntChestClaimed StuntChestNumber=0 TotalRaces=0 VehicleUsed=Vossik PrizeAwarded=Currency VehiclePrize=Vossik StuntChestRaces=0 Forced=False",
            "Car.Prestige TotalNumberPrestiges=1 CarType=Vossik PrestigeNumber=1 CurrencyCollected=0",
            "Set.Unlock SetNumber=1 LevelPlayed=0 OverallLevel=0 TotalStars=0 VehicleNumber=0 UpgradeNumber=0000",
            "Car.Unlock Name=APC VehicleNumber=1 SetNumber=0 LevelNumber=0 TotalStars=0 Acquired=Unlocked Premium=N/A",
            "Supercharge.Unlock CarType=Micro SuperchargeNumber=0 Available=False SetNumber=0",
            "Engage10BeatLevel1 ",
            "Engage30BeatLevel3 ",
            "Engage60BeatLevel4 ",
            "Flow.RaceAfterTip4 TrackName=Forest1 CarUpgrades=0000 CarUpgrade.Engine=0 CarUpgrade.Tyres=0 CarUpgrade.Suspension=0 CarUpgrade.Tilt=0 RunNumber=0",
            "MP.Race.Retry HowManyChallenges=0 CurrentScore=0-0 CurrentWins=0 CurrentLosses=0 Challenge=None Opponent=Random TrackName=Forest1 SetNumber=0 LevelNumber=0 CarType=Vossik CarUpgrades=0000",
            "Lives.Purchased RoundNumber=0 DailySetNumber=-1 LivesBought=0 NumberOfTokens=0 SuperchargeNumber=0",
            "DailyRace.PrizeClaimed DailySetNumber=-1 TruckCurrency=MicroCoins40, Premium=120 Tokens=2",
        ], story.Events.TakeLast(14).Select(told => $"{told.Name} {story.Find(told.Name)}"));
    }

    [Fact]
    public void Designers_add_values_of_the_running_game_to_events()
    {
        // The outer key is the event, and each inner pair is the name of the added value and the
        // name of what is read from the game. The comma after the last entry means that the reader
        // must accept trailing commas.
        const string Config = """
            {
                "Gallery.Entered": {
                    "Who": "Name",
                }
            }
            """;
        var story = new Story();
        using var game = HeadlessGame.Open(prepare: world =>
        {
            world.Own<Providers>().Use<IEventSink>(story);
            world.Resources.Add("analytics", new AnalyticsSettings { UsesPayloads = true });
            world.Resources.Add("BraskAnalytics_PayloadConfig", Config);
        });
        // The name is set when the game is already running, so it only shows up if the value is
        // read when the event is told, not when the settings are loaded.
        Game.Player.Name = "Juno";
        AnalyticsCollector.Get.GalleryEntered();
        Assert.Equal("Who=Juno", story.Find("Gallery.Entered"));
    }

    [Fact]
    public void Who_has_become_eligible_for_cheaper_offers_is_told_once_in_a_run()
    {
        var story = new Story();
        using var game = HeadlessGame.Open(prepare: world => world.Own<Providers>().Use<IEventSink>(story));
        // With a time of 0 the player is eligible at once, so the test needs no waiting. Single
        // fails both when nothing is told and when it is told again.
        BraskAnalytics.Get.Receive(new Dictionary<string, string> { ["SubDollarEligibilityTime"] = "0" });
        Game.Player.CheckSubDollarEligibility();
        Assert.Single(story.Events, told => told.Name == "SubDollarEligible");
    }

    [Fact]
    public void News_in_the_middle_of_a_race_leave_no_garbage()
    {
        using var game = HeadlessGame.Open();
        // The limit is exactly zero, as even small allocations during a race add up to a
        // collection that can cost a frame.
        Assert.Equal(0, Garbage.Of(() => EventRouter.Global.RouteEvent(GameEventCode.Race_Settled)));
    }

    /// <summary>
    /// Takes a Component because callers pass buttons of several types, and the click goes to the
    /// object that owns them. The second afterwards lets a screen or popup open, so the next step
    /// can already look for it.
    /// </summary>
    private static void Press(HeadlessGame game, Component button)
    {
        game.Click(button.Owner);
        game.Run(1);
    }
}
