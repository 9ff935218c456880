/*
 * Moves the player between two fake services and checks that requests, debts of the daily races,
 * aliases, duel runs, boards and ghosts stay with the service they belong to. Open starts a game
 * at home on the shared data folder, and Go moves it to the friend's service or, with null, back.
 * Several tests first leave data in the form of an older game and start again, since such data is
 * taken over at the start. What a service has heard is read from its Asked and Requests lists.
 */
using Engine;

namespace BobbleRally.Tests;

/// <summary>
/// The player has a service at home and visits that of a friend, which claims to know the player by the same id. Neither gets or shows what belongs to
/// the other.
/// </summary>
public sealed class TwoServicesTests : IDisposable
{
    private const string k_friend = "Zuvo0000042", k_request = ".SocialDisconnectRequest";

    private static readonly Uri s_place = new("http://friend.example.org:14850/");

    private readonly TestFolder m_folder = new();
    private readonly FakeService m_home = Serve("home"), m_friends = Serve("friend.example.org");

    /// <summary>
    /// Looked up at every use, because each opened game brings its own manager.
    /// </summary>
    private static DailyChallengeManager Daily => Game.DailyChallengeManager;

    /// <summary>Both are for the service at home. An older game has kept the first one, without writing that down.</summary>
    [Fact]
    public void What_has_to_arrive_waits_until_the_player_is_back()
    {
        // The entry names a player but no service, so the game has to treat it as meant for home.
        File.WriteAllText(m_folder.FileOf("outbox.json"),
            """{"requests": [{"id": "older-1", "player": "7", "kind": ".SocialDisconnectRequest", "fields": {"systemId": "GC"}}]}""");
        // Home is down in the first session, so neither request can be delivered before the player
        // moves away.
        var home = new FakeService { IsUp = false, Answers = { ["WakeUp"] = m_home.Answers["WakeUp"], [k_request] = [] } };
        using (var game = Open(home))
        {
            BraskBackend.Get.DisconnectFromFacebook(null);
            Go(game, s_place);
        }
        Assert.DoesNotContain(k_request, m_friends.Asked);
        // A second home service, which is up and has an empty list of requests, so all that it
        // hears was kept in the outbox.
        home = new FakeService { Answers = { ["WakeUp"] = m_home.Answers["WakeUp"], [k_request] = [] } };
        using (var game = Open(home)) game.Run(1);
        // The older request goes first. Requests without a systemId give null and are dropped by
        // OfType.
        Assert.Equal(["GC", "FB"], home.Requests.Select(static request => (string?)request["systemId"]).OfType<string>());
        // What was delivered must also leave the file, or it would be sent again at the next
        // start.
        Assert.DoesNotContain("systemId", File.ReadAllText(m_folder.FileOf("outbox.json")));
    }

    /// <summary>Today's saved games don't say to which service something is owed. It is the one that the player uses.</summary>
    [Fact]
    public void What_the_races_of_the_day_owe_is_owed_to_one_service()
    {
        // Different numbers of lives show whose answer the game is using: 1 is from home, 2 from
        // the friend's.
        Day home = new(lives: 1), friends = new(lives: 2);
        foreach (var (name, answer) in home.Service.Answers) m_home.Answers[name] = answer;
        foreach (var (name, answer) in friends.Service.Answers) m_friends.Answers[name] = answer;
        using (Open(m_home))
        {
            // Written while a game is running and read by the next one at its start, hence the two
            // sessions.
            foreach (string debt in (string[])["DCCollecting", "DCSyncL"]) BraskPlayerPrefs.LocalPrefs.SetInt(debt, 1);
            BraskPlayerPrefs.LocalPrefs.Save(force: true);
        }
        using var game = Open(m_home);
        Assert.Equal((true, 1), (Daily.IsCollecting, Daily.LifesToSync));
        Go(game, s_place);
        Assert.Equal((false, 0), (Daily.IsCollecting, Daily.LifesToSync));
        Sync(game);
        Assert.Equal((true, 2), (Daily.HasChallengeData, Daily.LifeCount));
        // Only the status was asked for: the life owed to home was not offered to the friend's
        // service.
        Assert.Equal([Day.Status], m_friends.Asked.Where(static name => name.StartsWith("DC", StringComparison.Ordinal)));
        Go(game, null);
        // The friend's challenge must not linger at home until home has answered.
        Assert.False(Daily.IsKnown || Daily.HasChallengeData);
        Sync(game);
        // The owed life is handed in before the status is asked for, so the status already
        // includes it. The list covers the whole test, so home heard nothing of the day before
        // this point.
        Assert.Equal([Day.AddLives, Day.Status], m_home.Asked.Where(static name => name.StartsWith("DC", StringComparison.Ordinal)));
        // The life is settled, but the prize is still to be collected, as a sync alone doesn't do
        // that.
        Assert.Equal((true, 0), (Daily.IsCollecting, Daily.LifesToSync));
    }

    [Fact]
    public void No_service_hears_what_the_player_calls_his_friends()
    {
        using (Open(m_home))
        {
            BraskPlayerPrefs.LocalPrefs.SetString("Zuvo0000001Alias", "Anna");        // by an older game
            BraskPlayerPrefs.LocalPrefs.Save(force: true);
        }
        using var game = Open(m_home);
        game.LetPlayerIn();
        game.Run(1);
        Go(game, s_place);
        Game.Player.SetFriendAlias(k_friend, "Ben");
        BraskPlayerPrefs.CloudSync();
        game.Run(2);
        Assert.Equal(("Anna", "Ben"), (Game.Player.GetFriendAlias("Zuvo0000001"), Game.Player.GetFriendAlias(k_friend)));
        Go(game, null);
        BraskPlayerPrefs.CloudSync();
        game.Run(2);
        // A friend without an alias is shown by his id, so the id here means that Ben is unknown
        // at home.
        Assert.Equal(("Anna", k_friend), (Game.Player.GetFriendAlias("Zuvo0000001"), Game.Player.GetFriendAlias(k_friend)));
        foreach (var service in (FakeService[])[m_home, m_friends])
        {
            // Without a saved profile at both services, the search below would find nothing and
            // prove nothing.
            Assert.Contains("SetUserProfile", service.Asked);
            Assert.DoesNotContain(service.Requests, static request => request.ToJsonString() is var text
                && (text.Contains("Anna", StringComparison.Ordinal) || text.Contains("Ben", StringComparison.Ordinal)));
        }
    }

    /// <summary>Whoever has raced against the player knows the duel's id, and may have a service, too.</summary>
    [Fact]
    public void A_run_in_a_duel_goes_to_the_service_of_that_duel()
    {
        using var game = Open(m_home);
        byte[] run = RaceRecorder.CreateBlankRace("Vossik");
        ResultBackup.Write(Rivalry.Id, 3, 1, run);
        Go(game, s_place);
        // Same duel id, other service: the run kept at home must not show up here, and clearing it
        // here must not touch it.
        Assert.Null(ResultBackup.Read(Rivalry.Id));
        ResultBackup.Clear(Rivalry.Id);
        Go(game, null);
        // A missing backup becomes (0, 0), which differs from the expected round 3 and prestige 1.
        Assert.Equal((3, 1), ResultBackup.Read(Rivalry.Id) is { } kept ? (kept.Round, kept.Prestige) : default);
        // An older file has no service in its name, only the id, the round and one more number; at
        // home it must still be found.
        File.WriteAllBytes(m_folder.FileOf("MultiplayerManager/older.2.1.dat"), run);
        Assert.Equal(2, ResultBackup.Read("older")?.Round);
    }

    [Fact]
    public void Friends_stand_on_boards_and_drive_along_only_where_they_are()
    {
        using var game = Open(m_home);
        Go(game, s_place);
        var stage = Game.SetLibrary.Stages[0];
        stage.GetLeaderboard().AddEntry(new() { Name = "Ben", Distance = 1 });
        // Saved, so that the friend could come back from the stored board as well as from memory.
        stage.GetLeaderboard().Save();
        var ghost = new ReplayDescription(320, 20, "Ben", ReplayManager.ReplayType.Social, stage.Data.Version, RaceRecorder.CreateBlankRace("Vossik"));
        Game.ReplayManager.SetTrackReplay(stage.Name, ghost, Truck.PlayerType.Opponent);
        Go(game, null);
        Assert.Null(stage.GetLeaderboard().FindRival("Ben"));
        // Loads the ghosts anew, so the check covers what is stored for the track and not just
        // what was in memory.
        Game.ReplayManager.LoadReplays(stage.Name);
        Assert.Null(Game.ReplayManager.GetTrackReplaysForTrack(stage.Name).GetReplayDescription(ReplayManager.ReplayType.Social));
    }

    public void Dispose() => m_folder.Dispose();

    private static FakeService Serve(string address) => new()
    {
        Address = address,
        Answers =
        {
            ["WakeUp"] = new() { ["validClientVersion"] = true, ["friendCode"] = "ABCD2345" },
            ["GetUserProfile"] = new() { ["userProfile"] = null },
            ["SetUserProfile"] = new() { ["result"] = "success" },
        },
    };

    private HeadlessGame Open(FakeService home)
    {
        var game = HeadlessGame.Open(setup: new WorldSetup { DataFolder = m_folder.Path }, prepare: world =>
        {
            var access = world.Own<ServiceAccess>();
            access.Connect = place => place == null ? home : m_friends;
            // Starts at home even if the last session ended on a visit.
            access.Choose(null);
        });
        game.Run(0.5);
        return game;
    }

    private static void Go(HeadlessGame game, Uri? place)
    {
        bool? hasArrived = null;
        Game.ServiceMove.Go(place, arrived => hasArrived = arrived);
        game.RunUntil(() => hasArrived != null);
        Assert.True(hasArrived);
    }

    private static void Sync(HeadlessGame game)
    {
        // Null means that no answer has come yet; a failed sync ends the wait as well and is
        // caught by the assertion.
        bool? hasWorked = null;
        Daily.SyncChallenges(reset: false, (success, _, _) => hasWorked = success);
        game.RunUntil(() => hasWorked != null);
        Assert.True(hasWorked);
    }
}
