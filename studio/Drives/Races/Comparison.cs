namespace BobbleRally.Studio;

/// <summary>
/// All that tells vehicles apart, as a table for reports: what each can do with its parts at some levels, and what drivers from those
/// who only hold the gas to the best make of it.
/// </summary>
internal static class Comparison
{
    private const int k_races = 8;

    public static void Print(string[] stages, string[] vehicles)
    {
        Console.WriteLine("| vehicle | parts | top m/s | 0 to 10 s | hill | air turn s | stage | only gas | clumsy | ordinary | excellent |");
        Console.WriteLine("|---|---|---|---|---|---|---|---|---|---|---|");
        foreach (string vehicle in vehicles)
            foreach (int level in (ReadOnlySpan<int>)[1, 3, 7]) Print(stages, vehicle, [level, level, level, level]);
    }

    private static void Print(string[] stages, string vehicle, int[] parts)
    {
        var skills = Measurements.Of(vehicle, Race.HandlingOf(vehicle, parts));
        string start = $"| {vehicle} | {parts[0]} | {skills.TopSpeed:F1} | {skills.SecondsTo10:F2} | {skills.SteepestClimb:F0}° | {skills.SecondsForAirTurn:F2} |";
        foreach (string stage in stages)
        {
            var results = Skill.All.Select(skill => skill.Race(stage, vehicle, parts, k_races)).Prepend(Skill.HoldGas(stage, vehicle, parts, k_races));
            Console.WriteLine($"{start} {stage} | {string.Join(" | ", results.Select(Describe))} |");
            start = "| | | | | | |";
        }
    }

    /// <summary>Finishes with their mean time; without any, the mean way.</summary>
    private static string Describe(List<Outcome> runs)
    {
        var finished = runs.FindAll(run => run.HasFinished);
        return $"{finished.Count}, " + (finished.Count > 0 ? $"{finished.Average(run => run.Time):F1} s" : $"{runs.Average(run => run.Distance):F0} m");
    }
}
