using System.Collections.Concurrent;
using System.Globalization;
using Part = BobbleRally.UpgradeLibrary.UpgradePart;

namespace BobbleRally.Studio;

/// <summary>
/// What a part that has just been bought does to the next race: it mustn't cost weak drivers a finish, and good ones are to gain by it.
/// </summary>
internal static class Worth
{
    private const int k_stages = 4;     // of each vehicle's, unless some are named

    private static readonly (Skill Skill, int Drivers)[] s_kinds = [(Skill.Clumsy, 12), (Skill.LateToLetGo, 4), (Skill.Excellent, 3)];
    private static readonly Step[] s_steps =
    [
        new("as it comes", level => level, null), .. Raise("+1", level => level + 1), .. Raise($"at {Parts.k_most}", _ => Parts.k_most),
    ];

    public static void Print(string[] stages, string[] vehicles)
    {
        var entries = vehicles.SelectMany(vehicle => Choose(Entry.Find([vehicle, .. stages])));
        var races = from entry in entries
                    from step in s_steps
                    let garage = new Lazy<Power>(() => new Power(entry.Vehicle, Race.HandlingOf(entry.Vehicle, step.PartsOf(entry))))
                    from kind in s_kinds
                    from day in Enumerable.Range(1, kind.Drivers)
                    select (entry, step, garage, kind.Skill, day);
        var runs = Partitioner.Create(races, EnumerablePartitionerOptions.NoBuffering).AsParallel().AsOrdered()
            .Select(race => new Run(race.entry, race.step, race.Skill,
                race.Skill.Race(race.entry.Stage, race.entry.Vehicle, race.step.PartsOf(race.entry), race.garage.Value, race.day)))
            .ToList();
        Console.WriteLine($"{"",-18}{string.Concat(s_kinds.Select(kind => $"{kind.Skill.Name,-13}"))}");
        foreach (var vehicle in runs.GroupBy(run => run.Entry.Vehicle))
            Print($"{vehicle.Key}: {string.Join(", ", vehicle.Select(run => run.Entry.Stage).Distinct())}", [.. vehicle]);
        Print("All", runs);
    }

    private static IEnumerable<Entry> Choose(List<Entry> entries) =>
        entries.Count <= k_stages ? entries : Enumerable.Range(0, k_stages).Select(i => entries[(2 * i + 1) * entries.Count / (2 * k_stages)]);

    /// <summary>Each part alone, and then all of them.</summary>
    private static IEnumerable<Step> Raise(string change, Func<int, int> raise) =>
        Enum.GetValues<Part>().Select(part => new Step($"{part} {change}", raise, part)).Append(new Step($"all {change}", raise, null));

    private static void Print(string title, List<Run> runs)
    {
        Console.WriteLine(title);
        foreach (var step in runs.GroupBy(run => run.Step))
            Console.WriteLine($"  {step.Key.Name,-16}" + string.Concat(step.GroupBy(run => run.Skill).Select(
                kind => Describe([.. kind.Select(run => run.Outcome)]))));
    }

    private static string Describe(List<Outcome> runs)
    {
        var finished = runs.FindAll(run => run.HasFinished);
        string time = finished is [] ? "" : finished.Average(run => run.Time).ToString("F1", CultureInfo.InvariantCulture);
        return $"{finished.Count,3}/{runs.Count,-3}{time,5} ";
    }

    private sealed record Run(Entry Entry, Step Step, Skill Skill, Outcome Outcome);

    /// <param name="Part">None: all of them.</param>
    private sealed record Step(string Name, Func<int, int> Raise, Part? Part)
    {
        public int[] PartsOf(Entry entry) => [.. entry.Levels.Select((level, part) => Part is null || (int)Part == part ? Raise(level) : level)];
    }
}
