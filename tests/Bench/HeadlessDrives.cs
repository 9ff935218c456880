using System.Diagnostics;
using BobbleRally.Studio;

namespace BobbleRally.Bench;

/// <summary>How much faster than the clock a vehicle drives when nobody watches, and whether several get in each other's way.</summary>
internal static class HeadlessDrives
{
    private const int k_seconds = 60, k_atOnce = 8;

    public static IEnumerable<Row> Measure()
    {
        Drive(seed: 1);     // the first run is mostly the compiler's
        double alone = SpeedOf(() => Drive(seed: 2), drives: 1);
        double together = SpeedOf(() => Parallel.For(0, k_atOnce, new ParallelOptions { MaxDegreeOfParallelism = k_atOnce },
            number => Drive((ulong)number)), k_atOnce);
        return
        [
            new("A drive over hills without a window", $"{alone:F0} x", "over 100 times real time"),
            new($"{k_atOnce} such drives at once, on {Environment.ProcessorCount} cores", $"{together:F0} x", $"near {k_atOnce} times that"),
        ];
    }

    private static void Drive(ulong seed) => new Hills(seed).Run("Vossik", k_seconds);

    private static double SpeedOf(Action run, int drives)
    {
        long start = Stopwatch.GetTimestamp();
        run();
        return k_seconds * drives / Stopwatch.GetElapsedTime(start).TotalSeconds;
    }
}
