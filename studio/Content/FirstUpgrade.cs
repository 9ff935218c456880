/*
 * Prints a table from recorded races, with a row for each set of part levels and a column for each
 * skill. Print picks the entries, NameOf names a row and Describe fills a field.
 */
using Part = BobbleRally.UpgradeLibrary.UpgradePart;

namespace BobbleRally.Studio;

/// <summary>What the starter's first new part changes on the first stage: the next race has to show it.</summary>
internal static class FirstUpgrade
{
    public static void Print(RaceLog log)
    {
        // The first entry of the log decides the stage, so the order of the log matters.
        var first = log.Entries.FindAll(entry => entry.Stage == log.Entries[0].Stage && entry.Vehicle == Truck.k_defaultTruckType && entry.Parts.Sum() <= 5);
        // Entries don't hold the length of the stage, so the farthest race stands for the finish.
        int length = first.Max(entry => entry.Results.Max(result => result.Distance));
        Console.WriteLine($"\n{first[0].Stage} in the {Truck.k_defaultTruckType}, {first[0].Races.Length} races each:");
        Console.WriteLine("mean metres, finishes, mean seconds to the finish, coins.");
        Console.WriteLine($"{"",-12}{string.Concat(first.Select(entry => entry.Skill).Distinct().Select(skill => $"{$"skill {skill}",-32}"))}");
        foreach (var entries in first.GroupBy(entry => string.Concat(entry.Parts)))
            Console.WriteLine($"{NameOf(entries.First().Parts),-12}{string.Concat(entries.Select(entry => $"{Describe(entry, length),-32}"))}");
    }

    /// <summary>
    /// The index of the first level 2 is cast to the enum, so the levels must stand in its order:
    /// 1, 2, 1 gives the part with value 1.
    /// </summary>
    private static string NameOf(int[] parts) => Array.IndexOf(parts, 2) is >= 0 and var part ? ((Part)part).ToString() : "as it was";

    private static string Describe(RaceLog.Entry entry, int length)
    {
        // Without a finish there is no mean time; the blank of 9 keeps the width, 7 for the number
        // and 2 for its unit.
        var finished = entry.Results.Where(result => result.Distance >= length).ToList();
        return $"{entry.Results.Average(result => result.Distance),5:0} m{finished.Count,4}"
            + (finished.Count > 0 ? $"{finished.Average(result => result.Seconds),7:0.0} s" : $"{"",9}")
            + $"{entry.Results.Average(result => result.Coins),6:0} c";
    }
}
