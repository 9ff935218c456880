namespace BobbleRally.Studio;

/// <summary>A kind of driver.</summary>
/// <param name="Level">From 0 to 1.</param>
/// <param name="Nerve">From 0 to 1: how hard a landing the driver risks for speed. Beginners differ most in it.</param>
internal sealed record Skill(string Name, float Level, float Nerve)
{
    public static Skill Clumsy { get; } = new("clumsy", 0, 0.5f);
    public static Skill Ordinary { get; } = new("ordinary", 0.6f, 0.5f);
    public static Skill Excellent { get; } = new("excellent", 0.95f, 0.8f);

    /// <summary>As good as the excellent ones on the ground. What those are ahead of them is what the hand in the air is worth.</summary>
    public static Skill LettingGo { get; } = new("letsgo", 0.95f, 0.8f) { Habit = AirHabit.LetsGo };

    public static Skill LateToLetGo { get; } = new("late", 0.6f, 0.5f) { Habit = AirHabit.LetsGoLate };

    /// <summary>They have swapped the pedals in the options, and trust in what that does.</summary>
    public static Skill Swapped { get; } = Ordinary with { Name = "swapped", HasSwapped = true };

    // How quickly players learn, and how much of what they lack at first: a guess.
    private const int k_daysBetween = 1000;
    private const float k_racesToLearn = 40, k_learnt = 0.5f;

    public AirHabit Habit { get; init; }
    public bool HasSwapped { get; init; }

    public static Skill[] All { get; } = [Clumsy, Ordinary, Excellent];

    /// <param name="name">None: the ordinary one.</param>
    public static Skill? Find(params string[] name) =>
        name is [] ? Ordinary : Array.Find([.. All, LettingGo, LateToLetGo, Swapped], skill => name is [var only] && skill.Name == only);

    /// <summary>Many races, each on another day, with the vehicle's parts at these levels.</summary>
    public List<Outcome> Race(string stage, string vehicle, int[] parts, int count)
    {
        var power = new Power(vehicle, Studio.Race.HandlingOf(vehicle, parts));
        return [.. Enumerable.Range(1, count).AsParallel().AsOrdered().Select(day => Race(stage, vehicle, parts, power, day))];
    }

    /// <param name="known">How far this driver has been on this stage before: 0 on a first visit. None: as far as all such drivers.</param>
    public Outcome Race(string stage, string vehicle, int[] parts, Power power, int day, float? known = null) =>
        Studio.Race.Run(stage, vehicle, parts, race => Steer(race, power, day, known ?? Known));

    /// <summary>The first races of somebody on a stage, up to the first finish. What was seen in one of them is known in the next.</summary>
    public IEnumerable<Outcome> Visit(string stage, string vehicle, int[] parts, Power power, int day, int most)
    {
        float known = 0;
        for (int race = 0; race < most; race++)
        {
            var run = Race(stage, vehicle, parts, power, day + k_daysBetween * race, known);
            yield return run;
            if (run.HasFinished) yield break;
            known = MathF.Max(known, run.Distance + Eyes.k_sight);
        }
    }

    public Action Steer(Race race, Power power, int day, float known = Eyes.k_everything)
    {
        Game.Settings.InvertedControls = HasSwapped;
        return new Driver(race.Level, race.Truck, power, Level, NerveOn(day), (ulong)day, Habit, known).Drive;
    }

    /// <summary>Drivers who know no other pedal. Each starts a moment later than the one before: a single run may have luck.</summary>
    public static List<Outcome> HoldGas(string stage, string vehicle, int[] parts, int count) =>
        [.. Enumerable.Range(0, count).AsParallel().AsOrdered().Select(wait => HoldGasAfter(stage, vehicle, parts, wait))];

    /// <param name="wait">In frames.</param>
    public static Outcome HoldGasAfter(string stage, string vehicle, int[] parts, int wait) =>
        LazyHand.HoldingGas.Race(stage, vehicle, parts, wait);

    /// <summary>Players get better with every race, beginners most of all.</summary>
    public Skill After(int races) => this with { Level = Level + (1 - Level) * k_learnt * (1 - MathF.Exp(-races / k_racesToLearn)) };

    /// <summary>How far such drivers have been on a stage before.</summary>
    public float Known { get; private init; } = Eyes.k_everything;

    public Skill AtFirstSight => this with { Known = 0 };

    public float NerveOn(int day) => Math.Clamp(Nerve + (1 - Level) * (day % 4 - 1.5f) / 3, 0, 1);
}
