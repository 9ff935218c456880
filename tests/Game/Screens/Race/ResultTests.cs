using Engine;

namespace BobbleRally.Tests.Screens;

public sealed class ResultTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]      // who leaves before the stars have arrived has won them all the same
    public void The_player_climbs_past_the_ghosts_and_each_is_a_star(bool leavesAtOnce)
    {
        using var game = Races.Open();
        Races.SkipTutorials();
        game.DriveAndDie(metres: 45);
        var screen = (UIEndOfRunScreen)Game.ScreenManager.TopScreen!;
        var stage = Game.Level!.StageInfo!;
        if (leavesAtOnce)
        {
            game.RunUntil(() => World.Current.FindObject("Flying star") != null);
            game.Tap(Key.Q);
            game.Run(1);
            Assert.Null(game.World.FindObject("Flying star", withInactive: true));
        }
        else
        {
            game.RunUntil(() => screen.State == UIEndOfRunScreen.EndState.Results);
            var rows = screen.m_leaderBoard.m_leaderboardEntries;
            Assert.Equal(["Bolt", "You", "Juno", "Pip"], rows.Select(row => row.m_avatarName.Text));
            Assert.Equal([1, 2, 3, 4], rows.Select(row => row.RankTextInteger));
        }
        Assert.Equal((2, 2), (stage.NumStars, BraskPlayerPrefs.GetInt("BraskGhostsBeaten", 0)));
    }

    [Fact]
    public void Only_what_is_better_than_before_is_a_record()
    {
        using var game = Races.Open();
        var (level, truck) = (Game.Level!, Game.Player.Truck!);
        var stage = level.StageInfo!;
        var outcomes = new List<(bool Stage, bool Vehicle)>();
        foreach (var (distance, bestOfStage, bestOfVehicle) in ((int, int, int)[])[(30, 0, 0), (30, 30, 30), (31, 40, 30), (41, 40, 31)])
        {
            (stage.BestDistance, stage.CurrentVehicleBestDistance) = (bestOfStage, bestOfVehicle);
            truck.TruckController!.CourseDistance = distance;
            var run = RunResult.Of(level, stage, truck);
            run.Save(level, stage, truck);
            outcomes.Add((run.IsStageRecord, run.IsVehicleRecord));
            Assert.Equal((Math.Max(distance, bestOfStage), Math.Max(distance, bestOfVehicle)), (stage.BestDistance, stage.CurrentVehicleBestDistance));
            Assert.Equal(StageInfo.k_noBestTimeValue, stage.BestTime);
        }
        Assert.Equal([(true, true), (false, false), (false, true), (true, true)], outcomes);
    }

    [Fact]
    public void After_the_second_race_a_tutorial_comes_and_then_the_way_is_taken_once()
    {
        using var game = Races.Open();
        UITutorialPopup.SetShown(2, 1);
        game.DriveAndDie(metres: 5);
        game.Tap(Key.Q);
        game.Run(0.5);
        game.DriveAndDie(metres: 5);
        game.Run(0.5);
        var switches = new List<string>();
        EventRouter.Global.Subscribe(() => switches.Add("reset"), GameEventCode.Level_Reset);
        game.Tap(Key.Escape);       // back is the same as on
        game.Tap(Key.Escape);
        game.Run(0.5);
        Assert.Equal((nameof(UITutorialPopup), 0), (Game.ScreenManager.TopPopupName, switches.Count));
        for (int i = 0; i < 5; i++) game.Tap(Key.Enter);
        game.Run(1);
        Assert.Equal(Game.ScreenBeforeRace, Game.ScreenManager.TopScreen!.Owner.Name);
        Assert.Equal((1, 2, 0), (switches.Count, Game.NumRacesThisSession, game.World.Time.Scale));     // no race runs behind the garage
    }

    [Fact]
    public void Who_races_again_after_a_finish_is_still_led_on_to_the_next_stage()
    {
        using var game = Races.Open();
        Races.SkipTutorials();
        game.Hold(Key.Right);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIEndOfRunScreen { HasTransitionedIn: true });
        game.Release(Key.Right);
        Assert.True(Game.Level!.StageInfo!.IsCompleted);
        game.Tap(Key.Q);
        game.Run(0.5);
        game.DriveAndDie(metres: 5);
        game.Run(0.5);
        game.Tap(Key.Escape);
        game.Run(2);
        Assert.Equal((nameof(UIHomeScreen), Game.SetLibrary.Stages[1]), (Game.ScreenManager.TopScreenName, Game.Level?.StageInfo));
    }

    // A garage is there: coins count as soon as they are worth more of the way than metres.
    [Theory]
    [InlineData(0, "5 m to pass Juno", false)]
    [InlineData(-1, "1 coin to", false)]
    [InlineData(5, "2 waits in the garage!", true)]
    public void The_nearest_goal_is_named(int coinsBesideThePrice, string words, bool isReached)
    {
        using var game = Races.Open(world => ScreenTemplates.AddScreen(world, Game.k_vehicleSelectScreenName, screen => screen.Add<UIParentScreen>()));
        var (level, truck) = (Game.Level!, Game.Player.Truck!);
        Game.Player.IsFirstTimeUser = false;
        int price = truck.UpgradeComponents.Min(part => part.CostForNextLevel.Quantity);
        Game.Currency.SetBalance(truck.CurrencyName, coinsBesideThePrice == 0 ? 0 : price + coinsBesideThePrice);
        truck.TruckController!.CourseDistance = 35;
        var run = RunResult.Of(level, level.StageInfo!, truck);
        run.Save(level, level.StageInfo!, truck);
        var goal = RunStory.FindGoal(run, level.StageInfo!, truck)!;
        Assert.Contains(words, goal.Text, StringComparison.Ordinal);
        Assert.Equal(isReached, goal.IsReached);
    }

    // All parts are complete, and the two ghosts that never finished are far behind.
    [Theory]
    [InlineData(LanguageCode.EN, 11.25f, 9, "1.3 s faster for the next star")]
    [InlineData(LanguageCode.DE, 10, 9, "0,1 s schneller zum nächsten Stern")]
    [InlineData(LanguageCode.EN, 9, 9, "6 stars to the next world")]
    [InlineData(LanguageCode.DE, 9, 4, "Noch 1 Stern zur nächsten Welt")]
    public void Who_has_finished_everything_still_hears_what_comes_next(LanguageCode language, float time, int starsOfNextSet, string words)
    {
        using var game = Races.Open(world => Races.AddSecondSet(world, starsOfNextSet));
        Localisation.Here.Language = language;
        var (stage, truck) = (Game.Level!.StageInfo!, Game.Player.Truck!);
        Game.Player.IsFirstTimeUser = false;
        foreach (var part in truck.UpgradeComponents) part.SetLevel(part.MaxLevel, doEvent: false);
        (stage.BestDistance, stage.BestTime) = (60, time);
        stage.UpdatePlayerLeaderboardEntry();
        Assert.Equal(words, RunStory.FindGoal(new RunResult(60, time, HasFinished: true), stage, truck)?.Text);
    }

    // The coins fly into the purse about a second after the results have come, wherever the player is by then.
    [Theory]
    [InlineData(0.6)]
    [InlineData(0.8)]
    [InlineData(1)]
    [InlineData(1.2)]
    public void Who_leaves_early_finds_the_way_back_from_the_garage(double seconds)
    {
        using var game = Races.Open();
        Races.SkipTutorials();
        Game.Player.IsFirstTimeUser = false;
        game.DriveAndDie(metres: 16);
        game.Run(seconds);
        game.Click(game.World.FindObject("Continue")!);
        game.Run(3);
        Assert.IsType<UIVehicleScreen>(Game.ScreenManager.TopScreen);
        Assert.True(UITopBar.Instance!.BackButton.IsUsable);
    }

    [Fact]
    public void A_row_that_is_held_down_tells_who_it_is_and_in_what()
    {
        using var game = Races.Open();
        Races.SkipTutorials();
        game.DriveAndDie(metres: 5);
        var row = game.World.FindObject("Row")!.Require<Box>().AreaInWindow;
        game.World.Input.FeedPointer(row.Min + row.Size / 2);
        game.Hold(Key.MouseLeft);
        game.Run(0.3);
        var card = game.World.FindObject("Card")!;
        Assert.Equal(["Bolt", "Vossik"], card.FindAllBelow<Label>().Select(label => label.Text));
        game.Release(Key.MouseLeft);
        game.Run(0.3);
        Assert.False(card.IsActive);
    }

    [Theory]
    [InlineData(1, "st")]
    [InlineData(2, "nd")]
    [InlineData(3, "rd")]
    [InlineData(4, "th")]
    [InlineData(12, "th")]
    [InlineData(21, "st")]
    [InlineData(111, "th")]
    [InlineData(122, "nd")]
    public void Places_are_read_as_people_say_them(int place, string suffix) => Assert.Equal(suffix, UILeaderboardEntry.SuffixOf(place));

    [Fact]
    public void A_time_never_shows_more_than_has_passed()
    {
        using var game = HeadlessGame.Open();
        Assert.Equal(("0:59.9", "1:15.50", "0:00.29"), (Kit.Time(59.96), Kit.ExactTime(75.5f), Kit.ExactTime(0.29f)));
    }
}
