namespace BobbleRally;

public sealed partial class AnalyticsCollector
{
    private long m_trackStartFrameCount;
    private DateTimeOffset m_trackStartTime;
    private double m_frameRateFirst5Seconds;

    /// <summary>How the last race has ended. It is told together with how friends stand, or without them when the player goes on before.</summary>
    private CauseOfDeath? m_untoldRace;

    public double SecondsSinceLevelStart => (Time.UtcNow - m_trackStartTime).TotalSeconds;

    private double FrameRateAverage => (Time.Frame - m_trackStartFrameCount) / SecondsSinceLevelStart;

    /// <summary>Counts the race. There is no event for it.</summary>
    public void TrackStarted()
    {
        m_trackStartFrameCount = Time.Frame;
        m_trackStartTime = Time.UtcNow;
        m_frameRateFirst5Seconds = 0;
        Usage.CountRaceStart();
    }

    public void TrackFiveSeconds() => m_frameRateFirst5Seconds = FrameRateAverage;

    public void RaceFinished(CauseOfDeath causeOfDeath, bool gotLeaderboard, int numFriends, bool isTopFriend)
    {
        int before = RunsComplete;
        var race = DescribeRace(causeOfDeath, gotLeaderboard, numFriends, isTopFriend);
        if (before == 0) Log("Flow.LevelFinished", race);
        if (before == 1) Log("Flow.LevelFinished2", race);
        Log("Race.Finished", race);
    }

    public void NewTimeRecord(float time) => Log("NewRecord", ("TimeRecord", $"{time:F0}"), ("DistanceRecord", "None"));
    public void NewDistanceRecord(float distance) => Log("NewRecord", ("TimeRecord", "None"), ("DistanceRecord", $"{distance:F0}"));

    public void TrackComplete(string trackName) => Log($"Track.{trackName}.Complete");

    /// <summary>Three stages are milestones.</summary>
    public void TrackFirstCompletion(string name)
    {
        if (name == "Level1c") Log("Engage10BeatLevel1");
        if (name == "Level3") Log("Engage30BeatLevel3");
        if (name == "Level4") Log("Engage60BeatLevel4");
    }

    public void StuntChestFilled() => Log(Game.Player.StuntChestNumber == 0 ? "Flow.StuntChestFilled" : "StuntChest.Filled");

    public void StuntChestReset(bool timedUnlock, int premiumSpent) =>
        Log("StuntChest.Reset", ("Earned", timedUnlock ? "Time" : "Premium"), ("PremiumSpent", premiumSpent));

    public void StuntChestClaimed(StuntTracker.StuntReward reward, string prizeVehicle) => LogClaim("StuntChest.Claimed", reward, prizeVehicle);
    public void FtueStuntChestClaimed(StuntTracker.StuntReward reward, string prizeVehicle) => LogClaim("Flow.StuntChestClaimed", reward, prizeVehicle);

    private void LogClaim(string name, StuntTracker.StuntReward reward, string prizeVehicle) => Log(name,
        ("StuntChestNumber", Game.Player.StuntChestNumber), ("TotalRaces", RunsComplete), ("VehicleUsed", Game.Player.SelectedTruck?.Name ?? ""), ("PrizeAwarded", reward),
        ("VehiclePrize", prizeVehicle), ("StuntChestRaces", Game.Player.StuntTracker.CurrentChestRaceNum), ("Forced", Game.Player.StuntTracker.LastChestForced));

    /// <summary>Counts it, too.</summary>
    private (string, object)[] DescribeRace(CauseOfDeath causeOfDeath, bool gotLeaderboard, int numFriends, bool isTopFriend)
    {
        Usage.CountRaceEnd();
        double average = FrameRateAverage;
        string? failure = causeOfDeath == CauseOfDeath.Restart ? "Restart" : gotLeaderboard ? null : "FAIL";
        return
        [
            ("CauseOfDeath", causeOfDeath),
            ("FrameRate", $"{(m_frameRateFirst5Seconds > 0 ? m_frameRateFirst5Seconds : average):F0}"),
            ("FrameRateAverage", $"{average:F0}"),
            ("LeaderboardFriends", failure ?? $"{numFriends}"),
            ("LeaderboardWinner", failure ?? (numFriends == 0 ? "None" : $"{isTopFriend}")),
        ];
    }

    private void ReportStart()
    {
        TrackStarted();
        if (Game.Level is { m_afterFtue4Tip: true }) AfterFtue4Tip();
        else if (Game.Level is { m_afterFtue7Tip: true }) AfterFtue7Tip();
    }

    private void ReportResult(RunResult run)
    {
        if (run is { IsStageRecord: true, HasFinished: true }) NewTimeRecord(run.Time);
        else if (run.IsStageRecord) NewDistanceRecord(run.Distance);
        if (!run.HasFinished || Game.Level is not { StageInfo: { } stage }) return;
        TrackComplete(stage.Name);
        if (run.IsFirstCompletion) TrackFirstCompletion(stage.Name);
    }

    private void TellRace(LeaderboardRequest.Reply? board)
    {
        if (m_untoldRace is not { } cause) return;
        m_untoldRace = null;
        RaceFinished(cause, gotLeaderboard: board != null, board?.Friends ?? 0, board is { IsPlayerFirst: true });
    }

    private void ReportResultsLeft()
    {
        TellRace(null);
        if (Game.SetLibrary.TotalNumRuns == 1) FtueLevelEnd();
        if (Game.SetLibrary.TotalNumRuns == 2) FtueLevelEnd2();
    }

    private void ReportChest()
    {
        StuntChestFilled();
        if (Game.Player.StuntChestNumber == 0) FtueStuntMessage();
    }
}
