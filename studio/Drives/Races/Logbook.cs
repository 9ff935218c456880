using System.Globalization;

namespace BobbleRally.Studio;

/// <summary>
/// What players bring home on every stage in every vehicle of its set, with the parts that they have by then. No player has tried a track with
/// these drivers' seeds before, so they tell more honestly how hard it is than the drivers for whom it was made. Who comes with the usual parts is
/// there for the first time, and knows only what the picture shows; who comes back with other ones knows the stage.
/// </summary>
internal static class Logbook
{
    private const string k_row = "  { \"stage\": ";
    private const int k_threads = 4, k_firstSeed = 101;
    private const int k_ordinary = 8, k_others = 4, k_strangers = 20;
    private const int k_levelsApart = 3, k_mostParts = 7, k_latecomer = 3;

    /// <summary>Saves after each vehicle, and keeps what it has of the others.</summary>
    /// <param name="stages">None: all of them. So with the vehicles.</param>
    public static void Write(string file, string[] stages, string[] vehicles)
    {
        if (stages is []) stages = Drive.Stages;
        if (vehicles is []) vehicles = Drive.Vehicles;
        var pages = File.ReadLines(file).Where(line => line.StartsWith(k_row, StringComparison.Ordinal)).ToLookup(PageOf)
            .ToDictionary(rows => rows.Key, rows => string.Join('\n', rows));
        string[] order = [.. from stage in Drive.Stages from vehicle in Drive.VehiclesOn(stage) select PageOf(stage, vehicle)];
        foreach (string stage in stages)
            foreach (string vehicle in vehicles.Intersect(Drive.VehiclesOn(stage)))
            {
                pages[PageOf(stage, vehicle)] = string.Join('\n', Record(stage, vehicle));
                string all = string.Join('\n', order.Where(pages.ContainsKey).Select(page => pages[page]));
                File.WriteAllText(file,
                    $"// Recorded by studio/Drives. Each race: metres, seconds, coins, and the fuel at its lowest.\n[\n{all}\n]\n");
                Console.WriteLine($"{stage}, {vehicle}");
            }
    }

    private static IEnumerable<string> Record(string stage, string vehicle)
    {
        var rows = RowsOf(stage, vehicle).ToList();
        var powers = rows.Select(row => row.Level).Distinct()
            .ToDictionary(level => level, level => new Power(vehicle, Race.HandlingOf(vehicle, Parts.All(level))));
        var races = from row in rows from day in Enumerable.Range(0, row.Races) select (row, day);
        Outcome Drive(Row row, int day) => row.Driver.Race(
            stage, vehicle, Parts.All(row.Level), powers[row.Level], k_firstSeed + day, row.IsFirstVisit ? 0 : Eyes.k_everything);
        var runs = races.AsParallel().AsOrdered().WithDegreeOfParallelism(k_threads).Select(race => (race.row, Outcome: Drive(race.row, race.day)))
            .ToLookup(run => run.row, run => run.Outcome);
        return rows.Select(row => Describe(stage, vehicle, row, runs[row]));
    }

    /// <summary>
    /// The first vehicle of a set is there from its first stage to the last, the others only come when their parts are half as good as they get.
    /// </summary>
    private static IEnumerable<Row> RowsOf(string stage, string vehicle)
    {
        int usual = Drive.PartsOn(stage);
        int[] others = usual > k_levelsApart ? [usual - k_levelsApart, k_mostParts] : [usual + k_levelsApart];
        if (vehicle != Drive.VehiclesOn(stage)[0]) return RowsOf(k_latecomer, k_others / 2);
        var strangers = RowsOf(usual, k_others)
            .Select(row => row with { IsFirstVisit = true, Races = row.Driver == Skill.Ordinary ? k_strangers : row.Races });
        return strangers.Concat(others.SelectMany(level => RowsOf(level, k_others / 2)));
    }

    private static IEnumerable<Row> RowsOf(int level, int races) =>
        from skill in Skill.All select new Row(level, skill, skill == Skill.Ordinary ? races * k_ordinary / k_others : races);

    private static string PageOf(string stage, string vehicle) => $"{k_row}\"{stage}\", \"vehicle\": \"{vehicle}\"";

    private static string PageOf(string row) => row[..row.IndexOf(", \"parts\"", StringComparison.Ordinal)];

    private static string Describe(string stage, string vehicle, Row row, IEnumerable<Outcome> runs)
    {
        string results = string.Join(", ",
            runs.Select(run => string.Create(CultureInfo.InvariantCulture, $"[{run.Distance}, {run.Time:F2}, {run.Coins}, {run.Fuel:F2}]")));
        return string.Create(CultureInfo.InvariantCulture,
            $"{PageOf(stage, vehicle)}, \"parts\": [{string.Join(", ", Parts.All(row.Level))}], \"skill\": {row.Driver.Level}, \"races\": [{results}] }},");
    }

    /// <param name="Level">Of all parts.</param>
    private sealed record Row(int Level, Skill Driver, int Races, bool IsFirstVisit = false);
}
