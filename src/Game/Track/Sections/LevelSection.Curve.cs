using System.Numerics;
using Engine;

namespace BobbleRally;

// The time of these curves is the distance along the track, their value the height.
public sealed partial class LevelSection
{
    private const float k_lengthSampleOffset = 0.1f, k_equaliseSampleOffset = 0.5f;
    private const float k_fall = 0.01f;         // a wall is as good as upright
    private const float k_splitLoopRadius = 8;

    internal Curve m_hillCurve = new(new CurveKey(0, 0), new CurveKey(100, 10));

    /// <summary>From the share of the way along the ground to the share of the way in x, so that ground can be spread evenly.</summary>
    internal Curve m_equaliseCurve = new(new CurveKey(0, 0), new CurveKey(1, 1));

    private Curve? m_curveOfKind;
    private (LevelSectionType, LoopType, DrawBridgeSection.Length, float, float, float, float) m_curveIsOf;

    /// <summary>The ground. What is written to it only shows in a hill; obstacles have a line of their own.</summary>
    public Curve HillCurve
    {
        get
        {
            if (m_type == LevelSectionType.Hill) return m_hillCurve;
            var values = (m_type, m_loopType, m_drawbridgeLength, m_ravineWidth, m_ravineOffset, m_carCrushingLength, m_boulderBashRavineWidth);
            if (m_curveOfKind == null || m_curveIsOf != values) (m_curveOfKind, m_curveIsOf) = (MakeCurveOfKind(), values);
            return m_curveOfKind;
        }
        set => m_hillCurve = value;
    }

    /// <summary>Along the ground, not in x.</summary>
    public float GetSectionLength()
    {
        var curve = HillCurve;
        var (start, end) = (curve.Keys[0].Time, curve.Keys[^1].Time);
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

    /// <summary>How many pieces of ground it takes, at least one. A sum that was rounded down mustn't cost a piece.</summary>
    public int GetTiles(float meshLength) => Math.Max((int)((GetSectionLength() + 0.01f) / meshLength), 1);

    private static float Walk(Curve curve, float time, ref Vector2 previous)
    {
        var place = new Vector2(time, curve.At(time));
        float step = Vector2.Distance(place, previous);
        previous = place;
        return step;
    }

    private Curve MakeCurveOfKind() => m_type switch
    {
        LevelSectionType.Checkpoint or LevelSectionType.Booster => Level(10),
        LevelSectionType.CarCrushing => Level(m_carCrushingLength),
        LevelSectionType.Ravine => new Curve(new CurveKey(0, 0), new CurveKey(m_ravineWidth, m_ravineOffset)),
        LevelSectionType.Drawbridge => Level(DrawBridgeSection.DeckLength(m_drawbridgeLength) + 0.5f),
        LevelSectionType.Loop => m_loopType == LoopType.Split ? MakeQuarterLoop() : Level(40),
        LevelSectionType.FlipFlaps => Level(34),
        LevelSectionType.Switchback or LevelSectionType.PowerPulley => new Curve(new CurveKey(0, 0), new CurveKey(k_fall, -20), new CurveKey(25, -20)),
        LevelSectionType.SeeSaw or LevelSectionType.Catapult => Level(25),
        LevelSectionType.BoulderBash => Level(m_boulderBashRavineWidth + 35),
        LevelSectionType.SeeSawSmash => new Curve(
            new CurveKey(0, 0), new CurveKey(k_fall, -25), new CurveKey(80 - k_fall, -25), new CurveKey(80, -11.6f)),
        LevelSectionType.WreckingBall => Level(20),
        LevelSectionType.DoorDrop => Level(18),
        _ => Level(10),
    };

    private static Curve Level(float length) => new(new CurveKey(0, 0), new CurveKey(length, 0));

    /// <summary>A quarter of a circle down in straight pieces, then level ground.</summary>
    private static Curve MakeQuarterLoop()
    {
        var points = new (float, float)[10];
        for (int i = 0; i < 9; i++)
        {
            var (y, x) = MathF.SinCos(-float.DegreesToRadians(180 - 11 * i));
            points[i] = (k_splitLoopRadius * (x + 1), k_splitLoopRadius * y);
        }
        points[9] = (15, -k_splitLoopRadius);
        var curve = Curve.Straight(points);
        curve[9] = curve[9] with { In = 0 };
        return curve;
    }
}
