namespace BobbleRally;

public sealed partial class Guide
{
    private static IEnumerable<StageInfo> OpenStages =>
        ActiveSets.SelectMany(set => set.Stages).Where(stage => stage.IsOpen);

    private static StageInfo? FindOpened(RunResult run, StageInfo here) =>
        run.HasFinished || !HasMore(here) ? Game.SetLibrary.GetNewStageAfter(here) ?? Game.SetLibrary.GetUntriedStageAfter(here) : null;

    /// <summary>
    /// Where to race next: here, as long as there is something to win and patience for it; else the newest stage that isn't finished, or the
    /// easiest star. None for who has won them all.
    /// </summary>
    public StageInfo? FindStage(StageInfo here) => HasMore(here) && InVainOn(here) % k_patience != 0 ? here
        : OpenStages.Where(HasMore)
            .MinBy(stage => (InVainOn(stage) / k_patience, stage.IsCompleted, stage.IsCompleted ? stage.NumStars : -stage.LevelIndex, -Nearness(stage)));

    /// <summary>Another stage once there is nothing left to win on this one.</summary>
    public StageInfo GoOnFrom(StageInfo stage) => HasMore(stage) ? stage : FindStage(stage) ?? stage;

    private static bool HasMore(StageInfo stage) => !stage.IsCompleted || NextGhost(stage) != null;

    /// <summary>Whoever passes it wins the next star. Those that are won stay, so it isn't always the next one on the board.</summary>
    private static StageInfo.Ghost? NextGhost(StageInfo stage) => stage.Data.Ghosts.ElementAtOrDefault(stage.NumStars);

    /// <summary>1 for who is as fast as the ghost.</summary>
    private static float Nearness(StageInfo stage) => NextGhost(stage) is { } ghost ? ghost.Time / stage.BestTime : 0;

    private static NextGoal DescribeFromAfar(StageInfo stage)
    {
        if (stage.Runs == 0) return new("star", BraskCore.LocaliseFormat("GOAL_OTHER_STAGE", stage.DisplayName), 0);
        if (!stage.IsCompleted)
            return new("flag", BraskCore.LocaliseFormat("GOAL_FINISH_AT", stage.DisplayName, Math.Max(1, stage.Data.Distance - stage.BestDistance)), 0);
        float seconds = RunStory.SecondsToPass(NextGhost(stage)!.Time, stage.BestTime);
        return new("star", BraskCore.LocaliseFormat("GOAL_STAR_TIME_AT", stage.DisplayName, seconds), Nearness(stage));
    }
}
