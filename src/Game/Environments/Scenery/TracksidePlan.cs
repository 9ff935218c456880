// Chooses what belongs to the race behind the far lane. A picture shows one attraction at a time: on each crest there is something to drive to, with
// pennants on the long way up. On the rest of the road, all other kinds take turns, and after each comes a stretch with nothing. Nothing stands
// beside obstacles, signs and coins in the air, where there is enough to see. All of it is low: every vehicle passes before it, and its mascot's head
// must be seen before open land.
using System.Numerics;
using Engine;

namespace BobbleRally;

internal sealed class TracksidePlan(Country country, IGroundLine line, TracksideData[] kinds)
{
    private const float k_start = 16, k_step = 2;
    private const float k_stretch = 90;         // there is at most one attraction in each stretch of road without a climb
    private const float k_rest = 24;            // from one attraction to the next, at least: about as much as a picture shows
    private const float k_kerb = 0.1f;          // the edge of the ground is as much higher than the road
    private const float k_reach = 1.8f;         // from the middle of a group of spectators to its ends
    private const float k_again = 110;          // from one to the next of the same kind
    private const float k_steepest = 1.2f;      // nothing stands on a steeper slope
    private const float k_rug = 2.6f;           // from the middle of a rug on which toys sit to its ends
    private const float k_level = 0.15f;        // these are at most so much higher or lower, or it would hang in the air

    // Where the road rises more than this it climbs. A climb is worth a goal if it is so high, and worth pennants if it is so long.
    private const float k_rising = 0.12f, k_high = 2.4f, k_long = 15;
    private const float k_aroundTop = 11, k_beforeGoal = 4;

    private readonly List<TracksideThing> m_things = [];
    private readonly List<(float From, float To, TracksideData Kind)> m_taken = [];
    private readonly SeededRandom m_random = new();
    private readonly int m_first = (int)(country.Landscape / 100);      // so that not every track begins with the same kind

    public TracksideThing[] Choose()
    {
        int climbs = 0;
        for (float x = k_start; x < line.End; x += k_step)
            if (SlopeAt(x) > k_rising) x = Climb(x, m_first + climbs++);
        for (int stretch = 0; stretch * k_stretch < line.End; stretch++) FillStretch(stretch);
        m_things.Sort(static (one, other) => one.Place.Position.X.CompareTo(other.Place.Position.X));
        return [.. m_things];
    }

    private void FillStretch(int stretch)
    {
        if (Next(TracksidePlace.Road, m_first + stretch) is not { } kind) return;
        for (float x = MathF.Max(stretch * k_stretch, k_start); x < (stretch + 1) * k_stretch; x += k_step)
            if (TryShow(kind, x)) return;
    }

    /// <summary>Shows the way up to a crest. Returns the end of the climb.</summary>
    private float Climb(float foot, int turn)
    {
        float top = foot;
        while (top < line.End && SlopeAt(top) > k_rising) top += k_step;
        if (country.HeightOfTrack(top) - country.HeightOfTrack(foot) < k_high) return top;
        float goal = Crown(top, turn) ?? top;
        if (top - foot > k_long && Next(TracksidePlace.Climb, turn) is { } row) Lead(row, foot, goal - k_beforeGoal);
        return top;
    }

    /// <summary>Shows something as near to a crest as there is room: what is next, or else what needs less. Returns its x.</summary>
    private float? Crown(float top, int turn)
    {
        for (int other = 0; other < kinds.Length; other++)
            for (float away = 0; away <= k_aroundTop; away++)
                foreach (float x in (ReadOnlySpan<float>)[top - away, top + away])
                    if (Next(TracksidePlace.Crest, turn + other) is { } goal && TryShow(goal, x)) return x;
        return null;
    }

    /// <summary>A row that ends before the goal, and begins as far down as there is room.</summary>
    private void Lead(TracksideData kind, float foot, float end)
    {
        var places = new List<float>();
        for (float x = end; x > foot && places.Count < kind.Most && HasRoom(x); x -= StepAt(x, kind)) places.Insert(0, x);
        if (places.Count >= kind.Fewest) Put(kind, places);
    }

    /// <summary>Shows an attraction that begins at x, if there is room for all of it.</summary>
    private bool TryShow(TracksideData kind, float x)
    {
        m_random.Begin((ulong)(long)((x + country.Landscape) * 1000 + 800));
        int number = m_random.Between(kind.Fewest, kind.Most + 1);
        float reach = kind.IsCrowd ? k_reach : kind.Apart / 2;
        var places = new List<float>();
        for (float next = x; places.Count < number; next += StepAt(next, kind))
        {
            if (!HasRoom(next - reach) || !HasRoom(next + reach) || kind.HasGuests && !IsLevel(next)) return false;
            places.Add(next);
        }
        if (m_taken.Exists(taken => x < taken.To + RestAfter(taken.Kind) && places[^1] > taken.From - RestAfter(taken.Kind))) return false;
        Put(kind, places);
        return true;

        float RestAfter(TracksideData other) => other.Models[0] == kind.Models[0] ? k_again : k_rest;
    }

    private TracksideData? Next(TracksidePlace place, int turn)
    {
        var fitting = Array.FindAll(kinds, kind => kind.Stands == place);
        return fitting.Length == 0 ? null : fitting[turn % fitting.Length];
    }

    private bool HasRoom(float x) => MathF.Abs(SlopeAt(x)) < k_steepest && country.IsFirm(x, Country.k_edge) && line.HasRoomBeside(x);

    private bool IsLevel(float x) =>
        Array.TrueForAll([x - k_rug, x + k_rug], end => MathF.Abs(country.HeightOfTrack(end) - country.HeightOfTrack(x)) < k_level);

    /// <summary>On a slope, things are as far apart as elsewhere.</summary>
    private float StepAt(float x, TracksideData kind) => kind.Apart / MathF.Sqrt(1 + SlopeAt(x) * SlopeAt(x));

    private float SlopeAt(float x) => (country.HeightOfTrack(x + k_step) - country.HeightOfTrack(x - k_step)) / (2 * k_step);

    private void Put(TracksideData kind, List<float> places)
    {
        m_taken.Add((places[0], places[^1], kind));
        for (int i = 0; i < places.Count; i++)
        {
            if (kind.IsCrowd) Gather(kind, places[i], i == 0 ? m_random.Pick([4, 5]) : m_random.Pick([2, 3]));
            else Put(kind, kind.Models[i % kind.Models.Length], places[i]);
            if (kind.Rope != null && i > 0) m_things.Add(new(kind.Rope, Tie(PlaceAt(places[i - 1], kind), PlaceAt(places[i], kind), kind.Top * kind.Scale), 0));
        }
    }

    private void Put(TracksideData kind, string model, float x) => m_things.Add(new(
        model,
        new Pose(PlaceAt(x, kind), kind.Leans ? Pose.Turn(float.RadiansToDegrees(MathF.Atan(SlopeAt(x)))) : Quaternion.Identity, new Vector3(kind.Scale)),
        MathF.Min(kind.Apart / 2 + 0.3f, TracksideThing.k_mostRoom)));

    /// <summary>Some who know each other: so close together that they overlap, and no two alike.</summary>
    private void Gather(TracksideData kind, float x, int number)
    {
        const float Apart = 0.72f, Behind = 0.7f, Jitter = 0.14f, Size = 0.2f, Turn = 32, Room = 1.2f;
        int first = m_random.Between(0, kind.Models.Length);
        for (int i = 0; i < number; i++)
        {
            float own = x + (Apart * (i - (number - 1) / 2f) + m_random.Between(-Jitter, Jitter)) * kind.Scale;
            var place = PlaceAt(own, kind) + new Vector3(0, 0, i % 2 * Behind + m_random.Between(-Jitter, Jitter));
            var size = new Vector3(kind.Scale * m_random.Between(1 - Size, 1 + Size));
            var pose = new Pose(place, Pose.Turn(0, m_random.Between(-Turn, Turn)), size);
            m_things.Add(new(kind.Models[(first + i) % kind.Models.Length], pose, Room, kind.Hop));
        }
    }

    private Vector3 PlaceAt(float x, TracksideData kind) => new(x, country.HeightOfTrack(x) + k_kerb, kind.Depth);

    private static Pose Tie(Vector3 from, Vector3 to, float top)
    {
        const float Length = 4;         // of its model
        var way = to - from;
        return new Pose(from + new Vector3(0, top, 0), Pose.Turn(float.RadiansToDegrees(MathF.Atan2(way.Y, way.X))), new Vector3(way.Length() / Length, 1, 1));
    }
}
