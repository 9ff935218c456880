using System.Text.Json.Serialization;

namespace Engine;

/// <summary>One point of a curve, and how steeply the curve comes in and goes out.</summary>
[JsonConverter(typeof(KeyText))]
public readonly record struct CurveKey(float Time, float Value, float In = 0, float Out = 0);

/// <summary>
/// A line through keys in the order of their times, bent by their tangents (cubic Hermite). Before the first and after the
/// last key it holds their values, or starts again.
/// </summary>
[JsonConverter(typeof(CurveText))]
public sealed class Curve
{
    private readonly List<CurveKey> m_keys = [];

    public Curve(params ReadOnlySpan<CurveKey> keys)
    {
        foreach (var key in keys) Add(key);
    }

    /// <summary>Starts again after its last key.</summary>
    public bool Loops { get; init; }

    public IReadOnlyList<CurveKey> Keys => m_keys;

    /// <summary>The keys joined by straight lines.</summary>
    public static Curve Straight(params ReadOnlySpan<(float Time, float Value)> points)
    {
        var curve = new Curve();
        foreach (var (time, value) in points) curve.Add(new CurveKey(time, value));
        for (int i = 0; i < points.Length; i++)
            curve[i] = curve[i] with { In = curve.SlopeAfter(i - 1), Out = curve.SlopeAfter(i) };
        return curve;
    }

    /// <summary>A changed key keeps its place: its time must stay between those of its neighbours.</summary>
    public CurveKey this[int index]
    {
        get => m_keys[index];
        set => m_keys[index] = value;
    }

    /// <summary>Behind the keys of the same time, if there are any.</summary>
    public void Add(CurveKey key) => m_keys.Insert(LastUpTo(key.Time) + 1, key);

    /// <summary>Lets the curve pass a key without a corner, halfway between the slopes to its neighbours.</summary>
    public void Smooth(int index)
    {
        float before = SlopeAfter(index == 0 ? 0 : index - 1);
        float after = SlopeAfter(index == m_keys.Count - 1 ? index - 1 : index);
        float slope = (before + after) / 2;
        m_keys[index] = m_keys[index] with { In = slope, Out = slope };
    }

    /// <summary>0 for a curve without keys.</summary>
    public float At(float time)
    {
        if (m_keys.Count == 0) return 0;
        if (Loops) time = Wrap(time);
        int place = LastUpTo(time);
        if (place < 0) return m_keys[0].Value;
        return place == m_keys.Count - 1 ? m_keys[place].Value : Between(m_keys[place], m_keys[place + 1], time);
    }

    private static float Between(in CurveKey from, in CurveKey to, float time)
    {
        float length = to.Time - from.Time, t = (time - from.Time) / length, rest = 1 - t;
        return rest * rest * ((1 + 2 * t) * from.Value + t * length * from.Out)
            + t * t * ((3 - 2 * t) * to.Value - rest * length * to.In);
    }

    private float Wrap(float time)
    {
        float start = m_keys[0].Time, length = m_keys[^1].Time - start;
        if (length <= 0) return start;
        float turns = (time - start) / length;
        return start + (turns - MathF.Floor(turns)) * length;
    }

    private int LastUpTo(float time)
    {
        int low = 0, high = m_keys.Count;
        while (low < high)
        {
            int middle = (low + high) / 2;
            if (m_keys[middle].Time <= time) low = middle + 1;
            else high = middle;
        }
        return low - 1;
    }

    // 0 beyond the ends, and between keys of the same time, where the curve jumps.
    private float SlopeAfter(int index)
    {
        if (index < 0 || index >= m_keys.Count - 1) return 0;
        float length = m_keys[index + 1].Time - m_keys[index].Time;
        return length > 0 ? (m_keys[index + 1].Value - m_keys[index].Value) / length : 0;
    }
}
