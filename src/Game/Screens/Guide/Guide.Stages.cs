namespace BobbleRally;

public sealed partial class Guide
{
    /// <summary>What a player wins on a new stage, as a rule.</summary>
    private const int k_starsOnNewStage = 2;

    /// <summary>So many come before a return to an old one.</summary>
    private const int k_newStagesInRow = 2;

    private static IEnumerable<StageInfo> OpenStages => ActiveSets.SelectMany(set => set.Stages).Where(stage => stage.IsOpen);

    private static StageInfo? FindOpened(RunResult run, StageInfo here) =>
        run.HasFinished || !HasMore(here) ? Game.SetLibrary.GetNewStageAfter(here) ?? Game.SetLibrary.GetUntriedStageAfter(here) : null;

    /// <summary>
    /// The stage for the next race: the present one until it is finished or the player has failed too often, then the newest one that isn't finished,
    /// and then the one with the easiest star. Null when everything has been won, or when it's time for something else.
    /// </summary>
    public StageInfo? FindStage(StageInfo here)
    {
        if (!here.IsCompleted && m_stay < k_patience) return here;
        var others = OpenStages.Where(stage => stage != here).ToList();
        return others.Where(IsWorthTrying).MaxBy(stage => stage.LevelIndex)
            ?? FindStar(here)
            ?? others.Where(stage => !stage.IsCompleted).MinBy(InVainOn)
            ?? (!here.IsCompleted || HasMore(here) && m_stay < k_patience ? here : null);
    }

    /// <summary>Stays on this stage unless there is nothing left to win.</summary>
    public StageInfo GoOnFrom(StageInfo stage) => HasMore(stage) ? stage : FindStage(stage) ?? stage;

    /// <summary>The stage for a race in this world. Null when everything has been won there.</summary>
    public StageInfo? FindStageIn(SetLibrary.Set set, StageInfo here) =>
        HasMore(here) && set.ContainsStage(here) ? here
            : set.Stages.Where(stage => stage.IsOpen && HasMore(stage)).MinBy(stage => (stage.IsCompleted, InVainOn(stage), -Nearness(stage)));

    /// <summary>The one that the player hasn't seen for longest, if possible with something to win.</summary>
    private StageInfo FindOtherStageIn(SetLibrary.Set set, StageInfo here) =>
        set.Stages.Where(stage => stage != here && stage.IsOpen).MinBy(stage => (!HasMore(stage), m_visits.GetValueOrDefault(stage))) ?? here;

    /// <summary>
    /// Now and then, a star that was left behind comes before the next new stage. Otherwise, the stars for the next world would have to be won one after
    /// the other in the end.
    /// </summary>
    private StageInfo? FindReturn(StageInfo here) =>
        m_newInRow >= k_newStagesInRow && NextWorld is { } world && MissingStars(world) > StarsAhead
            ? StagesWithStars.Where(stage => stage != here && m_races - m_visits.GetValueOrDefault(stage) > k_pause && IsWithinReach(stage)).MaxBy(Outlook)
            : null;

    /// <summary>A stage that isn't finished yet. If it has proved too hard, the player must have finished another one since.</summary>
    private bool IsWorthTrying(StageInfo stage) =>
        !stage.IsCompleted && (InVainOn(stage) == 0 || m_lostInRow == 0 && m_races - m_visits[stage] >= InVainOn(stage) / k_patience);

    private static NextGoal DescribeFromAfar(StageInfo stage)
    {
        if (stage.Runs == 0) return RunStory.Opened(stage.DisplayName);
        if (!stage.IsCompleted)
            return new("flag", BraskCore.LocaliseFormat("GOAL_FINISH_AT", stage.DisplayName, Math.Max(1, stage.Data.Distance - stage.BestDistance)), 0);
        if (NextGhost(stage) is not { } ghost) return BeatRecordOn(stage);
        float seconds = RunStory.SecondsToPass(ghost.Time, stage.BestTime);
        return new("star", BraskCore.LocaliseFormat("GOAL_STAR_TIME_AT", stage.DisplayName, seconds), Nearness(stage));
    }
}
