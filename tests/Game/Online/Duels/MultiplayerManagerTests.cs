/*
 * Drives rounds of duels in a headless game and checks who wins, what is paid and what reaches the
 * service. Most tests take a Rivalry, open a game on it, choose the duel, let Drive move the truck
 * and then look at the manager, the requests asked and the stored result. Game is static, so a
 * test reaches the state of the game it has just opened through it. Tests about lost connections
 * open a second game on the same folder, since the stored run has to outlive the first one.
 */
using System.Net;
using System.Numerics;
using Engine;
using ChallengeState = BobbleRally.MultiplayerManager.ChallengeState;

namespace BobbleRally.Tests;

/// <summary>Runs in duels must not get lost when the connection breaks or the game is closed.</summary>
public sealed class MultiplayerManagerTests
{
    /// <summary>
    /// Distance decides first, and time only when both have reached the end at 60. In the fifth row
    /// both stop at 30 and the player is much faster, yet doesn't win. Equal results don't win
    /// either, and neither does a round that the player has only created.
    /// </summary>
    [Theory]
    [InlineData("Respond", 61, 45.6f, 60, 45.7f, true)]         // both at the end: the faster one
    [InlineData("Respond", 60, 45.7f, 60, 45.7f, false)]
    [InlineData("Respond", 60, 99, 59, 10, true)]               // only the player is
    [InlineData("Respond", 30, 99, 29, 1, true)]
    [InlineData("Respond", 30, 1, 30, 99, false)]
    [InlineData("Create", 60, 1, 0, 0, false)]
    public void Who_gets_further_wins_and_then_who_is_faster(string state, int way, float time, int rivalsWay, float rivalsTime, bool wins)
    {
        using var game = new Rivalry().Open();
        var info = new MultiplayerManager.RaceInfo();
        info.UpdateState(state);
        info.m_opponentPerformance.m_distance = rivalsWay;
        info.m_opponentPerformance.m_time = rivalsTime;
        Game.MultiplayerManager.SetMultiplayerInfo(info);
        Assert.False(Game.MultiplayerManager.HasPlayerWonLevel(endResult: true));       // no race has started yet
        // The fractions must not count: 30.9 against 30 is still no lead in the fifth row, and
        // 45.701 against 45.7 is no faster time.
        Game.Player.Truck!.TruckController!.CourseDistance = way + 0.9f;
        Game.Level!.m_raceTime = time + 0.001f;
        // The result has to be fixed here. In the fifth row, 30.9 becomes 70.9 below, which would
        // lie past the end and turn the loss into a win.
        Game.Level!.FinishRace();
        Game.Player.Truck.TruckController.CourseDistance += 40;                         // after the end, the vehicle rolls on
        Assert.Equal(wins, Game.MultiplayerManager.HasPlayerWonLevel(endResult: true));
    }

    /// <summary>The player who has begun the round watches the rival's answer. The list of duels doesn't show the result before.</summary>
    [Theory]
    [InlineData(30, 45.7, true)]        // with an equal distance, the answer loses
    [InlineData(31, 45.7, false)]
    [InlineData(29, 45.7, true)]
    [InlineData(60, 45.7, false)]
    public void An_answer_has_to_be_better_than_the_run_that_it_answers(int rivalsWay, double rivalsTime, bool wins)
    {
        var rivalry = new Rivalry("Replay", rivalsWay, playersWay: 30);
        // Choose reads the duel itself and not the service's answer, so this change needs no Tell.
        rivalry.Duel["opponentPerformance"]!["timeTaken"] = rivalsTime;
        using var game = rivalry.Open();
        var manager = rivalry.Choose();
        Assert.Equal(wins, manager.HasPlayerWonLevel(endResult: true));
        // The record says 2 wins and 1 loss with this round included. Until the answer has been
        // watched, the round is taken out again: a win leaves 1 and 1, a loss leaves 2 and 0.
        Assert.Equal(wins ? (1, 1) : (2, 0), MultiplayerManager.Current!.KnownScore);      // with this round, it will be 2 and 1
    }

    /// <summary>The recorded run has won gems and done a flip. Otherwise, watching it again and again would pay for both.</summary>
    [Fact]
    public void Whoever_watches_a_round_earns_nothing_by_it()
    {
        // Prepare runs after Open has added its own stage, so this one with gems takes its place.
        var rivalry = new Rivalry("Replay")
        {
            Prepare = world => world.Resources.Add("stages/Forest1",
                new StageData("Forest1", Rivalry.Length, [new(8, 50), new(9, 75)]) { UnlockByDefault = true }),
        };
        using var game = rivalry.Open();
        var level = Game.Level!;
        var stunts = Game.Player.StuntTracker;
        Drive(game, seconds: 2.5);
        // Both bodies of the truck are put in the air and turned at a fixed speed, so the flip
        // doesn't depend on how the truck happens to drive.
        foreach (var shell in (Body[])[level.m_truckController!.RigidBodyNear, level.m_truckController.RigidBodyFar])
        {
            shell.Place(new Vector2(12, 20), 0);
            shell.Motion = BodyMotion.Kinematic;
            shell.AngularVelocity = 500;
        }
        game.Run(1);
        (int, float) Earned() => (Currency.GetBalance(Currency.k_premium), stunts.XP);
        var earned = Earned();
        // Makes sure that the run did earn something. Without this, the comparison at the end
        // would also hold for a run without gems and stunts.
        Assert.Equal((50, true), (earned.Item1, earned.Item2 >= 300));
        level.FinishRace();
        byte[] run = level.PlayerRaceRecorder.Data;
        rivalry.Choose();
        level.Reset();
        level.ApplyReplayToPlayer(run);
        // Watched twice, so that a reward paid on a repeated viewing shows up as well.
        for (int i = 0; i < 2; i++)
        {
            level.StartRace();
            game.Run(4);
            // The replay must really have moved the truck past both gems, at 8 and 9; a truck that
            // stands still would earn nothing anyway.
            Assert.True(level.PlayerPosition > 9);
            level.Reset();
        }
        Assert.Equal(earned, Earned());
    }

    /// <summary>The service keeps the best run of a round, so the game must show that one, too.</summary>
    [Fact]
    public void A_worse_try_doesnt_take_the_place_of_a_better_one()
    {
        // The player's way starts at 0, so the first distance told can come only from the first
        // drive and not from the duel's record.
        var rivalry = new Rivalry(rivalsWay: 55, playersWay: 0);
        using var game = rivalry.Open();
        var manager = rivalry.Choose();
        List<int> told = [];
        // The second try is shorter in time and so gets less far; the manager must go on telling
        // the first distance.
        foreach (double seconds in (double[])[2.5, 1.2])
        {
            Drive(game, seconds);
            Game.Level!.FinishRace();
            told.Add(manager.PlayerDistance);
        }
        Assert.InRange(told[0], 3, 54);
        Assert.Equal(told[0], told[1]);
    }

    /// <summary>The player wins the round, but the connection breaks and the game is closed.</summary>
    [Fact]
    public void A_run_is_kept_until_the_service_has_it_and_its_prize_is_paid_once()
    {
        using var folder = new TestFolder();
        // The rival has come only 2 far, which a drive of 2.5 seconds surpasses, so the round is
        // won and there is a prize.
        var rivalry = new Rivalry(rivalsWay: 2);
        int coins;
        using (var game = rivalry.Open(folder.Path))
        {
            rivalry.Choose();
            Drive(game, seconds: 2.5);
            coins = Currency.GetBalance("VossikCoins");
            // Without an answer the request fails, which stands for the broken connection.
            rivalry.Service.Answers.Remove(EventName.k_postChallengeResult);
            bool? isPosted = null;
            game.Find<MultiplayerManager>().Run(Game.MultiplayerManager.PostResultToServer(success => isPosted = success));
            // Called twice on purpose: the balance may rise by 300 only once, and it does so
            // although the result wasn't posted.
            Game.MultiplayerManager.AwardPrize();
            Game.MultiplayerManager.AwardPrize();
            game.Run(1);
            Assert.Equal((false, coins + 300), (isPosted, Currency.GetBalance("VossikCoins")));
        }
        // Tell brings back the answer removed above. Both games share the service, so the list of
        // requests is emptied to show only those of the second game.
        rivalry.Tell();
        rivalry.Service.Asked.Clear();
        using var next = rivalry.Open(folder.Path);
        var manager = rivalry.Choose();
        bool hasWorked = false;
        // Progressing must first send the run that the first game left in the folder and only then
        // close the round, as the order of the requests below shows.
        manager.Run(manager.OnProgressChallenge(success => hasWorked = success));
        next.Run(1);
        Assert.Equal([EventName.k_postChallengeResult, EventName.k_progressChallenge], rivalry.Asked);
        Assert.InRange(rivalry.LastAsked(EventName.k_postChallengeResult)["distanceCovered"]!.GetValue<int>(), 3, 59);
        // The state comes from the answer to the progress request, which Tell fills with Waiting
        // by default. The stored run is gone as soon as the service has it.
        Assert.Equal((true, ChallengeState.Waiting, false), (hasWorked, manager.State, ResultBackup.Exists(Rivalry.Id)));
    }

    [Fact]
    public void Without_a_place_for_files_a_run_still_gets_to_the_service()
    {
        using var folder = new TestFolder();
        var rivalry = new Rivalry();
        // Nothing can be stored under this path, so the run has to be posted without a backup, and
        // the failed storing mustn't appear in the log as an exception.
        using var game = rivalry.Open(folder.Blocked);
        var manager = rivalry.Choose();
        Drive(game, seconds: 2.5);
        bool isPosted = false;
        manager.Run(manager.PostResultToServer(success => isPosted = success));
        game.Run(1);
        Assert.Equal((true, false), (isPosted, MultiplayerManager.HasChallengeData(Rivalry.Id)));
        Assert.DoesNotContain(game.Log, line => line.StartsWith("Exception", StringComparison.Ordinal));
    }

    /// <summary>The rival couldn't race against it otherwise.</summary>
    [Theory]
    [InlineData(HttpStatusCode.OK, true)]
    [InlineData(HttpStatusCode.ServiceUnavailable, false)]
    public void A_run_is_done_with_when_its_recording_has_arrived_too(HttpStatusCode answer, bool isDone)
    {
        // The address and the handler are set before the player is let in. The handler answers the
        // upload without a network.
        var rivalry = new Rivalry
        {
            Prepare = world =>
            {
                world.Own<ServiceAccess>().WebAddress = "http://here/";
                world.Own<WebClient.Access>().Handler = new Web(answer);
            },
        };
        // An upload address in the answer adds a second step: the result goes to the service, the
        // recording to this address.
        rivalry.Service.Answers[EventName.k_postChallengeResult] = new() { ["uploadURL"] = "http://here/uploads/1" };
        using var folder = new TestFolder();
        using var game = rivalry.Open(folder.Path);
        var manager = rivalry.Choose();
        Drive(game, seconds: 2.5);
        bool? isPosted = null;
        manager.Ask(manager.PostResultToServer, success => isPosted = success);
        // The upload runs as a task beside the game's frames, so frames are run until the callback
        // comes instead of for a fixed time.
        Patience.Await(() => isPosted != null, game.World.Frame);
        // The post counts as successful in both rows. With ServiceUnavailable only the recording
        // is missing, and the stored run stays for another attempt.
        Assert.Equal((true, !isDone), (isPosted, ResultBackup.Exists(Rivalry.Id)));
    }

    /// <summary>A program that makes copies may hold the file. The round mustn't be closed without the run.</summary>
    [Fact]
    public void A_run_that_cannot_be_read_for_a_moment_is_sent_later()
    {
        using var folder = new TestFolder();
        var rivalry = new Rivalry();
        using var game = rivalry.Open(folder.Path);
        var manager = rivalry.Choose();
        Drive(game, seconds: 2.5);
        manager.BackupChallengeData();
        List<bool> answers = [];
        // Opening the file without sharing makes reading it fail until the block ends.
        using (File.Open(Directory.GetFiles(folder.FileOf("MultiplayerManager"))[0], FileMode.Open, FileAccess.Read, FileShare.None))
        {
            manager.Ask(manager.OnProgressChallenge, answers.Add);
            game.Run(1);
        }
        // Neither request may go out while the file is held, not even the progress request alone.
        // The same call works once the file is free, which gives the answers false and then true.
        Assert.Empty(rivalry.Asked);
        manager.Ask(manager.OnProgressChallenge, answers.Add);
        game.Run(1);
        Assert.Equal([false, true], answers);
        Assert.Equal([EventName.k_postChallengeResult, EventName.k_progressChallenge], rivalry.Asked);
    }

    /// <summary>The tries differ in the vehicle's level, and an older round was kept when the line was down.</summary>
    [Fact]
    public void Of_several_runs_that_wait_the_last_one_of_the_newest_round_is_sent()
    {
        using var folder = new TestFolder();
        var rivalry = new Rivalry();
        using var game = rivalry.Open(folder.Path);
        var manager = rivalry.Choose();
        Drive(game, seconds: 2.5);
        manager.BackupChallengeData();
        // A real recording is borrowed from a backup, which is then cleared so that only the three
        // runs written below are waiting.
        byte[] run = ResultBackup.Read(Rivalry.Id)!.Recording;
        ResultBackup.Clear(Rivalry.Id);
        var time = DateTime.UtcNow.AddHours(-1);
        // Round 2 is written last and has the highest level, yet must not be chosen, because the
        // round counts before the time of the file. Between the two runs of round 3 the later file
        // wins, the one with level 2.
        foreach (var (round, level) in new[] { (3, 1), (3, 2), (2, 4) })
        {
            ResultBackup.Write(Rivalry.Id, round, level, run);
            // The times are set by hand, one minute apart, because files written in quick
            // succession could get the same time. The assignment in the argument moves the time on
            // for the next file.
            File.SetLastWriteTimeUtc(
                Directory.GetFiles(folder.FileOf("MultiplayerManager"), $"{Rivalry.Id}.{round}.{level}.*")[0], time = time.AddMinutes(1));
        }
        manager.Ask(manager.CheckBackupData, _ => { });
        game.Run(0.5);
        var sent = rivalry.LastAsked(EventName.k_postChallengeResult);
        Assert.Equal((3, 2), (sent["round"]!.GetValue<int>(), sent["prestigeValue"]!.GetValue<int>()));
    }

    [Theory]
    [InlineData("Respond", true)]
    [InlineData("Replay", false)]       // it has been driven already
    public void Who_closes_the_window_in_a_race_has_come_as_far_as_he_has(string state, bool isKept)
    {
        using var folder = new TestFolder();
        // Disposing the game while a race is on stands for closing the window; the run has to be
        // stored at that moment.
        using (var game = new Rivalry().Open(folder.Path))
        {
            // This second Rivalry only supplies the duel to choose. The game stays joined to the
            // service of the first one.
            new Rivalry(state, rivalsWay: 55).Choose();
            Drive(game, seconds: 2.5);
            Game.Level!.IsInRace = true;
        }
        using var next = new Rivalry().Open(folder.Path);
        // Opening the folder again shows what was really stored. The pattern is also false if
        // there is no stored result at all.
        Assert.Equal(isKept, ResultBackup.Read(Rivalry.Id) is { Distance: > 1 });
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(0, true)]       // there is no other try, so this one counts
    public void Who_leaves_his_last_try_has_come_as_far_as_he_has(int retries, bool isKept)
    {
        var rivalry = new Rivalry();
        // Choose takes the number of retries from the duel, so it has to be set before that call.
        // With 1 left, quitting gives up only this try and nothing is stored.
        rivalry.Duel["retriesAvailable"] = retries;
        using var game = rivalry.Open();
        rivalry.Choose();
        Drive(game, seconds: 2.5);
        Game.RaceMode.Quit();
        Assert.Equal(isKept, ResultBackup.Read(Rivalry.Id) is { Distance: > 1 });
    }

    /// <summary>Invalid ids from the service must not create files, and a damaged result isn't sent.</summary>
    [Fact]
    public void Damaged_results_go_and_names_from_outside_lead_nowhere()
    {
        var rivalry = new Rivalry();
        using var game = rivalry.Open();
        // Each of these must be refused: no name, paths that lead out of or below the folder,
        // device names reserved on Windows, a control character and a name of 65 characters.
        foreach (string id in (string[])["", "../save", "a/b", "NUL", "com1", "x\n", new('a', 65)])
        {
            ResultBackup.Write(id, 1, 0, [1]);
            Assert.False(ResultBackup.Exists(id));
        }
        // Three bytes are no recording. The check must still succeed, remove the file and ask the
        // service nothing, or the damaged run would block the duel.
        ResultBackup.Write(Rivalry.Id, 1, 0, [1, 2, 3]);
        var manager = rivalry.Choose();
        bool isDone = false;
        manager.Run(manager.CheckBackupData(success => isDone = success));
        game.Run(0.5);
        Assert.Equal((true, false), (isDone, ResultBackup.Exists(Rivalry.Id)));
        Assert.Empty(rivalry.Asked);
    }

    /// <summary>
    /// The price follows the attempts made so far: the first 1000 are due after two, 2000 after
    /// three, and seven cost no more than 3000. The last row has a retry in hand, so its offer
    /// isn't checked, but the 1000 for it are still taken when the race begins.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 0, 0)]
    [InlineData(2, 0, 1000, 1000)]
    [InlineData(3, 0, 2000, 2000)]
    [InlineData(7, 0, 3000, 3000)]
    [InlineData(2, 1, 0, 1000)]         // this try was granted before, but not paid for
    public void Another_try_is_paid_for_when_it_begins(int attempts, int retries, int offered, int paid)
    {
        var rivalry = new Rivalry();
        using var game = rivalry.Open();
        rivalry.Duel["attempts"] = attempts;
        rivalry.Duel["retriesAvailable"] = retries;
        rivalry.Service.Answers[EventName.k_addRetries] = new() { ["newRetryCount"] = 1 };
        rivalry.Service.Answers[EventName.k_startRace] = new() { ["retriesAvailable"] = 0, ["attempts"] = attempts + 1 };
        var manager = rivalry.Choose();
        Game.Currency.SetBalance(Currency.k_premium, 5000);
        bool? answer = null;
        // The handler has to be attached before the restart, whose outcome is known only through
        // this event.
        manager.OnRestartComplete += success => answer = success;
        manager.RestartLevel();
        game.Run(0.5);
        // A confirmation is answered only if one is open, so the rows in which none appears pass
        // through here too.
        if (retries == 0) Assert.Equal(offered, manager.NextPVPPlayCost);
        (Game.ScreenManager.TopPopup as UIConfirmationPopup)?.OnConfirmButtonClicked();
        game.Run(1);
        Assert.Equal((true, 5000 - paid), (answer, Currency.GetBalance(Currency.k_premium)));
    }

    /// <summary>
    /// A duel without retries left in Respond still has to be progressed, while one in Replay first
    /// has to be watched. A created duel without an opponent's name has to be removed. An unknown
    /// state must lead to neither.
    /// </summary>
    [Theory]
    [InlineData("Waiting", 0, "Juno", false, false)]
    [InlineData("SomethingNew", 2, "Juno", false, false)]
    [InlineData("Respond", 0, "Juno", true, false)]
    [InlineData("Replay", 0, "Juno", false, false)]
    [InlineData("Create", 2, "", false, true)]
    public void Some_duels_owe_the_service_something_before_anybody_sees_them(string state, int retries, string opponent, bool progressing, bool removing)
    {
        var info = new MultiplayerManager.RaceInfo { m_retries = retries, m_name = opponent };
        info.UpdateState(state);
        Assert.Equal((progressing, removing), (info.NeedsProgressing && !info.IsWaiting, info.NeedsRemoving));
    }

    /// <summary>
    /// Answers every request at once with the given status and an empty body.
    /// </summary>
    private sealed class Web(HttpStatusCode answer) : HttpMessageHandler
    {
        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken) =>
            Task.FromResult(new HttpResponseMessage(answer) { Content = new ByteArrayContent([]) });
    }

    /// <summary>
    /// Starts from a reset level and holds the right input for the given game time. The race is
    /// left running with the input still pressed, so the caller decides whether it is finished,
    /// quit or cut off.
    /// </summary>
    private static void Drive(HeadlessGame game, double seconds)
    {
        Game.Level!.Reset();
        Game.Level!.StartRace();
        Game.Player.Truck!.TruckController!.RightInput = true;
        game.Run(seconds);
    }
}
