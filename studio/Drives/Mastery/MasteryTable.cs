/*
 * Races drivers of six kinds on each stage and prints how many finish, their median time and the
 * lead of the excellent. Print keeps the outcomes of all stages, because the closing lines sum up
 * the leads by vehicle and the finishes by kind. A lead that cannot be worked out is NaN, which
 * the medians and the average leave out.
 */
using System.Globalization;

namespace BobbleRally.Studio;

/// <summary>How much the hand decides: who finishes a stage, and how fast, from those who only hold the gas to the excellent.</summary>
internal static class MasteryTable
{
    private const int k_drivers = 8;

    /// <summary>
    /// The order is that of the columns in Print's heading, and LeadOf picks its two kinds by
    /// index. Null stands for those who only hold the gas.
    /// </summary>
    private static readonly Skill?[] s_kinds = [null, Skill.Clumsy, Skill.Ordinary, Skill.LettingGo, Skill.Excellent, Skill.Swapped];

    public static void Print(List<Entry> entries)
    {
        Console.WriteLine($"{$"of {k_drivers} each",-23}{"gas held",-11}{"clumsy",-11}{"ordinary",-11}{"lets go",-11}{"excellent",-11}{"swapped",-11}ahead");
        var stages = new List<(string Vehicle, List<Outcome>[] Kinds, float Lead)>();
        foreach (var (entry, kinds) in Entry.RaceAll(entries, s_kinds, k_drivers))
        {
            stages.Add((entry.Vehicle, kinds, LeadOf(kinds)));
            Console.WriteLine($"{entry.Stage,-9}{entry.Vehicle,-12}{entry.Level,-2}{string.Concat(kinds.Select(Describe))}{stages[^1].Lead,5:F1} %");
        }
        foreach (var vehicle in stages.GroupBy(stage => stage.Vehicle, stage => stage.Lead))
            Console.WriteLine($"{vehicle.Key,-12}{MedianOf([.. vehicle]),5:F1} % ahead in the median of its stages");
        // The cast keeps the division from dropping the fraction: 6 of 8 gives 0.75.
        var shares = s_kinds.Select((_, kind) => stages.Average(stage => (float)CountFinished(stage.Kinds[kind]) / k_drivers));
        // Average throws on an empty sequence, so a NaN stands in when no stage has a lead.
        float lead = stages.Select(stage => stage.Lead).Where(float.IsFinite).DefaultIfEmpty(float.NaN).Average();
        Console.WriteLine($"{"",-23}{string.Concat(shares.Select(share => $"{share,-11:P0}"))}{lead,5:F1} %");
    }

    private static int CountFinished(List<Outcome> runs) => runs.Count(run => run.HasFinished);

    /// <summary>
    /// One digit, six places and four spaces fill the 11 places of a column. With ten drivers or
    /// more the columns would shift.
    /// </summary>
    private static string Describe(List<Outcome> runs) =>
        $"{CountFinished(runs)}{(CountFinished(runs) > 0 ? MedianOf(runs).ToString("F1", CultureInfo.InvariantCulture) : ""),6}    ";

    private static float MedianOf(List<Outcome> runs) => MedianOf([.. runs.Where(run => run.HasFinished).Select(run => run.Time)]);

    private static float MedianOf(float[] values)
    {
        // For an even number the two middle values are averaged, for an odd number both indexes
        // meet: 1 and 2 of four values, 2 and 2 of five.
        values = [.. values.Where(float.IsFinite).Order()];
        return values is [] ? float.NaN : (values[(values.Length - 1) / 2] + values[values.Length / 2]) / 2;
    }

    /// <summary>Of the excellent before those who only let go in the air, in per cent of the time.</summary>
    private static float LeadOf(List<Outcome>[] kinds) => 100 * (1 - MedianOf(kinds[4]) / MedianOf(kinds[3]));
}
