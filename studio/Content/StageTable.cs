/*
 * Writes a page in Markdown to the console, with a row for each stage of each set. The outer Print
 * writes introduction and heading and takes sets and stages from a world that never loads a scene;
 * the inner one looks up the recorded races of a stage and turns them into fields. Whether a race
 * reached the finish is measured against the stage's own distance, and its stars are the ghosts
 * that it beats.
 */
using Engine;

namespace BobbleRally.Studio;

/// <summary>How players fare on each stage when they come there: in the first vehicle of its set, with the parts that it is made for.</summary>
internal static class StageTable
{
    public static void Print(RaceLog log)
    {
        // The console is the page itself, so messages of the world are dropped.
        using var world = new World(new WorldSetup { Log = (_, _) => { } });
        Console.WriteLine("""
            # The stages, as players fare on them

            ![What each of the sixty stages leads past, from its start to its finish](stages.jpg)

            In the first vehicle of each set, with the parts that players have when they come there for the first time, knowing only what they
            see. Each field says how many of the recorded races ended at the finish, and in what time; "least fuel" is the lowest moment of all
            that did. The ghosts are the stage's three, and stars are won by beating them.

            The races are recorded with `dotnet run -c Release --project studio/Drives -- log STAGE`, and this page is written with
            `dotnet run --project studio/Content -- stages > docs/stages.md`.

            """);
        Console.WriteLine("| stage | vehicle | parts | clumsy | ordinary | excellent | least fuel | ghosts "
            + "| ordinary: races with 1, 2, 3 stars | excellent | best parts: with 3 stars |");
        // Heading, this line and the rows have eleven columns each; change them together.
        Console.WriteLine("|---|---|---|---|---|---|---|---|---|---|---|");
        foreach (var set in world.Resources.Find<SetLibraryData>("sets")!.Sets)
            foreach (string name in set.Stages)
                Print(StageInfo.Read(world, name).Data, set.Vehicles[0].Name, log);
    }

    private static void Print(StageData stage, string vehicle, RaceLog log)
    {
        RaceLog.Result[] RacesOf(float skill, int parts) => log.Find(stage.Name, vehicle, skill, parts);
        var clumsy = RacesOf(RaceLog.k_clumsy, stage.MadeFor);
        var ordinary = RacesOf(RaceLog.k_ordinary, stage.MadeFor);
        var excellent = RacesOf(RaceLog.k_excellent, stage.MadeFor);
        // The weakest part counts: levels 3, 3, 2 give 2. Max throws when the stage has no entry
        // with this vehicle.
        int most = log.Entries.Where(entry => entry.Stage == stage.Name && entry.Vehicle == vehicle).Max(entry => entry.Parts.Min());
        RaceLog.Result[] best = [.. RacesOf(RaceLog.k_excellent, most), .. RacesOf(RaceLog.k_ordinary, most)];
        // Zero when nobody finished. Clumsy drivers don't count here.
        float fuel = ordinary.Concat(excellent).Where(race => race.Distance >= stage.Distance).Select(race => race.Fuel).DefaultIfEmpty().Min();
        Console.WriteLine($"| {stage.Name} | {vehicle} | {stage.MadeFor} "
            + $"| {Describe(clumsy, stage)} | {Describe(ordinary, stage)} | {Describe(excellent, stage)} | {fuel:P0} "
            + $"| {string.Join(", ", stage.Ghosts.Select(ghost => ghost.CompletedStage ? $"{ghost.Time:F1} s" : $"{ghost.Distance} m"))} "
            + $"| {CountStars(ordinary, stage)} | {CountStars(excellent, stage)} "
            + $"| {best.Count(race => StarsOf(race, stage) == 3)} of {best.Length} at {most} |");
    }

    private static string Describe(RaceLog.Result[] races, StageData stage)
    {
        // Without a finish, the mean distance stands in place of the time. There must be races, as
        // a mean of none throws.
        var finished = Array.FindAll(races, race => race.Distance >= stage.Distance);
        return $"{finished.Length} of {races.Length}"
            + (finished is [] ? $", {races.Average(race => race.Distance):F0} m" : $", {finished.Average(race => race.Seconds):F1} s");
    }

    /// <summary>
    /// Each number includes the higher ones: races with 3, 1 and 0 stars give 2, 1, 1.
    /// </summary>
    private static string CountStars(RaceLog.Result[] races, StageData stage) =>
        string.Join(", ", Enumerable.Range(1, stage.Ghosts.Length).Select(stars => races.Count(race => StarsOf(race, stage) >= stars)));

    /// <summary>
    /// The race is made a ghost itself and compared with each ghost of the stage, so the order of
    /// the ghosts doesn't matter.
    /// </summary>
    internal static int StarsOf(RaceLog.Result race, StageData stage) =>
        stage.Ghosts.Count(ghost =>
            new StageInfo.Ghost("", race.Distance, race.Seconds, race.Distance >= stage.Distance).BeatsScore(ghost.Distance, ghost.Time));
}
