namespace BobbleRally.Studio;

public sealed partial class ContentCheck
{
    private const float k_leastFinished = 0.8f;

    /// <summary>Of ordinary drivers, so many may win the last star at first sight: by luck, not as a present.</summary>
    private const float k_mostStars = 0.1f;

    /// <summary>
    /// Players who have never been on a stage must be able to finish it: a place that only those survive who know it isn't fair. But the last star is
    /// for the best.
    /// </summary>
    private void CheckFirstSight(RaceLog log)
    {
        foreach (var set in Game.SetLibrary.Sets)
            foreach (var stage in set.Stages.ConvertAll(stage => stage.Data))
            {
                var races = log.Find(stage.Name, set.Trucks[0].Name, RaceLog.k_ordinary, stage.MadeFor);
                int finished = races.Count(race => race.Distance >= stage.Distance);
                Demand(races.Length > 0 && finished >= k_leastFinished * races.Length,
                    $"tracks/{stage.Name}.json: {finished} of {races.Length} ordinary drivers finish at first sight. "
                    + $"\"studio/Drives -- strangers {stage.Name}\" shows where the others are lost.");
                int won = races.Count(race => StageTable.StarsOf(race, stage) == StarRow.Count);
                Demand(won <= k_mostStars * races.Length,
                    $"ghosts/{stage.Name}.json: {won} of {races.Length} ordinary drivers win the last star at first sight. "
                    + $"\"studio/Drives -- bake best {stage.Name}\" looks for a better rival.");
            }
    }
}
