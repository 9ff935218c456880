using System.Numerics;

namespace BobbleRally.Studio;

/// <summary>
/// Where coins lie on a stage: along the flights and rings that most drivers take, and on the road where its pieces have them. A row that
/// most drivers miss moves onto their way.
/// </summary>
internal sealed class Drawing
{
    private const float k_quiet = 5;                            // seconds
    private const float k_apart = 5.5f, k_newRow = 13;          // further apart they don't look like a line
    private const int k_fewest = 5, k_most = 13, k_leastInRow = 3, k_sectionsAtOnce = 3, k_fastest = 3;
    private const float k_start = 0.08f;

    private static readonly float[] s_ends = [0.7f, 0.8f, 0.9f];

    private readonly List<Arc> m_flights;       // the great ones

    public Drawing(Crowd crowd)
    {
        Crowd = crowd;
        Trails = [.. OwnTrails()];
        var arcs = crowd.Typical.Arcs;
        foreach (var arc in arcs) Draw(arc);
        foreach (var row in Trails.FindAll(trail => trail.Arc == null && IsMissed(trail))) MoveOntoWay(row);
        m_flights = arcs.FindAll(arc => arc.IsGreat);
        foreach (var flight in m_flights.OrderByDescending(flight => flight.Seconds)) Quieten(flight);
        Trails.Sort((first, next) => first.Places[0].X.CompareTo(next.Places[0].X));
        Spread();
    }

    public Crowd Crowd { get; }
    public List<Trail> Trails { get; }

    /// <summary>A great flight comes, and has silence before it.</summary>
    public bool IsQuiet(Vector2 coin) =>
        !m_flights.Exists(flight => flight.IsOver(coin)) && m_flights.Exists(flight => IsBefore(coin, flight) && FindDisturbing(flight) is []);

    /// <summary>No more coins at one place than the game shows at once. A thinner row lies differently, so sections before it are looked at again.</summary>
    public void Spread()
    {
        int sections = Crowd.Track.m_levelSections.Count;
        for (int section = 0; section < sections;) section = Spread(section) ? Math.Max(section - k_sectionsAtOnce, 0) : section + 1;
    }

    /// <summary>One coin fewer where they hang closest. False when all rows are thin.</summary>
    public bool Thin()
    {
        if (DensestOf(Trails) is not { Apart: < k_apart } row) return false;
        row.Thin();
        return true;
    }

    /// <summary>Leaves out a row on the road, the one that is missed least. False when too many are gone.</summary>
    public bool Clear()
    {
        var road = Trails.FindAll(trail => trail is { Arc: null, IsFixed: false, IsPrize: false });
        var least = road.MinBy(row => SecondsWithout(Trails.Where(trail => trail != row)));
        return least != null && LeavesEnough(Trails.Where(trail => trail != least)) && Trails.Remove(least);
    }

    /// <summary>The rows that the pieces lay.</summary>
    private IEnumerable<Trail> OwnTrails()
    {
        var row = new List<Vector2>();
        LevelSection.Coin? last = null;
        foreach (var (_, coin, place) in Crowd.Track.CoinsOf())
        {
            if (row.Count > 0 && (coin.m_value != last!.m_value || Vector2.Distance(place, row[^1]) > k_newRow))
            {
                yield return Own(row, last);
                row.Clear();
            }
            row.Add(place);
            last = coin;
        }
        if (last != null) yield return Own(row, last);
    }

    private Trail Own(List<Vector2> row, LevelSection.Coin last)
    {
        bool isFixed = Crowd.SectionAt(row[0].X).IsForWhoWaits();
        return new Trail([.. row, row[^1]], row.Count) { IsFixed = isFixed, Values = [.. row.Select(_ => isFixed ? last.m_value : 1)] };
    }

    private bool IsMissed(Trail trail) => !trail.IsFixed && trail.Places.Any(coin => Crowd.ShareOf(coin) < Crowd.k_most);

    /// <summary>In place of what lay below it, unless most drivers take that: a hop's coins follow the ground, and so do drivers.</summary>
    private void Draw(Arc arc)
    {
        var section = Crowd.SectionAt(arc.From);
        var below = Trails.FindAll(
            trail => trail.Arc == null && trail.Places.Any(coin => arc.IsOver(coin) || arc.IsRing && Crowd.SectionAt(coin.X) == section));
        if (below.Exists(trail => trail.IsFixed) || !arc.IsRing && !arc.IsGreat && !below.Exists(IsMissed)) return;
        var passed = Crowd.PassedBy(arc.To);
        var likes = passed.ConvertAll(trip => (Trip: trip, Arc: FindLike(arc, trip))).FindAll(like => like.Arc != null);
        if (likes.Count < Crowd.k_most * passed.Count) return;
        // Behind a booster all fly alike. Elsewhere the line is that of the fastest third, and worth learning.
        if (!arc.IsRing && !IsShot(section))
        {
            likes = [.. likes.OrderBy(like => like.Arc!.Begins).Take(Math.Max(likes.Count / k_fastest, 1))];
            passed = likes.ConvertAll(like => like.Trip);
        }
        Trails.RemoveAll(below.Contains);
        Trails.Add(Choose(likes.ConvertAll(like => like.Arc!.Way), passed, s_ends, arc));
    }

    private bool IsShot(LevelSection place) =>
        Crowd.Track.m_levelSections.Exists(section => section.m_origin == place.m_origin && section.m_type == LevelSection.LevelSectionType.Booster);

    private void MoveOntoWay(Trail row)
    {
        float from = row.Places.Min(coin => coin.X), to = row.Places.Max(coin => coin.X);
        var passed = Crowd.PassedBy(to);
        var ways = passed.ConvertAll(trip => trip.Steps.Where(step => step.Place.X >= from && step.Place.X <= to).Select(step => step.Place).ToArray())
            .FindAll(way => way.Length > 1);
        Trails.Remove(row);
        if (ways.Count > 0) Trails.Add(Choose(ways, passed, [1], arc: null, start: 0, row.Places.Length));
    }

    /// <summary>Each coin has to be worth it: most drivers who come by take it.</summary>
    private static Trail Choose(List<Vector2[]> ways, List<Trip> passed, float[] ends, Arc? arc, float start = k_start, int count = 0) =>
        (from way in ways
         from end in ends
         let fitting = count > 0 ? count : Math.Clamp((int)(Trail.LengthOf(way) * (end - start) / k_apart), k_fewest, k_most)
         select new Trail(way, fitting, start, end) { Arc = arc }).MaxBy(
             trail => trail.Places.Sum(coin => passed.Count(trip => trip.Takes(coin)) - Crowd.k_most * passed.Count))!;

    /// <summary>The same flight of another driver; none if there is no such flight.</summary>
    private static Arc? FindLike(Arc arc, Trip trip)
    {
        float CommonWith(Arc other) => MathF.Min(arc.To, other.To) - MathF.Max(arc.From, other.From);
        return trip.Arcs.Where(other => CommonWith(other) > (arc.To - arc.From) / 2).MaxBy(CommonWith);
    }

    /// <summary>After some seconds without a coin, a great flight is heard. At least half of the time there is something to take.</summary>
    private void Quieten(Arc flight)
    {
        var before = FindDisturbing(flight);
        if (LeavesEnough(Trails.Except(before))) Trails.RemoveAll(before.Contains);
    }

    private List<Trail> FindDisturbing(Arc flight) =>
        Trails.FindAll(trail => !trail.IsFixed && !(trail.Arc is { } arc && (arc.IsRing || arc.IsGreat)) && IsBefore(trail.Places[^1], flight));

    private bool IsBefore(Vector2 coin, Arc flight) =>
        Crowd.Typical.SecondAt(coin) is var second && second > flight.Begins - k_quiet && second < flight.Begins;

    private bool LeavesEnough(IEnumerable<Trail> trails) => SecondsWithout(trails) < Crowd.k_most * Crowd.Typical.Outcome.Time;

    private float SecondsWithout(IEnumerable<Trail> trails)
    {
        var seconds = trails.SelectMany(trail => trail.Places).Select(Crowd.Typical.SecondAt).Prepend(0)
            .Append(Crowd.Typical.Outcome.Time).Order().ToList();
        return seconds.Zip(seconds.Skip(1), (last, next) => next - last).Where(pause => pause > k_quiet).Sum();
    }

    /// <summary>What lies from this section to the next but one is there at the same time. False if it may stay.</summary>
    private bool Spread(int first)
    {
        var near = Crowd.Track.m_levelSections.Skip(first).Take(k_sectionsAtOnce).ToList();
        bool IsNear(Vector2 coin) => near.Contains(Crowd.SectionAt(coin.X));
        int hanging = near.Sum(section => section.m_coins.Count(coin => coin.m_lockToProp));
        var rows = Trails.FindAll(trail => trail.Places.Any(IsNear));
        if (hanging + rows.Sum(row => row.Places.Count(IsNear)) <= LevelCheck.k_coinPool) return false;
        if (DensestOf(rows) is { } densest) densest.Thin();
        else return rows.Find(row => row is { IsFixed: false, IsPrize: false }) is { } small && Trails.Remove(small);
        return true;
    }

    private static Trail? DensestOf(List<Trail> rows) =>
        rows.Where(row => !row.IsFixed && !row.IsPrize && row.Places.Length > k_leastInRow).MinBy(row => row.Apart);
}
