namespace BobbleRally.Studio;

/// <summary>
/// What becomes of players who hold the gas and know nothing else. The hand has to decide a race: once players have learned to drive, hardly any of them get
/// there like that, and none before the second ghost. And they are to meet another end on each stage.
/// </summary>
internal static class HeldGas
{
    private const int k_drivers = 12, k_mostFinishes = 1;
    private const int k_lessons = 2;        // stages on which players are still learning
    private const int k_school = 5;         // until there, steep ramps ask again and again for what the lessons have taught
    private const float k_leastEnds = 0.6f, k_mostAlike = 0.5f;     // of a set's other stages

    /// <summary>The number of stages where it is enough, and of sets whose ends are too much alike.</summary>
    public static int Print(List<Entry> entries)
    {
        var enough = new List<string>();
        var ends = new List<(string Stage, string Piece)>();
        foreach (var (entry, kinds) in Entry.RaceAll(entries, [null], k_drivers))
        {
            var runs = kinds[0];
            var ghosts = Trial.GhostsOf(entry.Stage);
            string? complaint = FindFault(entry.Stage, runs, ghosts);
            if (complaint != null) enough.Add(entry.Stage);
            if (runs.Where(run => !run.HasFinished).CountBy(run => run.Piece).OrderByDescending(end => end.Value).Select(end => end.Key)
                .FirstOrDefault() is { } piece)
                ends.Add((entry.Stage, piece));
            string fastest = string.Concat(runs.Where(run => run.HasFinished).OrderBy(run => run.Time).Take(1).Select(run => $"{run.Time:F1} s"));
            Console.WriteLine($"{entry.Stage,-9}{entry.Vehicle,-12}{entry.Level,-3}{runs.Count(run => run.HasFinished)} of {k_drivers}{fastest,8}"
                + $"   ghosts {string.Join(", ", ghosts.Select(Trial.Describe)),-20}{(complaint == null ? "" : "ENOUGH  ")}{DescribeLost(runs)}");
        }
        Console.WriteLine($"Holding the gas is enough on {enough.Count} of {entries.Count}{(enough is [] ? "" : ": ")}{string.Join(", ", enough)}");
        return enough.Count + (entries.Count == Drive.Stages.Length ? CountDullSets(ends) : 0);
    }

    private static int CountDullSets(List<(string Stage, string Piece)> ends)
    {
        int dull = 0;
        foreach (var set in ends.Where(end => Array.IndexOf(Drive.Stages, end.Stage) >= k_school).GroupBy(end => Drive.VehiclesOn(end.Stage)[0]))
        {
            var kinds = set.CountBy(end => end.Piece).OrderByDescending(kind => kind.Value).ToList();
            bool isDull = kinds.Count < k_leastEnds * set.Count() || kinds[0].Value > k_mostAlike * set.Count();
            if (isDull) dull++;
            string sorts = string.Join(", ", kinds.Select(kind => $"{kind.Key} {kind.Value}"));
            Console.WriteLine($"{set.First().Stage} to {set.Last().Stage}: {(isDull ? "TOO MUCH ALIKE  " : "")}{sorts}");
        }
        return dull;
    }

    public static bool IsLesson(string stage) => Array.IndexOf(Drive.Stages, stage) < k_lessons;

    /// <summary>None when the hand decides.</summary>
    public static string? FindFault(Entry entry) =>
        FindFault(entry.Stage, Entry.RaceAll([entry], [null], k_drivers).Single().Runs[0], Trial.GhostsOf(entry.Stage));

    private static string? FindFault(string stage, List<Outcome> runs, StageInfo.Ghost[] ghosts)
    {
        if (IsLesson(stage)) return null;
        var finished = runs.FindAll(run => run.HasFinished);
        if (finished.Exists(run => Trial.Beats(run, ghosts[1])))
            return $"who only holds the gas beats the second ghost, in {finished.Min(run => run.Time):F1} s.";
        return finished.Count > k_mostFinishes ? $"{finished.Count} of {runs.Count} finish who only hold the gas." : null;
    }

    private static string DescribeLost(List<Outcome> runs) =>
        string.Join(", ", runs.Where(run => !run.HasFinished).GroupBy(run => $"{run.End} at {run.Distance / 10 * 10} in {run.Piece}")
            .Select(end => $"{end.Count()} {end.Key}"));
}
