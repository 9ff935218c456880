/*
 * Checks where the guide sends the player after a race: which screen, stage and vehicle it names,
 * and with what goal. Most of the tests don't drive: Finish writes a result into a stage, and Win,
 * Lose and Race report a run to the guide with Note and then ask it with Find. The guide remembers
 * the runs, so the number and order of these calls are part of each test. Others hold the
 * accelerator through a real race with FinishRace and read the goal from the results.
 */
using Engine;

namespace BobbleRally.Tests;

/// <summary>The yellow button must always lead to something useful.</summary>
public sealed class GuideTests
{
    /// <summary>
    /// Looked up at each use, so that it gives the stages of the game that is open now and not
    /// those of an earlier one.
    /// </summary>
    private static IReadOnlyList<StageInfo> Stages => Game.SetLibrary.Stages;

    [Fact]
    public void Who_lacks_a_star_for_the_next_world_is_led_to_the_easiest_one()
    {
        using var game = Races.Open();
        Races.SkipTutorials();
        Game.Player.IsFirstTimeUser = false;
        Game.SetLibrary.Sets[1].StarRequirement = 30;
        // These nine stages bring 24 stars after the two lines below, and the race adds 3 at most.
        // The 30 for the next world are out of reach, so the guide has to name a stage with stars
        // left.
        for (int i = 1; i < 10; i++) Finish(Stages[i], stars: 3);
        Finish(Stages[3], stars: 2);
        Finish(Stages[6], stars: 1);
        var results = FinishRace(game);
        // Stage 6 has one star and stage 3 has two. Both are equally close to their next ghost,
        // and the one with fewer stars is named.
        Assert.Equal($"{Stages[6].DisplayName}: 0.5 s faster for the next star", results.Card.m_goal.Text.Text);
        game.Click(results.m_continueButton.Owner);
        game.Run(2);
        game.Click(game.Find<UIMapScreen>().m_continueButton.Owner);
        game.Run(2);
        // The continue buttons of the results and of the map have to lead to the very stage that
        // the goal has named.
        Assert.Equal((nameof(UIHudScreen), Stages[6]), (Game.ScreenManager.TopScreenName, Game.Level?.StageInfo));
    }

    [Fact]
    public void At_home_waits_what_the_results_have_named()
    {
        using var game = Races.Open();
        Races.SkipTutorials();
        Game.Player.IsFirstTimeUser = false;
        Game.SetLibrary.Sets[1].StarRequirement = 30;
        for (int i = 1; i < 10; i++) Finish(Stages[i], stars: i == 6 ? 1 : 3);
        game.Click(FinishRace(game).m_homeButton.Owner);
        game.Run(2);
        // The stage named in the results is already loaded behind the home screen.
        Assert.Equal((nameof(UIHomeScreen), Stages[6]), (Game.ScreenManager.TopScreenName, Game.Level?.StageInfo));
    }

    // The player loses on the third stage. The first two are finished, but the second one lacks a star.
    [Theory]
    [InlineData(1, Game.k_hudScreenName, 2)]
    [InlineData(2, Game.k_hudScreenName, 2)]
    [InlineData(3, Game.k_vehicleSelectScreenName, 0)]
    public void Who_loses_again_and_again_is_led_to_a_sure_win(int losses, string screen, int stage)
    {
        using var game = OpenOnThirdStage();
        Game.Currency.SetBalance(Currency.k_premium, 4000);       // nobody who has just lost wants to hear of gems
        var way = Lose(Stages[2], losses);
        // After one or two losses the same stage is tried again. The third in a row leads to the
        // garage and to the first stage, which already has all its stars.
        Assert.Equal((screen, Stages[stage]), (way.Screen, way.Stage));
        // A vehicle is named only when the way leads to the garage. A plain retry leaves it open.
        Assert.Equal(losses == 3 ? Game.Player.Truck : null, way.Vehicle);
    }

    [Theory]
    [InlineData(0, Game.k_hudScreenName, 0)]
    [InlineData(500, Game.k_mapScreenName, 1)]
    public void Who_has_finished_nothing_yet_tries_again_until_gems_lead_on(int gems, string screen, int stage)
    {
        using var game = HeadlessGame.Open();
        // OpenOnThirdStage isn't used here, because it finishes two stages and this player must
        // have finished none.
        game.LetPlayerIn();
        Game.Currency.SetBalance(Currency.k_premium, gems);
        var way = Lose(Stages[0], times: 3);
        Assert.Equal((screen, Stages[stage]), (way.Screen, way.Stage));
    }

    /// <summary>
    /// After three losses on the third stage, a win elsewhere leads back to it. With 500 gems it
    /// leads to the fourth instead.
    /// </summary>
    [Theory]
    [InlineData(0, 2)]
    [InlineData(500, 3)]
    public void A_win_gives_courage_for_the_stage_that_was_too_hard_and_gems_lead_past_it(int gems, int next)
    {
        using var game = OpenOnThirdStage();
        Lose(Stages[2], times: 3);
        Game.Currency.SetBalance(Currency.k_premium, gems);
        Assert.Equal(Stages[next], Win(Stages[0]).Stage);
    }

    [Fact]
    public void A_vehicle_is_named_after_the_promised_part_and_one_that_went_better_after_crashes()
    {
        using var game = OpenOnThirdStage();
        var starter = Game.SetLibrary.Trucks[0];
        var second = Game.SetLibrary.Trucks[1];
        Game.Currency.SetBalance(Currency.k_premium, second.PurchaseCost);
        // The gems suffice, but the engine is still at level 1. Only after the first part has been
        // bought may the next vehicle be named.
        Assert.Null(Win(Stages[1]).Vehicle);
        starter.EngineUpgrade.SetLevel(2, doEvent: false);
        Assert.Equal(second, Win(Stages[1]).Vehicle);
        // The same win once more: an offer that has just been made isn't repeated right away.
        Assert.Null(Win(Stages[1]).Vehicle);
        second.Unlock(sendAnalytics: false);
        Way? way = null;
        for (int i = 0; i < 2; i++) way = Race(new RunResult(5, 5, HasFinished: false), Stages[2], second);
        // Two crashes in the second vehicle are enough for the guide to name the starter for the
        // same stage.
        Assert.Equal((starter, Stages[2]), (way!.Vehicle, way.Stage));
    }

    /// <summary>
    /// The stages below end with 3 + 2 + 7 = 12 stars. For 14, the new tenth stage can still bring
    /// enough, so it comes next. For 30, each of the ten stages must have all three, so the second
    /// one, with its two, comes first.
    /// </summary>
    [Theory]
    [InlineData(14, "Forest10")]
    [InlineData(30, "Forest2")]     // the stars for the next world would be missing in the end
    public void Stars_that_were_left_behind_are_won_between_new_stages(int needed, string next)
    {
        using var game = OpenOnThirdStage();
        Game.SetLibrary.Sets[1].StarRequirement = needed;
        Win(Stages[0]);
        Way? way = null;
        foreach (var stage in Stages.Skip(2).Take(7))
        {
            Finish(stage, stars: 1);
            // The guide is asked after each stage, as in a real game, but only the last answer
            // counts. By then, nine stages are finished.
            way = Race(new RunResult(stage.Data.Distance, stage.BestTime, HasFinished: true) with { IsFirstCompletion = true }, stage);
        }
        Assert.Equal(next, way!.Stage.Name);
    }

    /// <summary>The home screen would begin in the new world, but who looks into the garage wants to see the vehicle that was driven.</summary>
    [Fact]
    public void In_the_garage_waits_a_race_in_the_world_of_the_vehicle()
    {
        using var game = Races.Open();
        Races.SkipTutorials();
        Game.Player.IsFirstTimeUser = false;
        Game.SetLibrary.Sets[1].Trucks[0].Unlock(sendAnalytics: false);
        for (int i = 1; i < 10; i++) Finish(Stages[i], stars: i == 6 ? 1 : 3);
        var results = FinishRace(game);
        // Stage 10 is the first of the second world, which is open because its first vehicle has
        // been unlocked.
        Assert.Contains(Stages[10].DisplayName, results.Card.m_goal.Text.Text, StringComparison.Ordinal);
        game.Click(results.m_garageButton.Owner);
        game.Run(2);
        // The garage shows a vehicle of the first world, so the selected stage is the one there
        // that lacks two stars.
        Assert.Equal((nameof(UIVehicleScreen), Stages[6]), (Game.ScreenManager.TopScreenName, Game.SelectedStage));
    }

    [Theory]
    [InlineData(2, "Speed 3: you've got the gems!")]
    [InlineData(7, "Sand Hopper is ready for prestige!")]
    public void After_the_last_stage_the_keys_lead_to_what_gems_can_finish(int parts, string goal)
    {
        using var game = OpenOnThirdStage();
        // With every vehicle owned, no gems can be wanted for a new one. Only parts and prestige
        // are left.
        foreach (var set in Game.SetLibrary.Sets) set.Trucks.ForEach(truck => truck.Unlock(sendAnalytics: false));
        foreach (var stage in Stages.Skip(10)) Finish(stage, stars: 3);
        var vehicle = Game.SetLibrary.Sets[0].Trucks[^1];
        foreach (var stage in Stages.Take(10))
        {
            Finish(stage, stars: 2);
            // Finish has put the time within half a second of the last star. Five seconds more
            // take it out of reach, so that no stage competes with the garage.
            stage.BestTime += 5;        // the last star is far away, even in the best vehicle
            stage.BestVehicle = vehicle.Name;
        }
        foreach (var part in vehicle.UpgradeComponents) part.SetLevel(parts, doEvent: false);
        Game.Currency.SetBalance(Currency.k_premium, 5000);
        var way = Race(new RunResult(Stages[0].Data.Distance, Stages[0].BestTime, HasFinished: true), Stages[0], vehicle);
        Assert.Equal((Game.k_vehicleSelectScreenName, goal, vehicle), (way.Screen, way.Goal?.Text, way.Vehicle));
        // The garage opens with the vehicle that its set remembers, so it has to be the one that
        // the guide has named.
        Game.SetLibrary.Sets[0].LastSelectedTruckIndex = vehicle.Index;
        game.Run(1);
        // Has to be set before the switch: the focus in the garage is expected to wait on what the
        // goal has named.
        Guide.Here.LeadsToGarage = true;
        Game.ScreenManager.SwitchTo(way.Screen);
        game.Run(2);
        var garage = game.Find<UIVehicleScreen>();
        // With parts at level 2, that is the row of the engine. At level 7 nothing is left to buy,
        // and it is the button for prestige.
        Assert.Equal((parts == 2 ? garage.m_upgradeInfoUIs[0].Button : garage.PrestigeButton).Owner.Name, EventSystem.Current!.Selected?.Name);
    }

    /// <summary>The ghosts are equally far ahead on all ten stages, and the player has finished each of them with the same vehicle.</summary>
    [Theory]
    [InlineData(4, 1)]      // nothing is better than at the last finish: any stage but this one
    [InlineData(2, 6)]      // since the last finish there, the parts have got better
    public void The_star_that_is_recommended_is_one_for_which_the_player_has_become_faster(int levelsThen, int next)
    {
        using var game = OpenOnThirdStage();
        foreach (var set in Game.SetLibrary.Sets) set.Trucks[0].Unlock(sendAnalytics: false);
        foreach (var stage in Stages) Finish(stage, stars: 3);
        foreach (int i in (ReadOnlySpan<int>)[0, 1, 6])
        {
            Finish(Stages[i], stars: 2);
            // Replaces the time set by Finish, so that all three stages are 2 % behind their last
            // ghost. The levels are the sum of four parts: 16 as now, or 8 for stage 6 when its
            // last finish was made with level 2.
            Stages[i].BestTime = Stages[i].Data.Ghosts[2].Time * 1.02f;
            (Stages[i].LastVehicle, Stages[i].LastLevels) = (Truck.k_defaultTruckType, 4 * (i == 6 ? levelsThen : 4));
        }
        // Makes stage 6 slightly the worst choice by time alone. It can win only because the
        // vehicle has improved since.
        Stages[6].BestTime *= 1.001f;
        foreach (var part in Game.Player.Truck!.UpgradeComponents) part.SetLevel(4, doEvent: false);
        Assert.Equal(Stages[next], Win(Stages[0]).Stage);
    }

    /// <summary>The star was missed in the starter when it had no parts. Now it has many, and the next vehicle none.</summary>
    [Theory]
    [InlineData(4, "Vossik")]
    [InlineData(2, "Micro")]
    public void A_star_that_the_first_vehicle_can_win_now_is_for_that_one_and_the_next_new_stage_for_the_second(int parts, string vehicle)
    {
        using var game = OpenOnThirdStage();
        var set = Game.SetLibrary.Sets[0];
        foreach (var world in Game.SetLibrary.Sets) world.Trucks[0].Unlock(sendAnalytics: false);
        // Only the second stage lacks a star. Its last levels, 4, stand for four parts at level 1.
        foreach (var stage in Stages) Finish(stage, stars: stage == Stages[1] ? 2 : 3);
        (Stages[1].BestVehicle, Stages[1].LastVehicle, Stages[1].LastLevels) = ("Vossik", "Vossik", 4);
        foreach (var part in set.Trucks[0].UpgradeComponents) part.SetLevel(parts, doEvent: false);
        set.Trucks[1].Unlock(sendAnalytics: false);
        set.LastLoadedTruckIndex = 1;
        var run = new RunResult(Stages[0].Data.Distance, Stages[0].BestTime, HasFinished: true);
        var way = Race(run with { StarsWon = 1 }, Stages[0], set.Trucks[1]);
        // With parts at level 4, the starter is good enough for the star. With level 2 it isn't,
        // and the second vehicle is named, although it has no parts.
        Assert.Equal((Stages[1], vehicle), (way.Stage, way.Vehicle?.Name));

        // The player follows the advice, so the next race is driven in the vehicle that was named.
        set.LastLoadedTruckIndex = way.Vehicle!.Index;
        Stages[9].IsCompleted = false;
        way = Race(run with { StarsWon = 1 }, Stages[1], way.Vehicle);
        // The second vehicle is meant for the new stage. Who already drives it gets null, as there
        // is nothing to change.
        Assert.Equal((Stages[9], vehicle == "Vossik" ? "Micro" : null), (way.Stage, way.Vehicle?.Name));
    }

    /// <summary>The next star is within reach, but not sure.</summary>
    [Fact]
    public void After_the_last_stage_a_race_in_vain_is_followed_by_something_sure_and_a_star_by_the_next_one()
    {
        using var game = OpenOnThirdStage();
        foreach (var set in Game.SetLibrary.Sets) set.Trucks.ForEach(truck => truck.Unlock(sendAnalytics: false));
        foreach (var stage in Stages) Finish(stage, stars: 3);
        Finish(Stages[6], stars: 2);
        Stages[6].BestVehicle = Game.SetLibrary.Sets[0].Trucks[^1].Name;
        Game.Currency.SetBalance(Currency.k_premium, 5000);
        var run = new RunResult(Stages[0].Data.Distance, Stages[0].BestTime, HasFinished: true);
        // The answer isn't needed. The call uses up the mention of the gems, which would otherwise
        // come in the next answer.
        Race(run with { StarsWon = 1 }, Stages[0]);     // hears of its gems, which the game mentions only now and then
        var way = Race(run with { StarsWon = 1 }, Stages[0]);
        Assert.Equal((Game.k_mapScreenName, Stages[6]), (way.Screen, way.Stage));
        // The same run without a new star: now the guide prefers the garage, where 5000 gems
        // surely buy something, to the uncertain star.
        Assert.Equal(Game.k_vehicleSelectScreenName, Race(run, Stages[0]).Screen);
    }

    /// <summary>A new vehicle can't use the coins for the present one, but gets cheaper by what they buy.</summary>
    [Fact]
    public void What_a_chest_has_just_paid_for_is_bought_before_a_vehicle_for_gems_on_the_same_visit()
    {
        using var game = OpenOnThirdStage();
        var vehicle = Game.Player.Truck!;
        vehicle.EngineUpgrade.SetLevel(2, doEvent: false);
        Game.Currency.SetBalance(Currency.k_premium, 1500);
        var wanted = Win(Stages[0]);
        Assert.Equal("Micro: you've got the gems!", wanted.Goal?.Text);
        // Gives the player the coins of the chest after the way was found, so that way no longer
        // fits.
        Game.Player.StuntTracker.IssueReward();
        // Replaces the screen, vehicle and goal but keeps the stage that was already chosen.
        var way = Guide.Here.FindWayToPrize(wanted)!;
        Assert.Equal((Game.k_vehicleSelectScreenName, vehicle, wanted.Stage), (way.Screen, way.Vehicle, way.Stage));
        Assert.Equal("Vossik: Grip 2 waits in the garage!", way.Goal?.Text);
        game.Run(1);
        Guide.Here.LeadsToGarage = true;
        Game.ScreenManager.SwitchTo(way.Screen);
        game.Run(2);
        // The keys have to do the rest: each Enter confirms whatever has the focus, and 3 s let
        // popups and animations pass. The limit of 14 ends the loop if the focus gets lost.
        for (int i = 0; i < 14 && !wanted.Vehicle!.IsUnlocked; i++)
        {
            game.Tap(Key.Enter);
            game.Run(3);
        }
        // The three other parts must have reached level 2 as well, which shows that the coins were
        // spent before the vehicle was bought.
        Assert.Equal((true, 2, 2, 2), (wanted.Vehicle!.IsUnlocked, vehicle.TyresUpgrade.Level, vehicle.SuspensionUpgrade.Level, vehicle.TiltUpgrade.Level));
    }

    /// <summary>The coins are for the starter, which hardly anybody drives again: they take 500 gems off the price, and the keys lead to all of it.</summary>
    [Theory]
    [InlineData(300, 1500, false)]
    [InlineData(2100, 1500, true)]
    [InlineData(2100, 1000, true)]
    public void Coins_that_make_the_next_vehicle_cheaper_are_spent_before_it_is_bought(int coins, int gems, bool isCheaper)
    {
        using var game = OpenOnThirdStage();
        var (vehicle, wanted) = (Game.Player.Truck!, Game.SetLibrary.Trucks[1]);
        vehicle.EngineUpgrade.SetLevel(2, doEvent: false);
        Game.Currency.SetBalance(Currency.k_premium, gems);
        Game.Currency.SetBalance(vehicle.CurrencyName, coins);
        var way = Win(Stages[0]);
        // 300 coins change too little, and the vehicle is offered at its price of 1500 gems. With
        // 2100, the parts come first, even if the player has only 1000 gems.
        Assert.Equal((isCheaper ? vehicle : wanted, isCheaper ? "New parts make Micro cheaper!" : "Micro: you've got the gems!"), (way.Vehicle, way.Goal?.Text));
        game.Run(1);
        Game.SetLibrary.Sets[0].LastSelectedTruckIndex = way.Vehicle!.Index;
        Guide.Here.LeadsToGarage = true;
        Game.ScreenManager.SwitchTo(way.Screen);
        game.Run(2);
        for (int i = 0; i < 40 && !wanted.IsUnlocked; i++)
        {
            game.Tap(Key.Enter);
            game.Run(3);
        }
        // Parts bought on the way bring the price from 1500 down to 1000. With 1500 gems, 500 are
        // left; with 1000, none.
        Assert.Equal((true, gems - (isCheaper ? 1000 : 1500)), (wanted.IsUnlocked, Currency.GetBalance(Currency.k_premium)));
    }

    /// <summary>The player has the gems all the time, and keeps to the first vehicle, also after the game has been started again.</summary>
    [Theory]
    [InlineData("drives on", 10, "0 5 65")]
    [InlineData("goes home", 10, "0 1 2 62")]
    [InlineData("closes the window", 1, "0 1 2")]
    public void A_vehicle_that_nobody_wants_is_soon_not_named_again_for_sixty_races(string answer, int racesInDay, string expected)
    {
        using var folder = new TestFolder();
        var offers = new List<int>();
        for (int day = 0; day < 8; day++)
        {
            using var game = HeadlessGame.Open(setup: new WorldSetup { DataFolder = folder.Path });
            // The state of the player is set up again on each day, since the offers alone should
            // carry over from one start to the next.
            game.LetPlayerIn();
            Game.Player.IsFirstTimeUser = false;
            Finish(Stages[0], stars: 3);
            Finish(Stages[1], stars: 2);
            Game.Player.Truck!.EngineUpgrade.SetLevel(2, doEvent: false);
            Game.Currency.SetBalance(Currency.k_premium, 1500);
            for (int race = racesInDay * day; race < racesInDay * (day + 1); race++)
            {
                // Win only reports a result and drives no race, so the number of races so far is
                // written into the runs of a stage that is otherwise not used here.
                Stages[20].Runs = race;
                // Only a vehicle that isn't owned is an offer. A way that names the present one
                // doesn't count.
                if (Win(Stages[0]).Vehicle is { IsUnlocked: false }) offers.Add(race);
                if (answer == "goes home") Guide.Here.OnGoneHome();
            }
        }
        Assert.Equal(expected, string.Join(' ', offers));
    }

    /// <summary>A single level of the later ones is hardly noticed.</summary>
    [Fact]
    public void Gems_finish_a_part_up_to_its_next_look()
    {
        using var game = OpenOnThirdStage();
        foreach (var set in Game.SetLibrary.Sets) set.Trucks.ForEach(truck => truck.Unlock(sendAnalytics: false));
        foreach (var stage in Stages) Finish(stage, stars: 3);
        var vehicle = Game.Player.Truck!;
        foreach (var part in vehicle.UpgradeComponents) part.SetLevel(5, doEvent: false);
        Game.Currency.SetBalance(Currency.k_premium, 5000);
        // From level 5, the goal is 7 and not 6, the very next one.
        Assert.Equal("Speed 7: you've got the gems!", Win(Stages[0]).Goal?.Text);
        // The first purchase reaches level 6, and the engine must still be wanted. The second
        // reaches 7, and the guide has to let go of it.
        foreach (bool isWanted in (ReadOnlySpan<bool>)[true, false])
        {
            Assert.True(vehicle.EngineUpgrade.ProcessUpgrade(adWatched: false));
            Guide.Here.NotePurchase(vehicle.EngineUpgrade);
            Assert.Equal(isWanted, Guide.Here.PartToBuy == vehicle.EngineUpgrade);
        }
    }

    /// <summary>They cost thousands, change no look and are hardly felt.</summary>
    [Fact]
    public void Nobody_hears_of_gems_for_the_levels_that_only_supercharged_vehicles_have()
    {
        using var game = OpenOnThirdStage();
        foreach (var set in Game.SetLibrary.Sets) set.Trucks.ForEach(truck => truck.Unlock(sendAnalytics: false));
        foreach (var stage in Stages) Finish(stage, stars: 3);
        var vehicle = Game.Player.Truck!;
        vehicle.IsSupercharged = true;
        foreach (var part in vehicle.UpgradeComponents) part.SetLevel(7, doEvent: false);
        Game.Currency.SetBalance(Currency.k_premium, 50_000);
        // Other goals are allowed. The test fails only if the way is one for gems and also has a
        // goal to tell.
        Assert.Null(Win(Stages[0]) is { IsForGems: true } way ? way.Goal : null);
    }

    /// <summary>After two races there, the next record waits in another world, whose garage doesn't have this vehicle.</summary>
    [Fact]
    public void The_way_to_prestige_leads_to_the_garage_of_the_vehicle()
    {
        using var game = OpenOnThirdStage();
        foreach (var stage in Stages) Finish(stage, stars: 3);
        foreach (var truck in Game.SetLibrary.Trucks)
        {
            truck.Unlock(sendAnalytics: false);
            // With all parts of all vehicles finished and all stars won, prestige is the only
            // thing left to buy.
            foreach (var part in truck.UpgradeComponents) part.SetLevel(part.MaxLevel, doEvent: false);
        }
        Game.Currency.SetBalance(Currency.k_premium, 50_000);
        var canyon = Game.SetLibrary.Sets[1];
        var run = new RunResult(canyon.Stages[0].Data.Distance, canyon.Stages[0].BestTime, HasFinished: true);
        Way? way = null;
        for (int i = 0; i < 2; i++) way = Race(run, canyon.Stages[0], canyon.Trucks[1]);
        Assert.Equal((Game.k_vehicleSelectScreenName, canyon.Trucks[1]), (way!.Screen, way.Vehicle));
        // The stage has to be in the world of the vehicle, as its garage is the one where the
        // prestige is offered.
        Assert.Contains(way.Stage, canyon.Stages);
    }

    /// <summary>After a crash, better springs help. More speed would make it worse.</summary>
    [Theory]
    [InlineData(CauseOfDeath.Mascot, 1, 2, true)]
    [InlineData(CauseOfDeath.Mascot, 7, 2, false)]
    [InlineData(CauseOfDeath.NoFuel, 7, 2, true)]
    public void A_part_is_recommended_only_when_it_helps_against_the_accident(CauseOfDeath cause, int springs, int speed, bool helps)
    {
        using var game = OpenOnThirdStage();
        var truck = Game.Player.Truck!;
        // Engine and tyres come first; the last two parts share the level given for the springs.
        int[] levels = [speed, 1, springs, springs];
        for (int i = 0; i < levels.Length; i++) truck.UpgradeComponents[i].SetLevel(levels[i], doEvent: false);
        Game.Currency.SetBalance(truck.CurrencyName, 2000);
        var run = new RunResult(5, 5, HasFinished: false);
        // The guide is asked directly, because the helper Race would report the same cause for
        // every lost run.
        Guide.Here.Note(run, Stages[2], truck);
        var way = Guide.Here.Find(run, cause, Stages[2], truck);
        // A part is named only if the springs can still be raised. When the fuel has run out and
        // the springs are finished, the way still leads to parts, but none is singled out.
        Assert.Equal(helps && springs < 7 ? UpgradeLibrary.UpgradePart.Suspension : null, Guide.Here.PartToBuy?.UpgradePart);
        Assert.Equal(helps, way.IsForParts);
    }

    [Fact]
    public void The_first_part_that_the_garage_has_promised_comes_after_a_crash_too()
    {
        using var game = OpenOnThirdStage();
        Game.Currency.SetBalance(Game.Player.Truck!.CurrencyName, 200);
        Assert.True(Lose(Stages[2], times: 1).IsForParts);
        // The way is for parts, but the choice is left open, as the promise of the first part is
        // for whichever the player takes.
        Assert.Null(Guide.Here.PartToBuy);
    }

    [Fact]
    public void Who_has_finished_a_world_and_wins_no_more_stars_hears_that_gems_open_the_next_one()
    {
        using var game = OpenOnThirdStage();
        Game.SetLibrary.Sets[1].StarRequirement = 12;
        // Ten stages with one star each make 10, two fewer than the next world asks for. This also
        // takes back the stars given by OpenOnThirdStage.
        foreach (var stage in Game.SetLibrary.Sets[0].Stages) Finish(stage, stars: 1);
        Game.Currency.SetBalance(Currency.k_premium, Game.SetLibrary.Sets[1].Data.Cost);
        // The gems would open the world at once, but the guide first leaves a chance to win the
        // stars. It takes three races without a new one until it speaks of gems.
        Assert.NotEqual(Stages[10], Win(Stages[4]).Stage);
        Win(Stages[4]);
        var way = Win(Stages[5]);
        Assert.Equal((Game.k_mapScreenName, Stages[10]), (way.Screen, way.Stage));
    }

    [Theory]
    [InlineData(2, "Forest9")]
    [InlineData(3, "Forest1")]      // nothing is left but to be faster
    public void The_last_of_all_stages_is_celebrated_and_something_is_left_to_do(int stars, string next)
    {
        using var game = Races.Open();
        Races.SkipTutorials();
        Game.Player.IsFirstTimeUser = false;
        // Owning the first vehicle of each set opens the worlds, so that no stage counts as out of
        // reach.
        foreach (var set in Game.SetLibrary.Sets) set.Trucks[0].Unlock(sendAnalytics: false);
        // Leaves out the first stage, so that the race below finishes the last one that was
        // missing.
        foreach (var stage in Stages.Skip(1)) Finish(stage, stars: 3);
        Finish(Stages[8], stars);
        var results = FinishRace(game);
        Assert.Equal("ALL 60 STAGES!", results.m_causeOfDeathTexts[0].Text);
        Assert.Contains(stars == 3 ? "beat your" : Stages[8].DisplayName, results.Card.m_goal.Text.Text, StringComparison.Ordinal);
        // Asks the guide once more for the stage itself. With a star missing it is the ninth; with
        // all stars won it is the one just driven, to beat its record.
        Assert.Equal(next, Guide.Here.Find(new RunResult(60, 9, HasFinished: true), CauseOfDeath.None, Stages[0], Game.Player.Truck!).Stage.Name);
    }

    [Fact]
    public void The_longest_name_fits_into_each_line_in_every_language()
    {
        using var game = Races.Open();
        Races.SkipTutorials();
        var results = FinishRace(game);
        // Lines that don't fit are collected, so that a failure lists them all with their language
        // and card instead of stopping at the first.
        var cut = new List<string>();
        foreach (var language in Enum.GetValues<LanguageCode>())
        {
            Localisation.Here.Language = language;
            // The names are looked up after the language has been set, as another one may be the
            // longest in each language.
            string name = Stages.Select(stage => stage.DisplayName).MaxBy(name => name.Length)!;
            string vehicle = Game.SetLibrary.Trucks.Select(truck => truck.LocalisedName).MaxBy(name => name.Length)!;
            string[] lines =
            [
                BraskCore.LocaliseFormat("GOAL_SURE", name, vehicle),
                BraskCore.LocaliseFormat("GOAL_RECORD", name, Kit.ExactTime(123.45f)),
                .. ((string[])["GOAL_GEMS", "GOAL_CHEAPER", "GOAL_PRESTIGE", "GOAL_FAMILIAR", "GOAL_DAILY", "GOAL_DUEL"]).Select(
                    key => BraskCore.LocaliseFormat(key, name)),
                BraskCore.LocaliseFormat("GOAL_FINISH_AT", name, 1234),
                BraskCore.LocaliseFormat("GOAL_STAR_TIME_AT", name, 12.3f),
            ];
            foreach (string line in lines)
                foreach (var card in (ReadOnlySpan<GoalCard>)[results.Card.m_goal, results.Card.m_aim])
                {
                    card.Show(new NextGoal("star", line, 0));
                    // The text is laid out in a frame. Without it, IsCut would still speak of the
                    // line before.
                    game.World.Frame();
                    if (card.Text.IsCut) cut.Add($"{language}, {card.Owner.Name}: {line}");
                }
        }
        Assert.Empty(cut);
    }

    // The stage is still marked as locked, because the player has never opened the map.
    [Fact]
    public void Stars_count_wherever_the_player_comes_from()
    {
        using var game = Races.Open(world => Races.AddSecondSet(world, stars: 3));
        Stages[0].IsCompleted = true;
        Stages[0].NumStars = 0;
        BraskPlayerPrefs.SetInt("Forest1IsUnlocked", 0);
        FinishRace(game);
        Assert.Equal(3, Game.SetLibrary.PlayerStarCount);
        // The second set asks for 3 stars, which is just what this race has won on a stage that
        // started with none.
        Assert.NotNull(Game.SetLibrary.FindNewSet());
    }

    /// <summary>
    /// Leaves the first stage with all stars, the second with one missing and the third untouched.
    /// The player still has no gems, and each part is at its first level unless a test changes
    /// that.
    /// </summary>
    private static HeadlessGame OpenOnThirdStage()
    {
        var game = HeadlessGame.Open();
        game.LetPlayerIn();
        Game.Player.IsFirstTimeUser = false;
        Finish(Stages[0], stars: 3);
        Finish(Stages[1], stars: 2);
        return game;
    }

    private static Way Lose(StageInfo stage, int times)
    {
        // Each loss is reported on its own, because the guide counts them. At least one is needed,
        // or there would be no way to return.
        Way? way = null;
        for (int i = 0; i < times; i++) way = Race(new RunResult(5, 5, HasFinished: false), stage);
        return way!;
    }

    /// <summary>
    /// The time equals the best one, so the run is finished without a record.
    /// </summary>
    private static Way Win(StageInfo stage) => Race(new RunResult(stage.Data.Distance, stage.BestTime, HasFinished: true), stage);

    private static Way Race(RunResult run, StageInfo stage, Truck? truck = null)
    {
        // The run has to be noted before the guide is asked, so that the answer takes it into
        // account. Without a vehicle given, it is the one that the player drives.
        Guide.Here.Note(run, stage, truck ?? Game.Player.Truck!);
        return Guide.Here.Find(run, run.HasFinished ? CauseOfDeath.None : CauseOfDeath.Mascot, stage, truck ?? Game.Player.Truck!);
    }

    /// <summary>Finishes a stage with this number of stars. The next ghost is only half a second faster.</summary>
    private static void Finish(StageInfo stage, int stars)
    {
        stage.IsUnlocked = true;
        // Forgets the earlier result first, since tests finish a stage again with fewer stars and
        // the better one would otherwise stay.
        stage.NumStars = 0;
        stage.ClearPlayerLeaderboardEntry();
        stage.Runs = 1;
        stage.BestDistance = stage.Data.Distance;
        // Index 2 is the ghost for the third star, so the number of stars is also the index of the
        // next ghost. With two stars, the time is 0.45 s behind Ghosts[2]; with three, a second
        // ahead of it.
        stage.BestTime = stars == 3 ? stage.Data.Ghosts[2].Time - 1 : stage.Data.Ghosts[stars].Time + 0.45f;
        // The stars aren't set but follow from the time, by way of the leaderboard. The assertion
        // makes sure that the times above give the wanted number.
        stage.UpdatePlayerLeaderboardEntry();
        Assert.Equal(stars, stage.NumStars);
    }

    /// <summary>Finishes a race with all upgrades, so that there is nothing to buy.</summary>
    private static UIEndOfRunScreen FinishRace(HeadlessGame game)
    {
        foreach (var part in Game.Player.Truck!.UpgradeComponents) part.SetLevel(part.MaxLevel, doEvent: false);
        game.Hold(Key.Right);
        // The finish alone isn't enough: the screen passes through other states before its goal
        // and buttons can be read.
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIEndOfRunScreen { State: UIEndOfRunScreen.EndState.Results });
        game.Release(Key.Right);
        return (UIEndOfRunScreen)Game.ScreenManager.TopScreen!;
    }
}
