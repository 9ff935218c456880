using Engine;

namespace BobbleRally;

/// <summary>Knocks when the plank stops turning abruptly, and when a vehicle leaps off it before it has tipped.</summary>
public sealed class SeeSawAudio : Component
{
    private const float k_rollingSpeedThresh = 1;   // degrees a second
    private const float k_impactDeltaTime = 1;
    private const float k_leap = 0.1f;              // seconds in the air before it counts as a leap
    private const float k_hard = 20, k_softest = 0.25f;

    private Body m_rigidBody = null!;
    private AudioSource m_audioSource = null!;
    private float m_lastV;
    private double m_nextImpact, m_lastTouch;

    protected override void OnStarted()
    {
        m_rigidBody = Owner.Require<Body>();
        m_audioSource = Owner.Require<AudioSource>();
    }

    protected override void OnEnabled()
    {
        m_lastV = 0;
        m_lastTouch = double.PositiveInfinity;
    }

    protected override void OnContact(in Contact contact)
    {
        if (contact.Other.Owner.Tag == Tags.k_truckCollider) m_lastTouch = Time.Now;
    }

    protected override void OnPhysicsStep(float seconds)
    {
        float velocity = m_rigidBody.AngularVelocity, before = m_lastV;
        m_lastV = velocity;
        if (MotionSounds.HasStoppedHard(before, velocity, seconds)) Knock(MathF.Abs(before) / k_hard);
        if (Time.Now <= m_lastTouch + k_leap) return;
        m_lastTouch = double.PositiveInfinity;
        if (MathF.Abs(velocity) > k_rollingSpeedThresh) Knock(1);
    }

    private void Knock(float strength)
    {
        if (m_audioSource.IsPlaying || Time.Now < m_nextImpact) return;
        m_audioSource.Volume = Math.Clamp(strength, k_softest, 1);
        m_audioSource.Play();
        m_nextImpact = Time.Now + k_impactDeltaTime;
    }
}
