using System.Globalization;

namespace BobbleRally.Studio;

/// <summary>
/// Is each new vehicle worth winning? Players who get one have put some parts into the one before. So the new one races as it comes
/// against the old one as it has become, with the same ordinary drivers, on the stages of the set in which it is won.
/// </summary>
internal sealed class Ladder
{
    public const int Races = 36;

    private const int k_threads = 4;
    private const int k_chance = 3;                 // finishes more or less that say nothing
    private const int k_new = 1, k_old = 3;         // levels of all parts
    private const int k_split = 100;                // metres

    private readonly Dictionary<(string Vehicle, int Parts), Power> m_powers = [];

    /// <summary>Each of these vehicles against the one before it, stage by stage.</summary>
    /// <param name="stages">None: all of them.</param>
    /// <param name="vehicles">None: all of them, in one line a race.</param>
    public static void Print(string[] stages, string[] vehicles)
    {
        var matches = new List<Match>();
        foreach (var match in Play(stages is [] ? Drive.Stages : stages, vehicles))
        {
            matches.Add(match);
            Console.WriteLine($"{match.Stage,-9}{match.New,-12}{match.Challenger}   {match.Old,-12}{match.Champion}   {(match.IsWon ? "wins" : "LOSES")}");
            if (vehicles is not []) PrintSplits(match.Challenger, match.Champion);
        }
        foreach (var all in matches.GroupBy(match => match.New)) Console.WriteLine($"{all.Key} {new Sum([.. all])}");
    }

    /// <param name="vehicles">None: all of them.</param>
    public static IEnumerable<Match> Play(string[] stages, string[] vehicles)
    {
        var ladder = new Ladder();
        string[] order = Drive.VehiclesInOrder;
        var steps = order.Zip(order.Skip(1), (old, fresh) => (Old: old, New: fresh)).Where(step => vehicles is [] || vehicles.Contains(step.New)).ToList();
        foreach (string stage in stages)
        {
            var here = steps.FindAll(step => Drive.VehiclesOn(stage).Contains(step.New));
            var fields = ladder.Race(stage, [.. here.SelectMany(step => new[] { (step.New, k_new), (step.Old, k_old) }).Distinct()]);
            foreach (var (old, fresh) in here) yield return new Match(stage, fresh, fields[(fresh, k_new)], old, fields[(old, k_old)]);
        }
    }

    /// <summary>Where the new one gains and loses, and where drivers of each are lost.</summary>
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
        var races = from contender in contenders from day in Enumerable.Range(1, Races) select (contender, day);
        return races.AsParallel().AsOrdered().WithDegreeOfParallelism(k_threads).WithMergeOptions(ParallelMergeOptions.NotBuffered)
            .Select(race => (race.contender, Run: new Run(stage, race.contender.Vehicle, race.contender.Parts, m_powers[race.contender], race.day)))
            .ToLookup(race => race.contender, race => race.Run).ToDictionary(runs => runs.Key, runs => new Field([.. runs]));
    }

    private static int[] Levels(int parts) => [parts, parts, parts, parts];

    /// <summary>The new one against the old one on a stage.</summary>
    public sealed record Match(string Stage, string New, Field Challenger, string Old, Field Champion)
    {
        public bool IsWon => Challenger.Beats(Champion);
    }

    /// <summary>A single stage has few races, so chance has its say there. All of them together tell.</summary>
    public sealed class Sum(List<Match> matches)
    {
        public int Wins => matches.Count(match => match.IsWon);
        public int Finishes => matches.Sum(match => match.Challenger.Finishes);
        public int FinishesBefore => matches.Sum(match => match.Champion.Finishes);

        /// <summary>In seconds, as a share of those that the old one takes.</summary>
        public float Quicker => matches.Where(match => match is { Challenger.Finishes: > 0, Champion.Finishes: > 0 })
            .Select(match => 1 - match.Challenger.Seconds / match.Champion.Seconds).DefaultIfEmpty(float.NaN).Average();

        public override string ToString() => string.Create(CultureInfo.InvariantCulture,
            $"wins {Wins} of {matches.Count}, finishes {Finishes} races against {FinishesBefore}, and is {Quicker:P1} quicker");
    }

    /// <summary>An ordinary driver's race, and the time at each split.</summary>
    public sealed class Run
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
    public sealed class Field(List<Run> runs)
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
