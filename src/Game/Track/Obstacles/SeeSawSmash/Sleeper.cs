using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// The heavy fellow who is the ladle's counterweight. He sleeps at the other end of its rope until a vehicle presses the plate; then he sinks, and
/// pulls the ladle up. His object stands at the ladle's hinge.
/// </summary>
internal sealed class Sleeper : Component
{
    // As studio/models/ladle.py builds it.
    private const float k_behind = 3.3f, k_ring = 2.15f;
    private static readonly Vector2 s_ladleWheel = new(-21.85f, 12.5f), s_wheel = new(-11.6f, 12.5f), s_bend = new(-15, -18);

    private const float k_highest = -10.7f, k_way = 6.4f;

    private SceneObject m_ladle = null!, m_ladleRope = null!, m_rope = null!, m_weight = null!, m_asleep = null!, m_awake = null!;
    private SeeSawSmashSection m_section = null!;
    private float m_shownAngle = float.NaN;
    private bool m_isAwake;

    public static void AddTo(SceneObject tower, SceneObject ladle, TrackTheme theme)
    {
        var sleeper = tower.Add<Sleeper>();
        sleeper.m_ladle = ladle;
        sleeper.m_section = ladle.Require<SeeSawSmashSection>();
        sleeper.m_ladleRope = theme.AddModel(tower, "liftrope").Owner;
        sleeper.m_rope = theme.AddModel(tower, "liftrope").Owner;
        sleeper.m_weight = theme.AddModel(tower, "sleeper").Owner;
        sleeper.m_asleep = theme.AddModel(sleeper.m_weight, "sleeperasleep").Owner;
        sleeper.m_awake = theme.AddModel(sleeper.m_weight, "sleeperawake").Owner;
    }

    protected override void OnEnabled() => Hang();

    protected override void OnFrame() => Hang();

    private void Hang()
    {
        float angle = m_ladle.LocalPose.Angle;
        bool isAwake = m_section.IsTurning;
        if (angle == m_shownAngle && isAwake == m_isAwake) return;
        m_shownAngle = angle;
        m_isAwake = isAwake;
        float height = k_highest + k_way * Math.Clamp(angle / SeeSawSmashKind.k_turn, -1, 0);
        m_weight.LocalPosition = new Vector3(s_wheel.X, height, k_behind);
        Span(m_rope, s_wheel, new Vector2(s_wheel.X, height + k_ring));
        Span(m_ladleRope, s_ladleWheel, Vector2.Transform(s_bend, Matrix3x2.CreateRotation(float.DegreesToRadians(angle))));
        m_asleep.SetActive(!isAwake);
        m_awake.SetActive(isAwake);
    }

    /// <summary>Stretches a rope between two points. Its model is one unit long and hangs down.</summary>
    private static void Span(SceneObject rope, Vector2 from, Vector2 to)
    {
        var way = to - from;
        rope.LocalPose = Pose.At(from.X, from.Y, k_behind, float.RadiansToDegrees(MathF.Atan2(way.X, -way.Y))) with { Scale = new Vector3(1, way.Length(), 1) };
    }
}
