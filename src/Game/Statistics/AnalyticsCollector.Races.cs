namespace BobbleRally;

public sealed partial class AnalyticsCollector
{
    private int m_trackStartPictureCount;
    private DateTimeOffset m_trackStartTime;
    private double m_frameRateFirst5Seconds;

    /// <summary>The average from the start to the end of the race. It isn't measured any further while the player reads the results.</summary>
    private double? m_frameRateOfRace;

    /// <summary>
    /// How the last race has ended, if it hasn't been reported yet. The report waits for the leaderboard, to include
    /// friends, or until the player leaves the results.
    /// </summary>
    private CauseOfDeath? m_untoldRace;

    /// <summary>Nothing is counted twice, however often a race is reported.</summary>
    private bool m_areEarningsTold = true;

    public double SecondsSinceLevelStart => (Time.UtcNow - m_trackStartTime).TotalSeconds;

    /// <summary>Pictures per second, as the player sees them. The game itself always runs in equal steps.</summary>
    private double FrameRateAverage =>
        SecondsSinceLevelStart is > 0 and var seconds ? (World.Screen.Statistics.Pictures - m_trackStartPictureCount) / seconds : 0;

    /// <summary>Only counts the race. There is no event for it.</summary>
    public void TrackStarted()
    {
        m_trackStartPictureCount = World.Screen.Statistics.Pictures;
        m_trackStartTime = Time.UtcNow;
        m_frameRateFirst5Seconds = 0;
        m_frameRateOfRace = null;
        m_areEarningsTold = false;
        PayloadParts.FrameCounter?.ResetFPS();
        Usage.CountRaceStart();
        Usage.SetStringStat(UsageCounters.k_lastTrackStarted, Game.Level?.StageInfo?.Name ?? "", bSave: false);
    }

    public void TrackFiveSeconds() => m_frameRateFirst5Seconds = FrameRateAverage;

    public void RaceFinished(CauseOfDeath causeOfDeath, bool gotLeaderboard, int numFriends, bool isTopFriend)
    {
        int before = RunsComplete;
        var race = DescribeRace(Basic.AddTruckTypePayload(), causeOfDeath, gotLeaderboard ? new(numFriends, isTopFriend) : null);
        if (before == 0) Log("Flow.LevelFinished", race);
        if (before == 1) Log("Flow.LevelFinished2", race);
        Log("Race.Finished", race);
        UserUpdateEvent();
    }

    public void NewTimeRecord(float time) => LogRecord(Basic.With("TimeRecord", time, "F0").With("DistanceRecord", "None"));
    public void NewDistanceRecord(float distance) => LogRecord(Basic.With("TimeRecord", "None").With("DistanceRecord", distance, "F0"));

    public void TrackComplete(string trackName) => Log($"Track.{trackName}.Complete", new Payload().AddTruckTypePayload().AddTrackCompletePayload(trackName));

    /// <summary>Reports three stages as milestones, by their place in the game.</summary>
    public void TrackFirstCompletion(StageInfo stage)
    {
        const EAnalyticsProvider Services = EAnalyticsProvider.k_eAmplitude | EAnalyticsProvider.k_eAppsFlyer;
        if (stage.LevelIndex == 1) BraskAnalytics.Log("Engage10BeatLevel1", Services);
        if (stage.LevelIndex == 3) BraskAnalytics.Log("Engage30BeatLevel3", Services);
        if (stage.LevelIndex == 4) BraskAnalytics.Log("Engage60BeatLevel4", Services);
    }

    public void StuntChestFilled() => Log(Game.Player.StuntChestNumber == 0 ? "Flow.StuntChestFilled" : "StuntChest.Filled", Basic);

    public void StuntChestReset(bool timedUnlock, int premiumSpent) => Log("StuntChest.Reset", Basic
        .With("Earned", timedUnlock ? "Time" : "Premium")
        .With("PremiumCurrency", Currency.GetBalance(Currency.k_premium))
        .With("StuntChestNumberPremium", Game.Player.StuntChestNumberPremium)
        .With("PremiumSpent", premiumSpent));

    public void StuntChestClaimed(StuntTracker.StuntReward reward, string prizeVehicle) =>
        Log("StuntChest.Claimed", Basic.AddStuntChestClaimedPayload(reward, prizeVehicle));

    public void FtueStuntChestClaimed(StuntTracker.StuntReward reward, string prizeVehicle) =>
        Log("Flow.StuntChestClaimed", Basic.AddStuntChestClaimedPayload(reward, prizeVehicle));

    private static void LogRecord(Payload payload)
    {
        Usage.SetIntStat(UsageCounters.k_perRecordUpgrades, 0, bSave: true);
        Log("NewRecord", payload);
    }

    /// <summary>Also counts the race. Without a board, the payload doesn't compare the player with friends.</summary>
    private Payload DescribeRace(Payload payload, CauseOfDeath causeOfDeath, PayloadParts.BoardStanding? board)
    {
        var level = Game.Level;
        Usage.CountRaceEnd(level?.StageInfo?.Name ?? "", level is { PlayerHasFinished: true }, level is { OpponentReplayDesc.WasBeaten: true });
        double average = m_frameRateOfRace ?? FrameRateAverage;
        return payload.AddRaceFinishedPayload(
            causeOfDeath, board, (m_frameRateFirst5Seconds > 0 ? m_frameRateFirst5Seconds : average, average), TakeEarnings());
    }

    private (int Coins, int Gems) TakeEarnings()
    {
        if (m_areEarningsTold || Game.Level is not { } level) return default;
        m_areEarningsTold = true;
        return (level.NormalCurrencyCollected + (level.Outcome?.CoinsWon ?? 0), level.PremiumCurrencyCollected);
    }

    /// <summary>A race that the player has left isn't reported. What it has brought is in the purse all the same.</summary>
    private void TellEarnings()
    {
        var (coins, gems) = TakeEarnings();
        if (coins > 0) BraskAnalytics.LogCurrencyGiven(Game.Player.Truck?.CurrencyName ?? "", coins, "Race", 1);
        if (gems > 0) BraskAnalytics.LogCurrencyGiven(Currency.k_premium, gems, "Race", 1);
    }

    private void ReportStart()
    {
        TrackStarted();
        if (Game.Level is { m_afterFtue4Tip: true }) AfterFtue4Tip();
        else if (Game.Level is { m_afterFtue7Tip: true }) AfterFtue7Tip();
    }

    private void ReportResult(RunResult run)
    {
        m_frameRateOfRace = FrameRateAverage;
        if (run is { IsStageRecord: true, HasFinished: true }) NewTimeRecord(run.Time);
        else if (run.IsStageRecord) NewDistanceRecord(run.Distance);
        if (!run.HasFinished || Game.Level is not { StageInfo: { } stage }) return;
        TrackComplete(stage.Name);
        if (run.IsFirstCompletion) TrackFirstCompletion(stage);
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
