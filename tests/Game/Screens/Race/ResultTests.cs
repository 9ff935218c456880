/*
 * Checks what follows a race: the results screen, the board, stars, coins, records, popups and the
 * ways out. Most tests open a headless race on a 60 m track with ghosts at 20, 40 and 60 m, drive
 * or crash at a chosen distance, let frames pass, and compare what the screen shows with what the
 * stage, purse or player keeps. Others skip the driving and set distance, time or bests by hand
 * before they call the code that judges a run. Time moves on only through calls such as Run,
 * RunUntil and Frame, so a check right after a key press needs some of it first. Tutorials are
 * marked as seen wherever a popup would get in the way.
 */
using System.Globalization;
using Engine;

namespace BobbleRally.Tests;

public sealed class ResultTests
{
    /// <summary>
    /// A crash at 45 m has passed the ghosts at 20 and 40 m, hence two stars. Both ways of leaving
    /// must end with the same count in the stage and in the preferences, so the count may not wait
    /// for the animation.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]      // the stars count even if the player leaves before they have arrived
    public void Each_ghost_left_behind_is_a_star(bool leavesAtOnce)
    {
        using var game = Races.Open();
        Races.SkipTutorials();
        game.DriveAndDie(metres: 45);
        var screen = (UIEndOfRunScreen)Game.ScreenManager.TopScreen!;
        // Leaving makes sense as a test just while a star is in the air, so both cases wait for
        // that moment.
        game.RunUntil(() => World.Current.FindObject("Flying star") != null);
        if (leavesAtOnce)
        {
            game.Tap(Key.Q);
            game.Run(1);
            // Inactive objects are searched too, so a star that was merely hidden would fail here.
            Assert.Null(game.World.FindObject("Flying star", withInactive: true));
        }
        else
        {
            game.RunUntil(() => screen.State == UIEndOfRunScreen.EndState.Results);
            Assert.Equal("+1 +1", GainsOf(screen));
        }
        Assert.Equal((2, 2), (Game.Level!.StageInfo!.NumStars, BraskPlayerPrefs.GetInt("BraskGhostsBeaten", 0)));
    }

    /// <summary>Whether the player waits or presses something. While no chest is there, stunts are worth nothing, unless it was opened only now.</summary>
    [Theory]
    [InlineData(2450.5f, false, false, "+2,450")]
    [InlineData(2451.5f, false, true, "+2,452")]
    [InlineData(0, false, false, "+0")]
    [InlineData(0, true, true, "Locked")]
    [InlineData(860, true, false, "+860")]
    public void The_results_say_what_the_stunts_were_worth(float xp, bool isLocked, bool isHasty, string shown)
    {
        using var game = Races.Open();
        Races.SkipTutorials();
        var stunts = Game.Player.StuntTracker;
        // An XP of -1 stands for the state without a chest. With 0 XP from the level it reads
        // "Locked", but 860 are shown as "+860" all the same.
        if (isLocked) stunts.XP = -1;
        game.DriveAndDie(metres: 10);
        // The value is set after the crash, so that nothing earned while driving can change it.
        // The halves pin the rounding to the even neighbour: 2450.5 becomes 2,450 and 2451.5
        // becomes 2,452.
        stunts.LevelXP = xp;
        game.Run(isHasty ? 1 : 5);
        // The hasty player presses after one second, the patient one has waited five. Both must
        // arrive at the same state and text.
        if (isHasty) game.Tap(Key.MouseLeft);
        game.Run(2);
        var screen = (UIEndOfRunScreen)Game.ScreenManager.TopScreen!;
        Assert.Equal((UIEndOfRunScreen.EndState.Results, shown), (screen.State, screen.Card.m_xpCollectedLabel.Label.Text));
    }

    /// <summary>A press shows the end of all motion, but the first star is still explained.</summary>
    [Theory]
    [InlineData(false, "rewards, star, medal")]
    [InlineData(true, "star, medal")]
    public void After_a_first_finish_one_thing_is_said_at_a_time(bool isHasty, string expected)
    {
        using var game = Races.Open(static world => world.Preferences.SetInt("IsChild", 0));        // medals are for adults
        Races.SkipTutorials();
        // The pointer rests beside the buttons, so the later click ends the motion and does not
        // choose a way out.
        game.World.Input.FeedPointer(new(300, 300));
        game.Hold(Key.Right);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIEndOfRunScreen { HasTransitionedIn: true });
        game.Release(Key.Right);
        AchievementManager.RefuelWhenEmpty();       // any medal
        var screen = (UIEndOfRunScreen)Game.ScreenManager.TopScreen!;
        var said = new List<string>();
        // Every frame is sampled, as two notices might overlap for a moment only. What shows
        // together is joined with " + ", so "rewards + star" would end up in the list and break
        // the comparison.
        for (int frame = 0; frame < 450; frame++)
        {
            game.World.Frame();
            if (isHasty && frame == 40) game.Tap(Key.MouseLeft);
            // Below an alpha of 0.3 a notice counts as gone, which lets one fade out while the
            // next fades in. A reward without a Group has no alpha to read and counts as visible.
            string now = string.Join(" + ", new[]
            {
                game.World.FindObject("Reward") is { } reward && reward.Get<Group>() is not { Alpha: < 0.3f } ? "rewards" : "",
                screen.m_news.Owner.Require<Group>().Alpha > 0.3f ? "star" : "",
                game.World.Find<MedalNotice>()?.Owner.Children.Count > 0 ? "medal" : "",
            }.Where(static text => text != ""));
            // Gaps and repeats are left out, so the list holds the order of the notices and not
            // how long they stayed.
            if (now != "" && said.LastOrDefault() != now) said.Add(now);
        }
        Assert.Equal(expected, string.Join(", ", said));
    }

    /// <summary>With a touchpad, which sends parts of a notch, and with the stick.</summary>
    [Fact]
    public void The_board_comes_to_rest_where_no_row_is_cut_off()
    {
        using var game = Races.Open();
        var board = Game.Level!.StageInfo!.GetLeaderboard();
        // Eight more rows make the board long enough to scroll. They get ranks 5 to 12 and
        // distances from 19 down to 12 m, all behind the last ghost at 20 m, which leaves the
        // first four places to the player and the ghosts.
        for (int place = 0; place < 8; place++) board.AddEntry(new() { Rank = 5 + place, Name = "Ann", Distance = 19 - place });
        game.Finish();
        game.Run(2);
        var rows = game.Find<UILeaderboardScrollRect>();
        var area = rows.Owner.Require<Box>().AreaInWindow;
        // The pointer must be over the list for the wheel to reach it.
        game.World.Input.FeedPointer(area.Min + area.Size / 2);
        foreach (bool hasStick in (ReadOnlySpan<bool>)[false, true])
        {
            float before = rows.Content.AnchoredPosition.Y;
            if (hasStick) game.World.Input.FeedPad(PadAxis.RightY, 1);
            else game.World.Input.FeedScroll(-1.4f);
            // The stick is held for 0.2 s and then let go. The four seconds after that leave the
            // list time to settle, since it may stop between two rows at first.
            game.Run(0.2);
            game.World.Input.FeedPad(PadAxis.RightY, 0);
            game.Run(4);
            // Without this check a list that ignores the input would pass, because it already
            // rests on a whole row. The second pass starts from where the first one ended.
            Assert.NotEqual(before, rows.Content.AnchoredPosition.Y);
            Assert.Equal(rows.First * BoardRow.Pitch, rows.Content.AnchoredPosition.Y, 0.01f);
        }
    }

    [Fact]
    public void Whoever_is_overtaken_is_worth_coins_once()
    {
        using var game = Races.Open();
        Races.SkipTutorials();
        var board = Game.Level!.StageInfo!.GetLeaderboard();
        var rows = Enumerable.Range(0, board.NumEntries).Select(board.GetEntry).ToList();
        // The board is refilled in order of distance: 60, 40, Ann at 30, Ben at 25, then 20. The
        // entries are copied to a list first, as Clear would lose them.
        rows.Insert(2, new() { Rank = 3, Name = "Ann", Distance = 30 });
        rows.Insert(3, new() { Rank = 4, Name = "Ben", Distance = 25 });
        board.Clear();
        rows.ForEach(board.AddEntry);
        game.DriveAndDie(metres: 45);
        game.RunUntil(() => World.Current.FindObject("Reward") != null);
        Assert.Equal("Ann +50", game.World.FindObject("Reward")!.Require<Tag>().Text);
        // At 45 m the player passes two ghosts and both friends, yet the sum has one friend's
        // reward: Ann, the better of the two, is named and paid. The coins picked up are kept in a
        // variable because the count starts anew with the next race.
        int won = Game.OvertakeBraskReward(0) + Game.OvertakeBraskReward(1) + Game.OvertakeFriendReward, collected = Game.Level!.NormalCurrencyCollected;
        Assert.Equal(won + collected, Currency.GetBalance(Game.Player.Truck!.CurrencyName));

        game.Tap(Key.Q);
        game.Run(1);
        game.DriveAndDie(metres: 50);
        // The second run gets farther but passes nobody new, so the purse grows just by what lay
        // on the track.
        Assert.Equal(won + collected + Game.Level!.NormalCurrencyCollected, Currency.GetBalance(Game.Player.Truck!.CurrencyName));
        game.Run(3);
        Assert.Null(game.World.FindObject("Reward", withInactive: true));
    }

    /// <summary>The ghosts have come 20, 40 and 60 m far, the last one in 10 s. Each is worth coins of its own.</summary>
    [Fact]
    public void Only_a_better_run_is_a_record_and_pays_for_each_ghost_once()
    {
        using var game = Races.Open();
        var level = Game.Level!;
        // The rows build on each other, since bests and stars stay from one run to the next; their
        // order matters. Time decides nothing before the finish, so 25 m in 5 s is no record after
        // 25 m in 9 s. The last ghost needed 10 s: finishing in 12 s is a record without a star, 8
        // s earns the third one.
        foreach (var (distance, time, isRecord, stars) in new[]
            { (25, 9, true, 1), (25, 5, false, 0), (45, 9, true, 1), (60, 12, true, 0), (60, 12, false, 0), (60, 8, true, 1), (60, 9, false, 0) })
        {
            int before = level.StageInfo!.NumStars;
            level.Reset();
            level.StartRace();
            // Time and distance are set after Reset and StartRace, so that neither can overwrite
            // them.
            level.m_raceTime = time;
            // A finish is staged by dropping the truck at 70 m, beyond the end of the track, and
            // by one frame in which the level can take notice. Shorter runs just get their
            // distance written.
            if (distance == 60) Game.Player.Truck!.TruckController!.Drop(70);
            else Game.Player.Truck!.TruckController!.CourseDistance = distance;
            if (distance == 60) game.World.Frame();
            level.FinishRace();
            // The reward goes by the number of stars held before the run: the first star pays
            // OvertakeBraskReward(0), the third one OvertakeBraskReward(2).
            int coins = stars == 0 ? 0 : Game.OvertakeBraskReward(before);
            // Distance and time stand on both sides so that a failure tells which row it was.
            Assert.Equal((distance, time, isRecord, coins), (distance, time, level.Outcome!.IsStageRecord, level.Outcome.CoinsWon));
            Assert.Equal(distance == 60, level.StageInfo.IsCompletedInVehicle("Vossik"));
        }
    }

    [Fact]
    public void A_winner_climbs_past_the_ghosts_and_an_old_best_is_named_as_such()
    {
        using var game = Races.Open();
        Races.SkipTutorials();
        var screen = Finish(game);
        Assert.Equal("1 You, 2 Bolt, 3 Juno", BoardOf(screen));
        Assert.Equal("+1 +1 +1", GainsOf(screen));
        // One second is a best that the next run cannot reach. The second finish therefore leaves
        // the old time on the board, under its other name, and brings no new star.
        Game.Level!.StageInfo!.BestTime = 1;
        game.Click(game.World.FindObject("Again")!);
        game.Run(1);
        Finish(game);
        // The same screen object serves both races, so whatever it still showed from the first one
        // would turn up here.
        Assert.Equal(("1 Your best, 2 Bolt, 3 Juno", ""), (BoardOf(screen), GainsOf(screen)));
    }

    [Fact]
    public void A_climb_from_below_the_board_ends_under_who_was_faster()
    {
        using var game = Races.Open(world =>
        {
            var stage = world.Resources.Find<StageData>("stages/Forest1")!;
            // This runs after the usual stage has been added and replaces it. The ghosts at 20 and
            // 40 m stay, while the last one now finishes in one second, too fast for the player,
            // who must end up second with two stars.
            world.Resources.Add("stages/Forest1", stage with { Ghosts = [.. stage.Ghosts[..2], new("Vossik", 60, 1, CompletedStage: true)] });
        });
        Races.SkipTutorials();
        game.Hold(Key.Right);
        bool hasPassedBolt = false;
        game.RunUntil(() =>
        {
            if (Game.ScreenManager.TopScreen is not UIEndOfRunScreen screen) return false;
            // The condition is evaluated once per frame and also takes notes: if the player's row
            // stood on top at any moment of the climb, the flag stays set, even if the row sinks
            // back later.
            hasPassedBolt |= screen.State == UIEndOfRunScreen.EndState.Leaderboard && screen.m_leaderBoard.Seen.First().IsPlayer;
            return screen.State == UIEndOfRunScreen.EndState.Results;
        });
        var results = (UIEndOfRunScreen)Game.ScreenManager.TopScreen!;
        Assert.Equal(("1 Bolt, 2 You, 3 Juno", "+1 +1", false), (BoardOf(results), GainsOf(results), hasPassedBolt));
    }

    [Fact]
    public void An_accident_shows_this_run_beside_the_best_and_no_stars_of_old()
    {
        using var game = Races.Open();
        Races.SkipTutorials();
        game.DriveAndDie(metres: 45);
        game.Tap(Key.Q);
        game.Run(1);
        game.DriveAndDie(metres: 30);
        var screen = (UIEndOfRunScreen)Game.ScreenManager.TopScreen!;
        game.RunUntil(() => screen.State == UIEndOfRunScreen.EndState.Results);
        var stage = Game.Level!.StageInfo!;
        // A wreck can slide on a little, hence a range. Its upper end of 40 lies below the 45 m of
        // the first run, so the old best cannot pass for this run's score.
        Assert.InRange(int.Parse(screen.Card.m_scoreText.Text, CultureInfo.InvariantCulture), 30, 40);
        Assert.Equal($"Best: {Kit.Distance(stage.BestDistance)}", screen.Card.m_best.Text);
        Assert.Equal((2, false, false), (stage.NumStars, screen.Card.m_starsNew.Owner.IsActive, screen.Card.m_newRecord.Owner.IsActive));
    }

    [Fact]
    public void Who_still_taps_the_gas_sees_the_results()
    {
        using var game = Races.Open();
        Races.SkipTutorials();
        // This makes the gamepad the device in use, so that PadA counts as gas and later as a
        // button.
        game.Tap(Key.PadUp);
        game.DriveAndDie(metres: 45);
        var screen = Game.ScreenManager.TopScreen;
        // Ten taps, 0.2 s apart, cover about two seconds in which the screen must stay. After a
        // second without taps the same button leads on.
        for (int tap = 0; tap < 10; tap++)
        {
            game.Tap(Key.PadA);
            game.Run(0.2);
        }
        Assert.Same(screen, Game.ScreenManager.TopScreen);
        game.Run(1);
        game.Tap(Key.PadA);
        game.Run(2);
        Assert.NotSame(screen, Game.ScreenManager.TopScreen);
    }

    [Theory]
    [InlineData(Key.MouseLeft)]
    [InlineData(Key.Left)]
    [InlineData(Key.PadLeft)]
    public void A_press_beside_the_buttons_shows_the_end_of_all_motion(Key press)
    {
        using var game = Races.Open();
        Races.SkipTutorials();
        if (press == Key.PadLeft) game.Tap(Key.PadUp);      // the player uses the gamepad
        game.DriveAndDie(metres: 45);
        var screen = (UIEndOfRunScreen)Game.ScreenManager.TopScreen!;
        game.World.Input.FeedPointer(new(300, 300));
        game.Run(0.6);
        // Makes sure that the motion is still under way, as the press would have nothing to cut
        // short otherwise.
        Assert.NotEqual(UIEndOfRunScreen.EndState.Results, screen.State);
        game.Tap(press);
        game.World.Frame();
        // One frame after the press the final score must be there. This is the first run on the
        // stage, so its distance is also the best.
        Assert.Equal((UIEndOfRunScreen.EndState.Results, $"{Game.Level!.StageInfo!.BestDistance}"), (screen.State, screen.Card.m_scoreText.Text));
        Assert.Equal("+1 +1", GainsOf(screen));
        Assert.All((Component[])[screen.m_side, screen.m_ways, screen.Card.m_aim], part => Assert.Equal(1, part.Owner.Require<Group>().Alpha));
        game.Run(2);
        // The press is used up by ending the motion; two seconds later it must not have led away
        // from the screen.
        Assert.Same(screen, Game.ScreenManager.TopScreen);
    }

    [Theory]
    [InlineData("a press")]
    [InlineData("friends")]
    public void What_comes_while_the_row_climbs_leaves_the_board_as_it_will_stay(string news)
    {
        using var game = Races.Open();
        Races.SkipTutorials();
        game.World.Input.FeedPointer(new(300, 300));
        game.Hold(Key.Right);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIEndOfRunScreen { State: UIEndOfRunScreen.EndState.Leaderboard });
        game.Release(Key.Right);
        // A fifth of a second into the climb the row is still moving, and that is when the board
        // is filled again or the climb cut short.
        game.Run(0.2);
        var screen = (UIEndOfRunScreen)Game.ScreenManager.TopScreen!;
        if (news == "friends") screen.m_leaderBoard.PopulateButtons(Game.Level!.StageInfo!);
        else game.Tap(Key.MouseLeft);
        game.RunUntil(() => screen.State == UIEndOfRunScreen.EndState.Results);
        game.Run(1);
        Assert.Equal(("1 You, 2 Bolt, 3 Juno", "+1 +1 +1"), (BoardOf(screen), GainsOf(screen)));
        Assert.Null(game.World.FindObject("Flying star"));
    }

    // The order of the buttons, from the yellow one to the left.
    [Fact]
    public void Keys_go_from_the_best_next_thing_to_the_other_ways()
    {
        using var game = Races.Open();
        Races.SkipTutorials();
        Finish(game);
        var way = new List<string?>();
        // The name is noted before the key is tapped, so the first one is what the screen selects
        // by itself.
        for (int i = 0; i < 4; i++, game.Tap(Key.Left)) way.Add(EventSystem.Current!.Selected?.Name);
        Assert.Equal(["Continue", "Again", "Garage", "Home"], way);
    }

    [Theory]
    [InlineData(false, Key.Escape, false)]       // the very first crash is just funny
    [InlineData(true, Key.Escape, true)]
    [InlineData(true, Key.Q, false)]
    public void The_loss_of_the_mascot_is_explained_on_the_way_out_but_never_before_another_try(bool hasCrashed, Key way, bool isExplained)
    {
        // Tutorials are not skipped here, because the popup in question would then count as seen
        // and stay away.
        using var game = Races.Open();
        Game.Player.HasCrashed = hasCrashed;
        Game.SetLibrary.Stages[1].Runs = 6;
        game.DriveAndDie(metres: 5);
        game.Run(4);
        // Four seconds of results must pass without a popup. It may come once the player chooses a
        // way, and then the results stay open beneath it.
        Assert.False(Game.ScreenManager.IsPopupShowing);
        game.Tap(way);
        game.Run(1);
        Assert.Equal((isExplained, isExplained), (Game.ScreenManager.TopPopup is UITutorialPopup, Game.ScreenManager.TopScreen is UIEndOfRunScreen));
    }

    [Fact]
    public void Only_what_is_better_than_before_is_a_record()
    {
        using var game = Races.Open();
        var level = Game.Level!;
        var truck = Game.Player.Truck!;
        var stage = level.StageInfo!;
        var outcomes = new List<(bool Stage, bool Vehicle)>();
        // Each row sets the bests anew and does not depend on the row before. Equal is not better:
        // 30 against 30 is no record. 31 beats the vehicle's 30 but not the stage's 40, and 41
        // beats both.
        foreach (var (distance, bestOfStage, bestOfVehicle) in ((int, int, int)[])[(30, 0, 0), (30, 30, 30), (31, 40, 30), (41, 40, 31)])
        {
            stage.BestDistance = bestOfStage;
            stage.CurrentVehicleBestDistance = bestOfVehicle;
            truck.TruckController!.CourseDistance = distance;
            var run = RunResult.Enter(level, stage, truck);
            outcomes.Add((run.IsStageRecord, run.IsVehicleRecord));
            Assert.Equal((Math.Max(distance, bestOfStage), Math.Max(distance, bestOfVehicle)), (stage.BestDistance, stage.CurrentVehicleBestDistance));
            // None of these runs reaches the finish, so no best time may be entered.
            Assert.Equal(StageInfo.k_noBestTimeValue, stage.BestTime);
        }
        Assert.Equal([(true, true), (false, false), (false, true), (true, true)], outcomes);
    }

    [Fact]
    public void Who_has_learnt_nothing_on_the_track_reads_a_tutorial_and_then_the_way_is_taken_once()
    {
        using var game = Races.Open();
        // Marks one of the three popups as seen and leaves the others free to appear.
        UITutorialPopup.SetShown(2, 1);
        Game.SetLibrary.Stages[1].Runs = 5;
        game.DriveAndDie(metres: 5);
        game.Tap(Key.Q);
        game.Run(0.5);
        game.DriveAndDie(metres: 5);
        game.Run(0.5);
        var switches = new List<string>();
        // Subscribed after the second race has begun, so the reset for that race is not counted.
        EventRouter.Global.Subscribe(() => switches.Add("reset"), GameEventCode.Level_Reset);
        game.Tap(Key.Escape);       // back leads on, too
        // The second press falls on the popup that the first one has opened. It must neither close
        // it nor reset the level behind it.
        game.Tap(Key.Escape);
        game.Run(0.5);
        Assert.Equal((nameof(UITutorialPopup), 0), (Game.ScreenManager.TopPopupName, switches.Count));
        // More presses than needed: those left over must not take the way a second time, which the
        // single reset below proves.
        for (int i = 0; i < 5; i++) game.Tap(Key.Enter);
        game.Run(1);
        Assert.Equal(Game.ScreenBeforeRace, Game.ScreenManager.TopScreen!.Owner.Name);
        Assert.Equal((1, 2, 0), (switches.Count, Game.NumRacesThisSession, game.World.Time.Scale));     // nobody drives while the garage is open
    }

    [Fact]
    public void Who_races_again_after_a_finish_is_still_led_on_to_the_next_stage()
    {
        using var game = Races.Open();
        Races.SkipTutorials();
        game.Hold(Key.Right);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIEndOfRunScreen { HasTransitionedIn: true });
        game.Release(Key.Right);
        // What counts is that the stage has been completed once. The crash that follows must not
        // take the next stage away again.
        Assert.True(Game.Level!.StageInfo!.IsCompleted);
        game.Tap(Key.Q);
        game.Run(0.5);
        game.DriveAndDie(metres: 5);
        game.Run(0.5);
        game.Tap(Key.Escape);
        game.Run(2);
        game.Tap(Key.Escape);
        game.Run(1);
        Assert.Equal((nameof(UIHomeScreen), Game.SetLibrary.Stages[1]), (Game.ScreenManager.TopScreenName, Game.Level?.StageInfo));
    }

    [Fact]
    public void The_garage_leads_on_to_the_stage_that_has_just_opened()
    {
        using var game = Races.Open();
        Races.SkipTutorials();
        Finish(game);
        game.Click(game.Find<UIEndOfRunScreen>().m_garageButton.Owner);
        game.Run(1);
        // The garage was entered from the results of a finished stage, so choosing a vehicle
        // starts the second stage and not the first one again.
        game.Click(game.Find<UIVehicleScreen>().SelectButton.Owner);
        game.Run(2);
        Assert.Equal((nameof(UIHudScreen), Game.SetLibrary.Stages[1]), (Game.ScreenManager.TopScreenName, Game.Level?.StageInfo));
    }

    // As soon as there is a garage, coins for an upgrade can be nearer than the next ghost.
    [Theory]
    [InlineData(0, "5 m to pass Juno", false)]
    [InlineData(-1, "1 coin to", false)]
    [InlineData(5, "2 waits in the garage!", true)]
    public void The_nearest_goal_is_named(int coinsBesideThePrice, string words, bool isReached)
    {
        using var game = Races.Open(world => ScreenTemplates.AddScreen(world, Game.k_vehicleSelectScreenName, screen => screen.Add<UIParentScreen>()));
        var level = Game.Level!;
        var truck = Game.Player.Truck!;
        Game.Player.IsFirstTimeUser = false;
        // The nearest ghost ahead is Juno at 40 m, 5 m away.
        truck.TruckController!.CourseDistance = 35;
        var run = RunResult.Enter(level, level.StageInfo!, truck);
        int price = truck.UpgradeComponents.Min(part => part.CostForNextLevel.Quantity);
        // Zero stands for an empty purse, not for the exact price. Otherwise the purse holds the
        // price of the cheapest upgrade plus the offset: -1 leaves one coin missing, 5 is more
        // than enough and makes the goal reached.
        Game.Currency.SetBalance(truck.CurrencyName, coinsBesideThePrice == 0 ? 0 : price + coinsBesideThePrice);
        var goal = RunStory.FindGoal(run, level.StageInfo!, truck)!;
        Assert.Contains(words, goal.Text, StringComparison.Ordinal);
        Assert.Equal(isReached, goal.IsReached);
    }

    // All upgrades are bought. Two of the three ghosts have never finished, so only the last one is still ahead.
    [Theory]
    [InlineData(LanguageCode.EN, 11.25f, 9, "1.3 s faster for the next star")]
    [InlineData(LanguageCode.DE, 10, 9, "0,1 s schneller für den nächsten Stern")]
    [InlineData(LanguageCode.EN, 9, 9, "6 stars to the next world")]
    [InlineData(LanguageCode.DE, 9, 4, "Noch 1 Stern bis zur nächsten Welt")]
    public void Who_has_finished_everything_still_hears_what_comes_next(LanguageCode language, float time, int starsOfNextSet, string words)
    {
        using var game = Races.Open(world => Races.AddSecondSet(world, starsOfNextSet));
        Localisation.Here.Language = language;
        var stage = Game.Level!.StageInfo!;
        var truck = Game.Player.Truck!;
        Game.Player.IsFirstTimeUser = false;
        // With every part at its highest level no upgrade can be the goal, which leaves stars and
        // worlds.
        foreach (var part in truck.UpgradeComponents) part.SetLevel(part.MaxLevel, doEvent: false);
        stage.BestDistance = 60;
        stage.BestTime = time;
        // The bests were written by hand, so the player's row on the board has to be brought up to
        // date before the goal is sought.
        stage.UpdatePlayerLeaderboardEntry();
        // The last ghost took 10 s. From 11.25 s the gap is 1.25 s, told as 1.3 because 1.2 would
        // not be enough. A tie at 10 s still asks for 0.1 s. At 9 s all three stars are won, so a
        // world that needs 9 is 6 stars away, and one that needs 4 just 1.
        Assert.Equal(words, RunStory.FindGoal(new RunResult(60, time, HasFinished: true), stage, truck)?.Text);
    }

    // The coins fly to the top bar about a second after the results, even if the player has already gone on.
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
        // The four waits lie on both sides of the moment when the coins set off, so the garage
        // opens before, during and after it.
        game.Run(seconds);
        game.Click(game.World.FindObject("Garage")!);
        game.Run(3);
        Assert.IsType<UIVehicleScreen>(Game.ScreenManager.TopScreen);
        Assert.True(UITopBar.Instance!.BackButton.IsUsable);
    }

    [Fact]
    public void A_row_that_is_held_down_tells_who_it_is_and_in_what()
    {
        using var game = Races.Open();
        Races.SkipTutorials();
        Finish(game);
        var row = game.World.FindObject("Row")!.Require<Box>().AreaInWindow;
        // The middle of the row is used, as its edge might belong to a neighbour.
        game.World.Input.FeedPointer(row.Min + row.Size / 2);
        game.Hold(Key.MouseLeft);
        game.Run(0.3);
        var card = game.World.FindObject("Held row")!;
        string best = Kit.ExactTime(Game.Level!.StageInfo!.CurrentVehicleBestTime);
        Assert.Equal(["1st You", "Vossik", $"{best} in this vehicle"], card.FindAllBelow<Label>().Select(label => label.Text));
        game.Release(Key.MouseLeft);
        game.Run(0.3);
        Assert.False(card.IsActive);
    }

    /// <summary>
    /// The last digit decides, as in 21st and 122nd, unless the last two lie in the teens: 12 and
    /// 111 take "th".
    /// </summary>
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
        // Times are cut, not rounded: 59.96 would otherwise read as a full minute. But 0.29f is
        // stored slightly below 0.29, and a plain cut must not turn it into 0.28.
        Assert.Equal(("0:59.9", "1:15.50", "0:00.29"), (Kit.Time(59.96), Kit.ExactTime(75.5f), Kit.ExactTime(0.29f)));
    }

    /// <summary>
    /// Unlike the extension of the same name in Races, this one leaves the tutorials to the caller
    /// and hands back the screen.
    /// </summary>
    private static UIEndOfRunScreen Finish(HeadlessGame game)
    {
        game.Hold(Key.Right);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIEndOfRunScreen { State: UIEndOfRunScreen.EndState.Results });
        game.Release(Key.Right);
        return (UIEndOfRunScreen)Game.ScreenManager.TopScreen!;
    }

    /// <summary>
    /// Reads the labels of the new stars that are active, such as "+1 +1" for two. Without new
    /// stars the result is empty.
    /// </summary>
    private static string GainsOf(UIEndOfRunScreen screen) =>
        string.Join(' ', screen.Card.m_starsNew.Owner.FindAllBelow<Label>().Where(label => label.Owner.IsActive).Select(label => label.Text));

    /// <summary>
    /// Lists the rows in view and not the whole board, so the ghost at 20 m is missing after a
    /// finish although it has an entry.
    /// </summary>
    private static string BoardOf(UIEndOfRunScreen screen) =>
        string.Join(", ", screen.m_leaderBoard.Seen.Select(row => $"{row.RankTextInteger} {row.m_row.Name.Text}"));
}
