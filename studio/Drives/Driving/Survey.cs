using System.Numerics;
using Engine;

namespace BobbleRally.Studio;

/// <summary>The track as a driver knows it: bridges as they hang, and gaps where vehicles must fly. What the driver hasn't seen yet seems to be road.</summary>
internal sealed class Survey
{
    private const float k_step = 0.5f, k_before = -30, k_behind = 90;
    private const float k_sky = 60, k_deepestBridge = 8, k_gapDepth = 10;
    private const float k_halfAxle = 1.3f;
    private const float k_soft = 0.3f;
    private const int k_slit = 4;
    private const float k_entry = 4, k_braking = 25, k_besidePlate = 2.5f;
    private const float k_wayOut = 25, k_ladle = 34, k_besideLadle = 4;
    private const float k_plate = 4.5f, k_throwFrom = 21, k_throwTo = 40;       // of a catapult

    private readonly Eyes m_eyes;
    private readonly LayerMask m_ground;
    private readonly float[] m_heights;
    private readonly bool[] m_gaps;
    private readonly List<(Vector3 From, Vector3 To)> m_switchbacks = [];
    private readonly List<(float From, float To)> m_loops = [], m_boosters = [], m_lifts = [], m_ladles = [], m_hangings = [];
    private readonly List<float> m_plates = [];

    public Survey(Level level, bool isPlayer, Eyes eyes)
    {
        m_eyes = eyes;
        var layers = level.World.Physics.Layers;
        m_ground = layers[SceneObject.DefaultLayer] | layers[CollisionLayers.Only(isPlayer ? CollisionLayers.k_player : CollisionLayers.k_opponent)];
        foreach (var section in level.m_levelSections)
        {
            var stretch = (section.m_startPos.X, section.m_endPos.X);
            if (section is { m_type: LevelSection.LevelSectionType.Loop, m_loopType: not LevelSection.LoopType.Split }) m_loops.Add(stretch);
            if (section.m_type == LevelSection.LevelSectionType.Booster) m_boosters.Add(stretch);
            if (section.m_type is LevelSection.LevelSectionType.WreckingBall or LevelSection.LevelSectionType.DoorDrop
                or LevelSection.LevelSectionType.BoulderBash)
                m_hangings.Add(stretch);
            if (section is { m_type: LevelSection.LevelSectionType.Drawbridge, m_startOpen: true }) m_hangings.Add(stretch);
            if (section.m_type == LevelSection.LevelSectionType.Switchback) m_switchbacks.Add((section.m_startPos, section.m_endPos));
            if (section.m_type == LevelSection.LevelSectionType.Catapult) m_plates.Add(stretch.Item1 + k_plate);
            if (section.m_type == LevelSection.LevelSectionType.PowerPulley) m_lifts.Add((stretch.Item1 - k_entry, stretch.Item2));
            if (section.m_type == LevelSection.LevelSectionType.SeeSawSmash)
            {
                m_lifts.Add((stretch.Item1 - k_entry, stretch.Item1 + k_wayOut));
                m_ladles.Add((stretch.Item2 - k_ladle, stretch.Item2));
            }
        }
        m_heights = new float[(int)((level.Line!.End + k_behind - k_before) / k_step)];
        m_gaps = new bool[m_heights.Length];
        for (int i = 0; i < m_heights.Length; i++) Measure(level, i);
        BridgeSlits();
        m_plates.RemoveAll(plate => !HasGap(plate + k_throwFrom, plate + k_throwTo));
    }

    public bool IsLoop(float x) => IsIn(m_loops, x);

    /// <summary>On a lift, or about to drive onto one.</summary>
    public bool IsLift(float x) => IsIn(m_lifts, x);

    /// <summary>One that lifts the vehicle and pours it out at its end.</summary>
    public bool IsLadle(float x) => IsIn(m_ladles, x);

    /// <summary>How far it is to the plate of a catapult that has to throw the vehicle over a gap: it does so once the vehicle stands still there.</summary>
    public float? WayToPlate(float x)
    {
        foreach (float plate in m_plates)
            if (plate - x is > -k_besidePlate and < k_braking) return plate - x;
        return null;
    }

    /// <summary>Of a switchback: how high the road is from which it leads down.</summary>
    public float? TopOfSwitchback(float x)
    {
        foreach (var (from, to) in m_switchbacks)
            if (x > from.X && x < to.X) return from.Y;
        return null;
    }

    public bool IsBooster(float x) => x < m_eyes.RoadEnd && IsIn(m_boosters, x);

    public bool IsGap(float x) => x < m_eyes.RoadEnd && IsOpen(x);

    /// <summary>In a gap, the height at which all is lost.</summary>
    public float HeightAt(float x) => x < m_eyes.RoadEnd ? Measured(x) : Imagined(x);

    /// <summary>The road seems to go on as far as it is known, and to level off.</summary>
    private float Imagined(float x)
    {
        const float Look = 2, Steepest = 0.5f, Bend = 10;
        float end = m_eyes.RoadEnd - k_step;
        while (IsOpen(end) && end > k_before) end -= k_step;
        float slope = IsOpen(end - Look) ? 0 : Math.Clamp((Measured(end) - Measured(end - Look)) / Look, -Steepest, Steepest);
        return Measured(end) + slope * Bend * (1 - MathF.Exp((end - x) / Bend));
    }

    private bool IsOpen(float x) => m_gaps[(int)PlaceOf(x)];

    private float Measured(float x)
    {
        float place = PlaceOf(x);
        int before = (int)place;
        return m_gaps[before] == m_gaps[before + 1]
            ? Exact.Lerp(m_heights[before], m_heights[before + 1], place - before)
            : m_heights[before];
    }

    /// <summary>Where a vehicle stands with both axles on the ground, and how steeply.</summary>
    public (float Height, float Slope) StandAt(float x)
    {
        float rear = x - k_halfAxle, front = x + k_halfAxle;
        if (IsGap(rear)) rear = x;
        if (IsGap(front)) front = x;
        float a = HeightAt(rear);
        float b = HeightAt(front);
        return front > rear ? (Exact.Lerp(a, b, (x - rear) / (front - rear)), (b - a) / (front - rear)) : (a, 0);
    }

    /// <summary>How sharply the ground turns up under the vehicle, in radians, apart from what its springs take.</summary>
    public float KinkAt(float x)
    {
        float rear = HeightAt(x - k_halfAxle), middle = HeightAt(x), front = HeightAt(x + k_halfAxle);
        return IsGap(x - k_halfAxle) || IsGap(x + k_halfAxle) ? 0
            : MathF.Max(Exact.Atan((front - middle) / k_halfAxle) - Exact.Atan((middle - rear) / k_halfAxle) - k_soft, 0);
    }

    // Loops are entered on the level, and balls and doors hang over a road: what is above mustn't be taken for the ground.
    private void Measure(Level level, int place)
    {
        float x = k_before + place * k_step, line = level.Line!.HeightAt(x);
        m_heights[place] = line;
        if (IsLoop(x) || IsIn(m_hangings, x)) return;
        foreach (var (from, to) in m_switchbacks)       // a steep way down, as far as speed matters
            if (x > from.X && x < to.X)
            {
                m_heights[place] = Exact.Lerp(from.Y, to.Y, (x - from.X) / (to.X - from.X));
                return;
            }
        if (IsLadle(x))
        {
            m_heights[place] = level.Line.HeightAt(m_ladles.Find(ladle => x < ladle.To).To + k_besideLadle);
            return;
        }
        if (level.World.Physics.RayCast(new Vector2(x, line + k_sky), -Vector2.UnitY, k_sky + k_deepestBridge, m_ground, out var hit))
            m_heights[place] = hit.Point.Y;
        else
        {
            m_gaps[place] = true;
            m_heights[place] = line - k_gapDepth;
        }
    }

    /// <summary>Wheels don't fall between a bridge and the bank.</summary>
    private void BridgeSlits()
    {
        for (int start = 1, end; start < m_gaps.Length - k_slit; start = end + 1)
        {
            for (end = start; end < m_gaps.Length - 1 && m_gaps[end];) end++;
            if (end - start > k_slit) continue;
            for (int i = start; i < end; i++)
            {
                m_gaps[i] = false;
                m_heights[i] = Exact.Lerp(m_heights[start - 1], m_heights[end], (i - start + 1f) / (end - start + 1));
            }
        }
    }

    private bool HasGap(float from, float to)
    {
        for (float x = from; x < to; x += k_step)
            if (IsOpen(x)) return true;
        return false;
    }

    private float PlaceOf(float x) => Math.Clamp((x - k_before) / k_step, 0, m_heights.Length - 1.01f);

    private static bool IsIn(List<(float From, float To)> stretches, float x)
    {
        foreach (var (from, to) in stretches)
            if (x > from && x < to) return true;
        return false;
    }
}
