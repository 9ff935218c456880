namespace BobbleRally;

public sealed partial class Guide
{
    private static IEnumerable<StageInfo> OpenStages =>
        ActiveSets.SelectMany(set => set.Stages).Where(stage => stage.IsOpen);

    private static StageInfo? FindOpened(RunResult run, StageInfo here) =>
        run.HasFinished || !HasMore(here) ? Game.SetLibrary.GetNewStageAfter(here) ?? Game.SetLibrary.GetUntriedStageAfter(here) : null;

    /// <summary>
    /// The stage for the next race. This is the present one as long as there is something to win and the player hasn't failed too often; otherwise it
    /// is the newest unfinished stage, or the one with the easiest star. Null when everything has been won.
    /// </summary>
    public StageInfo? FindStage(StageInfo here) => HasMore(here) && InVainOn(here) % k_patience != 0 ? here
        : OpenStages.Where(HasMore)
            .MinBy(stage => (InVainOn(stage) / k_patience, stage.IsCompleted, stage.IsCompleted ? stage.NumStars : -stage.LevelIndex, -Nearness(stage)));

    /// <summary>Stays on this stage unless there is nothing left to win.</summary>
    public StageInfo GoOnFrom(StageInfo stage) => HasMore(stage) ? stage : FindStage(stage) ?? stage;

    private static bool HasMore(StageInfo stage) => !stage.IsCompleted || NextGhost(stage) != null;

    /// <summary>The ghost that the player has to beat for the next star. Stars can't be lost, so this isn't always the next ghost on the board.</summary>
    private static StageInfo.Ghost? NextGhost(StageInfo stage) => stage.Data.Ghosts.ElementAtOrDefault(stage.NumStars);

    /// <summary>1 if the player is as fast as the ghost, and less if slower.</summary>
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
