using System.Globalization;

namespace BobbleRally.Studio;

/// <summary>What players bring home, from their first race to their best, on every stage in every vehicle of its set.</summary>
internal static class Logbook
{
    private const string k_row = "  { \"stage\": ";
    private const int k_races = 6, k_racesToCompare = 16;

    /// <summary>Of those who know no other pedal than the gas.</summary>
    private const float k_newcomer = -1;

    private static readonly Skill[] s_drivers = [new("", k_newcomer, 0), Skill.Clumsy, new("", 0.3f, 0.5f), Skill.Ordinary, Skill.Excellent];

    // One part at a time, as the first coins buy it, and then all of them.
    private static readonly int[][] s_firstParts = [[1, 1, 1, 1], [2, 1, 1, 1], [1, 2, 1, 1], [1, 1, 2, 1], [1, 1, 1, 2]];
    private static readonly int[][] s_allParts = [[1, 1, 1, 1], [2, 2, 2, 2], [4, 4, 4, 4], [7, 7, 7, 7]];

    /// <summary>Saves after each vehicle, and keeps what it has of the others.</summary>
    /// <param name="stages">None: all of them. So with the vehicles.</param>
    public static void Write(string file, string[] stages, string[] vehicles)
    {
        if (stages is []) stages = Drive.Stages;
        if (vehicles is []) vehicles = Drive.Vehicles;
        var pages = File.ReadLines(file).Where(line => line.StartsWith(k_row, StringComparison.Ordinal)).ToLookup(PageOf).ToDictionary(rows => rows.Key, rows => string.Join('\n', rows));
        string[] order = [.. from stage in Drive.Stages from vehicle in Drive.VehiclesOn(stage) select PageOf(stage, vehicle)];
        foreach (string stage in stages)
            foreach (string vehicle in vehicles.Intersect(Drive.VehiclesOn(stage)))
            {
                pages[PageOf(stage, vehicle)] = string.Join('\n', Record(stage, vehicle));
                File.WriteAllText(file, $"// Recorded by studio/Drives. Each race: metres, seconds, coins.\n[\n{string.Join('\n', order.Where(pages.ContainsKey).Select(page => pages[page]))}\n]\n");
                Console.WriteLine($"{stage}, {vehicle}");
            }
    }

    private static IEnumerable<string> Record(string stage, string vehicle)
    {
        bool isFirst = stage == Drive.Stages[0] && vehicle == Truck.k_defaultTruckType;
        return from parts in isFirst ? s_firstParts.Concat(s_allParts.Skip(1)) : s_allParts
               from skill in s_drivers
               select Describe(stage, vehicle, parts, skill, isFirst && parts.Sum() <= 5 ? k_racesToCompare : k_races);
    }

    private static string PageOf(string stage, string vehicle) => $"{k_row}\"{stage}\", \"vehicle\": \"{vehicle}\"";

    private static string PageOf(string row) => row[..row.IndexOf(", \"parts\"", StringComparison.Ordinal)];

    private static string Describe(string stage, string vehicle, int[] parts, Skill skill, int races)
    {
        var runs = skill.Level == k_newcomer ? Skill.HoldGas(stage, vehicle, parts, races) : skill.Race(stage, vehicle, parts, races);
        string results = string.Join(", ", runs.Select(run => string.Create(CultureInfo.InvariantCulture, $"[{run.Distance}, {run.Time:F2}, {run.Coins}]")));
        return string.Create(CultureInfo.InvariantCulture,
            $"{PageOf(stage, vehicle)}, \"parts\": [{string.Join(", ", parts)}], \"skill\": {skill.Level}, \"races\": [{results}] }},");
    }
}
