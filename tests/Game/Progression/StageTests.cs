using Engine;

namespace BobbleRally.Tests;

public sealed class StageTests
{
    [Fact]
    public void A_better_run_earns_stars_and_a_star_once_won_stays()
    {
        using var folder = new TestFolder();
        using (var game = HeadlessGame.Open(setup: new WorldSetup { DataFolder = folder.Path }))
        {
            var stage = Game.SetLibrary.Stages[0];
            Assert.Equal(0, Game.SetLibrary.PlayerStarCount);
            Run(stage, stage.Data.Ghosts[0].Distance + 1, StageInfo.k_noBestTimeValue);
            Assert.Equal((1, 1), (stage.NumStars, Game.SetLibrary.PlayerStarCount));
            Run(stage, stage.Data.Distance, stage.Data.Ghosts[2].Time - 1);
            Assert.True(stage.IsCompleted);
            Assert.Equal((3, 3), (stage.NumStars, Game.SetLibrary.PlayerStarCount));
        }
        using var next = HeadlessGame.Open(setup: new WorldSetup { DataFolder = folder.Path });
        var same = Game.SetLibrary.Stages[0];
        same.ClearPlayerLeaderboardEntry();
        Assert.Equal((0, 3), (same.BestDistance, same.NumStars));
    }

    [Fact]
    public void A_stage_that_was_finished_stays_so_when_its_track_gets_longer_and_its_next_finish_is_a_record()
    {
        using var game = Races.Open();
        var stage = Game.Level!.StageInfo!;
        stage.BestDistance = 50;
        stage.BestTime = 1;
        Assert.True(Game.SetLibrary.GetNextStage(stage).IsOpen);
        game.Hold(Key.Right);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIEndOfRunScreen { HasTransitionedIn: true });
        Assert.Equal((60, Game.Level!.RaceTime), (stage.BestDistance, stage.BestTime));
        Assert.NotNull(Game.ReplayManager.GetBestLocalReplay(stage.Name));
    }

    [Fact]
    public void A_checkpoint_pays_once_in_a_life()
    {
        using var game = HeadlessGame.Open();
        var stage = Game.SetLibrary.Stages[0];
        var checkpoints = stage.Data.Checkpoints;
        for (int run = 0; run < 2; run++)
            while (stage.GetNextCheckpointDistance() != int.MaxValue) stage.CheckpointPassed();
        stage.CheckpointPassed();
        Assert.Equal(checkpoints.Sum(checkpoint => checkpoint.Reward), Currency.GetBalance(Currency.k_premium));
    }

    [Fact]
    public void The_first_and_the_last_stage_are_their_own_neighbours()
    {
        using var game = HeadlessGame.Open();
        var library = Game.SetLibrary;
        var stages = Game.SetLibrary.Stages;
        Assert.Equal((stages[0], stages[0]), (library.GetPreviousStage(stages[0]), library.GetPreviousStage(stages[1])));
        Assert.Equal((stages[1], stages[^1]), (library.GetNextStage(stages[0]), library.GetNextStage(stages[^1])));
        Assert.Equal(stages.Count, stages[^1].LevelIndex);
    }

    [Theory]
    [InlineData(5, 99999, false, 3, 0)]
    [InlineData(100, 99999, false, 3, 0)]       // equal results don't overtake each other
    [InlineData(101, 99999, false, 2, 1)]
    [InlineData(900, 99999, false, 1, 2)]       // no distance is better than a finish
    [InlineData(300, 49, true, 0, 3)]
    public void A_result_stands_behind_all_that_it_does_not_beat(int distance, float time, bool isFinished, int place, int stars)
    {
        var board = new Leaderboard("Test");
        board.AddEntry(new() { Rank = 1, Distance = 300, TimeInSeconds = 50, IsFinished = true, BraskGhostIndex = 2 });
        board.AddEntry(new() { Rank = 2, Distance = 200, BraskGhostIndex = 1 });
        board.AddEntry(new() { Rank = 3, Distance = 100, BraskGhostIndex = 0 });
        var result = new Leaderboard.LeaderboardEntry
        {
            Distance = distance, TimeInSeconds = time, IsFinished = isFinished, IsPlayer = true,
        };
        Assert.Equal(place, board.UpdatePlayerEntry(result, shouldFlagOvertaken: true));
        Assert.Equal(stars, board.NumStars);
        Assert.Equal([1, 2, 3, 4], Enumerable.Range(0, 4).Select(i => board.GetEntry(i).Rank));
        Assert.All(Enumerable.Range(0, 4), i => Assert.Equal(i > place, board.GetEntry(i).WasOvertaken));

        var worse = new Leaderboard.LeaderboardEntry { Distance = 1, IsPlayer = true };
        Assert.Equal(place, board.UpdatePlayerEntry(worse, shouldFlagOvertaken: true));
        Assert.Same(result, board.PlayerEntry);
    }

    [Fact]
    public void A_damaged_leaderboard_is_made_anew()
    {
        using var folder = new TestFolder();
        using var game = HeadlessGame.Open(setup: new WorldSetup { DataFolder = folder.Path });
        var board = Game.SetLibrary.Stages[0].GetLeaderboard();
        board.Save();
        string file = folder.FileOf("Leaderboards/Forest1");
        Assert.True(new Leaderboard("Forest1").Load());
        File.WriteAllBytes(file, File.ReadAllBytes(file)[..20]);
        var damaged = new Leaderboard("Forest1");
        Assert.False(damaged.Load());
        Assert.Equal(0, damaged.NumEntries);
    }

    private static void Run(StageInfo stage, int distance, float time)
    {
        stage.BestDistance = distance;
        stage.BestTime = time;
        stage.UpdatePlayerLeaderboardEntry();
    }
}
