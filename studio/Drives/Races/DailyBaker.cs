using System.Diagnostics;

namespace BobbleRally.Studio;

/// <summary>
/// Records the rivals of the races of the day. Each is one of thirteen ordinary drivers in the same vehicle with the same parts, chosen by
/// how many of the other twelve were better, and fewer are from race to race. Only the day's first rival is clumsy: every player should win once.
/// </summary>
internal sealed class DailyBaker(string folder)
{
    private const string k_row = "  { \"name\": ";
    private const int k_places = 5, k_drivers = 13, k_scouts = 4, k_mostLost = 1, k_rivals = 3, k_tolerance = 2, k_slower = 3, k_clumsy = 7, k_earlier = 5;
    private const float k_shortest = 18;      // seconds: a rival shouldn't end where the race has hardly begun

    // For each race of each set: how many of twelve ordinary drivers should be better.
    private static readonly int[][] s_beatenBy = [[11, 10, 9, 8, 7], [10, 9, 8, 7, 7]];
    private static readonly (string Name, int Face)[] s_names = [("Pip", 1), ("Pip", 1), ("Juno", 2), ("Juno", 2), ("Bolt", 3)];

    private readonly string[] m_stages = Drive.Stages, m_vehicles = Drive.VehiclesInOrder;

    /// <summary>Saves after each rival, and keeps those of other stages.</summary>
    public void Bake(string[] stages)
    {
        foreach (string stage in stages)
        {
            var rows = ReadRows().FindAll(row => !row.Contains($"\"stage\": \"{stage}\"", StringComparison.Ordinal));
            foreach (string row in Record(stage))
            {
                rows.Add(row);
                Write(rows);
            }
        }
    }

    /// <summary>
    /// Each stage begins with another vehicle, so that all of them come up. Much slower ones than its own can't cross its gaps, and a driver who
    /// doesn't get there leaves the place to the next vehicle.
    /// </summary>
    private IEnumerable<string> Record(string stage)
    {
        int number = Array.IndexOf(m_stages, stage), place = number * k_places / m_stages.Length;
        var able = m_vehicles[Math.Max(Array.IndexOf(m_vehicles, Drive.VehiclesOn(stage)[0]) - k_slower, 0)..];
        var waiting = new Queue<string>(Enumerable.Range(0, able.Length).Select(i => able[(3 * number + i) % able.Length]));
        for (int i = 0; i < k_rivals && waiting.Count > 0; i++)
        {
            int set = (number + i) % 2;
            int[] parts = PartsFor(set, place, number + i);
            string? row = null;
            while (row == null && waiting.TryDequeue(out string? vehicle)) row = Record(stage, vehicle, parts, set, place);
            if (row != null) yield return row;
        }
    }

    /// <summary>From race to race they are better. One part is always above the others, and one below.</summary>
    private static int[] PartsFor(int set, int place, int turn)
    {
        int level = set == 0 ? 2 + place : 8 + place / 2;
        int[] parts = [level, level, level, level];
        parts[turn % parts.Length]++;
        parts[(turn + 2) % parts.Length]--;
        return parts;
    }

    private string? Record(string stage, string vehicle, int[] parts, int set, int place)
    {
        long start = Stopwatch.GetTimestamp();
        int[] lent = Parts.Lend(parts);
        var power = new Power(vehicle, Race.HandlingOf(vehicle, lent));
        List<Outcome> RaceOn(int first, int last) =>
            [.. Enumerable.Range(first, last - first + 1).AsParallel().AsOrdered().Select(day => Skill.Ordinary.Race(stage, vehicle, lent, power, day))];
        var runs = RaceOn(1, k_scouts);
        if (runs.Count(run => !run.HasFinished) <= k_mostLost) runs.AddRange(RaceOn(k_scouts + 1, k_drivers));
        var rival = runs.Count < k_drivers ? null
            : (set + place == 0 ? ChooseClumsy(stage, vehicle, lent, runs) : null) ?? Choose(runs, s_beatenBy[set][place]);
        Console.WriteLine($"{stage,-9}{vehicle,-12}{string.Join(' ', parts),-12}{runs.Count(run => run.HasFinished),3} of {runs.Count,-4}"
            + $"{(rival == null ? "no rival" : $"{rival.Time:F1} s, beaten by {CountBetter(runs, rival)}"),-30}"
            + $"{Stopwatch.GetElapsedTime(start).TotalSeconds:F0} s");
        if (rival == null) return null;
        string name = $"{stage}-{vehicle}-{set}";
        File.WriteAllBytes(Path.Combine(folder, name + ".ghost"), rival.Ghost);
        return $"{k_row}\"{name}\", \"set\": {set}, \"place\": {place}, \"stage\": \"{stage}\", \"vehicle\": \"{vehicle}\", "
            + $"\"parts\": [{string.Join(", ", parts)}], \"distance\": {rival.Distance}, \"time\": {rival.Time:F3}, "
            + $"\"driver\": \"{s_names[place].Name}\", \"face\": {s_names[place].Face}, \"beatenBy\": {CountBetter(runs, rival)} }},";
    }

    /// <summary>A rival who arrives: one who lies on the roof is no fun. None when no such rival is of the strength that is wanted.</summary>
    private static Outcome? Choose(List<Outcome> runs, int beatenBy) =>
        runs.FindAll(run => run.HasFinished && Math.Abs(CountBetter(runs, run) - beatenBy) <= k_tolerance)
            .MinBy(run => Math.Abs(CountBetter(runs, run) - beatenBy));

    private static Outcome? ChooseClumsy(string stage, string vehicle, int[] parts, List<Outcome> ordinary)
    {
        var moving = Skill.Clumsy.Race(stage, vehicle, parts, k_clumsy).FindAll(run => !run.IsStuck);
        var middle = moving.OrderBy(run => CountBetter(moving, run)).ElementAtOrDefault(moving.Count / 2);
        return middle?.Time >= k_shortest && CountBetter(ordinary, middle) >= s_beatenBy[0][0] ? EndEarlier(middle) : null;
    }

    // What has stopped this rival stops players in the same place, and equals lose.
    private static Outcome EndEarlier(Outcome run)
    {
        if (run.HasFinished) return run;
        var (end, ghost) = new Backend.Duels.Recording(run.Distance, run.Time, run.Ghost).Drive(pace: 1, run.Distance - k_earlier - run.Distance % k_earlier);
        return run with { Distance = (int)end.Distance, Time = (float)end.Seconds, Ghost = ghost };
    }

    private static int CountBetter(List<Outcome> runs, Outcome rival) =>
        runs.Count(run => run.Distance > rival.Distance || run.HasFinished && run.Time < rival.Time);

    private List<string> ReadRows() => [.. File.ReadLines(Path.Combine(folder, "rivals.json")).Where(line => line.StartsWith(k_row, StringComparison.Ordinal))];

    private void Write(List<string> rows)
    {
        File.WriteAllText(Path.Combine(folder, "rivals.json"),
            "// Recorded by studio/Drives -- daily. The parts are engine, tyres, suspension, tilt; "
            + "\"beatenBy\" counts, of thirteen ordinary drivers, those who were better.\n"
            + $"[\n{string.Join('\n', rows.OrderBy(row => Array.FindIndex(m_stages, stage => row.Contains($"\"{stage}\"", StringComparison.Ordinal))))}\n]\n");
        foreach (string file in Directory.GetFiles(folder, "*.ghost"))
            if (!rows.Exists(row => row.Contains($"\"{Path.GetFileNameWithoutExtension(file)}\"", StringComparison.Ordinal))) File.Delete(file);
    }
}
