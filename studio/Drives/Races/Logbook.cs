using System.Globalization;
using System.Text;

namespace BobbleRally.Studio;

/// <summary>What players bring home, from their first race to their best, in every vehicle on every stage.</summary>
internal static class Logbook
{
    private const int k_races = 12, k_racesToCompare = 48;

    private static readonly (float Skill, float Nerve)[] s_drivers = [(-0.7f, 1), (0, 0.9f), (0.5f, 0.8f), (0.95f, 0.8f)];

    // One part at a time, as the first coins buy it, and then all of them.
    private static readonly int[][] s_firstParts = [[1, 1, 1, 1], [2, 1, 1, 1], [1, 2, 1, 1], [1, 1, 2, 1], [1, 1, 1, 2]];
    private static readonly int[][] s_allParts = [[1, 1, 1, 1], [2, 2, 2, 2], [4, 4, 4, 4], [7, 7, 7, 7]];

    public static void Write(string file)
    {
        var text = new StringBuilder("// Recorded by studio/Drives. Each race: metres, seconds, coins.\n[\n");
        foreach (string stage in Drive.Stages)
            foreach (string vehicle in Drive.Vehicles)
            {
                bool isFirst = stage == Drive.Stages[0] && vehicle == Truck.k_defaultTruckType;
                var power = new Power(vehicle);
                foreach (int[] parts in isFirst ? s_firstParts.Concat(s_allParts.Skip(1)) : s_allParts)
                    foreach (var (skill, nerve) in s_drivers)
                        text.Append(Race(stage, vehicle, parts, skill, nerve, power, isFirst && parts.Sum() <= 5 ? k_racesToCompare : k_races));
                Console.WriteLine($"{stage}, {vehicle}");
            }
        File.WriteAllText(file, text.Append("]\n").ToString());
    }

    private static string Race(string stage, string vehicle, int[] parts, float skill, float nerve, Power power, int races)
    {
        var runs = Enumerable.Range(1, races).AsParallel().AsOrdered().Select(seed =>
            Studio.Race.Run(stage, vehicle, parts, race => new Driver(race.Level, race.Truck, power, skill, nerve, (ulong)seed).Drive));
        string results = string.Join(", ", runs.Select(run => string.Create(CultureInfo.InvariantCulture, $"[{run.Distance}, {run.Time:F2}, {run.Coins}]")));
        return string.Create(CultureInfo.InvariantCulture,
            $"  {{ \"stage\": \"{stage}\", \"vehicle\": \"{vehicle}\", \"parts\": [{string.Join(", ", parts)}], \"skill\": {skill}, \"races\": [{results}] }},\n");
    }
}
