using System.Numerics;
using Engine;

namespace BobbleRally;

// In these curves, the time is the distance along the track and the value is the height.
public sealed partial class LevelSection
{
    private const float k_lengthSampleOffset = 0.1f, k_equaliseSampleOffset = 0.5f;

    internal Curve m_hillCurve = new(new CurveKey(0, 0), new CurveKey(100, 10));

    /// <summary>Converts a share of the length along the ground to a share of the length in x. With it, tiles can be spread evenly over slopes.</summary>
    internal Curve m_equaliseCurve = new(new CurveKey(0, 0), new CurveKey(1, 1));

    /// <summary>The line of the ground. Setting it has an effect only on hills, as obstacles have lines of their own.</summary>
    public Curve HillCurve
    {
        get => Kind.LineOf(this);
        set => m_hillCurve = value;
    }

    /// <summary>The length along the ground, not in x.</summary>
    public float GetSectionLength()
    {
        var curve = HillCurve;
        float start = curve.Keys[0].Time;
        float end = curve.Keys[^1].Time;
        var previous = new Vector2(start, curve.At(start));
        float sum = 0;
        for (float time = start + k_lengthSampleOffset; time < end; time += k_lengthSampleOffset) sum += Walk(curve, time, ref previous);
        return sum + Walk(curve, end, ref previous);
    }

    public void CalculateEqualiseCurve()
    {
        float length = GetSectionLength(), start = m_hillCurve.Keys[0].Time, end = m_hillCurve.Keys[^1].Time, sum = 0;
        var previous = new Vector2(start, m_hillCurve.Keys[0].Value);
        m_equaliseCurve = new Curve(new CurveKey(0, 0));
        for (float time = start + k_equaliseSampleOffset; sum < length && time < end; time += k_equaliseSampleOffset)
        {
            sum += Walk(m_hillCurve, time, ref previous);
            m_equaliseCurve.Add(new CurveKey(sum / length, (time - start) / (end - start)));
        }
        m_equaliseCurve.Add(new CurveKey(1, 1));
        for (int i = 0; i < m_equaliseCurve.Keys.Count; i++) m_equaliseCurve.Smooth(i);
    }

    /// <summary>The number of tiles that fit the section, at least one. A small tolerance makes up for rounding.</summary>
    public int GetTiles(float meshLength) => Math.Max((int)((GetSectionLength() + 0.01f) / meshLength), 1);

    private static float Walk(Curve curve, float time, ref Vector2 previous)
    {
        var place = new Vector2(time, curve.At(time));
        float step = Vector2.Distance(place, previous);
        previous = place;
        return step;
    }
}
