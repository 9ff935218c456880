/*
 * Runs the manager of the daily races against a Day, whose service gives prepared answers or none.
 * A test sets up the Day, opens a game on it and calls Sync, then drives Manager directly and
 * compares its state, the balance or the list of what the service was asked. For a lost answer,
 * the reply is taken away, the game is closed and a second one opens on the same folder, so that
 * only the saved files and the Day carry over. The test about supercharging needs no service.
 */
using System.Text.Json.Nodes;
using static BobbleRally.DailyChallengeManager;
using Part = BobbleRally.UpgradeLibrary.UpgradePart;

namespace BobbleRally.Tests;

/// <summary>How the manager handles the service's answers, and missing ones.</summary>
public sealed class DailyChallengeTests
{
    /// <summary>
    /// Looked up at each use, as a test may open a second game after closing the first.
    /// </summary>
    private static DailyChallengeManager Manager => Game.DailyChallengeManager;

    [Fact]
    public void The_days_races_and_prizes_are_read_and_kept_until_they_change()
    {
        var day = new Day(races: 3,
            won: 1) { Prizes = [Day.Prize("SuperchargedToken", 1), Day.Prize("TruckCurrency", 333, "Vossik"), Day.Prize("Rubbish", 9),
                Day.Prize("Premium", 20)] };
        day.Tell();
        using var game = day.Open();
        // This triples the vehicle's prize: 333 becomes 999.
        Game.SetLibrary.GetTruck("Vossik")!.IsSupercharged = true;
        var (races, rewards) = Sync(game);
        // One race is won, so the first is completed and the second is the current one.
        Assert.Equal([(true, false), (false, true), (false, false)], races.Select(race => (race.m_isCompleted, race.m_isCurrentChallenge)));
        // The unknown Rubbish is dropped, and the token, though given first, comes last.
        Assert.Equal([(RewardType.TruckCurrency, 999), (RewardType.Premium, 20), (RewardType.SuperchargedToken, 1)],
            rewards.Select(reward => (reward.m_type, reward.m_quantity)));
        Assert.Equal((4, 6, 1),
            (Manager.GetUpgradeLevel("Vossik", Part.Engine), Manager.GetUpgradeLevel("Vossik", Part.Tilt), Manager.GetUpgradeLevel("Tank", Part.Engine)));

        // The service leaves out lists that the game already has.
        foreach (string list in (string[])["challenges", "rewards"]) day.Service.Answers[Day.Status].Remove(list);
        (races, rewards) = Sync(game);
        Assert.Equal("code", LastStatus(day)["cacheCode"]!.GetValue<string>());
        // The lists come from the cache now, and the quantity is still 999, not tripled a second
        // time.
        Assert.Equal((3, 3, 999), (races.Count, rewards.Count, rewards[0].m_quantity));

        // If the cached file is damaged, the game must ask for the lists again.
        using (var file = File.OpenWrite(GetStoragePath() + "Challenges")) file.SetLength(file.Length - 3);
        Sync(game);
        Assert.Null(LastStatus(day)["cacheCode"]);
    }

    [Fact]
    public void The_days_races_also_come_to_a_game_that_cannot_keep_them()
    {
        using var folder = new TestFolder();
        // The game can't write to this folder, so the lists must reach the callback without the
        // cache, and without an exception in the log.
        using var game = new Day().Open(folder.Blocked);
        Assert.Equal(2, Sync(game).Races.Count);
        Assert.DoesNotContain(game.Log, line => line.StartsWith("Exception", StringComparison.Ordinal));
    }

    /// <summary>The player has won or collects prizes, but the connection breaks and the game is closed.</summary>
    [Fact]
    public void What_the_service_has_not_heard_of_is_told_before_anything_else()
    {
        using var folder = new TestFolder();
        var day = new Day();
        using (var game = day.Open(folder.Path))
        {
            Sync(game);
            // Set by hand, in place of winning a race.
            Manager.NeedsProgressing = true;
            day.Service.IsSilent = true;
            bool? hasWorked = null;
            Manager.Progress(success => hasWorked = success, closeLoadingOnComplete: true);
            game.Run(8);
            // The callback reports the failure and the popup is gone, but NeedsProgressing stays,
            // so that the next game can tell the service.
            Assert.Equal((false, true, false), (hasWorked, Manager.NeedsProgressing, UILoadingPopup.IsShowing));
        }
        day.Service.IsSilent = false;
        day.Service.Asked.Clear();
        using var next = day.Open(folder.Path);
        Sync(next);
        Sync(next);
        // The open progress goes before the first status. The second sync asks only for the
        // status, as the win has been told by then.
        Assert.Equal([Day.Progress, Day.Status, Day.Status], day.Asked);
    }

    /// <summary>The service has taken a life, but its answer was lost. The player can still start the race for this life.</summary>
    [Theory]
    [InlineData(0, 1, 1)]       // the service has taken the life
    [InlineData(1, 1, 2)]       // the service never got the request
    public void A_life_is_spent_once_however_often_a_race_has_to_be_started(int livesThere, int livesHere, int starts)
    {
        using var folder = new TestFolder();
        var day = new Day(lives: 1);
        using (var game = day.Open(folder.Path))
        {
            Sync(game);
            day.Service.Answers.Remove(Day.Start);
            Manager.StartChallenge();
            game.Run(8);
            Assert.False(UILoadingPopup.IsShowing);
        }
        day.Lives = livesThere;
        day.Tell();
        day.Service.Answers[Day.Start] = new() { ["lifeCount"] = 0 };
        using var next = day.Open(folder.Path);
        Sync(next);
        // In both cases the player still has one life here, even when the service already counts
        // none.
        Assert.Equal(livesHere, Manager.LifeCount);
        Manager.StartChallenge();
        next.RunUntil(() => Game.ScreenManager.TopScreen is UIHudScreen { HasTransitionedIn: true });
        // The count covers both visits: 1 means that the race began without a second request, 2
        // that the request was sent again.
        Assert.Equal((0, starts), (Manager.LifeCount, day.Asked.Count(name => name == Day.Start)));
    }

    [Fact]
    public void A_life_earned_by_watching_waits_until_the_service_has_granted_it()
    {
        using var folder = new TestFolder();
        var day = new Day(lives: 1);
        day.Service.Answers.Remove(Day.AddLives);
        using (var game = day.Open(folder.Path))
        {
            Sync(game);
            Manager.LifesToSync = 5;
            Assert.Equal(1, Manager.LifesToSync);       // there is no room for more lives
        }
        using var next = day.Open(folder.Path);
        Assert.True(Manager.HasLivesToSync);
        // The waiting life comes first. As long as the service doesn't answer that request, the
        // sync reports no success and gives no lists.
        Assert.Null(TrySync(next));
        day.Tell();
        day.SendRival();
        Sync(next);
        Assert.False(Manager.HasLivesToSync);
    }

    /// <summary>The callback is always called, whether there are new lives or not.</summary>
    [Theory]
    [InlineData(2500, true, 2, 1500)]
    [InlineData(2500, false, 0, 2500)]
    [InlineData(300, true, 0, 300)]
    public void Lives_are_paid_for_when_they_are_there(int gems, bool accepts, int lives, int gemsThen)
    {
        var day = new Day(lives: 0);
        using var game = day.Open();
        Sync(game);
        day.Service.Answers.Remove(Day.Start);      // this test is only about the purchase
        Game.Currency.SetBalance(Currency.k_premium, gems);
        Assert.Equal(1000, Manager.NextLivesPurchaseCost);
        // Stays null if the callback never comes, and null equals neither result expected below.
        bool? hasLives = null;
        Manager.OnLivesAwarded += success => hasLives = success;
        Manager.RefillLives();
        game.Run(0.5);
        // Each cast does nothing if another popup is on top. With 2500 gems the player confirms
        // the purchase, and 2500 - 1000 leaves 1500. With 300, the popup about too few gems is
        // confirmed instead, and nothing is paid.
        if (accepts) (Game.ScreenManager.TopPopup as UIConfirmationPopup)?.OnConfirmButtonClicked();
        if (accepts) (Game.ScreenManager.TopPopup as UINotEnoughPopup)?.OnConfirmButtonClicked();
        else Game.ScreenManager.TopPopup!.OnBackButton();
        game.Run(1);
        Assert.Equal((lives > 0, lives, gemsThen), (hasLives, Manager.LifeCount, Currency.GetBalance(Currency.k_premium)));
    }

    /// <summary>The player buys lives, but gets no answer and closes the game.</summary>
    [Theory]
    [InlineData(1, 2, 1500)]        // the service has granted the lives
    [InlineData(0, 0, 2500)]        // the service never got the request
    public void Lives_whose_answer_got_lost_are_paid_for_at_the_next_visit_and_once(int purchasesThere, int livesThere, int gemsThen)
    {
        using var folder = new TestFolder();
        var day = new Day(lives: 0);
        using (var game = day.Open(folder.Path))
        {
            Sync(game);
            Game.Currency.SetBalance(Currency.k_premium, 2500);
            day.Service.Answers.Remove(Day.AddLives);
            bool? hasWorked = null;
            Manager.AddLives(2, purchased: true, success => hasWorked = success);
            game.Run(1);
            // Without an answer the gems stay for now. The next visit settles whether they are
            // owed.
            Assert.Equal((false, 2500), (hasWorked, Currency.GetBalance(Currency.k_premium)));
        }
        day.Lives = livesThere;
        day.Tell();
        // A count of 1 shows that the purchase reached the service, so the next sync takes the
        // 1000 gems. With 0, nothing was bought and nothing is owed.
        day.Service.Answers[Day.Status]["lifePurchaseCount"] = purchasesThere;
        using var next = day.Open(folder.Path);
        Sync(next);
        // Syncing twice shows that the price isn't taken again.
        Sync(next);
        Assert.Equal((livesThere, gemsThen), (Manager.LifeCount, Currency.GetBalance(Currency.k_premium)));
    }

    /// <summary>The rival's distance is 50 m. The player's distance counts at the end of the run, even if the vehicle rolls further.</summary>
    [Theory]
    [InlineData(50, false)]
    [InlineData(51, true)]
    public void Who_rolls_on_after_the_end_wins_nothing(int way, bool wins)
    {
        var day = new Day();
        using var game = day.Open();
        Sync(game);
        Manager.StartChallenge();
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIHudScreen { HasTransitionedIn: true });
        var level = Game.Level!;
        var truck = Game.Player.Truck!.TruckController!;
        level.StartRace();
        // Only whole metres count: 50.9 is 50 and doesn't beat the rival's 50, while 51.9 is 51
        // and does. The 5 metres added after the finish would turn the first case into a win if
        // they counted.
        truck.CourseDistance = way + 0.9f;
        level.FinishRace();
        truck.CourseDistance += 5;
        Assert.Equal(wins, Manager.HasPlayerWonLevel);
    }

    /// <summary>If the machine fails now, the next start still knows what the player has given.</summary>
    [Fact]
    public void The_service_hears_of_a_race_only_when_its_price_is_in_the_saved_game()
    {
        using var folder = new TestFolder();
        var day = new Day();
        using var game = day.Open(folder.Path);
        Sync(game);
        string saved = "";
        // The file is read at the very moment the service hears of the start. Reading it after the
        // run would also accept a save that came too late.
        day.Service.Heard += name => { if (name == Day.Start) saved = File.ReadAllText(folder.FileOf("user.dat")); };
        Manager.StartChallenge();
        game.RunUntil(() => saved != "");
        Assert.Contains("DCStarting=", saved, StringComparison.Ordinal);
    }

    [Fact]
    public void After_midnight_nobody_gives_a_life_for_a_race_of_yesterday()
    {
        var day = new Day();
        // The day ends in 30 seconds, which leaves time to start the race before the test runs on
        // until IsDayOver.
        day.Service.Answers["GetHomeScreenStatus"]["dailyChallenge"]!["expires"] = $"{DateTime.UtcNow.AddSeconds(30):yyyy-MM-dd'T'HH:mm:ss.fff'Z'}";
        using var game = day.Open();
        Sync(game);
        Manager.StartChallenge();
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIHudScreen { HasTransitionedIn: true });
        game.RunUntil(() => Manager.IsDayOver);
        List<string> answers = [];
        // Asking twice shows that a refusal leaves nothing behind that would keep the second
        // caller waiting for an answer.
        foreach (string caller in (string[])["first", "second"])
        {
            Manager.RestartLevel(hasBegun => answers.Add($"{caller}: {hasBegun}"));
            game.Run(1);
        }
        Assert.Equal(["first: False", "second: False"], answers);
        // The only request is the one from StartChallenge, so the refused restarts cost no life at
        // the service.
        Assert.Equal(1, day.Asked.Count(name => name == Day.Start));
    }

    /// <summary>All vehicles that the player can drive are supercharged already.</summary>
    [Fact]
    public void Enough_tokens_supercharge_no_vehicle_behind_a_lock()
    {
        using var game = HeadlessGame.Open();
        // A vehicle counts as locked if its set is. The rest are supercharged below, so that none
        // of them is left to win.
        var locked = Game.SetLibrary.Sets.Where(set => set.IsLocked).SelectMany(set => set.Trucks).ToList();
        var open = Game.SetLibrary.Trucks.Except(locked).ToList();
        open.ForEach(truck => truck.IsSupercharged = true);
        Game.SetLibrary.GetTruck("SandHopper")!.IsSupercharged = true;
        var before = locked.FindAll(truck => truck.IsSupercharged);
        Game.Currency.SetBalance("SuperchargedCoins", Manager.MaxSuperchargedTokens);
        (string Vehicle, int Coins)? prize = null;
        Manager.AwardSuperchargedPrize((vehicle, _, coins) => prize = (vehicle, coins));
        // With nothing left to supercharge, the prize is coins of an open vehicle, and they must
        // be in that vehicle's own balance.
        Assert.Contains(prize!.Value.Vehicle, open.Select(truck => truck.Name));
        Assert.Equal(prize.Value.Coins, Currency.GetBalance(prize.Value.Vehicle + Currency.k_normal));
        // The locked vehicles must be just as they were, including any that was supercharged
        // before.
        Assert.Equal(before, locked.FindAll(truck => truck.IsSupercharged));
    }

    /// <summary>
    /// Other requests may have no eventKey, and these are skipped. Throws if the status was never
    /// asked for.
    /// </summary>
    private static JsonObject LastStatus(Day day) => day.Service.Requests.Last(request => request["eventKey"]?.GetValue<string>() == Day.Status);

    /// <summary>
    /// For tests that need an answer: a failed sync throws here, not at some later check.
    /// </summary>
    private static (List<RaceInfo> Races, List<RewardInfo> Rewards) Sync(HeadlessGame game) =>
        TrySync(game) ?? throw new InvalidOperationException("There was no answer.");

    /// <summary>
    /// Runs one sync for a second of game time. The result stays null if the callback reports
    /// failure or hasn't come by then. The callback closes the loading popup in either case, so
    /// that it doesn't stay open for the steps that follow.
    /// </summary>
    private static (List<RaceInfo> Races, List<RewardInfo> Rewards)? TrySync(HeadlessGame game)
    {
        (List<RaceInfo>, List<RewardInfo>)? lists = null;
        Manager.SyncChallenges(reset: false, (success, races, rewards) =>
        {
            if (success) lists = (races, rewards);
            UILoadingPopup.Close();
        });
        game.Run(1);
        return lists;
    }
}
