using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>One or more rings in a row. In each ring, the vehicle changes to the other side of its lane, and the next ring leads it back.</summary>
/// <param name="middles">The x of each ring's middle.</param>
internal sealed class LoopKind(string suffix, LevelSection.LoopType type, params float[] middles) : SectionKind(LevelSection.LevelSectionType.Loop, "loop")
{
    // As studio/models/track.py builds it. Angles are in degrees.
    private const float k_length = 40, k_radius = LoopSection.k_radius, k_shift = 1.15f, k_rise = 6.9f;
    private const float k_overlap = 45, k_switch = 20, k_step = 2.5f;

    public override string Suffix => suffix;

    public override Obstacle? AsObstacle => type == LevelSection.LoopType.Double ? Obstacle.LoopDouble : Obstacle.LoopStandard;

    public override bool Holds(LevelSection section) => base.Holds(section) && section.m_loopType == type;

    public override Curve LineOf(LevelSection section) => Level(k_length);

    public override void AddTemplates(TrackTheme theme) => theme.Add(Suffix, loop => Build(loop, theme));

    protected override void SetUp(SceneObject instance, LevelSection section)
    {
        var loop = instance.Require<LoopSection>();
        loop.StartPos = section.m_startPos;
        loop.EndPos = section.m_endPos;
    }

    private void Build(SceneObject loop, TrackTheme theme)
    {
        theme.AddGround(loop, from: 0, k_length);
        loop.AddFloor(Vector2.Zero, new(k_length, 0));
        var section = loop.Add<LoopSection>();
        section.m_middles = middles;
        section.m_offsetStateA = k_shift;
        section.m_offsetStateB = -k_shift;
        section.m_blendTop = k_rise;
        section.m_blendStartEnd = middles[0] - k_radius;
        section.m_endState = middles.Length % 2 == 0 ? section.m_startState : LoopSection.State.B;
        (section.m_playerStateA, section.m_playerStateB) = AddLane(loop, theme, CollisionLayers.k_player, -Course.k_lane);
        (section.m_opponentStateA, section.m_opponentStateB) = AddLane(loop, theme, CollisionLayers.k_opponent, Course.k_lane);
        foreach (float middle in middles) AddChange(loop, middle);
    }

    /// <summary>Adds the ground for one vehicle in both states of the loop.</summary>
    private (SceneObject A, SceneObject B) AddLane(SceneObject loop, TrackTheme theme, string side, float depth)
    {
        SceneObject a = AddState(loop, side), b = AddState(loop, side);
        var up = a;
        var down = b;
        bool isMirrored = depth > 0;
        foreach (float middle in middles)
        {
            theme.AddModel(loop, "loop", Pose.At(middle, 0, depth) with { Scale = new Vector3(1, 1, isMirrored ? -1 : 1) });
            AddArc(up, middle, 0, 180 + k_overlap);
            AddArc(down, middle, 180 - k_overlap, 360);
            (up, down, isMirrored) = (down, up, !isMirrored);
        }
        return (a, b);
    }

    private static SceneObject AddState(SceneObject loop, string side) => loop.World.Create("State", state => state.Layer = CollisionLayers.Only(side), loop);

    private static void AddArc(SceneObject state, float middle, float from, float to)
    {
        var points = new Vector2[(int)((to - from) / k_step) + 1];
        for (int i = 0; i < points.Length; i++) points[i] = OnRing(middle, from + i * k_step);
        state.AddFloor(points);
    }

    /// <summary>Adds the line that changes the state. It lies just behind the top, where the arcs overlap and have room for the whole vehicle.</summary>
    private static void AddChange(SceneObject loop, float middle)
    {
        var change = loop.Add<EdgeCollider>();
        change.IsTrigger = true;
        change.SetPoints(OnRing(middle, 180 + k_switch, 0.3f), OnRing(middle, 180 + k_switch));
    }

    /// <param name="angle">Counter-clockwise from the lowest point of the ring.</param>
    /// <param name="share">The distance from the ring's middle, as a share of the radius.</param>
    private static Vector2 OnRing(float middle, float angle, float share = 1)
    {
        var (y, x) = Exact.SinCos(float.DegreesToRadians(angle - 90));
        return new Vector2(middle + x * k_radius * share, k_radius + y * k_radius * share);
    }
}
