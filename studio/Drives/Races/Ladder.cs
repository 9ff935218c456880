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

    private readonly Dictionary<(string Vehicle, int Parts), Power> m_powers = [];

    /// <summary>Each of these vehicles against the one before it, stage by stage.</summary>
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
            foreach (var (old, fresh) in here) yield return new Match(fresh, fields[(fresh, k_new)], old, fields[(old, k_old)]);
        }
    }

    private Dictionary<(string Vehicle, int Parts), Field> Race(string stage, List<(string Vehicle, int Parts)> contenders)
    {
        foreach (var (contender, power) in contenders.Except(m_powers.Keys).AsParallel().WithDegreeOfParallelism(k_threads)
            .Select(contender => (contender, new Power(contender.Vehicle, Studio.Race.HandlingOf(contender.Vehicle, Parts.All(contender.Parts))))).ToList())
            m_powers[contender] = power;
        var races = from contender in contenders from day in Enumerable.Range(1, Races) select (contender, day);
        return races.AsParallel().AsOrdered().WithDegreeOfParallelism(k_threads).WithMergeOptions(ParallelMergeOptions.NotBuffered)
            .Select(race => (race.contender, Run: Skill.Ordinary.Race(
                stage, race.contender.Vehicle, Parts.All(race.contender.Parts), m_powers[race.contender], race.day)))
            .ToLookup(race => race.contender, race => race.Run).ToDictionary(runs => runs.Key, runs => new Field([.. runs]));
    }

    /// <summary>The new one against the old one on a stage.</summary>
    public sealed record Match(string New, Field Challenger, string Old, Field Champion)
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
    }

    /// <summary>All races of a vehicle on a stage.</summary>
    public sealed class Field(List<Outcome> runs)
    {
        public int Finishes => runs.Count(run => run.HasFinished);
        public float Seconds => runs.Where(run => run.HasFinished).Select(run => run.Time).DefaultIfEmpty(float.NaN).Average();

        /// <summary>Faster without being lost more often.</summary>
        public bool Beats(Field other) => Finishes > 0 && Finishes >= other.Finishes - k_chance && !(Seconds >= other.Seconds);
    }
}
