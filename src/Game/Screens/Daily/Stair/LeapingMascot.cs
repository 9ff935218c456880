/*
 * Flies a mascot from one step of the stair to another after a win. Send creates it at size zero,
 * and OnFrame lets it wait 1.5 seconds, calls Leave to hide the mascot of the first step, and
 * moves this one along an arc. Arrive then shows the mascot at the goal and destroys the flying
 * one, so the two seem to be the same.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>After a win, the mascot leaps from that race's vehicle to the next one, or to the cup after the last race.</summary>
internal sealed class LeapingMascot : Component
{
    private const float k_size = 1.15f, k_wait = 1.5f, k_leap = 0.55f, k_height = 2.2f, k_facing = 90, k_spin = 360;

    private static readonly Vector3 s_besideCup = new(-1.72f, 0, -1.7f);

    private StairStep m_from = null!, m_to = null!;
    private Pose m_start;
    private float m_elapsed;

    /// <summary>
    /// Read anew in each frame of the leap, as the vehicle at the goal may still be moving. The cup
    /// has no mascot to aim at, so the pose is worked out in world space: 1.15 * 1.25 = 1.4375, the
    /// size that StandBesideCup gets as a child of the scaled step.
    /// </summary>
    private Pose Goal => m_to.Mascot ?? Pose.At(m_to.Owner.Pose.ToWorld(s_besideCup)) with { Scale = new Vector3(k_size * StairStep.Size) };

    public static void Send(DailyStair stair, StairStep from, StairStep to)
    {
        var mascot = Make(stair.Owner, 0).Add<LeapingMascot>();
        mascot.m_from = from;
        mascot.m_to = to;
    }

    public static void StandBesideCup(StairStep top)
    {
        var mascot = Make(top.Owner, k_size);
        mascot.LocalPosition = s_besideCup;
        mascot.LocalRotation = Pose.Turn(0, k_facing);
    }

    protected override void OnFrame()
    {
        float before = m_elapsed;
        m_elapsed += Time.RealDelta;
        if (m_elapsed < k_wait) return;
        // True in just one frame, the first at or past the wait. Leave must run before the lines
        // below, as they start from m_start.
        if (before < k_wait) Leave();
        float share = MathF.Min((m_elapsed - k_wait) / k_leap, 1);
        // The added height is a parabola: 0 at both ends, and 4 * 2.2 * 0.5 * 0.5 = 2.2 halfway.
        var place = Vector3.Lerp(m_start.Position, Goal.Position, share) + new Vector3(0, 4 * k_height * share * (1 - share), 0);
        Owner.Pose = new Pose(place, Pose.Turn(-k_spin * Ease.SineInOut(share)) * Pose.Turn(0, k_facing), Vector3.Lerp(m_start.Scale, Goal.Scale, share));
        if (share >= 1) Arrive();
    }

    private static SceneObject Make(SceneObject parent, float size)
    {
        var mascot = MascotToy.AddTo(parent, Vector3.Zero);
        mascot.LocalScale = new Vector3(size);
        return mascot;
    }

    private void Leave()
    {
        m_start = m_from.Mascot ?? m_from.Owner.Pose;
        m_from.ShowMascot(false);
        m_from.Vehicle?.Kick(4.5f);
        Owner.FindAbove<DailyStair>()!.Cheer();
        Game.FrontEndAudio.MascotLeaps.Play();
    }

    private void Arrive()
    {
        if (m_to.Mascot == null) StandBesideCup(m_to);
        m_to.ShowMascot(true);
        m_to.Vehicle?.Kick(-3);
        Owner.Destroy();
    }
}
