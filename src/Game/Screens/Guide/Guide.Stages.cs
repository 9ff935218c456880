namespace BobbleRally;

public sealed partial class Guide
{
    /// <summary>A star is tried for so often in a row. It is no wall that bars the way.</summary>
    private const int k_triesForStar = 2;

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

    /// <summary>
    /// Now and then, a star that was left behind comes before the next new stage. Otherwise, the stars for the next world would have to be won one after
    /// the other in the end.
    /// </summary>
    private StageInfo? FindReturn(StageInfo here) =>
        m_newInRow >= k_newStagesInRow && NextWorld is { } world
            && MissingStars(world) > k_starsOnNewStage * Newest.Stages.Count(stage => !stage.IsCompleted)
            ? StagesWithStars.Where(stage => stage != here && m_races - m_visits.GetValueOrDefault(stage) > k_pause).MinBy(Difficulty)
            : null;

    /// <summary>A stage that isn't finished yet. If it has proved too hard, the player must have finished another one since.</summary>
    private bool IsWorthTrying(StageInfo stage) =>
        !stage.IsCompleted && (InVainOn(stage) == 0 || m_lostInRow == 0 && m_races - m_visits[stage] >= InVainOn(stage) / k_patience);

    /// <summary>The easiest star. Not where it has just been tried in vain.</summary>
    private StageInfo? FindStar(StageInfo here) =>
        StagesWithStars.Where(stage => stage != here || m_stay < k_triesForStar).MinBy(stage => (stage != here, Difficulty(stage)));

    private static IEnumerable<StageInfo> StagesWithStars => OpenStages.Where(stage => stage.IsCompleted && HasMore(stage));

    private (int, bool, int, float) Difficulty(StageInfo stage) =>
        (InVainOn(stage) / k_triesForStar, !IsOutgrown(stage), stage.NumStars, -Nearness(stage));

    /// <summary>The player has a better vehicle now than when the best time was driven.</summary>
    private static bool IsOutgrown(StageInfo stage) => FindBetterVehicles(stage).Any();

    private static IEnumerable<Truck> FindBetterVehicles(StageInfo stage) =>
        Game.SetLibrary.GetTruck(stage.BestVehicle) is { } best && Game.SetLibrary.FindSetForStage(stage) is { } set
            ? set.Trucks.Where(truck => truck.IsUnlocked && truck.Id > best.Id)
            : [];

    /// <summary>Who has gone back to an old vehicle for an easy win needs a better one for the next star. Null if the last one will do.</summary>
    private Truck? FindVehicleForStar(StageInfo stage)
    {
        if (!stage.IsCompleted || Game.SetLibrary.FindSetForStage(stage) is not { TruckToDrive: { } last }) return null;
        var better = FindBetterVehicles(stage).ToList();
        return better.Contains(last) ? null : better.MaxBy(TrustIn);
    }

    private static bool HasMore(StageInfo stage) => !stage.IsCompleted || NextGhost(stage) != null;

    /// <summary>The ghost that the player has to beat for the next star. Stars can't be lost, so this isn't always the next ghost on the board.</summary>
    private static StageInfo.Ghost? NextGhost(StageInfo stage) => stage.Data.Ghosts.ElementAtOrDefault(stage.NumStars);

    /// <summary>1 if the player is as fast as the ghost, and less if slower.</summary>
    private static float Nearness(StageInfo stage) => NextGhost(stage) is { } ghost ? ghost.Time / stage.BestTime : 0;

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
