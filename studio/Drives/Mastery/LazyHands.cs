/*
 * Races the hands in LazyHand.All over the given stages and reports where such driving gets too
 * far. RaceAll runs the races and groups the outcomes by stage and hand, and FindFault turns a
 * stage's groups into a complaint or null. Print writes a line for each stage, adds up each hand's
 * results in a Sum and, after a run over the whole list, has CountDullSets compare where drivers
 * were lost. Its result is a count of problems, so zero means that nothing was found.
 * FindFault(Entry) gives the same verdict for a single stage.
 */
namespace BobbleRally.Studio;

/// <summary>
/// What becomes of players who look at nothing, such as those who only hold the gas. The hand has to decide a race: once players have learned to drive, hardly
/// any of them get there like that, and none before the second ghost. And they are to meet another end on each stage.
/// </summary>
internal static class LazyHands
{
    private const int k_drivers = 12, k_mostFinishes = 1;
    private const int k_apart = 5;          // frames
    private const int k_lessons = 2;        // stages on which players are still learning
    /// <summary>
    /// Like k_lessons, this is compared with the index in Drive.Stages, so the order of that list
    /// decides which stages are spared.
    /// </summary>
    private const int k_school = 5;         // until there, steep ramps ask again and again for what the lessons have taught
    private const float k_leastEnds = 0.6f, k_mostAlike = 0.5f;     // of a set's other stages

    /// <summary>The number of stages where it is enough, and of sets whose ends are too much alike.</summary>
    public static int Print(List<Entry> entries)
    {
        var enough = new List<string>();
        var ends = new List<(string Stage, string Piece)>();
        var sums = LazyHand.All.ToDictionary(hand => hand, _ => new Sum());
        Console.WriteLine($"{$"of {k_drivers} each finish",-24}{string.Concat(LazyHand.All.Select(hand => $"{hand.Name,-14}"))}");
        foreach (var (entry, trials) in RaceAll(entries))
        {
            var ghosts = Trial.GhostsOf(entry.Stage);
            // Lessons are added up here too, although FindFault passes over them.
            foreach (var trial in trials) sums[trial.Hand].Add(trial.Runs, ghosts);
            string? complaint = FindFault(entry.Stage, trials, ghosts);
            if (complaint != null) enough.Add(entry.Stage);
            // The stage's end is judged by the first hand in LazyHand.All alone, so the order of
            // that list matters. The piece that stops most of its drivers is taken, and in a tie
            // the one met first. If all of them finish, the stage has no end and is missing from
            // the sets.
            var lost = trials[0].Runs.FindAll(run => !run.HasFinished);
            if (lost.CountBy(run => run.Piece).OrderByDescending(end => end.Value).Select(end => end.Key).FirstOrDefault() is { } piece)
                ends.Add((entry.Stage, piece));
            Console.WriteLine($"{entry.Stage,-9}{entry.Vehicle,-12}{entry.Level,-3}{string.Concat(trials.Select(trial => $"{Describe(trial.Runs),-14}"))}"
                + $"ghosts {string.Join(", ", ghosts.Select(Trial.Describe)),-20}{(complaint == null ? "" : $"ENOUGH: {complaint}  ")}{DescribeLost(lost)}");
        }
        foreach (var (hand, sum) in sums) Console.WriteLine($"{hand.Name,-14}{sum}");
        Console.WriteLine($"A lazy hand is enough on {enough.Count} of {entries.Count}{(enough is [] ? "" : ": ")}{string.Join(", ", enough)}");
        // Sets can be compared only if their stages have been raced, so a shorter list of entries
        // leaves them out of the count.
        return enough.Count + (entries.Count == Drive.Stages.Length ? CountDullSets(ends) : 0);
    }

    /// <summary>
    /// IndexOf gives -1 for a name that is not in the list, which counts as a lesson as well.
    /// </summary>
    public static bool IsLesson(string stage) => Array.IndexOf(Drive.Stages, stage) < k_lessons;

    /// <summary>None when the hand decides.</summary>
    public static string? FindFault(Entry entry) => FindFault(entry.Stage, RaceAll([entry]).Single().Trials, Trial.GhostsOf(entry.Stage));

    /// <summary>
    /// Gives the entries in their order, each with its trials in the order of LazyHand.All.
    /// </summary>
    private static IEnumerable<(Entry Entry, (LazyHand Hand, List<Outcome> Runs)[] Trials)> RaceAll(List<Entry> entries)
    {
        // Entry varies slowest and day fastest. The chunks below rely on this order, and on RunAll
        // keeping it: first 12 outcomes for each hand, then as many of these groups as there are
        // hands for each entry.
        var races = from entry in entries from hand in LazyHand.All from day in Enumerable.Range(0, k_drivers) select (entry, hand, day);
        // The drivers of a hand differ only in their wait: 0, 5, 10 and so on up to 55 frames.
        var runs = Entry.RunAll(races, race => race.hand.Race(race.entry.Stage, race.entry.Vehicle, race.entry.Levels, wait: race.day * k_apart));
        var trials = runs.Chunk(k_drivers).Chunk(LazyHand.All.Length).Select(kinds => LazyHand.All.Zip(kinds, (hand, kind) => (hand, kind.ToList())).ToArray());
        return entries.Zip(trials);
    }

    /// <summary>
    /// Only the first hand at fault is named, in the order of LazyHand.All. Lessons are never at
    /// fault.
    /// </summary>
    private static string? FindFault(string stage, (LazyHand Hand, List<Outcome> Runs)[] trials, StageInfo.Ghost[] ghosts) =>
        IsLesson(stage) ? null : trials.Select(trial => FindFault(trial.Hand, trial.Runs, ghosts)).FirstOrDefault(fault => fault != null);

    private static string? FindFault(LazyHand hand, List<Outcome> runs, StageInfo.Ghost[] ghosts)
    {
        var finished = runs.FindAll(run => run.HasFinished);
        // An index from zero, hence the + 1 in the message: hands that may finish must not beat
        // the third ghost, the others not even the second. For those others, two finishes of 12
        // are a fault as well, while one is let pass.
        int ghost = hand.MayFinish ? 2 : 1;
        if (finished.Exists(run => Trial.Beats(run, ghosts[ghost])))
            return $"\"{hand.Name}\" beats ghost {ghost + 1}, in {finished.Min(run => run.Time):F1} s.";
        return finished.Count > k_mostFinishes && !hand.MayFinish ? $"{finished.Count} of {runs.Count} finish with \"{hand.Name}\"." : null;
    }

    private static int CountDullSets(List<(string Stage, string Piece)> ends)
    {
        int dull = 0;
        // A set is the stages that share the first vehicle of VehiclesOn. Its size counts only
        // stages that have an end.
        foreach (var set in ends.Where(end => Array.IndexOf(Drive.Stages, end.Stage) >= k_school).GroupBy(end => Drive.VehiclesOn(end.Stage)[0]))
        {
            var kinds = set.CountBy(end => end.Piece).OrderByDescending(kind => kind.Value).ToList();
            // With four stages, at least three different pieces are needed (0.6 x 4 = 2.4), and no
            // piece may end more than two. Ends of 2, 1, 1 pass, but 2, 2 is dull.
            bool isDull = kinds.Count < k_leastEnds * set.Count() || kinds[0].Value > k_mostAlike * set.Count();
            if (isDull) dull++;
            string sorts = string.Join(", ", kinds.Select(kind => $"{kind.Key} {kind.Value}"));
            Console.WriteLine($"{set.First().Stage} to {set.Last().Stage}: {(isDull ? "TOO MUCH ALIKE  " : "")}{sorts}");
        }
        return dull;
    }

    /// <summary>
    /// The number of finishes and the fastest time: three finishes, the best in 41.23 s, give "3
    /// 41.2 s".
    /// </summary>
    private static string Describe(List<Outcome> runs) =>
        runs.Where(run => run.HasFinished).Select(run => run.Time).Order().ToList() is [var fastest, ..] times ? $"{times.Count}{fastest,6:F1} s" : "0";

    /// <summary>
    /// Distances are cut to whole tens so that ends close to each other are counted together: 131
    /// and 137 both become 130.
    /// </summary>
    private static string DescribeLost(List<Outcome> lost) =>
        string.Join(", ", lost.GroupBy(run => $"{run.End} at {run.Distance / 10 * 10} in {run.Piece}").Select(end => $"{end.Count()} {end.Key}"));

    /// <summary>What a hand wins on all stages.</summary>
    private sealed class Sum
    {
        /// <summary>
        /// Apart from races and finishes, these count stages: several drivers who beat a ghost on
        /// one stage add one.
        /// </summary>
        private int m_races, m_finishes, m_stages, m_second, m_third;

        /// <summary>
        /// To be called once for each stage, or the counts of stages come out too high. It needs at
        /// least three ghosts.
        /// </summary>
        public void Add(List<Outcome> runs, StageInfo.Ghost[] ghosts)
        {
            int finishes = runs.Count(run => run.HasFinished);
            m_races += runs.Count;
            m_finishes += finishes;
            if (finishes > 0) m_stages++;
            if (runs.Exists(run => Trial.Beats(run, ghosts[1]))) m_second++;
            if (runs.Exists(run => Trial.Beats(run, ghosts[2]))) m_third++;
        }

        public override string ToString() =>
            $"finishes {m_finishes} of {m_races}, on {m_stages} stages; wins the second star on {m_second} and the third on {m_third}";
    }
}
