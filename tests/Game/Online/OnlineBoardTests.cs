/*
 * Refreshes a stage's board from a fake service and checks what becomes of the player's record,
 * the ghosts, the friends and the rival in the next race. Board and Row build the service's
 * answer, in which player 7 is the player. Each test sets the local best run and the answer first
 * and then calls Refresh, which also runs the game long enough for the callback. A local run
 * better than the service's is reported back with FinishRace.
 */
using System.Text.Json.Nodes;

namespace BobbleRally.Tests;

public sealed class OnlineBoardTests
{
    [Fact]
    public void Friends_and_ghosts_share_a_board_on_which_the_player_stands_with_the_better_of_both_results()
    {
        var service = new FakeService();
        using var game = HeadlessGame.Open(prepare: service.Join);
        game.Run(0.2);
        var stage = Game.SetLibrary.Stages[0];
        var ghosts = stage.Data.Ghosts;         // the weakest is first
        // The player's best stays below the weakest ghost, so all three ghosts stand above the
        // player and no star is earned.
        int best = ghosts[0].Distance - 10;
        // The local result is 30 worse than the service's, so the board has to take over the
        // service's. Ben, 20 behind the service's result, would stand above the player if the
        // local one were used.
        stage.BestDistance = best - 30;
        // Anna has the distance of the strongest ghost but is 5 faster, which puts her first. Carl
        // has driven nothing: he is missing on the board but still counts as one of three friends.
        service.Answers["GetLeaderboard"] = Board(Row("9", "Anna", 1, ghosts[2].Distance, ghosts[2].Time - 5), Row("7", "Me", 2, best, 40),
            Row("8", "Ben", 3, best - 20, 30), Row("6", "Carl", 4, 0, 0));
        bool? hasNews = null;
        Game.Manager<OnlineBoards>().Refresh(stage, news => hasNews = news);
        game.Run(0.3);
        Assert.True(hasNews);
        var board = stage.GetLeaderboard();
        var rows = Enumerable.Range(0, board.NumEntries).Select(board.GetEntry).ToList();
        Assert.Equal(["Anna", "Vossik", "Vossik", "Vossik", "Me", "Ben"], rows.Select(row => row.Name));
        Assert.Equal([1, 2, 3, 4, 5, 6], rows.Select(row => row.Rank));
        // The index counts from 0, so 4 is the fifth row, the one with rank 5.
        Assert.Equal((4, 0, best, 3), (board.PlayerIndex, board.NumStars, stage.BestDistance, Game.Player.NumFriends));
    }

    [Fact]
    public void A_run_that_the_service_missed_is_told_again_and_malformed_boards_change_nothing()
    {
        var service = new FakeService { Answers = { ["FinishRace"] = [] } };
        using var game = HeadlessGame.Open(prepare: service.Join);
        game.Run(0.2);
        var stage = Game.SetLibrary.Stages[0];
        stage.BestDistance = 500;
        stage.BestVehicle = "Vossik";
        Game.ReplayManager.UpdateLocalReplay(stage, true, 500, 42, RaceRecorder.CreateBlankRace("Vossik"));
        // The service knows only 400 while the local best is 500, so it has missed a run and must
        // be told again, with the time from the local replay.
        service.Answers["GetLeaderboard"] = Board(Row("7", "Me", 1, 400, 40));
        Refresh(game, stage);
        var told = service.Requests.Find(request => request["eventKey"]?.GetValue<string>() == "FinishRace")!;
        Assert.Equal((500, 42f, "Forest1"),
            (told["distanceCovered"]!.GetValue<int>(), told["timeTaken"]!.GetValue<float>(), told["track"]!.GetValue<string>()));

        // The answers below lack the data, have the wrong type in two places or hold no rows.
        // After each of them the board must keep the rows it had.
        int rows = stage.GetLeaderboard().NumEntries;
        foreach (var answer in (JsonObject[])[[], new() { ["leaderboardData"] = 7 },
            new() { ["leaderboardData"] = new JsonObject { ["entries"] = "none" } }, Board()])
        {
            service.Answers["GetLeaderboard"] = answer;
            Refresh(game, stage);
            Assert.Equal(rows, stage.GetLeaderboard().NumEntries);
        }
    }

    /// <summary>Until then nobody knows whether the best run is the player's own.</summary>
    [Fact]
    public void No_run_is_told_again_while_the_player_chooses_between_two_saved_games()
    {
        var service = new FakeService { Answers = { ["FinishRace"] = [], ["GetLeaderboard"] = Board(Row("7", "Me", 1, 400, 40)) } };
        using var game = HeadlessGame.Open(prepare: service.Join);
        game.Run(0.2);
        var stage = Game.SetLibrary.Stages[0];
        stage.BestDistance = 500;
        stage.BestVehicle = "Vossik";
        Game.ReplayManager.UpdateLocalReplay(stage, true, 500, 42, RaceRecorder.CreateBlankRace("Vossik"));
        // The local best of 500 is better than the service's 400, which would normally be
        // reported. The same refresh does so below, once the choice is made.
        BraskPlayerPrefs.MarkUnresolved();
        Refresh(game, stage);
        Assert.DoesNotContain("FinishRace", service.Asked);
        BraskPlayerPrefs.MarkResolved();
        Refresh(game, stage);
        Assert.Contains("FinishRace", service.Asked);
    }

    [Fact]
    public void Who_has_never_driven_a_stage_is_not_on_its_board()
    {
        var service = new FakeService { Answers = { ["GetLeaderboard"] = Board(Row("8", "Ben", 1, 550, 30)) } };
        using var game = HeadlessGame.Open(prepare: service.Join);
        game.Run(0.2);
        var stage = Game.SetLibrary.Stages[0];
        Refresh(game, stage);
        // Three ghosts and Ben make four rows; without a run of the player there is no entry for
        // them.
        Assert.Equal((4, null), (stage.GetLeaderboard().NumEntries, stage.GetLeaderboard().PlayerEntry?.Name));
    }

    [Fact]
    public void A_slower_run_on_the_longer_track_of_before_doesnt_take_the_place_of_the_record()
    {
        var service = new FakeService { Answers = { ["FinishRace"] = [] } };
        using var game = HeadlessGame.Open(prepare: service.Join);
        game.Run(0.2);
        var stage = Game.SetLibrary.Stages[0];
        stage.BestDistance = stage.Data.Distance;
        stage.BestTime = 30;
        // The service's run went 200 past the present end. It counts only as reaching the end, and
        // 45 is slower than 30, so distance and time must both stay.
        service.Answers["GetLeaderboard"] = Board(Row("7", "Me", 1, stage.Data.Distance + 200, 45));
        Refresh(game, stage);
        Assert.Equal((stage.Data.Distance, 30f), (stage.BestDistance, stage.BestTime));
    }

    /// <summary>Also if the player starts the next race without waiting.</summary>
    [Fact]
    public void A_friend_who_is_just_ahead_comes_along_in_the_next_race()
    {
        var service = new FakeService();
        using var game = HeadlessGame.Open(prepare: service.Join);
        game.Run(0.2);
        service.Answers["GetLeaderboard"] = Board(Row("8", "Ben", 1, 320, 20), Row("7", "Me", 2, 300, 20));
        // Names the user whose replay is on offer, here Ben's id.
        service.Answers["GetLeaderboard"]["leaderboardData"]!["replays"] = new JsonObject { ["social"] = "8" };
        byte[] ghost = RaceRecorder.CreateBlankRace("Vossik");
        // The recording has to carry the version of the stage's track to fit it.
        ghost[16] = (byte)Game.SetLibrary.Stages[0].Data.Version;
        service.Answers["GetReplay"] = new() { ["replay"] = new JsonObject { ["distanceCovered"] = 320, ["timeTaken"] = 20, ["displayName"] = "Ben",
            ["ghostData"] = Convert.ToBase64String(ghost) } };
        var stage = Game.SetLibrary.Stages[0];
        Game.LoadStage(stage, saveAsLastLoadedStage: false);
        game.RunUntil(() => Game.Level is { IsInitiated: true });
        var level = Game.Level!;
        // Ben's 320 is just ahead of this 300. It is set after the level has loaded, so the rival
        // can only come in through the refresh and the Reset that follows, as when the player
        // starts again at once.
        stage.BestDistance = 300;
        Refresh(game, stage);
        level.Reset();
        game.Run(0.2);
        Assert.Equal("Ben", level.OpponentReplayDesc?.DisplayName);
    }

    /// <summary>
    /// The answer is handled in the game's frames, so 0.3 seconds are run before the caller looks
    /// at the board.
    /// </summary>
    private static void Refresh(HeadlessGame game, StageInfo stage)
    {
        Game.Manager<OnlineBoards>().Refresh(stage, _ => { });
        game.Run(0.3);
    }

    /// <summary>
    /// The rows become children of the new array, so a row can't be used in a second board.
    /// </summary>
    internal static JsonObject Board(params JsonNode[] rows) =>
        new() { ["leaderboardData"] = new JsonObject { ["playerId"] = "7", ["entries"] = new JsonArray(rows), ["replays"] = new JsonObject() } };

    internal static JsonObject Row(string player, string name, int rank, int distance, float time) => new()
    {
        ["userId"] = player, ["userName"] = name, ["rank"] = rank, ["distanceCovered"] = distance, ["timeTaken"] = time, ["vehicleId"] = 1, ["avatarId"] = 999,
    };
}
