// The land behind the track as a height for each place. It joins the ground's far edge, and further back it rises and falls only
// with the track's longer slopes. Each world gives it its own hills.
using Engine;

namespace BobbleRally;

public sealed class Country
{
    /// <summary>Distance behind the middle of the track where the land begins, a little below the ground's far edge.</summary>
    public const float k_edge = 7.7f;

    private const float k_step = 2, k_margin = 300, k_riverBed = 4.6f, k_woodsPerUnit = 0.026f;

    private readonly IGroundLine m_line;
    private readonly LandData m_land;
    private readonly Terrain m_terrain;
    private readonly (float From, float To)[] m_ravines, m_audience, m_openings;
    private readonly float[] m_sums;        // of all heights up to a place, so that any mean costs two look-ups
    private readonly float m_left;

    public Country(IGroundLine line, LandData land)
    {
        m_land = land;
        m_terrain = Terrain.Of(land.Hills);
        m_line = line;
        m_ravines = [.. line.Ravines];
        m_audience = [.. line.Audience];
        m_openings = [.. m_ravines, .. line.Holes];
        m_left = line.Start - k_margin;
        m_sums = new float[(int)((line.End + k_margin - m_left) / k_step) + 2];
        for (int i = 1; i < m_sums.Length; i++) m_sums[i] = m_sums[i - 1] + HeightOfTrack(m_left + (i - 1) * k_step) * k_step;
    }

    /// <summary>Clouds lie in it instead of water.</summary>
    public bool HasCloudSea { get; init; }

    /// <summary>What grows from where on; nothing for a track that doesn't say so.</summary>
    public (float X, Growing Growing)[] Lands { get; init; } = [];

    /// <summary>To be added to x for all that is left to chance.</summary>
    public float Landscape => m_line.Landscape;

    /// <param name="x">Along the track.</param>
    /// <param name="depth">Behind the middle of the track.</param>
    public float HeightAt(float x, float depth)
    {
        float wild = Smooth(8.4f, 8.4f + m_land.EdgeWidth, depth);
        float land = float.Lerp(HeightOfTrack(x) + m_land.EdgeHeight, PlainAt(x, depth) + (m_terrain.HeightAt(x + Landscape, depth) + m_land.Level), wild);
        return float.Lerp(land, WaterAt(x, depth) - k_riverBed, ValleyAt(x, depth));
    }

    public IReadOnlyList<(float From, float To)> Ravines => m_ravines;

    /// <summary>Where the river that comes out of a ravine has its middle.</summary>
    public float MiddleOf((float From, float To) ravine, float depth) =>
        (ravine.From + ravine.To) / 2 + m_land.Winding * MathF.Sin(depth * 0.045f) * Smooth(15, 50, depth);

    /// <summary>Woods stand beside the track only in places, and between them the view is open.</summary>
    /// <param name="share">Of the way.</param>
    public bool IsWooded(float x, float share) => GrowingAt(x) switch
    {
        Growing.Wood => true,
        Growing.Open => false,
        _ => Noise.At((x + Landscape) * k_woodsPerUnit, 17) <= share,
    };

    private Growing GrowingAt(float x)
    {
        var growing = Growing.AsUsual;
        foreach (var land in Lands)
            if (x >= land.X) growing = land.Growing;
        return growing;
    }

    /// <summary>The part of a ravine between two places; none without one.</summary>
    public (float From, float To)? RavineWithin(float left, float right)
    {
        foreach (var (from, to) in m_ravines)
            if (from < right && to > left) return (MathF.Max(from, left), MathF.Min(to, right));
        return null;
    }

    /// <summary>How far the nearer wall of a ravine is; below 0 outside of one.</summary>
    public float WallFrom(float x)
    {
        const float Outside = -1;
        float room = Outside;
        foreach (var (from, to) in m_ravines) room = MathF.Max(room, MathF.Min(x - from, to - x));
        return room;
    }

    /// <summary>Where people stand beside the track.</summary>
    public bool IsTaken(float x, float depth)
    {
        const float Room = 9;
        if (depth > Room) return false;
        foreach (var (from, to) in m_audience)
            if (x > from && x < to) return true;
        return false;
    }

    /// <summary>The front of the ground can be seen here: the track has ground of its own, and no ravine or hole is near.</summary>
    public bool HasFront(float x, float room)
    {
        const float Edge = 2;
        foreach (var (from, to) in m_openings)
            if (x > from - Edge - room && x < to + Edge + room) return false;
        return x > m_line.Start && x < m_line.End;
    }

    /// <summary>The driving line.</summary>
    public float HeightOfTrack(float x) => m_line.HeightAt(Math.Clamp(x, m_line.Start, m_line.End));

    /// <summary>The level of lakes and rivers. Beside the track it stays below the road, however deep that dips.</summary>
    public float WaterAt(float x, float depth)
    {
        float plain = PlainAt(x, depth);
        return float.Lerp(MathF.Min(plain, HeightOfTrack(x)), plain, Smooth(8, 40, depth)) - m_land.WaterDepth - m_terrain.FallOf(depth);
    }

    /// <summary>Where the river along the track has its middle; none without one.</summary>
    public float? RiverAt(float x) => m_terrain.RiverAt(x + Landscape);

    /// <summary>Whether something can grow here: on dry land, and neither on a cliff nor on the slope into a ravine.</summary>
    public bool IsFirm(float x, float depth) =>
        ValleyAt(x, depth) < 0.4f && HeightAt(x, depth) > WaterAt(x, depth) + 0.8f && m_terrain.IsFirm(x + Landscape, depth);

    /// <summary>The land's level without its hills: the wider mean of the track, the further back.</summary>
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

    /// <summary>Behind each ravine a river comes out of the land: the share of the way down to its bed.</summary>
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
        float beyond = x - (m_left + place * k_step);       // the first and last height go on for ever
        return float.Lerp(m_sums[before], m_sums[before + 1], place - before) + beyond * HeightOfTrack(x);
    }
}
