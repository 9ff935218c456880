namespace BobbleRally;

/// <summary>A run that is over, beside what the player had reached before it.</summary>
public sealed record RunResult(int Distance, float Time, bool HasFinished)
{
    /// <summary>The best distance before this run.</summary>
    public int BestDistance { get; private init; }
    public float BestTime { get; private init; }
    public int Stars { get; private init; }

    /// <summary>A run that only equals the best one is no record.</summary>
    public bool IsStageRecord { get; private init; }
    public bool IsVehicleRecord { get; private init; }

    /// <summary>Known only before the records are saved: afterwards the stage counts as completed.</summary>
    public bool IsFirstCompletion { get; init; }

    /// <summary>How many places it has brought the player up the stage's board.</summary>
    public int PlacesWon { get; private set; }

    /// <summary>One for each ghost that the run has left behind.</summary>
    public int StarsWon { get; internal set; }

    /// <summary>The best of the friends that the run has left behind; none without any.</summary>
    public string? OvertakenFriend { get; private set; }

    /// <summary>Coins for overtaking, beside those from the track. None when the vehicle needs no more.</summary>
    public int CoinsWon { get; private set; }

    /// <summary>Enters the run in the books: records, the stage's board, and the ghosts to race against.</summary>
    public static RunResult Enter(Level level, StageInfo stage, Truck truck)
    {
        if (stage.IsOpen && !stage.IsUnlocked) stage.IsUnlocked = true;         // the map does so by its stars, but there are other ways here
        var (distance, time) = level.Result;
        var run = new RunResult(distance, time, level.PlayerHasFinished);
        run = run with
        {
            BestDistance = stage.BestDistance,
            BestTime = distance > stage.BestDistance ? StageInfo.k_noBestTimeValue : stage.BestTime,
            Stars = stage.GetLeaderboard().NumStars,
            IsStageRecord = run.IsBetterThan(stage.BestDistance, stage.BestTime),
            IsVehicleRecord = run.IsBetterThan(stage.CurrentVehicleBestDistance, stage.CurrentVehicleBestTime),
            IsFirstCompletion = run.HasFinished && !stage.IsCompleted,
        };
        run.Save(level, stage, truck);
        return run;
    }

    private void Save(Level level, StageInfo stage, Truck truck)
    {
        if (IsStageRecord) SaveStageRecord(stage, truck);
        if (IsVehicleRecord)
        {
            if (HasFinished) stage.CurrentVehicleBestTime = Time;
            stage.CurrentVehicleBestDistance = Distance;
        }
        if (level.OpponentReplayDesc is { } ghost) ghost.WasBeaten = Beats(ghost);
        if (IsFirstCompletion) AchievementManager.LevelComplete();
        SaveBoard(stage);
        Reward(truck);
        var recorder = level.PlayerRaceRecorder;
        recorder.ForceFinish(addFinalSample: true);
        recorder.RaceDistance = Distance;
        recorder.RaceTime = Time;
        Game.ReplayManager.UpdateLocalReplay(stage, IsStageRecord, Distance, Time, recorder.Data);
        EventRouter.Global.RouteEvent(GameEventCode.Race_Saved, this);
    }

    // A best time over a shorter distance is from a finish when the track was shorter.
    private bool IsBetterThan(int distance, float time) => Distance > distance || HasFinished && Time < time;

    private bool Beats(ReplayDescription ghost) =>
        Distance > ghost.DistanceCovered || (HasFinished || Distance == ghost.DistanceCovered) && Time < ghost.TimeTaken;

    private void SaveStageRecord(StageInfo stage, Truck truck)
    {
        if (HasFinished)
        {
            stage.BestTime = Time;
            // In double precision and rounded: a time of 0.29 must not become 28 hundredths.
            BraskSocial.Get.ReportScore(stage.LeaderboardName, (long)Math.Round(Time * 100.0), BraskSocial.ESocialProvider.k_eAll);
        }
        stage.BestDistance = Distance;
        stage.BestVehicle = truck.Name;
        stage.BestVehiclePresitge = truck.SelectedPrestigeLevel;
    }

    private void SaveBoard(StageInfo stage)
    {
        var board = stage.GetLeaderboard();
        int before = board.PlayerIndex;
        stage.UpdatePlayerLeaderboardEntry();
        PlacesWon = Math.Max(0, (before < 0 ? board.NumEntries - 1 : before) - board.PlayerIndex);
        StarsWon = Math.Max(0, board.NumStars - Stars);
        OvertakenFriend = Enumerable.Range(board.PlayerIndex + 1, PlacesWon).Select(board.GetEntry).FirstOrDefault(static entry => !entry.IsBraskGhost)?.Name;
        for (int i = 0; i < StarsWon; i++) AchievementManager.BraskGhostBeaten();
        board.Save();
    }

    private void Reward(Truck truck)
    {
        if (truck.IsAtMaxCurrency) return;
        CoinsWon = Enumerable.Range(Stars, StarsWon).Sum(Game.OvertakeBraskReward) + (OvertakenFriend == null ? 0 : Game.OvertakeFriendReward);
        if (CoinsWon > 0) truck.AddCurrency(CoinsWon);
    }
}
