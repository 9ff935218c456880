using System.Diagnostics;
using BobbleRally.Studio;

namespace BobbleRally.Bench;

/// <summary>Measures how much faster than real time the game simulates races without a window, alone and with several at the same time.</summary>
internal static class HeadlessDrives
{
    private const int k_atOnce = 8;

    public static IEnumerable<Row> Measure(string[] stages)
    {
        var power = new Power("Vossik");
        foreach (string stage in stages)
        {
            Race(stage, power, seed: 1);        // warm-up for the compiler
            yield return new($"A race over {stage} with a ghost, without a window", $"{SpeedOf(() => Race(stage, power, seed: 2)):F0} x",
                "over 100 times real time");
        }
        double together = SpeedOf(() => ParallelEnumerable.Range(1, k_atOnce).Sum(seed => Race(Drive.Stages[0], power, (ulong)seed)));
        yield return new($"{k_atOnce} races over {Drive.Stages[0]} at once, on {Environment.ProcessorCount} cores", $"{together:F0} x",
            $"near {k_atOnce} times that");
    }

    /// <returns>The length of the race in seconds of game time.</returns>
    private static double Race(string stage, Power power, ulong seed) =>
        Studio.Race.Run(stage, "Vossik", level: 1, race => new Driver(race.Level, race.Truck, power, seed: seed).Drive).Time;

    private static double SpeedOf(Func<double> run)
    {
        long start = Stopwatch.GetTimestamp();
        return run() / Stopwatch.GetElapsedTime(start).TotalSeconds;
    }
}
