using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// One vehicle's catapult; this component belongs to its arm. The plate on the road charges it, the plate on the arm releases it,
/// and the charge decides how hard it throws.
/// </summary>
public sealed class CatapultSection : Component
{
    private const float k_chargeRate = 1;                       // per second
    private const float k_launchForceMin = 1, k_launchForceMax = 3;     // degrees by which the spring leads the arm
    private const float k_launched = -90;
    private const float k_needleEmpty = 45, k_needleFull = -225;

    internal PressPad m_buttonCharge = null!, m_buttonLaunch = null!;
    internal SceneObject m_needle = null!;
    internal AudioSource? m_chargeAudio, m_fireAudio;

    /// <summary>The distance from the hinge to the free end.</summary>
    internal float m_catapultLength = 17.4f;

    private Body m_rigidbody = null!;
    private SpringJoint m_spring = null!;
    private Vector2 m_hinge;
    private float m_targetAngle;

    /// <summary>From 0 to 1. It never decreases during a run.</summary>
    public float Charge { get; private set; }

    public bool IsLaunched => m_targetAngle != 0;

    protected override void OnCreated()
    {
        m_rigidbody = Owner.Require<Body>();
        m_spring = Owner.Require<SpringJoint>();
        m_hinge = new Vector2(Owner.LocalPosition.X, Owner.LocalPosition.Y);
    }

    protected override void OnEnabled()
    {
        Charge = 0;
        m_targetAngle = 0;
        m_spring.ConnectedAnchor = m_hinge - new Vector2(m_catapultLength, 0);
        TurnNeedle();
    }

    protected override void OnPhysicsStep(float seconds)
    {
        ChargeUp(seconds);
        if (m_buttonLaunch.IsPressed && !IsLaunched) Launch();
        if (IsLaunched) m_spring.ConnectedAnchor = m_hinge + PullFrom(m_rigidbody.Angle);
    }

    private void Launch()
    {
        m_targetAngle = k_launched;
        m_chargeAudio?.Stop();
        m_fireAudio?.Play();
    }

    private void ChargeUp(float seconds)
    {
        bool isCharging = m_buttonCharge.IsPressed && Charge < 1 && !IsLaunched;
        if (isCharging)
        {
            if (m_chargeAudio is { IsPlaying: false }) m_chargeAudio.Play();
            Charge = MathF.Min(Charge + seconds * k_chargeRate, 1);
            TurnNeedle();
        }
        else if (Charge < 1) m_chargeAudio?.Stop();
    }

    /// <summary>The point towards which the spring pulls, a little ahead of the free end.</summary>
    private Vector2 PullFrom(float angle)
    {
        float lead = Exact.Lerp(k_launchForceMin, k_launchForceMax, Charge);
        var (y, x) = Exact.SinCos(float.DegreesToRadians(angle + Math.Clamp(m_targetAngle - angle, -lead, lead)));
        return new Vector2(-x, MathF.Abs(y)) * m_catapultLength;
    }

    private void TurnNeedle() => m_needle.LocalRotation = Pose.Turn(Exact.Lerp(k_needleEmpty, k_needleFull, Charge));
}
