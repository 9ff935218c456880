using System.Numerics;
using System.Runtime.InteropServices;

namespace BobbleRally.Studio;

/// <summary>A race on a stage: where the vehicle was in each frame, and which coins it took.</summary>
internal sealed class Trip
{
    private const int k_stretch = 8;        // longer than any vehicle
    private const float k_upInRing = 3, k_shortest = 0.5f, k_samePlace = 0.2f;

    private readonly ILookup<int, Step> m_stretches;
    private Reach m_reach = null!;

    public Trip(Entry entry, Skill skill, int day, FlightData coins)
    {
        Skill = skill;
        Outcome = Race.Run(entry.Stage, entry.Vehicle, entry.Levels, race =>
        {
            Track = race.Level.Track;
            Worths = [.. Game.CoinValues];
            m_reach = new Reach(race.Truck);
            var drive = entry.Steer(race, skill, day);
            return () =>
            {
                drive();
                var body = race.Truck.RigidBodyNear;
                Steps.Add(new Step(race.Level.RaceTime, body.Position, body.Angle, FootingOf(race.Truck)));
            };
        }, coins: coins);
        m_stretches = Steps.ToLookup(step => StretchAt(step.Place.X));
        Furthest = Steps.Max(step => step.Place.X);
        Arcs = [.. FindArcs().Where(arc => arc.Seconds > k_shortest)];
    }

    public Skill Skill { get; }
    public Outcome Outcome { get; }
    public List<Step> Steps { get; } = [];
    public float Furthest { get; }
    public List<Arc> Arcs { get; }

    /// <summary>As it was afterwards: its coins know whether they were collected.</summary>
    public Track Track { get; private set; } = null!;

    /// <summary>What coins of each value are worth.</summary>
    public int[] Worths { get; private set; } = [];

    /// <summary>Coins have no say in where a vehicle goes, so this holds for any that would hang there.</summary>
    public bool Takes(Vector2 coin)
    {
        int stretch = StretchAt(coin.X);
        for (int near = stretch - 1; near <= stretch + 1; near++)
            foreach (var step in m_stretches[near])
                if (m_reach.Touches(coin, step.Place, step.Angle)) return true;
        return false;
    }

    /// <summary>It was there, and the driver has taken it.</summary>
    public bool HasTaken(Vector2 coin) => Track.CoinsOf().Any(other => other.Coin.m_collected && Vector2.Distance(other.Place, coin) < k_samePlace);

    /// <summary>When the driver comes nearest to it.</summary>
    public float SecondAt(Vector2 coin) => Steps.MinBy(step => Vector2.DistanceSquared(step.Place, coin)).Second;

    private Footing FootingOf(TruckController truck)
    {
        var place = truck.RigidBodyNear.Position;
        bool isInRing = Track.m_levelSections.Find(section => place.X < section.m_endPos.X) is { m_type: LevelSection.LevelSectionType.Loop } loop
            && place.Y > loop.m_startPos.Y + k_upInRing;
        return isInRing ? Footing.Ring : truck.AreWheelsGrounded ? Footing.Road : Footing.Air;
    }

    private IEnumerable<Arc> FindArcs()
    {
        for (int from = 0, to; from < Steps.Count; from = to)
        {
            var footing = Steps[from].Footing;
            for (to = from + 1; to < Steps.Count && Steps[to].Footing == footing; to++) { }
            if (footing != Footing.Road) yield return new Arc(CollectionsMarshal.AsSpan(Steps)[from..to].ToArray(), footing == Footing.Ring);
        }
    }

    private static int StretchAt(float x) => (int)MathF.Floor(x / k_stretch);
}

internal enum Footing { Road, Air, Ring }

/// <param name="Angle">In degrees.</param>
internal readonly record struct Step(float Second, Vector2 Place, float Angle, Footing Footing);
