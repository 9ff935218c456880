using Engine;

namespace BobbleRally;

/// <summary>A knock when the plank on this object stops turning all at once.</summary>
public sealed class SeeSawAudio : Component
{
    private const float k_rollingSpeedThresh = 1, k_impactThresh = 10;      // degrees a second, and each second
    private const float k_impactDeltaTime = 1;

    private Body m_rigidBody = null!;
    private AudioSource m_audioSource = null!;
    private float m_lastV;
    private double m_nextImpact;

    protected override void OnStarted() => (m_rigidBody, m_audioSource) = (Owner.Require<Body>(), Owner.Require<AudioSource>());

    protected override void OnEnabled() => m_lastV = 0;

    protected override void OnPhysicsStep(float seconds)
    {
        if (m_audioSource.IsPlaying || Time.Now < m_nextImpact) return;
        float velocity = m_rigidBody.AngularVelocity, acceleration = (velocity - m_lastV) / seconds;
        bool stopped = MathF.Abs(velocity) < k_rollingSpeedThresh && MathF.Abs(m_lastV) >= k_rollingSpeedThresh;
        m_lastV = velocity;
        if (!stopped || MathF.Abs(acceleration) < k_impactThresh) return;
        m_audioSource.Play();
        m_nextImpact = Time.Now + k_impactDeltaTime;
    }
}
