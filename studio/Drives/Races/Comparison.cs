namespace BobbleRally.Studio;

/// <summary>
/// All that tells vehicles apart, as a table for reports: what each can do with its parts at some levels, and what drivers from those
/// who only hold the gas to the best make of it.
/// </summary>
internal static class Comparison
{
    private const int k_races = 2, k_visits = 1;       // where nobody drives it in the game, one race tells enough
    private const int k_threads = 4;

    /// <summary>None named: all of them.</summary>
    public static void Print(string[] stages, string[] vehicles)
    {
        if (stages is []) stages = Drive.Stages;
        if (vehicles is []) vehicles = Drive.VehiclesInOrder;
        var homes = stages.ToDictionary(stage => stage, Drive.VehiclesOn);
        Console.WriteLine("| vehicle | parts | top m/s | 0 to 10 s | hill | air turn s | stage | only gas | clumsy | ordinary | excellent |");
        Console.WriteLine("|---|---|---|---|---|---|---|---|---|---|---|");
        foreach (string vehicle in vehicles)
            foreach (int level in (ReadOnlySpan<int>)[1, 3, 7])
                Print(vehicle, level, [.. stages.Select(stage => (stage, homes[stage].Contains(vehicle) ? k_races : k_visits))]);
    }

    private static void Print(string vehicle, int level, List<(string Name, int Races)> stages)
    {
        int[] parts = [level, level, level, level];
        var handling = Race.HandlingOf(vehicle, parts);
        var (skills, power) = (Measurements.Of(vehicle, handling), new Power(vehicle, handling));
        string start = $"| {vehicle} | {level} | {skills.TopSpeed:F1} | {skills.SecondsTo10:F2} | {skills.SteepestClimb:F0}° | {skills.SecondsForAirTurn:F2} |";
        var races = from stage in stages from skill in (Skill?[])[null, .. Skill.All] from day in Enumerable.Range(1, stage.Races) select (stage, skill, day);
        Outcome Drive(string stage, Skill? skill, int day) =>
            skill?.Race(stage, vehicle, parts, power, day) ?? Skill.HoldGasAfter(stage, vehicle, parts, wait: day - 1);
        var runs = races.AsParallel().AsOrdered().WithDegreeOfParallelism(k_threads)
            .Select(race => (race.stage, race.skill, Outcome: Drive(race.stage.Name, race.skill, race.day))).ToList();
        foreach (var stage in runs.GroupBy(run => run.stage))
        {
            Console.WriteLine($"{start} {stage.Key.Name} | {string.Join(" | ", stage.GroupBy(run => run.skill).Select(all => Describe([.. all.Select(run => run.Outcome)])))} |");
            start = "| | | | | | |";
        }
    }

    /// <summary>Finishes with their mean time; without any, the mean way.</summary>
    private static string Describe(List<Outcome> runs)
    {
        var finished = runs.FindAll(run => run.HasFinished);
        return $"{finished.Count} of {runs.Count}, " + (finished.Count > 0 ? $"{finished.Average(run => run.Time):F1} s" : $"{runs.Average(run => run.Distance):F0} m");
    }
}
