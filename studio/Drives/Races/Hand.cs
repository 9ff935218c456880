using System.Globalization;
using Part = BobbleRally.UpgradeLibrary.UpgradePart;

namespace BobbleRally.Studio;

/// <summary>What is felt of each level of each part: the measurement that changes most with it, against the level before.</summary>
internal static class Hand
{
    private const int k_last = 7, k_threads = 3;
    private const float k_felt = 10;        // percent that the first levels have to bring

    private static readonly (string Name, Func<Measurements, float> Read)[] s_measurements =
    [
        ("top speed", found => found.TopSpeed), ("start", found => found.SecondsTo10), ("stop", found => found.SecondsToStop),
        ("climb", found => found.SteepestClimb), ("turn", found => found.SecondsForAirTurn), ("rebound", found => found.Rebound),
    ];

    /// <summary>How many first levels of a part can't be felt.</summary>
    public static int Print(string[] vehicles)
    {
        int faint = 0;
        foreach (string vehicle in vehicles)
        {
            var bare = Measure(vehicle, Part.Engine, 1);
            foreach (var part in Enum.GetValues<Part>())
            {
                var levels = Enumerable.Range(2, k_last - 1).AsParallel().AsOrdered().WithDegreeOfParallelism(k_threads)
                    .Select(level => Measure(vehicle, part, level)).Prepend(bare).ToList();
                var changes = levels.Zip(levels.Skip(1), Greatest).ToList();
                bool isFaint = MathF.Abs(changes[0].Percent) < k_felt;
                if (isFaint) faint++;
                float further = 100 * (levels[1].MetresIn10Seconds / bare.MetresIn10Seconds - 1);
                Console.WriteLine($"{vehicle,-12}{part,-11}{string.Concat(changes.Select(Describe))}   {further,3:+0;-0} % further in ten seconds{(isFaint ? "  FAINT" : "")}");
            }
        }
        return faint;
    }

    private static Measurements Measure(string vehicle, Part part, int level)
    {
        int[] levels = [1, 1, 1, 1];
        levels[(int)part] = level;
        return Measurements.Of(vehicle, Race.HandlingOf(vehicle, levels));
    }

    private static (string Name, float Percent) Greatest(Measurements before, Measurements after) => s_measurements
        .Select(measurement => (measurement.Name, Percent: 100 * (measurement.Read(after) / measurement.Read(before) - 1)))
        .MaxBy(change => MathF.Abs(change.Percent));

    private static string Describe((string Name, float Percent) change) =>
        string.Create(CultureInfo.InvariantCulture, $"{change.Name,10} {change.Percent,4:+0;-0} %");
}
