using System.Numerics;

namespace BobbleRally.Studio;

/// <summary>Drivers of every skill on one stage, in the vehicle and with the parts that it is made for, and what most of them do there.</summary>
internal sealed class Crowd
{
    private const int k_threads = 8;

    /// <summary>A share of the drivers who come by.</summary>
    public const float k_most = 0.5f;

    /// <summary>Fits no track, so each has the coins of its pieces.</summary>
    private static readonly FlightData s_none = new([], 0, []);

    private static readonly (Skill Skill, int Count)[] s_drivers = [(Skill.Clumsy, 6), (Skill.LettingGo, 12), (Skill.Ordinary, 12), (Skill.Excellent, 12)];

    /// <param name="firstDay">Others come on other days.</param>
    /// <param name="coins">None: those of its pieces.</param>
    public Crowd(string stage, int firstDay, FlightData? coins = null)
    {
        var entry = new Entry(stage, Drive.VehiclesOn(stage)[0]);
        Trips =
        [
            .. (from kind in s_drivers from day in Enumerable.Range(firstDay, kind.Count) select (kind.Skill, day))
                .AsParallel().AsOrdered().WithDegreeOfParallelism(k_threads).WithExecutionMode(ParallelExecutionMode.ForceParallelism)
                .Select(drive => new Trip(entry, drive.Skill, drive.day, coins ?? s_none)),
        ];
        var finished = Trips.Where(trip => trip.Skill == Skill.Ordinary && trip.Outcome.HasFinished).OrderBy(trip => trip.Outcome.Time).ToList();
        Typical = finished.ElementAtOrDefault(finished.Count / 2) ?? Trips.MaxBy(trip => trip.Furthest)!;
    }

    public static IEnumerable<Skill> Kinds => s_drivers.Select(kind => kind.Skill);

    public List<Trip> Trips { get; }

    /// <summary>The ordinary driver in the middle: half of the others are faster.</summary>
    public Trip Typical { get; }

    public Track Track => Typical.Track;

    /// <summary>The share of the drivers who come by that would take a coin there.</summary>
    public float ShareOf(Vector2 coin)
    {
        var passed = PassedBy(coin.X);
        return passed.Count == 0 ? 0 : passed.Count(trip => trip.Takes(coin)) / (float)passed.Count;
    }

    public List<Trip> PassedBy(float x) => Trips.FindAll(trip => trip.Furthest > x);

    public LevelSection SectionAt(float x) => Track.m_levelSections.Find(section => x < section.m_endPos.X) ?? Track.m_levelSections[^1];
}
