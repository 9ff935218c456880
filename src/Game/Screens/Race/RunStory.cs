namespace BobbleRally;

/// <summary>A sentence about the run.</summary>
public sealed record StoryLine(string Icon, string Text, bool IsGood);

/// <summary>Something that the next run may reach, and how much of it has already been done.</summary>
/// <param name="Distance">Its distance on the track. 0 if it isn't on the track.</param>
public sealed record NextGoal(string Icon, string Text, float Share, int Distance = 0)
{
    public bool IsReached => Share >= 1;
}

/// <summary>Describes a run in words: compared with the player's best and with the ghost, and what may come next.</summary>
public static class RunStory
{
    // Seconds and stars are harder to gain than metres. So a player who is a tenth too slow has done only two thirds.
    private const float k_hard = 4;

    /// <summary>The most positive sentence about this run.</summary>
    public static StoryLine Tell(RunResult run, ReplayDescription? ghost, StageInfo stage) =>
        AgainstBest(run) is var best && !best.IsGood && AgainstGhost(run, ghost, stage) is { IsGood: true } better ? better : best;

    public static StoryLine AgainstBest(RunResult run)
    {
        if (run.IsFirstCompletion || run is { HasFinished: true, BestTime: >= StageInfo.k_noBestTimeValue }) return Good("crown", "STORY_FIRST_FINISH");
        if (run is { BestDistance: 0, Distance: 0 }) return Bad("flag", "STORY_NOWHERE");
        if (run.BestDistance == 0) return Good("crown", "STORY_FIRST_RUN");
        if (run.HasFinished ? run.Time == run.BestTime : run.Distance == run.BestDistance) return Good("crown", "STORY_SAME");
        if (run.HasFinished) return run.IsStageRecord
            ? Good("crown", "STORY_FASTER", Seconds(run.BestTime - run.Time))
            : Bad("crown", "STORY_SLOWER", Seconds(run.Time - run.BestTime));
        if (run.BestTime < StageInfo.k_noBestTimeValue) return Bad("flag", "STORY_UNFINISHED", run.BestDistance - run.Distance);
        return run.IsStageRecord
            ? Good("crown", "STORY_FURTHER", run.Distance - run.BestDistance)
            : Bad("crown", "STORY_SHORT", run.BestDistance - run.Distance);
    }

    /// <summary>
    /// Compares the run with the ghost that drove along. If that was the player's own best, the next ghost on the leaderboard is taken instead.
    /// </summary>
    public static StoryLine? AgainstGhost(RunResult run, ReplayDescription? ghost, StageInfo stage) =>
        ghost != null && ghost.ReplayType != ReplayManager.ReplayType.Best
            ? Compare(run, UIGhostLabel.NameOf(ghost), ghost.DistanceCovered >= stage.Data.Distance, ghost.DistanceCovered, ghost.TimeTaken)
        : FindRival(stage) is { } rival ? Compare(run, NameOf(rival), rival.IsFinished, rival.Distance, rival.TimeInSeconds)
        : null;

    /// <summary>Tells of a newly unlocked stage or set with this name.</summary>
    public static NextGoal Opened(string place) => new("unlock", BraskCore.LocaliseFormat("GOAL_OPEN", place), 1);

    /// <summary>An upgrade that the player can buy now, or else the nearest goal.</summary>
    public static NextGoal? FindGoal(RunResult run, StageInfo stage, Truck truck)
    {
        var upgrade = FindUpgrade(truck);
        return upgrade is { IsReached: true } || FindAims(run, stage).FirstOrDefault() is not { } aim || upgrade?.Share >= aim.Share ? upgrade : aim;
    }

    /// <summary>Goals that can be reached only by driving, beginning with the nearest.</summary>
    public static IEnumerable<NextGoal> FindAims(RunResult run, StageInfo stage) =>
        new[] { FindCheckpoint(run, stage), FindStar(run, stage), FindFinish(run, stage), FindFasterStar(run, stage), FindSet() }
            .OfType<NextGoal>().OrderByDescending(static goal => goal.Share);

    /// <summary>The cheapest upgrade. Null for new players, as the garage only shows them its parts until the second race.</summary>
    /// <param name="parts">Only these parts count. Empty for all.</param>
    public static NextGoal? FindUpgrade(Truck truck, params UpgradeLibrary.UpgradePart[] parts)
    {
        if (!Game.Player.MayBuyParts || !Game.ScreenManager.HasScreen(Game.k_vehicleSelectScreenName)) return null;
        if (FindCheapest(truck, parts) is not { } cheapest) return null;
        int cost = cheapest.CostForNextLevel.Quantity, balance = Currency.GetBalance(truck.CurrencyName);
        string name = BraskCore.Localise(UIUpgradeInfo.k_upgradeNames[(int)cheapest.UpgradePart]);
        return balance >= cost
            ? new NextGoal("wrench", BraskCore.LocaliseFormat("GOAL_UPGRADE_READY", name, cheapest.Level + 1), 1)
            : new NextGoal("wrench", BraskCore.LocaliseFormat("GOAL_UPGRADE", cost - balance, name, cheapest.Level + 1), (float)balance / cost);
    }

    internal static UpgradeComponent? FindCheapest(Truck truck, params UpgradeLibrary.UpgradePart[] parts) =>
        truck.UpgradeComponents.Where(part => !part.IsMaxLevel && (parts is [] || parts.Contains(part.UpgradePart)))
            .MinBy(part => part.CostForNextLevel.Quantity);

    private static NextGoal? FindCheckpoint(RunResult run, StageInfo stage) =>
        stage.GetNextCheckpointDistance() is not int.MaxValue and var place && place > run.Distance ? Ahead("gem", "GOAL_CHECKPOINT", run, place) : null;

    private static NextGoal? FindStar(RunResult run, StageInfo stage) =>
        FindRival(stage) is { IsFinished: false } rival && rival.Distance > run.Distance
            ? Ahead("star", "GOAL_STAR", run, rival.Distance, NameOf(rival))
            : null;

    private static NextGoal? FindFinish(RunResult run, StageInfo stage) =>
        run.Distance < stage.Data.Distance && !stage.IsCompleted ? Ahead("flag", "GOAL_FINISH", run, stage.Data.Distance) : null;

    /// <summary>Compares this run's time with the next ghost's, or the player's best time if this run didn't reach the finish.</summary>
    private static NextGoal? FindFasterStar(RunResult run, StageInfo stage)
    {
        if (!stage.IsCompleted || FindRival(stage) is not { IsFinished: true } rival) return null;
        float time = run.HasFinished ? run.Time : stage.BestTime;
        string text = BraskCore.LocaliseFormat("GOAL_STAR_TIME", SecondsToPass(rival.TimeInSeconds, time));
        return new NextGoal("star", text, MathF.Pow(rival.TimeInSeconds / time, k_hard));
    }

    private static NextGoal? FindSet()
    {
        int stars = Game.SetLibrary.PlayerStarCount;
        return Game.SetLibrary.Sets.Take(Game.SetLibrary.NumberActiveSets).FirstOrDefault(set => set.IsLocked) is { } next
            ? new NextGoal("star", BraskCore.LocaliseFormat("GOAL_SET", next.StarRequirement - stars), MathF.Pow((float)stars / next.StarRequirement, k_hard))
            : null;
    }

    /// <summary>In tenths of a second, and one more than the difference, as an equal time isn't enough.</summary>
    internal static float SecondsToPass(float rival, float time) => (MathF.Floor((time - rival) * 10) + 1) / 10;

    private static NextGoal Ahead(string icon, string key, RunResult run, int place, string name = "") =>
        new(icon, BraskCore.LocaliseFormat(key, place - run.Distance, name), (float)run.Distance / place, place);

    /// <summary>The next built-in ghost above the player. Null if the player has beaten them all.</summary>
    private static Leaderboard.LeaderboardEntry? FindRival(StageInfo stage)
    {
        var board = stage.GetLeaderboard();
        for (int i = board.PlayerIndex - 1; i >= 0; i--)
            if (board.GetEntry(i).IsBraskGhost) return board.GetEntry(i);
        return null;
    }

    private static string NameOf(Leaderboard.LeaderboardEntry ghost) => Game.GhostName(ghost.BraskGhostIndex) ?? ghost.Name;

    internal static StoryLine Compare(RunResult run, string name, bool hasFinished, int distance, float time)
    {
        if (run.HasFinished && hasFinished) return run.Time < time
            ? Good("ghost", "STORY_GHOST_SLOWER", Seconds(time - run.Time), name)
            : Bad("ghost", "STORY_GHOST_FASTER", Seconds(run.Time - time), name);
        int ahead = run.Distance - distance;
        if (ahead == 0) return Good("ghost", "STORY_GHOST_SAME", name);
        return ahead > 0 ? Good("ghost", "STORY_GHOST_BEHIND", ahead, name) : Bad("ghost", "STORY_GHOST_AHEAD", -ahead, name);
    }

    private static StoryLine Good(string icon, string key, params object?[] facts) => new(icon, BraskCore.LocaliseFormat(key, facts), true);

    private static StoryLine Bad(string icon, string key, params object?[] facts) => new(icon, BraskCore.LocaliseFormat(key, facts), false);

    private static string Seconds(float time) => Math.Round(time, 2).ToString("0.00", Localisation.Here.Culture);
}
