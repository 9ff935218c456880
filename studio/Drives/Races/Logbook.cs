using System.Globalization;
using System.Text;

namespace BobbleRally.Studio;

/// <summary>What players bring home, from their first race to their best, on every stage: in the first vehicle of its set, and in the last.</summary>
internal static class Logbook
{
    private const int k_races = 3, k_racesToCompare = 9;

    /// <summary>Of those who know no other pedal than the gas.</summary>
    private const float k_newcomer = -1;

    private static readonly Skill[] s_drivers = [new("", k_newcomer, 0), Skill.Clumsy, Skill.Ordinary, Skill.Excellent];

    // One part at a time, as the first coins buy it, and then all of them.
    private static readonly int[][] s_firstParts = [[1, 1, 1, 1], [2, 1, 1, 1], [1, 2, 1, 1], [1, 1, 2, 1], [1, 1, 1, 2]];
    private static readonly int[][] s_allParts = [[1, 1, 1, 1], [5, 5, 5, 5]];

    public static void Write(string file)
    {
        var text = new StringBuilder("// Recorded by studio/Drives. Each race: metres, seconds, coins.\n[\n");
        foreach (string stage in Drive.Stages)
            foreach (string vehicle in (string[])[Drive.VehiclesOn(stage)[0], Drive.VehiclesOn(stage)[^1]])
            {
                bool isFirst = stage == Drive.Stages[0] && vehicle == Truck.k_defaultTruckType;
                foreach (int[] parts in isFirst ? s_firstParts.Concat(s_allParts.Skip(1)) : s_allParts)
                    foreach (var skill in s_drivers) text.Append(Describe(stage, vehicle, parts, skill, isFirst && parts.Sum() <= 5 ? k_racesToCompare : k_races));
                Console.WriteLine($"{stage}, {vehicle}");
            }
        File.WriteAllText(file, text.Append("]\n").ToString());
    }

    private static string Describe(string stage, string vehicle, int[] parts, Skill skill, int races)
    {
        var runs = skill.Level == k_newcomer ? Skill.HoldGas(stage, vehicle, parts, races) : skill.Race(stage, vehicle, parts, races);
        string results = string.Join(", ", runs.Select(run => string.Create(CultureInfo.InvariantCulture, $"[{run.Distance}, {run.Time:F2}, {run.Coins}]")));
        return string.Create(CultureInfo.InvariantCulture,
            $"  {{ \"stage\": \"{stage}\", \"vehicle\": \"{vehicle}\", \"parts\": [{string.Join(", ", parts)}], \"skill\": {skill.Level}, \"races\": [{results}] }},\n");
    }
}
