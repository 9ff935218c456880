// The height of the land behind the track. It joins the ground's far edge; further back it follows only the longer slopes of the track.
// The hills are different in each world.
using System.Numerics;
using Engine;

namespace BobbleRally;

public sealed class Country
{
    /// <summary>The distance behind the middle of the track at which the land begins, just below the ground's far edge.</summary>
    public const float k_edge = 7.7f;

    private const float k_slopeReach = 0.5f;
    private const float k_step = 2, k_margin = 300, k_riverBed = 4.6f, k_woodsPerUnit = 0.026f;
    private const float k_standsPerUnit = 0.014f, k_standsRise = 0.47f, k_grovesPerUnit = 0.1f;

    private readonly IGroundLine m_line;
    private readonly LandData m_land;
    private readonly Terrain m_terrain;
    private readonly (float From, float To)[] m_ravines, m_audience, m_openings;
    private readonly float[] m_sums;        // running totals of the heights, with which any average takes only two look-ups
    private readonly float m_left;

    public Country(IGroundLine line, LandData land)
    {
        m_land = land;
        m_terrain = Terrain.Of(land.Hills);
        m_line = line;
        m_ravines = Join(line.Ravines);
        m_audience = [.. line.Audience];
        m_openings = [.. m_ravines, .. line.Holes];
        m_left = line.Start - k_margin;
        m_sums = new float[(int)((line.End + k_margin - m_left) / k_step) + 2];
        for (int i = 1; i < m_sums.Length; i++) m_sums[i] = m_sums[i - 1] + HeightOfTrack(m_left + (i - 1) * k_step) * k_step;
    }

    /// <summary>There are clouds in the place of water.</summary>
    public bool HasCloudSea { get; init; }

    /// <summary>What grows beside the track from each x on. Empty if the track leaves that to the world.</summary>
    public (float X, Growing Growing)[] Lands { get; init; } = [];

    /// <summary>What belongs to the race behind the far lane. Nothing else stands there.</summary>
    public Trackside? Trackside { get; set; }

    /// <summary>Where nothing grows but what is planted.</summary>
    public Fields[] Fields { get; set; } = [];

    /// <summary>Makes room for the sights in the distance.</summary>
    public SightGround? SightGround { get; set; }

    /// <summary>An offset for x wherever the land is random, so that each track has its own.</summary>
    public float Landscape => m_line.Landscape;

    public LandBand[] BandsAt(int quality) => LandBand.AllAt(quality, m_land.Hills);

    /// <param name="x">The place along the track.</param>
    /// <param name="depth">The distance behind the middle of the track.</param>
    public float HeightAt(float x, float depth)
    {
        float wild = WildHeightAt(x, depth);
        return SightGround?.Shape(x, depth, wild) ?? wild;
    }

    /// <summary>The height of the land before there are sights on it. By this, they choose their places.</summary>
    public float WildHeightAt(float x, float depth)
    {
        float wild = Smooth(8.4f, 8.4f + m_land.EdgeWidth, depth);
        float land = float.Lerp(HeightOfTrack(x) + m_land.EdgeHeight, PlainAt(x, depth) + (m_terrain.HeightAt(x + Landscape, depth) + m_land.Level), wild);
        return float.Lerp(land, WaterAt(x, depth) - k_riverBed, ValleyAt(x, depth));
    }

    public IReadOnlyList<(float From, float To)> Ravines => m_ravines;

    /// <summary>The middle of the river that flows out of a ravine.</summary>
    public float MiddleOf((float From, float To) ravine, float depth) =>
        (ravine.From + ravine.To) / 2 + m_land.Winding * MathF.Sin(depth * 0.045f) * Smooth(15, 50, depth);

    /// <summary>Whether trees stand beside the track at x. Woods and open places take turns.</summary>
    /// <param name="share">The share of the track that has woods.</param>
    public bool IsWooded(float x, float share) => GrowingAt(x) switch
    {
        Growing.Wood => true,
        Growing.Open => false,
        _ => Noise.At((x + Landscape) * k_woodsPerUnit, 17) <= share,
    };

    /// <summary>Whether the land here belongs to one of the woods in the distance. They are longer than deep, and have a clear edge.</summary>
    /// <param name="part">From which share of the land to which, counted from the heart of the woods.</param>
    public bool IsInStand(float x, float depth, Vector2 part)
    {
        float share = 0.5f + (0.5f - Noise.Layered((x + Landscape) * k_standsPerUnit, depth * 2 * k_standsPerUnit + 9, 2)) / k_standsRise;
        return share < part.Y && (part.X == 0 || share >= part.X);
    }

    /// <summary>Whether the land here belongs to a grove beside the track. Kinds of trees take turns there.</summary>
    /// <param name="part">From which share of the land to which.</param>
    public bool IsInGrove(float x, float depth, Vector2 part)
    {
        float share = Noise.At((x + Landscape) * k_grovesPerUnit, depth * k_grovesPerUnit + 70);
        return share >= part.X && share <= part.Y;
    }

    private Growing GrowingAt(float x)
    {
        var growing = Growing.AsUsual;
        foreach (var land in Lands)
            if (x >= land.X) growing = land.Growing;
        return growing;
    }

    /// <summary>The part of a ravine that lies between left and right, or null.</summary>
    public (float From, float To)? RavineWithin(float left, float right)
    {
        foreach (var (from, to) in m_ravines)
            if (from < right && to > left) return (MathF.Max(from, left), MathF.Min(to, right));
        return null;
    }

    /// <summary>The distance to the nearer wall of the ravine at x. Negative outside of ravines.</summary>
    public float WallFrom(float x)
    {
        const float Outside = -1;
        float room = Outside;
        foreach (var (from, to) in m_ravines) room = MathF.Max(room, MathF.Min(x - from, to - x));
        return room;
    }

    /// <summary>The tops of the round hills before the river, from one place to another.</summary>
    /// <param name="tops">What was in the list before is gone.</param>
    public void FindKnolls(List<Vector2> tops, float left, float right)
    {
        tops.Clear();
        m_terrain.Knolls?.AddTops(tops, left + Landscape, right + Landscape);
        for (int i = 0; i < tops.Count; i++) tops[i] = tops[i] with { X = tops[i].X - Landscape };
    }

    /// <summary>Whether this is the open land around such a top.</summary>
    public bool IsOnKnoll(float x, float depth) => m_terrain.Knolls?.IsOnTop(x + Landscape, depth) == true;

    /// <summary>Whether spectators or things of the race stand at this place, or a field is there.</summary>
    public bool IsTaken(float x, float depth)
    {
        const float Room = 9;
        foreach (var fields in Fields)
            if (fields.IsTaken(x, depth)) return true;
        if (depth > Room) return false;
        foreach (var (from, to) in m_audience)
            if (x > from && x < to) return true;
        return Trackside?.IsTaken(x, depth) == true;
    }

    /// <summary>Whether nothing on the road draws the eye at x, so that something may stand beside it.</summary>
    public bool HasRoomBeside(float x) => m_line.HasRoomBeside(x);

    /// <summary>Whether the front of the ground is visible at x, with no ravine or hole nearby.</summary>
    public bool HasFront(float x, float room)
    {
        const float Edge = 2;
        foreach (var (from, to) in m_openings)
            if (x > from - Edge - room && x < to + Edge + room) return false;
        return x > m_line.Start && x < m_line.End;
    }

    /// <summary>The height of the road.</summary>
    public float HeightOfTrack(float x) => m_line.HeightAt(Math.Clamp(x, m_line.Start, m_line.End));

    /// <summary>How the road rises to the right.</summary>
    public float SlopeOfTrack(float x) => (HeightOfTrack(x + k_slopeReach) - HeightOfTrack(x - k_slopeReach)) / (2 * k_slopeReach);

    /// <summary>The height of lakes and rivers. Beside the track it is always below the road, even in deep dips.</summary>
    public float WaterAt(float x, float depth)
    {
        float plain = PlainAt(x, depth);
        return float.Lerp(MathF.Min(plain, HeightOfTrack(x)), plain, Smooth(8, 40, depth)) - m_land.WaterDepth - m_terrain.FallOf(depth);
    }

    /// <summary>The middle of the river along the track, or null if there is none.</summary>
    public float? RiverAt(float x) => m_terrain.RiverAt(x + Landscape);

    /// <summary>Whether something can grow here: on dry land, but not on a cliff or on the slope into a ravine.</summary>
    public bool IsFirm(float x, float depth) =>
        ValleyAt(x, depth) < 0.4f && WildHeightAt(x, depth) > WaterAt(x, depth) + 0.8f && m_terrain.IsFirm(x + Landscape, depth);

    /// <summary>
    /// The height of the land without its hills. It is an average of the track's height, over a longer stretch the further back the place is.
    /// </summary>
    public float PlainAt(float x, float depth)
    {
        float reach = 14 + MathF.Max(depth, 0) * 0.8f;
        return (SumTo(x + reach) - SumTo(x - reach)) / (2 * reach);
    }

    internal static float Smooth(float from, float to, float at)
    {
        float t = Math.Clamp((at - from) / (to - from), 0, 1);
        return t * t * (3 - 2 * t);
    }

    /// <summary>How far the land here slopes down to the river from a ravine, as a share of the full depth.</summary>
    private float ValleyAt(float x, float depth)
    {
        float valley = 0;
        foreach (var ravine in m_ravines)
        {
            float fromMiddle = MathF.Abs(x - MiddleOf(ravine, depth)), width = ravine.To - ravine.From;
            valley = MathF.Max(valley, 1 - Smooth(width * m_land.Banks.X, width * m_land.Banks.Y, fromMiddle));
        }
        return valley * (1 - Smooth(70, 120, depth));
    }

    private float SumTo(float x)
    {
        float place = Math.Clamp((x - m_left) / k_step, 0, m_sums.Length - 1.001f);
        int before = (int)place;
        float beyond = x - (m_left + place * k_step);       // beyond both ends, the land keeps its last height
        return float.Lerp(m_sums[before], m_sums[before + 1], place - before) + beyond * HeightOfTrack(x);
    }

    /// <summary>Between two that meet there is neither ground nor a bank, so they are one.</summary>
    private static (float From, float To)[] Join(IEnumerable<(float From, float To)> ravines)
    {
        const float Gap = 0.1f;
        var joined = new List<(float From, float To)>();
        foreach (var ravine in ravines)
            if (joined.Count > 0 && ravine.From < joined[^1].To + Gap) joined[^1] = joined[^1] with { To = ravine.To };
            else joined.Add(ravine);
        return [.. joined];
    }
}
