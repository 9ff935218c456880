using System.Globalization;

namespace BobbleRally.Studio;

/// <summary>How much the hand decides: who finishes a stage, and how fast, from those who only hold the gas to the excellent.</summary>
internal static class MasteryTable
{
    private const int k_drivers = 8;

    private static readonly Skill?[] s_kinds = [null, Skill.Clumsy, Skill.Ordinary, Skill.Excellent];

    public static void Print(List<Entry> entries)
    {
        Console.WriteLine($"{$"of {k_drivers} each",-23}{"gas held",-11}{"clumsy",-11}{"ordinary",-11}{"excellent",-11}ahead");
        var finishes = new float[s_kinds.Length];
        var leads = new List<float>();
        foreach (var (entry, kinds) in Entry.RaceAll(entries, s_kinds, k_drivers))
        {
            for (int i = 0; i < kinds.Length; i++) finishes[i] += CountFinished(kinds[i]);
            leads.Add(100 * (1 - MedianOf(kinds[3]) / MedianOf(kinds[2])));
            Console.WriteLine($"{entry.Stage,-9}{entry.Vehicle,-12}{entry.Level,-2}{string.Concat(kinds.Select(Describe))}{leads[^1],5:F1} %");
        }
        Console.WriteLine($"{"",-23}{string.Concat(finishes.Select(count => $"{count / entries.Count / k_drivers,-11:P0}"))}"
            + $"{leads.Where(float.IsFinite).DefaultIfEmpty(float.NaN).Average(),5:F1} %");
    }

    private static int CountFinished(List<Outcome> runs) => runs.Count(run => run.HasFinished);

    private static string Describe(List<Outcome> runs) =>
        $"{CountFinished(runs)}{(CountFinished(runs) > 0 ? MedianOf(runs).ToString("F1", CultureInfo.InvariantCulture) : ""),6}    ";

    private static float MedianOf(List<Outcome> runs)
    {
        float[] times = [.. runs.Where(run => run.HasFinished).Select(run => run.Time).Order()];
        return times is [] ? float.NaN : (times[(times.Length - 1) / 2] + times[times.Length / 2]) / 2;
    }
}
