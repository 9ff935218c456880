namespace BobbleRally.Studio;

/// <summary>Ordinary drivers who have never been on a stage, and what they have learnt when they try again.</summary>
internal static class Strangers
{
    private const int k_drivers = 10, k_tries = 3, k_firstDay = 501;
    private const int k_place = 30;     // so long is a place where drivers are lost

    /// <summary>With fewer finishes at first sight, or more drivers lost at one place, a stage isn't fair.</summary>
    private const int k_fewest = 8, k_mostLost = 3;

    /// <returns>How many stages aren't fair.</returns>
    public static int Print(List<Entry> entries)
    {
        Console.WriteLine($"Of {k_drivers} drivers: finished on the first, second, third try | knowing the stage | "
            + "seconds at first, and knowing it | where strangers are lost");
        var drives = from entry in entries from day in Enumerable.Range(k_firstDay, k_drivers) select (entry, day);
        var visits = Entry.RunAll(drives, one => new Visit(one.entry.Visit(Skill.Ordinary, one.day, k_tries), one.entry.Race(Skill.Ordinary, one.day)));
        return entries.Zip(visits.Chunk(k_drivers)).Count(pair => !Print(pair.First, pair.Second));
    }

    /// <returns>Whether the stage is fair.</returns>
    private static bool Print(Entry entry, Visit[] visits)
    {
        Outcome[] first = Array.ConvertAll(visits, visit => visit.Tries[0]), known = Array.ConvertAll(visits, visit => visit.Known);
        var lost = first.Where(run => !run.HasFinished).GroupBy(run => (run.Piece, run.End, Place: run.Distance / k_place * k_place))
            .OrderByDescending(place => place.Count()).ToList();
        bool isFair = first.Count(run => run.HasFinished) >= k_fewest && !lost.Exists(place => place.Count() > k_mostLost);
        string finished = string.Concat(Enumerable.Range(1, k_tries).Select(
            most => $"{visits.Count(visit => visit.Tries.Take(most).Any(run => run.HasFinished)),3}"));
        Console.WriteLine($"{(isFair ? ' ' : '!')} {entry.Stage,-9}{entry.Vehicle,-12}{finished} |{known.Count(run => run.HasFinished),3} | "
            + $"{Seconds(first),5:F1} {Seconds(known),5:F1} | "
            + string.Join(", ", lost.Select(place => $"{place.Count()} {place.Key.End} in {place.Key.Piece} at {place.Key.Place}")));
        return isFair;
    }

    private static float Seconds(Outcome[] runs) => runs.Where(run => run.HasFinished).Select(run => run.Time).DefaultIfEmpty(float.NaN).Average();

    /// <param name="Tries">Up to the first finish.</param>
    /// <param name="Known">A race of the same driver who knows the stage.</param>
    private sealed record Visit(List<Outcome> Tries, Outcome Known);
}
