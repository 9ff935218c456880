// The land behind the track as a height for each place. It joins the ground's far edge, and further back it rises and falls only
// with the track's longer slopes. Each environment gives it its own hills.
namespace BobbleRally;

public abstract class Country
{
    /// <summary>Distance behind the middle of the track where the land begins, a little below the ground's far edge.</summary>
    public const float k_edge = 7.7f;

    private const float k_step = 2, k_margin = 300;

    private readonly IGroundLine m_line;
    private readonly float[] m_sums;        // of all heights up to a place, so that any mean costs two look-ups
    private readonly float m_left;

    protected Country(IGroundLine line)
    {
        m_line = line;
        m_left = line.Start - k_margin;
        m_sums = new float[(int)((line.End + k_margin - m_left) / k_step) + 2];
        for (int i = 1; i < m_sums.Length; i++) m_sums[i] = m_sums[i - 1] + HeightOfTrack(m_left + (i - 1) * k_step) * k_step;
    }

    /// <summary>Lakes and rivers stand this far below the plain.</summary>
    public virtual float WaterDepth => float.PositiveInfinity;

    protected IReadOnlyList<(float From, float To)> Ravines => m_line.Ravines;

    /// <param name="x">Along the track.</param>
    /// <param name="depth">Behind the middle of the track.</param>
    public float HeightAt(float x, float depth)
    {
        float plain = PlainAt(x, depth), wild = Smooth(8.4f, 8.4f + EdgeWidth, depth);
        return float.Lerp(float.Lerp(HeightOfTrack(x) + EdgeHeight, plain + HillsAt(x, depth), wild), plain - ValleyDepth, ValleyAt(x, depth));
    }

    /// <summary>Whether something can grow here: on dry land, and not on the slope into a ravine.</summary>
    public virtual bool IsFirm(float x, float depth) =>
        ValleyAt(x, depth) < 0.4f && HeightAt(x, depth) > PlainAt(x, depth) - WaterDepth + 0.8f;

    /// <summary>The land's level without its hills: the wider mean of the track, the further back.</summary>
    public float PlainAt(float x, float depth)
    {
        float reach = 14 + MathF.Max(depth, 0) * 0.8f;
        return (SumTo(x + reach) - SumTo(x - reach)) / (2 * reach);
    }

    /// <summary>Above the driving line.</summary>
    protected virtual float EdgeHeight => 0.1f;

    /// <summary>From the ground's far edge to where the land goes its own way.</summary>
    protected virtual float EdgeWidth => 6.6f;

    protected virtual float ValleyDepth => 0;

    protected abstract float HillsAt(float x, float depth);

    /// <summary>Share of the way down to the floor of a valley.</summary>
    protected virtual float ValleyAt(float x, float depth) => 0;

    protected static float Smooth(float from, float to, float at)
    {
        float t = Math.Clamp((at - from) / (to - from), 0, 1);
        return t * t * (3 - 2 * t);
    }

    private float HeightOfTrack(float x) => m_line.HeightAt(Math.Clamp(x, m_line.Start, m_line.End));

    private float SumTo(float x)
    {
        float place = Math.Clamp((x - m_left) / k_step, 0, m_sums.Length - 1.001f);
        int before = (int)place;
        float beyond = x - (m_left + place * k_step);       // the first and last height go on for ever
        return float.Lerp(m_sums[before], m_sums[before + 1], place - before) + beyond * HeightOfTrack(x);
    }
}
