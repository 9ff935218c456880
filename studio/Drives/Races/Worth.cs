namespace BobbleRally.Studio;

/// <summary>What each part brings to drivers of every skill: a player has to feel it in the next race.</summary>
internal static class Worth
{
    private const int k_races = 32;

    private static readonly (string Name, int[] Parts)[] s_steps =
    [
        ("as it was", [1, 1, 1, 1]),
        ("engine 2", [2, 1, 1, 1]), ("tyres 2", [1, 2, 1, 1]), ("suspension 2", [1, 1, 2, 1]), ("tilt 2", [1, 1, 1, 2]),
        ("engine 7", [7, 1, 1, 1]), ("tyres 7", [1, 7, 1, 1]), ("suspension 7", [1, 1, 7, 1]), ("tilt 7", [1, 1, 1, 7]),
        ("all 3", [3, 3, 3, 3]), ("all 5", [5, 5, 5, 5]), ("all 7", [7, 7, 7, 7]),
    ];

    public static void Print(string stage, string vehicle)
    {
        Console.WriteLine($"{stage}, {vehicle}: mean metres, finishes of {k_races}, mean seconds to the finish");
        Console.WriteLine($"{"",-14}{string.Concat(Skill.All.Select(skill => $"{skill.Name,-24}"))}");
        foreach (var (name, parts) in s_steps)
            Console.WriteLine($"{name,-14}{string.Concat(Skill.All.Select(skill => $"{Describe(skill.Race(stage, vehicle, parts, k_races)),-24}"))}");
    }

    private static string Describe(List<Outcome> runs)
    {
        var finished = runs.FindAll(run => run.HasFinished);
        return $"{runs.Average(run => run.Distance),5:0} m{finished.Count,4}" + (finished.Count > 0 ? $"{finished.Average(run => run.Time),7:0.0} s" : "");
    }
}
