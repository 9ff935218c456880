using System.Collections.Concurrent;
using System.Globalization;

namespace BobbleRally.Studio;

/// <summary>
/// What a part that has just been bought does to the next race: it mustn't cost weak drivers a finish, and good ones are to gain by it.
/// </summary>
internal static class Worth
{
    private const int k_stages = 4;     // of each vehicle's, unless some are named

    private static readonly (Skill Skill, int Drivers)[] s_kinds = [(Skill.Clumsy, 12), (Skill.LateToLetGo, 4), (Skill.Excellent, 3)];
    private static readonly (string Name, Func<int, int> Raise, UpgradeLibrary.UpgradePart? Part)[] s_steps = [.. ListSteps()];

    public static void Print(string[] names)
    {
        string[] vehicles = [.. Drive.VehiclesInOrder.Where(vehicle => !names.Intersect(Drive.Vehicles).Any() || names.Contains(vehicle))];
        var entries = vehicles.SelectMany(vehicle => Choose(Entry.Find([vehicle, .. names.Intersect(Drive.Stages)]))).ToList();
        var races = from entry in entries
                    from step in Enumerable.Range(0, s_steps.Length)
                    from kind in s_kinds
                    from day in Enumerable.Range(1, kind.Drivers)
                    select (entry, step, kind.Skill, day);
        var powers = new ConcurrentDictionary<(Entry, int), Lazy<Power>>();
        var runs = Partitioner.Create(races, EnumerablePartitionerOptions.NoBuffering).AsParallel().Select(race =>
        {
            int[] parts = PartsOf(race.entry, race.step);
            var power = powers.GetOrAdd((race.entry, race.step), _ => new(() => new Power(race.entry.Vehicle, Race.HandlingOf(race.entry.Vehicle, parts)))).Value;
            return (race.entry, race.step, race.Skill, Outcome: race.Skill.Race(race.entry.Stage, race.entry.Vehicle, parts, power, race.day));
        }).ToList();
        Console.WriteLine($"{"",-18}{string.Concat(s_kinds.Select(kind => $"{kind.Skill.Name,-12}"))}");
        foreach (var vehicle in runs.GroupBy(run => run.entry.Vehicle).OrderBy(group => Array.IndexOf(vehicles, group.Key)))
        {
            Console.WriteLine($"{vehicle.Key}: {string.Join(", ", vehicle.Select(run => run.entry.Stage).Distinct().Order())}");
            PrintSteps([.. vehicle.Select(run => (run.step, run.Skill, run.Outcome))]);
        }
        Console.WriteLine("All");
        PrintSteps([.. runs.Select(run => (run.step, run.Skill, run.Outcome))]);
    }

    private static IEnumerable<Entry> Choose(List<Entry> entries) =>
        entries.Count <= k_stages ? entries : Enumerable.Range(0, k_stages).Select(i => entries[(2 * i + 1) * entries.Count / (2 * k_stages)]);

    private static IEnumerable<(string, Func<int, int>, UpgradeLibrary.UpgradePart?)> ListSteps()
    {
        yield return ("as it comes", level => level, null);
        foreach (var (change, raise) in new (string, Func<int, int>)[] { ("+1", level => level + 1), ("at 7", _ => Parts.k_most) })
        {
            foreach (var part in Enum.GetValues<UpgradeLibrary.UpgradePart>()) yield return ($"{part} {change}", raise, part);
            yield return ($"all {change}", raise, null);
        }
    }

    private static int[] PartsOf(Entry entry, int step) =>
        [.. entry.Levels.Select((level, part) => s_steps[step].Part is { } only && (int)only != part ? level : s_steps[step].Raise(level))];

    private static void PrintSteps(List<(int Step, Skill Skill, Outcome Outcome)> runs)
    {
        for (int step = 0; step < s_steps.Length; step++)
            Console.WriteLine($"  {s_steps[step].Name,-16}{string.Concat(s_kinds.Select(kind => Describe([.. runs.Where(run => run.Step == step && run.Skill == kind.Skill).Select(run => run.Outcome)])))}");
    }

    private static string Describe(List<Outcome> runs)
    {
        var finished = runs.FindAll(run => run.HasFinished);
        string time = finished is [] ? "" : finished.Average(run => run.Time).ToString("F1", CultureInfo.InvariantCulture);
        return $"{finished.Count,3}/{runs.Count,-3}{time,5} ";
    }
}
