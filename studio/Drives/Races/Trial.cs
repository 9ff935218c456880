using System.Diagnostics;

namespace BobbleRally.Studio;

/// <summary>How different drivers and vehicles fare on a stage, for who builds tracks and tables.</summary>
internal static class Trial
{
    private const int k_drivers = 16;

    private static readonly (string Name, float Skill, float Nerve, int Level)[] s_drivers =
    [
        ("clumsy", 0, 1, 1), ("ordinary", 0.6f, 0.5f, 1), ("excellent", 0.95f, 0.8f, 1),
        ("  parts at 2", 1, 0.8f, 2), ("  parts at 4", 1, 0.8f, 4), ("  parts at 7", 1, 0.8f, 7),
    ];

    public static void Print(string stage, string vehicle)
    {
        var power = new Power(vehicle);
        Console.WriteLine($"{stage}, {vehicle}");
        Print("only gas", [Race.Run(stage, vehicle, level: 1, race => () => race.Truck.RightInput = true)]);
        foreach (var (name, skill, nerve, level) in s_drivers)
            Print(name, [.. Enumerable.Range(1, k_drivers).AsParallel().AsOrdered().Select(seed =>
                Race.Run(stage, vehicle, level, race => new Driver(race.Level, race.Truck, power, skill, nerve, (ulong)seed).Drive))]);
        PrintSpeed(stage, vehicle, power);
    }

    private static void Print(string driver, List<Outcome> runs)
    {
        var finished = runs.FindAll(run => run.HasFinished);
        string time = finished.Count == 0 ? "" : $"{finished.Min(run => run.Time),8:F1} to {finished.Max(run => run.Time):F1} s, fuel down to {finished.Min(run => run.Fuel):P0}";
        string failed = string.Join(", ", runs.Except(finished).Select(run => $"{run.End} at {run.Distance}"));
        Console.WriteLine($"  {driver,-14}{finished.Count,3} of {runs.Count}{time}  coins {runs.Average(run => run.Coins):F0}  {failed}");
    }

    private static void PrintSpeed(string stage, string vehicle, Power power)
    {
        long start = Stopwatch.GetTimestamp();
        var run = Race.Run(stage, vehicle, level: 1, race => new Driver(race.Level, race.Truck, power, 1, 1, seed: 1).Drive);
        Console.WriteLine($"  {run.Time / Stopwatch.GetElapsedTime(start).TotalSeconds:F0} times real time on one core");
    }
}
