using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>One vehicle's ball: held up until that vehicle comes, then it swings the way the vehicle drives.</summary>
public sealed class WreckingBallSection : Component
{
    private const float k_height = 100;

    // Who is faster frees it earlier, or it would still hang in his way.
    private const float k_pace = 12, k_mostPace = 26;
    private const float k_still = 12, k_hanging = 6;        // degrees a second, and degrees

    internal Body m_wreckingBall = null!;

    /// <summary>It sleeps until it is freed, and is dizzy once it hangs still.</summary>
    internal Faces m_faces = null!;

    private BoxCollider m_trigger = null!;
    private bool m_triggered;
    private float m_reach;

    /// <summary>From the start of the section: whoever is past it frees the ball.</summary>
    public float TriggerDistance
    {
        set
        {
            float hinge = m_wreckingBall.Owner.LocalPosition.X, farthest = (hinge - value) * k_mostPace / k_pace;
            m_reach = hinge - value;
            (m_trigger.Size, m_trigger.Offset) = (new Vector2(farthest, k_height), new Vector2(hinge - farthest / 2, 0));
        }
    }

    protected override void OnCreated()
    {
        m_trigger = Owner.Add<BoxCollider>();
        m_trigger.IsTrigger = true;
    }

    protected override void OnEnabled()
    {
        m_triggered = false;
        m_wreckingBall.Motion = BodyMotion.Kinematic;
        m_faces.Show(m_faces.Asleep);
    }

    protected override void OnTrigger(in Overlap overlap)
    {
        if (m_triggered || overlap.Other.Owner.Tag != Tags.k_truckCollider) return;
        var vehicle = overlap.Other.Body;
        if (m_wreckingBall.Position.X - vehicle.Position.X > m_reach * MathF.Max(vehicle.Velocity.X / k_pace, 1)) return;
        m_triggered = true;
        m_wreckingBall.Motion = BodyMotion.Dynamic;
        m_faces.Show(m_faces.Awake);
    }

    protected override void OnFrame()
    {
        if (!m_triggered) return;
        bool isDone = MathF.Abs(m_wreckingBall.AngularVelocity) < k_still && MathF.Abs(m_wreckingBall.Angle) < k_hanging;
        m_faces.Show(isDone ? m_faces.Dizzy : m_faces.Awake);
    }
}
