using System.Globalization;

namespace BobbleRally.Studio;

/// <summary>
/// Is each new vehicle worth winning? Everybody who gets one has put some parts into the one before. So the new one races as it comes
/// against the old one as it has become, with the same ordinary drivers, on the stages of the set in which it is won.
/// </summary>
internal sealed class Ladder
{
    private const int k_races = 36, k_threads = 4;
    private const int k_chance = 3;                 // finishes more or less that say nothing
    private const int k_new = 1, k_old = 3;         // levels of all parts
    private const int k_split = 100;                // metres

    private readonly Dictionary<(string Vehicle, int Parts), Power> m_powers = [];

    /// <summary>Each of these vehicles against the one before it, stage by stage.</summary>
    /// <param name="stages">None: all of them.</param>
    /// <param name="vehicles">None: all of them, in one line a race.</param>
    public static void Print(string[] stages, string[] vehicles)
    {
        if (stages is []) stages = Drive.Stages;
        var ladder = new Ladder();
        string[] order = Drive.VehiclesInOrder;
        var steps = order.Zip(order.Skip(1), (old, fresh) => (Old: old, New: fresh)).Where(step => vehicles is [] || vehicles.Contains(step.New)).ToList();
        var results = new List<(string New, Field Challenger, Field Champion)>();
        foreach (string stage in stages)
        {
            var here = steps.FindAll(step => Drive.VehiclesOn(stage).Contains(step.New));
            var fields = ladder.Race(stage, [.. here.SelectMany(step => new[] { (step.New, k_new), (step.Old, k_old) }).Distinct()]);
            foreach (var (old, fresh) in here)
            {
                var (challenger, champion) = (fields[(fresh, k_new)], fields[(old, k_old)]);
                results.Add((fresh, challenger, champion));
                Console.WriteLine($"{stage,-9}{fresh,-12}{challenger}   {old,-12}{champion}   {(challenger.Beats(champion) ? "wins" : "LOSES")}");
                if (vehicles is not []) PrintSplits(challenger, champion);
            }
        }
        foreach (var all in results.GroupBy(result => result.New, result => (result.Challenger, result.Champion))) PrintSum(all.Key, [.. all]);
    }

    /// <summary>A single stage has few races, so chance has its say there. All of them together tell.</summary>
    private static void PrintSum(string vehicle, List<(Field Challenger, Field Champion)> results)
    {
        float quicker = results.Where(result => result is { Challenger.Finishes: > 0, Champion.Finishes: > 0 })
            .Select(result => 1 - result.Challenger.Seconds / result.Champion.Seconds).DefaultIfEmpty(float.NaN).Average();
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{vehicle} wins {results.Count(result => result.Challenger.Beats(result.Champion))} of {results.Count}, ")
            + $"finishes {results.Sum(result => result.Challenger.Finishes)} races against {results.Sum(result => result.Champion.Finishes)}, and is {quicker:P1} quicker");
    }

    /// <summary>Where the new one gains and loses, and where who is lost.</summary>
    private static void PrintSplits(Field challenger, Field champion)
    {
        for (int split = 0; split < Math.Max(challenger.Splits.Count, champion.Splits.Count); split++)
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"  {split * k_split,5} m{challenger.Splits.ElementAtOrDefault(split),7:F1} s{champion.Splits.ElementAtOrDefault(split),7:F1} s   "
                + $"{challenger.LostBetween(split * k_split, (split + 1) * k_split)} | {champion.LostBetween(split * k_split, (split + 1) * k_split)}"));
    }

    private Dictionary<(string Vehicle, int Parts), Field> Race(string stage, List<(string Vehicle, int Parts)> contenders)
    {
        foreach (var contender in contenders.AsParallel().WithDegreeOfParallelism(k_threads).Where(contender => !m_powers.ContainsKey(contender))
            .Select(contender => (contender, Power: new Power(contender.Vehicle, Studio.Race.HandlingOf(contender.Vehicle, Levels(contender.Parts))))).ToList())
            m_powers[contender.contender] = contender.Power;
        var races = from contender in contenders from day in Enumerable.Range(1, k_races) select (contender, day);
        return races.AsParallel().AsOrdered().WithDegreeOfParallelism(k_threads).WithMergeOptions(ParallelMergeOptions.NotBuffered)
            .Select(race => (race.contender, Run: new Run(stage, race.contender.Vehicle, race.contender.Parts, m_powers[race.contender], race.day)))
            .ToLookup(race => race.contender, race => race.Run).ToDictionary(runs => runs.Key, runs => new Field([.. runs]));
    }

    private static int[] Levels(int parts) => [parts, parts, parts, parts];

    /// <summary>A race with an ordinary driver, and when he passed each split.</summary>
    private sealed class Run
    {
        private readonly List<float> m_passed = [];

        public Run(string stage, string vehicle, int parts, Power power, int day) => Outcome = Studio.Race.Run(stage, vehicle, parts, race =>
        {
            var driver = new Driver(race.Level, race.Truck, power, Skill.Ordinary.Level, Skill.Ordinary.NerveOn(day), (ulong)day);
            return () =>
            {
                driver.Drive();
                if (race.Truck.PlayerPosition > m_passed.Count * k_split) m_passed.Add(race.Level.RaceTime);
            };
        });

        public Outcome Outcome { get; }
        public List<float> Passed => m_passed;
    }

    /// <summary>All races of a vehicle on a stage.</summary>
    private sealed class Field(List<Run> runs)
    {
        public int Finishes => runs.Count(run => run.Outcome.HasFinished);
        public float Seconds => runs.Where(run => run.Outcome.HasFinished).Select(run => run.Outcome.Time).DefaultIfEmpty(float.NaN).Average();

        /// <summary>The mean seconds from each split to the next one.</summary>
        public List<float> Splits =>
        [
            .. Enumerable.Range(0, runs.Max(run => run.Passed.Count) - 1)
                .Select(split => runs.Where(run => run.Passed.Count > split + 1).Average(run => run.Passed[split + 1] - run.Passed[split])),
        ];

        /// <summary>Faster without being lost more often.</summary>
        public bool Beats(Field other) => Finishes > 0 && Finishes >= other.Finishes - k_chance && !(Seconds >= other.Seconds);

        public string LostBetween(int from, int to) => string.Join(", ", runs.Select(run => run.Outcome)
            .Where(run => !run.HasFinished && run.Distance >= from && run.Distance < to).Select(run => $"{run.End} at {run.Distance}"));

        public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Finishes,2} of {runs.Count}{Seconds,7:F1} s");
    }
}
