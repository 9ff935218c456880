using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>One vehicle's ball. It is held up until that vehicle comes, and then swings in its direction.</summary>
public sealed class WreckingBallSection : Component
{
    private const float k_height = 100;

    // Faster vehicles free the ball earlier, or it would still hang in their way. A slow vehicle that accelerates is judged by
    // the speed that it will have at the ball.
    private const float k_pace = 12, k_mostPace = 26;
    private const float k_feeling = 0.3f;                   // seconds over which the acceleration is averaged
    private const float k_still = 12, k_hanging = 6;        // degrees a second, and degrees

    internal Body m_wreckingBall = null!;

    /// <summary>The ball sleeps until it is freed, and looks dizzy once it hangs still.</summary>
    internal Faces m_faces = null!;

    private BoxCollider m_trigger = null!;
    private Body? m_vehicle;
    private bool m_triggered;
    private float m_reach, m_speed, m_acceleration;

    /// <summary>The x at which a vehicle frees the ball, measured from the start of the section.</summary>
    public float TriggerDistance
    {
        set
        {
            float hinge = m_wreckingBall.Owner.LocalPosition.X, farthest = (hinge - value) * k_mostPace / k_pace;
            m_reach = hinge - value;
            m_trigger.Size = new Vector2(farthest, k_height);
            m_trigger.Offset = new Vector2(hinge - farthest / 2, 0);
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
        m_vehicle = null;
        m_wreckingBall.Motion = BodyMotion.Kinematic;
        m_faces.Show(m_faces.Asleep);
    }

    protected override void OnTrigger(in Overlap overlap)
    {
        if (m_vehicle != null || overlap.Other.Owner.Tag != Tags.k_truckCollider) return;
        if (overlap.Other.Owner.FindAbove<TruckController>() is not { } vehicle) return;
        m_vehicle = vehicle.RigidBodyNear;      // the same body whichever part of the vehicle arrives first
        m_speed = m_vehicle.Velocity.X;
        m_acceleration = 0;
    }

    protected override void OnPhysicsStep(float seconds)
    {
        if (m_triggered || !m_vehicle.IsAlive()) return;
        float speed = m_vehicle.Velocity.X;
        m_acceleration += ((speed - m_speed) / seconds - m_acceleration) * seconds / k_feeling;
        m_speed = speed;
        float pace = speed < k_pace ? speed + m_acceleration * m_reach / k_pace / 2 : speed;
        if (m_wreckingBall.Position.X - m_vehicle.Position.X > m_reach * Math.Clamp(pace / k_pace, 1, k_mostPace / k_pace)) return;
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
