using System.Numerics;
using Engine;

namespace BobbleRally;

internal sealed partial class TrackTemplates
{
    // As studio/models/track.py builds it. Angles are in degrees.
    private const float k_loopLength = 40, k_loopRadius = 5, k_loopShift = 1.15f, k_loopRise = 6.9f;
    private const float k_loopOverlap = 45, k_loopSwitch = 20, k_loopStep = 2.5f;

    private void AddLoops()
    {
        Add("Loop", loop => BuildLoop(loop, 20));
        Add("LoopDouble", loop => BuildLoop(loop, 12, 28));
        Add("LoopSplit", BuildQuarterLoop);
    }

    /// <summary>Rings in a row. Out of each, a vehicle comes on the other side of its lane, so every second ring leads back.</summary>
    private void BuildLoop(SceneObject loop, params ReadOnlySpan<float> middles)
    {
        AddGround(loop, from: 0, k_loopLength);
        loop.AddFloor(Vector2.Zero, new(k_loopLength, 0));
        var section = loop.Add<LoopSection>();
        (section.m_offsetStateA, section.m_offsetStateB, section.m_blendTop) = (k_loopShift, -k_loopShift, k_loopRise);
        section.m_blendStartEnd = middles[0] - k_loopRadius;
        section.m_endState = middles.Length % 2 == 0 ? section.m_startState : LoopSection.State.B;
        (section.m_playerStateA, section.m_playerStateB) = AddLane(loop, CollisionLayers.k_player, -Course.k_lane, middles);
        (section.m_opponentStateA, section.m_opponentStateB) = AddLane(loop, CollisionLayers.k_opponent, Course.k_lane, middles);
        foreach (float middle in middles) AddChange(loop, middle);
    }

    /// <summary>What one vehicle drives on in each of the loop's states.</summary>
    private (SceneObject A, SceneObject B) AddLane(SceneObject loop, string side, float depth, ReadOnlySpan<float> middles)
    {
        SceneObject a = AddState(loop, side), b = AddState(loop, side);
        var (up, down, isMirrored) = (a, b, depth > 0);
        foreach (float middle in middles)
        {
            AddModel(loop, $"loop_{m_theme}", Pose.At(middle, 0, depth) with { Scale = new Vector3(1, 1, isMirrored ? -1 : 1) });
            AddArc(up, middle, 0, 180 + k_loopOverlap);
            AddArc(down, middle, 180 - k_loopOverlap, 360);
            (up, down, isMirrored) = (down, up, !isMirrored);
        }
        return (a, b);
    }

    private SceneObject AddState(SceneObject loop, string side) => m_world.Create("State", state => state.Layer = CollisionLayers.Only(side), loop);

    private static void AddArc(SceneObject state, float middle, float from, float to)
    {
        var points = new Vector2[(int)((to - from) / k_loopStep) + 1];
        for (int i = 0; i < points.Length; i++) points[i] = OnRing(middle, from + i * k_loopStep);
        state.AddFloor(points);
    }

    /// <summary>Just behind the top: the whole vehicle is where both arcs are.</summary>
    private static void AddChange(SceneObject loop, float middle)
    {
        var change = loop.Add<EdgeCollider>();
        change.IsTrigger = true;
        change.SetPoints(OnRing(middle, 180 + k_loopSwitch, 0.3f), OnRing(middle, 180 + k_loopSwitch));
    }

    /// <param name="angle">Counter-clockwise from the ring's foot.</param>
    /// <param name="share">Of the way from its middle.</param>
    private static Vector2 OnRing(float middle, float angle, float share = 1)
    {
        var (y, x) = MathF.SinCos(float.DegreesToRadians(angle - 90));
        return new Vector2(middle + x * k_loopRadius * share, k_loopRadius + y * k_loopRadius * share);
    }

    /// <summary>Down from a wall, and out on the track.</summary>
    private void BuildQuarterLoop(SceneObject drop)
    {
        var line = new LevelSection(LevelSection.LevelSectionType.Loop) { m_loopType = LevelSection.LoopType.Split }.HillCurve.Keys;
        drop.AddFloor([.. line.Select(key => new Vector2(key.Time, key.Value))]);
        AddGround(drop, from: 0, line[^1].Time, line[^1].Value);
        AddModel(drop, $"cliff_{m_theme}").Look = Look.Terrain;
        AddModel(drop, $"brink_{m_theme}").Look = Look.Terrain;
        foreach (float depth in (ReadOnlySpan<float>)[-Course.k_lane, Course.k_lane]) AddModel(drop, $"quarterloop_{m_theme}", Pose.At(0, 0, depth));
    }
}
