using System.Diagnostics;
using Engine;

namespace BobbleRally.Studio;

/// <summary>How drivers of every skill fare on a stage and against its ghosts, for designers of tracks and tables.</summary>
internal static class Trial
{
    private const int k_drivers = 16;

    public static void Print(string stage, string vehicle)
    {
        var ghosts = GhostsOf(stage);
        Console.WriteLine($"{stage}, {vehicle}. Ghosts: {string.Join(", ", ghosts.Select(ghost => $"{ghost.Distance} m in {ghost.Time:F0} s"))}");
        Print("only gas", Skill.HoldGas(stage, vehicle, [1, 1, 1, 1], k_drivers), ghosts);
        foreach (int level in (ReadOnlySpan<int>)[1, 3, 5, 7])
            foreach (var skill in Skill.All)
                Print($"{skill.Name}, parts {level}", skill.Race(stage, vehicle, [level, level, level, level], k_drivers), ghosts);
        PrintSpeed(stage, vehicle);
    }

    public static StageInfo.Ghost[] GhostsOf(string stage)
    {
        using var world = new World(Drive.Setup);
        return StageInfo.Read(world, stage).Data.Ghosts;
    }

    private static void Print(string driver, List<Outcome> runs, StageInfo.Ghost[] ghosts)
    {
        var finished = runs.FindAll(run => run.HasFinished);
        string time = finished.Count == 0 ? ""
            : $"{finished.Min(run => run.Time):F1} to {finished.Max(run => run.Time):F1} s, fuel down to {finished.Min(run => run.Fuel):P0}";
        string failed = string.Join(", ",
            runs.Except(finished).GroupBy(run => $"{run.End} at {run.Distance / 20 * 20}")
                .Select(end => $"{end.Key}{(end.Count() > 1 ? $" x{end.Count()}" : "")}"));
        Console.WriteLine($"  {driver,-20}{finished.Count,3} of {runs.Count,-4}beat {CountBeaten(runs, ghosts),-10}coins {runs.Average(run => run.Coins),-5:F0}{time,-42}{failed}");
    }

    /// <summary>How many of the runs earn one, two and three stars.</summary>
    public static string CountBeaten(List<Outcome> runs, StageInfo.Ghost[] ghosts) =>
        string.Join("/", ghosts.Select(ghost => runs.Count(run => Beats(run, ghost))));

    /// <summary>As the board sees it: equals don't pass each other.</summary>
    public static bool Beats(Outcome run, StageInfo.Ghost ghost) => run.Distance > ghost.Distance || run.HasFinished && run.Time < ghost.Time;

    private static void PrintSpeed(string stage, string vehicle)
    {
        var power = new Power(vehicle);
        long start = Stopwatch.GetTimestamp();
        var run = Race.Run(stage, vehicle, level: 1, race => new Driver(race.Level, race.Truck, power, 1, 1, seed: 1).Drive);
        Console.WriteLine($"  {run.Time / Stopwatch.GetElapsedTime(start).TotalSeconds:F0} times real time on one core");
    }
}
