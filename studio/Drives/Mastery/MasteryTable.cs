using System.Globalization;

namespace BobbleRally.Studio;

/// <summary>How much the hand decides: who finishes a stage, and how fast, from those who only hold the gas to the best drive that is possible.</summary>
internal static class MasteryTable
{
    private const int k_drivers = 8;

    private static readonly Skill?[] s_kinds = [null, Skill.Clumsy, Skill.Ordinary, Skill.LettingGo, Skill.Excellent, Skill.Swapped];

    /// <param name="withBest">Looks for it, too, which takes a hundred times as long.</param>
    public static void Print(List<Entry> entries, bool withBest)
    {
        Console.WriteLine($"{$"of {k_drivers} each",-23}{"gas held",-11}{"clumsy",-11}{"ordinary",-11}{"lets go",-11}{"excellent",-11}{"swapped",-11}ahead{(withBest ? "   best  ahead" : "")}");
        var rows = Entry.RaceAll(entries, s_kinds, k_drivers);
        var drives = withBest ? BestDrive.FindAll(entries) : entries.Select(_ => (BestDrive?)null);
        var stages = new List<Row>();
        foreach (var ((entry, kinds), best) in rows.Zip(drives))
        {
            stages.Add(new Row(kinds, best?.Outcome.Time ?? float.NaN));
            Console.WriteLine($"{entry.Stage,-9}{entry.Vehicle,-12}{entry.Level,-2}{string.Concat(kinds.Select(Describe))}{stages[^1]}");
        }
        foreach (var vehicle in entries.Zip(stages).GroupBy(row => row.First.Vehicle))
            Console.WriteLine($"{vehicle.Key,-12}{MedianOf([.. vehicle.Select(row => row.Second.Lead)]),5:F1} % ahead in the median of its stages");
        var shares = s_kinds.Select((_, kind) => stages.Average(stage => (float)CountFinished(stage.Kinds[kind]) / k_drivers));
        Console.WriteLine($"{"",-23}{string.Concat(shares.Select(share => $"{share,-11:P0}"))}{MeanOf(stages.Select(stage => stage.Lead)),5:F1} %"
            + (withBest ? $"{MeanOf(stages.Select(stage => stage.BestLead)),12:F1} %" : ""));
    }

    private static int CountFinished(List<Outcome> runs) => runs.Count(run => run.HasFinished);

    private static string Describe(List<Outcome> runs) =>
        $"{CountFinished(runs)}{(CountFinished(runs) > 0 ? MedianOf(runs).ToString("F1", CultureInfo.InvariantCulture) : ""),6}    ";

    private static float MedianOf(List<Outcome> runs) => MedianOf([.. runs.Where(run => run.HasFinished).Select(run => run.Time)]);

    private static float MedianOf(float[] values)
    {
        values = [.. values.Where(float.IsFinite).Order()];
        return values is [] ? float.NaN : (values[(values.Length - 1) / 2] + values[values.Length / 2]) / 2;
    }

    private static float MeanOf(IEnumerable<float> leads) => leads.Where(float.IsFinite).DefaultIfEmpty(float.NaN).Average();

    private sealed record Row(List<Outcome>[] Kinds, float Best)
    {
        /// <summary>Of the excellent before those who only let go in the air, in per cent of the time.</summary>
        public float Lead => LeadOf(MedianOf(Kinds[4]));
        public float BestLead => LeadOf(Best);

        public override string ToString() =>
            string.Create(CultureInfo.InvariantCulture, $"{Lead,5:F1} %") + (float.IsNaN(Best) ? "" : $"{Best,6:F1}{BestLead,6:F1} %");

        private float LeadOf(float time) => 100 * (1 - time / MedianOf(Kinds[3]));
    }
}
