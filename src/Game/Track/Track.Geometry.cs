using System.Numerics;
using Engine;

namespace BobbleRally;

public sealed partial class Track
{
    private const float k_checkpointLength = 10;
    private const float k_noiseFade = 0.1f;         // random bumps grow from zero over ten units at both ends of a hill
    private const float k_pitDepth = 10;

    /// <summary>The ground of the whole track, lowered where vehicles may fall. The camera stays above it.</summary>
    public Curve HillCurveCombined { get; private set; } = new();

    /// <summary>The length in x, up to the finish.</summary>
    public float GetLevelDistance() =>
        m_levelSections.Count == 0 ? 0 : m_levelSections[^1].m_endPos.X - (IsCheckpoint(m_levelSections[^1]) ? k_checkpointLength : 0);

    /// <summary>The length in x. Along the ground it is longer.</summary>
    public static float GetSectionLength(LevelSection section) => section.HillCurve.Keys is var keys ? keys[^1].Time - keys[0].Time : 0;

    /// <summary>Places the sections end to end, beginning with the given one.</summary>
    public void UpdateLevelSectionPositions(int firstSection)
    {
        var place = firstSection == 0 ? Vector3.Zero : m_levelSections[firstSection - 1].m_endPos;
        for (int i = firstSection; i < m_levelSections.Count; i++)
        {
            var keys = m_levelSections[i].HillCurve.Keys;
            m_levelSections[i].m_startPos = place;
            m_levelSections[i].m_endPos = place += new Vector3(keys[^1].Time - keys[0].Time, keys[^1].Value - keys[0].Value, 0);
        }
    }

    /// <summary>The height of the random bump at x on a piece of ground. There are no bumps at its ends.</summary>
    public float CalculateNoise(float currentX, float firstX, float lastX, float amplitude)
    {
        if (!m_addNoise) return 0;
        float share = Math.Clamp(MathF.Min(currentX - firstX, lastX - currentX) * k_noiseFade, 0, 1);
        float place = currentX * m_noiseFrequency;
        return Noise.At(place - m_noiseSeed, place + m_noiseSeed) * amplitude * CurveUtils.Smoothstep(share);
    }

    /// <summary>The height of the lowest ground, which is never above the start.</summary>
    public float GetBackgroundHeightOffset()
    {
        float lowest = 0;
        foreach (var section in m_levelSections) lowest = MathF.Min(lowest, section.Kind.LowestOf(section));
        return lowest;
    }

    /// <summary>The height of the ground at x, with random bumps. Over a ravine, it is the straight line between its edges.</summary>
    internal float HeightOn(LevelSection section, float x)
    {
        var curve = section.HillCurve;
        var start = section.m_startPos;
        var end = section.m_endPos;
        return start.Y + curve.At(x - start.X + curve.Keys[0].Time) - curve.Keys[0].Value + BumpOn(section, x);
    }

    /// <summary>The height of the random bump at x. Obstacles have none.</summary>
    private float BumpOn(LevelSection section, float x) => section.m_type == LevelSection.LevelSectionType.Hill
        ? CalculateNoise(x, section.m_startPos.X, section.m_endPos.X, NoiseAmplitudeOf(section))
        : 0;

    internal float NoiseAmplitudeOf(LevelSection section) => section.m_noiseOverride ? section.m_noiseAmplitude : m_noiseAmplitude;

    private void BuildCombinedHillCurve()
    {
        HillCurveCombined = new Curve();
        float dropBefore = 0;
        for (int i = 0; i < m_levelSections.Count; i++)
        {
            var section = m_levelSections[i];
            var keys = section.HillCurve.Keys;
            float drop = section.Kind.HasPit ? k_pitDepth : 0;
            var shift = new Vector2(section.m_startPos.X - keys[0].Time, section.m_startPos.Y - keys[0].Value - drop);
            if (i > 0) JoinToLast(keys[0], MathF.Max(drop - dropBefore, 0));
            for (int k = i == 0 ? 0 : 1; k < keys.Count; k++)
                HillCurveCombined.Add(keys[k] with { Time = keys[k].Time + shift.X, Value = keys[k].Value + shift.Y });
            dropBefore = drop;
        }
    }

    private void JoinToLast(CurveKey next, float drop)
    {
        int last = HillCurveCombined.Keys.Count - 1;
        var key = HillCurveCombined[last];
        HillCurveCombined[last] = key with { Value = key.Value - drop, Out = next.Out };
    }

    /// <summary>A position in the player's lane. Things on the ground are lifted by its random bumps.</summary>
    internal Vector3 PlaceOf(LevelSection section, Vector3 position, bool isOnGround)
    {
        var first = section.HillCurve.Keys[0];
        var place = section.m_startPos + position - new Vector3(first.Time, first.Value, Course.k_lane);
        if (isOnGround) place.Y += BumpOn(section, place.X);
        return place;
    }
}
