using Engine;

namespace BobbleRally.Tests;

/// <summary>Plays the races of the day on their screens.</summary>
public sealed class DailyScreenTests
{
    private static DailyChallengeManager Manager => Game.DailyChallengeManager;

    [Fact]
    public void A_day_leads_from_the_first_race_to_the_prizes_and_home()
    {
        var day = new Day(races: 1);
        using var game = day.Open();
        var stage = Game.Level!.StageInfo;
        var truck = Game.Player.Truck;
        Enter(game);
        var screen = game.Find<UIDailyRaceScreen>();
        game.Tap(Key.Enter);
        game.Tap(Key.Enter);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIHudScreen { HasTransitionedIn: true });
        Assert.Equal(3, Game.Player.Truck!.EngineUpgrade.Level);
        game.Hold(Key.Right);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIDailyRaceResults { HasTransitionedIn: true });
        game.Release(Key.Right);
        Assert.True(Manager.NeedsProgressing);

        day.Won = 1;
        day.Tell();
        game.Run(1.5);
        game.Tap(Key.Enter);
        game.Tap(Key.Enter);
        game.RunUntil(() => Game.ScreenManager.TopScreen == screen && screen.m_continueButton.Owner.IsActive);
        game.Run(1);
        day.Set = 1;
        day.Tell();
        int coins = Currency.GetBalance("VossikCoins"), gems = Currency.GetBalance(Currency.k_premium);
        screen.OnNextRace();
        game.RunUntil(() => Game.ScreenManager.TopPopup is UIDailyRacePrizes);
        game.Tap(Key.Escape);                       // the popup can't be closed before its end
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIHomeScreen { HasTransitionedIn: true });
        Assert.Equal((coins + 600, gems + 20), (Currency.GetBalance("VossikCoins"), Currency.GetBalance(Currency.k_premium)));
        Assert.Equal((stage, truck, 1, false), (Game.Level!.StageInfo, Game.Player.Truck, Game.Player.Truck!.EngineUpgrade.Level, Manager.IsInChallenge));
        Assert.Null(game.World.Find<PrizeStage>());
    }

    /// <summary>The service has handed out the prizes, but its answer was lost and the game was closed.</summary>
    [Fact]
    public void Prizes_whose_way_was_cut_off_are_paid_at_the_next_visit_and_only_once()
    {
        using var folder = new TestFolder();
        var day = new Day(races: 1, won: 1);
        using (var game = day.Open(folder.Path))
        {
            Enter(game);
            day.Service.IsSilent = true;
            game.Find<UIDailyRaceScreen>().OnNextRace();
            game.Run(8);
            Assert.False(UILoadingPopup.IsShowing);
        }
        day.Service.IsSilent = false;
        day.Set = 1;
        day.Won = 0;
        day.Prizes = [Day.Prize("Premium", 5000)];
        day.Tell();
        using var next = day.Open(folder.Path);
        for (int visit = 0; visit < 2; visit++)
        {
            Game.ScreenManager.SwitchTo(Game.k_dailyChallengeScreenName);
            next.Run(12);
            if (visit > 0) next.Find<UIDailyRaceScreen>().OnBackButton();
            next.RunUntil(() => Game.ScreenManager.TopScreen is UIHomeScreen { HasTransitionedIn: true });
        }
        Assert.Equal((600, 20), (Currency.GetBalance("VossikCoins"), Currency.GetBalance(Currency.k_premium)));
    }

    /// <summary>Even if the player presses nothing.</summary>
    [Theory]
    [InlineData("", 0)]                 // the tokens don't suffice yet
    [InlineData("SandHopper", 0)]       // supercharged now
    [InlineData("Vossik", 6000)]        // it was already, so there are coins
    public void The_popup_of_the_tokens_always_comes_to_its_end(string truck, int coins)
    {
        using var game = new Day().Open();
        var answers = new List<(bool, string)>();
        var record = new UIDailyQuellonReward.QuellonData();
        record.SetInfo(6, 1, truck, 100, coins, supercharged: true, (isLast, won) => answers.Add((isLast, won)));
        Game.ScreenManager.OpenPopup(Game.k_superchargedPrizePopopName, record);
        game.Run(14);
        Assert.Equal([(true, truck)], answers);
        Assert.Equal((false, 100 + coins), (Game.ScreenManager.IsPopupShowing, record.m_truckCoinsBeforeAward));
        Assert.Null(game.World.Find<PrizeStage>());
    }

    [Fact]
    public void Who_is_out_of_lives_is_offered_more_and_may_begin_anew()
    {
        var day = new Day(lives: 1);
        using var game = day.Open();
        Enter(game);
        game.Find<UIDailyRaceScreen>().OnNextRace();
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIHudScreen { HasTransitionedIn: true });
        game.Hold(Key.Right);
        game.Run(0.3);
        game.Release(Key.Right);
        Game.Player.Truck!.TruckController!.ForceAntennaBreak(0);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIDailyRaceResults { HasTransitionedIn: true });
        game.Run(3.5);
        var results = game.Find<UIDailyRaceResults>();
        results.OnContinue();
        game.RunUntil(() => Game.ScreenManager.TopPopup is UIDailyChallengeNoLivesPopup { HasTransitionedIn: true });
        Assert.False(game.Find<UIDailyChallengeNoLivesPopup>().m_continueButton.Owner.IsActive);       // the player could go on without paying
        day.Lives = 0;
        day.Tell();
        game.Tap(Key.Escape);
        var screen = game.Find<UIDailyRaceScreen>();
        game.RunUntil(() => Game.ScreenManager.TopScreen == screen && screen.m_againButton.Owner.IsActive);
        screen.OnStartAnew();
        game.Run(1);
        Assert.Equal(1, day.Service.Requests.Last(request => request["eventKey"]?.GetValue<string>() == Day.Status)["reset"]!.GetValue<int>());
    }

    /// <summary>The player goes from the results to the shop for gems, and comes back to the popup that offers lives.</summary>
    [Fact]
    public void Who_lacks_gems_for_lives_comes_back_from_the_shop()
    {
        var day = new Day(won: 1, lives: 1) { HasShop = true };
        using var game = day.Open();
        int races = 0;
        EventRouter.Global.Subscribe(() => races++, GameEventCode.Daily_RaceFinished);
        Game.Currency.SetBalance(Currency.k_premium, 0);
        Enter(game);
        game.Find<UIDailyRaceScreen>().OnNextRace();
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIHudScreen { HasTransitionedIn: true });
        game.Hold(Key.Right);
        game.Run(0.3);
        game.Release(Key.Right);
        Game.Player.Truck!.TruckController!.ForceAntennaBreak(0);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIDailyRaceResults { HasTransitionedIn: true });
        for (int visit = 0; visit < 2; visit++)
        {
            game.Run(3.5);
            game.Find<UIDailyRaceResults>().OnContinue();
            game.RunUntil(() => Game.ScreenManager.TopPopup is UIDailyChallengeNoLivesPopup { HasTransitionedIn: true });
            game.Find<UIDailyChallengeNoLivesPopup>().OnConfirmButtonClicked();
            game.RunUntil(() => Game.ScreenManager.TopPopup is UINotEnoughPopup { HasTransitionedIn: true });
            game.Tap(Key.Enter);
            game.RunUntil(() => Game.ScreenManager.TopScreen is UIShopScreen { HasTransitionedIn: true });
            game.Run(0.2);
            game.Tap(Key.Escape);
            game.RunUntil(() => Game.ScreenManager.TopScreen is UIDailyRaceResults { HasTransitionedIn: true } && !Game.ScreenManager.IsPopupShowing);
        }
        Assert.Equal(1, races);
    }

    /// <summary>Players keep their wins if they only look at the offer, go home, or press Enter without reading.</summary>
    [Fact]
    public void Wins_stay_when_the_lives_are_gone_and_new_ones_lead_on()
    {
        var day = new Day(won: 1, lives: 0);
        using var game = day.Open();
        Game.Currency.SetBalance(Currency.k_premium, 1500);
        Enter(game);
        var screen = game.Find<UIDailyRaceScreen>();
        screen.OnNextRace();
        game.RunUntil(() => Game.ScreenManager.TopPopup is UIDailyChallengeNoLivesPopup { HasTransitionedIn: true });
        // If the player only presses Enter, nothing is bought, and the game goes home.
        game.Tap(Key.Enter);
        game.RunUntil(() => Game.ScreenManager.IsOnTop(screen));
        game.Run(0.5);
        game.Tap(Key.Enter);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIHomeScreen { HasTransitionedIn: true });

        Enter(game);
        screen.OnResetClicked();
        game.RunUntil(() => Game.ScreenManager.TopPopup is UIConfirmationPopup { HasTransitionedIn: true });
        game.Tap(Key.Enter);
        game.RunUntil(() => Game.ScreenManager.IsOnTop(screen));
        game.Run(0.5);
        Assert.DoesNotContain(day.Service.Requests, static request => request["reset"]?.GetValue<int>() == 1);

        day.Lives = 2;
        day.Tell();
        day.SendRival();
        screen.OnNextRace();
        game.RunUntil(() => Game.ScreenManager.TopPopup is UIDailyChallengeNoLivesPopup { HasTransitionedIn: true });
        game.Find<UIDailyChallengeNoLivesPopup>().OnConfirmButtonClicked();
        game.RunUntil(() => Game.ScreenManager.TopPopup is UIConfirmationPopup { HasTransitionedIn: true });
        game.Tap(Key.Enter);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIHudScreen { HasTransitionedIn: true });
        Assert.Equal((4, 1, 500), (Game.Player.Truck!.EngineUpgrade.Level, Manager.LifeCount, Currency.GetBalance(Currency.k_premium)));
        Assert.Equal(50, Game.Level!.OpponentReplayDesc?.DistanceCovered);
    }

    [Fact]
    public void Who_waits_at_home_for_the_next_day_or_the_line_sees_it_come()
    {
        var day = new Day { IsComplete = true };
        day.Tell();
        using var game = day.Open();
        foreach (var stage in Game.SetLibrary.Stages.Take(DailyChallengeManager.k_requiredCompletedStages)) stage.IsCompleted = true;
        var home = game.Find<UIHomeScreen>();
        Manager.SetHandshakeInfo(true, game.World.Time.UtcNow.AddSeconds(0.5), 0, completed: true);
        home.UpdateButtons();
        Assert.Equal((true, true), (home.DailyButton.IsInteractable, home.DailyWon.Owner.IsActive));
        Game.ShowNews("PAUSE_TITLE", "PAUSE_QUIT");          // a popup in front of it changes nothing
        day.IsComplete = false;
        day.Tell();
        game.RunUntil(() => !home.DailyWon.Owner.IsActive);
        Assert.NotNull(Game.ScreenManager.TopPopup);
        Game.ScreenManager.TopPopup!.OnBackButton();

        day.Service.Close();
        game.RunUntil(() => !home.DailyButton.IsInteractable);
        day.Service.ComeUp();
        game.RunUntil(() => home.DailyButton.IsInteractable);
    }

    [Fact]
    public void A_finger_points_to_the_races_of_the_day_until_somebody_has_looked_at_them()
    {
        using var game = new Day().Open();
        foreach (var stage in Game.SetLibrary.Stages.Take(DailyChallengeManager.k_requiredCompletedStages)) stage.IsCompleted = true;
        Manager.HasPlayerEnteredVantorScreen = false;
        var home = game.Find<UIHomeScreen>();
        home.UpdateButtons();
        Assert.Equal((true, true), (home.DailyPointer.Owner.IsActive, home.PlayButton.IsInteractable));
        Game.ScreenManager.SwitchTo(Game.k_dailyChallengeScreenName);
        game.RunUntil(() => Game.ScreenManager.TopPopup is UIDailyChallengeInfoPopup { HasTransitionedIn: true });
        Game.ScreenManager.TopPopup!.OnBackButton();
        Game.ScreenManager.SwitchTo(Game.k_homeScreenName);
        game.RunUntil(() => Game.ScreenManager.TopScreen == home && home.HasTransitionedIn);
        Assert.Equal((false, true), (home.DailyPointer.Owner.IsActive, home.DailyButton.IsInteractable));
    }

    [Fact]
    public void Who_races_on_past_midnight_hears_why_the_races_are_others()
    {
        var day = new Day();
        day.Service.Answers["GetHomeScreenStatus"]["dailyChallenge"]!["expires"] = $"{DateTime.UtcNow.AddSeconds(30):yyyy-MM-dd'T'HH:mm:ss.fff'Z'}";
        using var game = day.Open();
        Enter(game);
        game.Find<UIDailyRaceScreen>().OnNextRace();
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIHudScreen { HasTransitionedIn: true });
        game.Hold(Key.Right);
        game.Run(0.3);
        game.Release(Key.Right);
        game.RunUntil(() => Manager.IsDayOver);
        Game.Player.Truck!.TruckController!.ForceAntennaBreak(0);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIDailyRaceResults { HasTransitionedIn: true });
        game.Run(3.5);
        game.Find<UIDailyRaceResults>().OnContinue();
        game.Run(1);
        Assert.Equal(BraskCore.Localise("DAILY_NEW_DAY"), Assert.IsType<UIConfirmationPopup>(Game.ScreenManager.TopPopup).TitleText!.Text);
        game.Tap(Key.Enter);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIDailyRaceScreen);
    }

    /// <summary>Yesterday ended with the supercharged races, and today begins with the ordinary ones.</summary>
    [Theory]
    [InlineData(0, "DAILY RACE")]
    [InlineData(1, "SUPERCHARGED RACE")]
    public void Past_midnight_the_races_that_come_are_announced_and_no_others(int set, string title)
    {
        using var game = new Day(set: set).Open();
        Manager.HasSeenSCChallengeToday = false;
        Manager.SetHandshakeInfo(true, game.World.Time.UtcNow.AddSeconds(-1), DailyChallengeManager.k_superChargedSetIndex, completed: false);
        Game.ScreenManager.SwitchTo(Game.k_dailyChallengeScreenName);
        var screen = game.Find<UIDailyRaceScreen>();
        bool isAnnounced = false;
        game.RunUntil(() =>
        {
            if (Game.ScreenManager.TopPopup is UIDailyChallengeInfoPopup { HasTransitionedIn: true } news) news.OnBackButton();
            isAnnounced |= Game.ScreenManager.TopPopup is UIDailyChallengeInfoPopup;
            return screen.m_continueButton.Owner.IsActive;
        });
        Assert.Equal((set == 1, set == 1, title), (isAnnounced, Manager.HasSeenSCChallengeToday, screen.m_titleText.Text.ToUpperInvariant()));
    }

    [Fact]
    public void A_chest_that_was_filled_in_races_of_the_day_opens_on_the_way_home()
    {
        using var game = new Day().Open();
        Enter(game);
        game.Find<UIDailyRaceScreen>().OnNextRace();
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIHudScreen { HasTransitionedIn: true });
        var stunts = Game.Player.StuntTracker;
        stunts.XP = stunts.XPNeededForStuntChest;
        game.Hold(Key.Right);
        game.Run(0.3);
        game.Release(Key.Right);
        Game.Player.Truck!.TruckController!.ForceAntennaBreak(0);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIDailyRaceResults { HasTransitionedIn: true });
        game.Run(3.5);
        game.Tap(Key.Escape);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIDailyRaceScreen { HasTransitionedIn: true } day && day.m_backButton.IsInteractable);
        game.Run(0.5);
        int coins = Currency.GetBalance("VossikCoins");
        game.Tap(Key.Escape);
        game.RunUntil(() => Game.ScreenManager.TopPopup is UIStuntChestPopup { HasTransitionedIn: true });
        Assert.Equal((1000, true), (Currency.GetBalance("VossikCoins") - coins, stunts.IsLocked));
        for (int i = 0; i < 20; i++)
        {
            if (Game.ScreenManager.IsPopupShowing) game.Tap(Key.Enter);
            game.Run(0.5);
        }
        Assert.IsType<UIHomeScreen>(Game.ScreenManager.FocusedScreen);
    }

    /// <summary>The player has won with the last life, but the service can't be reached. The win must still count at the next visit.</summary>
    [Fact]
    public void A_win_that_can_not_be_reported_leaves_the_door_open()
    {
        var day = new Day(set: 1, lives: 0);
        using var game = day.Open();
        Manager.NeedsProgressing = true;
        day.Service.Answers.Remove(Day.Progress);
        Game.ScreenManager.SwitchTo(Game.k_dailyChallengeScreenName);
        game.RunUntil(() => Game.ScreenManager.TopPopup is UIConfirmationPopup { HasTransitionedIn: true });
        ((UIConfirmationPopup)Game.ScreenManager.TopPopup!).OnConfirmButtonClicked();
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIHomeScreen { HasTransitionedIn: true });
        Assert.Equal((false, false), (Game.ScreenManager.IsPopupShowing, Manager.IsOnCooldown));
        day.Won = 1;
        day.Lives = 1;
        day.Tell();
        Enter(game);
        Assert.False(Manager.NeedsProgressing);
    }

    private static void Enter(HeadlessGame game)
    {
        Game.ScreenManager.SwitchTo(Game.k_dailyChallengeScreenName);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIDailyRaceScreen { HasTransitionedIn: true } screen && screen.m_continueButton.Owner.IsActive);
        game.Run(0.5);
    }
}
