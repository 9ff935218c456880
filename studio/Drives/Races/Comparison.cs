using System.Globalization;

namespace BobbleRally.Studio;

/// <summary>
/// All that tells vehicles apart, as a page to read: what each can do, whether each new one beats the one before, and who gets to the
/// finish of which stage in which of them.
/// </summary>
internal sealed class Comparison
{
    private const string k_file = "docs/vehicles.md";
    private const string k_skills = "What they can do", k_ladder = "Each new one against the one before";
    private const string k_nobody = "·";
    private const int k_threads = 3;

    private static readonly int[] s_levels = [1, 3, 7];
    private static readonly (string Letter, Skill? Skill)[] s_drivers = [("g", null), ("c", Skill.Clumsy), ("o", Skill.Ordinary), ("e", Skill.Excellent)];

    private readonly string[] m_vehicles = Drive.VehiclesInOrder;
    private readonly List<(string Vehicle, int[] Parts, Power Power)> m_contenders = [];

    /// <summary>The rows below each heading, as they stand in the file.</summary>
    private readonly Dictionary<string, List<string>> m_rows = [];

    /// <summary>Saves after each table.</summary>
    /// <param name="stages">Their whole sets are driven anew; what the page says of others stays.</param>
    /// <param name="vehicles">None: all of them. The rows of others stay, but for those that have these to beat.</param>
    public static void Write(string[] stages, string[] vehicles)
    {
        var page = new Comparison();
        page.Read();
        page.MeasureSkills();
        if (vehicles is not []) page.m_contenders.RemoveAll(contender => !vehicles.Contains(contender.Vehicle));
        foreach (string[] set in Sets.Where(set => stages is [] || set.Intersect(stages).Any()))
        {
            page.Climb(set, [.. page.m_vehicles.Where(
                (vehicle, place) => vehicles.Contains(vehicle) || place > 0 && vehicles.Contains(page.m_vehicles[place - 1]))]);
            page.Race(set);
        }
    }

    private static string[][] Sets => [.. Drive.Stages.GroupBy(stage => string.Join(' ', Drive.VehiclesOn(stage))).Select(set => set.ToArray())];

    private static string TitleOf(string[] set) => $"{set[0]} to {set[^1]}";

    private void MeasureSkills()
    {
        var rows = from vehicle in m_vehicles from level in s_levels select (vehicle, level);
        var measured = rows.AsParallel().AsOrdered().WithDegreeOfParallelism(k_threads).Select(row =>
        {
            int[] parts = [row.level, row.level, row.level, row.level];
            var handling = Studio.Race.HandlingOf(row.vehicle, parts);
            return (Contender: (row.vehicle, parts, new Power(row.vehicle, handling)), Skills: Measurements.Of(row.vehicle, handling));
        }).ToList();
        m_contenders.AddRange(measured.Select(row => row.Contender));
        m_rows[k_skills] = measured.ConvertAll(row => string.Create(CultureInfo.InvariantCulture,
            $"{Begin(row.Contender.vehicle, row.Contender.parts)}{row.Skills.TopSpeed,5:F1} m/s | {row.Skills.SecondsTo10,5:F2} s | "
            + $"{row.Skills.SteepestClimb,3:F0}° | {row.Skills.SecondsForAirTurn,5:F2} s |"));
        Save();
    }

    private void Climb(string[] set, string[] vehicles)
    {
        var rows = m_rows.GetValueOrDefault(k_ladder, []);
        foreach (var matches in Ladder.Play(set, vehicles).GroupBy(match => match.New))
        {
            var sum = new Ladder.Sum([.. matches]);
            rows.RemoveAll(row => row.StartsWith($"| {matches.Key} ", StringComparison.Ordinal));
            rows.Add(string.Create(CultureInfo.InvariantCulture,
                $"| {matches.Key,-11} | {matches.First().Old,-11} | {TitleOf(set),-20} | {sum.Wins,2} of {matches.Count()} | "
                + $"{sum.Finishes} : {sum.FinishesBefore} | {100 * sum.Quicker,4:F1} % |"));
        }
        m_rows[k_ladder] = [.. rows.OrderBy(PlaceOf)];
        Save();
    }

    // Each stage has another day, or a row would tell of a single mood.
    private void Race(string[] set)
    {
        var races = from contender in m_contenders from place in Enumerable.Range(0, set.Length) from driver in s_drivers select (contender, place, driver);
        var cells = races.AsParallel().AsOrdered().WithDegreeOfParallelism(k_threads).WithMergeOptions(ParallelMergeOptions.NotBuffered).Select(race =>
        {
            var (vehicle, parts, power) = race.contender;
            var outcome = race.driver.Skill?.Race(set[race.place], vehicle, parts, power, day: race.place + 1)
                ?? Skill.HoldGasAfter(set[race.place], vehicle, parts, wait: race.place);
            return outcome.HasFinished ? race.driver.Letter : k_nobody;
        }).Chunk(s_drivers.Length * set.Length);
        var rows = m_rows.GetValueOrDefault(TitleOf(set), []);
        foreach (var (contender, marks) in m_contenders.Zip(cells))
        {
            string begin = Begin(contender.Vehicle, contender.Parts);
            rows.RemoveAll(row => row.StartsWith(begin, StringComparison.Ordinal));
            rows.Add(begin + string.Concat(marks.Chunk(s_drivers.Length).Select(stage => $"{string.Concat(stage)} | "))
                + string.Join(' ', s_drivers.Select(driver => $"{marks.Count(mark => mark == driver.Letter),2}")) + " |");
        }
        m_rows[TitleOf(set)] = [.. rows.OrderBy(PlaceOf)];
        Save();
    }

    private int PlaceOf(string row) => Array.FindIndex(m_vehicles, vehicle => row.StartsWith($"| {vehicle} ", StringComparison.Ordinal));

    private static string Begin(string vehicle, int[] parts) => $"| {vehicle,-11} | {parts[0]} | ";

    private void Read()
    {
        if (!File.Exists(k_file)) return;
        string title = "";
        bool isHead = true;
        foreach (string line in File.ReadLines(k_file))
        {
            if (line.StartsWith('#'))
            {
                title = line.TrimStart('#', ' ');
                isHead = true;
            }
            else if (line.StartsWith("|--", StringComparison.Ordinal))
            {
                m_rows[title] = [];
                isHead = false;
            }
            else if (!isHead && line.StartsWith('|')) m_rows[title].Add(line);
        }
    }

    private void Save()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(k_file)!);
        File.WriteAllText(k_file, $"""
            # Vehicles, measured

            What each vehicle can do with all parts at levels 1, 3 and 7, and what drivers make of it. After a change of a vehicle or a track,
            `dotnet run -c Release --project studio/Drives -- compare` writes this page anew, in half an hour or more;
            with the name of a stage, only what it says of that stage's set, and with that of a vehicle, only that one's rows.

            ## {k_skills}

            {Table("| vehicle | parts | top speed | 0 to 10 m/s | steepest hill | full turn in the air |", k_skills)}
            ## {k_ladder}

            Whoever wins a vehicle has put some parts into the one before. So the new one races with parts at 1 against the old one with parts at 3:
            {Ladder.Races} ordinary drivers each, on every stage of the set in which it is won. It wins a stage when it is faster there and isn't lost
            more often.

            {Table("| new | against | on | wins | finishes | quicker by |", k_ladder)}
            ## Who gets there

            One race each. **g** only holds the gas, **c** is clumsy, **o** an ordinary driver, **e** an excellent one; a dot didn't finish. The last column
            counts them in the same order. In the game only a set's own vehicles drive there; the others are here for comparison.


            """ + string.Join('\n', Sets.Where(set => m_rows.ContainsKey(TitleOf(set)))
                .Select(set => $"### {TitleOf(set)}\n\n{Table($"| vehicle | parts | {NumbersOf(set)}of {set.Length} |", TitleOf(set))}")));
    }

    private static string NumbersOf(string[] set) => string.Concat(set.Select(stage => $"{string.Concat(stage.Where(char.IsDigit))} | "));

    private string Table(string head, string title) =>
        $"{head}\n|{string.Concat(Enumerable.Repeat("---|", head.Count(letter => letter == '|') - 1))}\n"
        + $"{string.Concat(m_rows.GetValueOrDefault(title, []).Select(row => row + "\n"))}";
}
