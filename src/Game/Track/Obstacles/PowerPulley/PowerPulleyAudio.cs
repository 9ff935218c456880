using Engine;

namespace BobbleRally;

/// <summary>Wheels that turn while the body on this object goes up or down, and a knock when it stops hard.</summary>
public sealed class PowerPulleyAudio : Component
{
    private const float k_sigmaV = 0.1f, k_fadeRate = 0.25f;
    private const float k_rollingSpeedThresh = 1, k_impactThresh = 10, k_impactDeltaTime = 1;

    internal AudioSource m_running = null!, m_impactAudio = null!;

    private Body m_rigidBody = null!;
    private float m_lastV;
    private double m_nextImpact;

    protected override void OnStarted()
    {
        m_rigidBody = Owner.Require<Body>();
        m_running.Loops = true;
    }

    protected override void OnEnabled() => (m_running.Volume, m_lastV) = (0, 0);

    protected override void OnPhysicsStep(float seconds)
    {
        float speed = m_rigidBody.Velocity.Y;
        Run(MathF.Abs(speed) > k_sigmaV, seconds);
        bool stopped = MathF.Abs(speed) < k_rollingSpeedThresh && MathF.Abs(m_lastV) > k_rollingSpeedThresh && MathF.Abs(speed - m_lastV) > k_impactThresh * seconds;
        m_lastV = speed;
        if (!stopped || Time.Now < m_nextImpact) return;
        m_impactAudio.Play();
        m_nextImpact = Time.Now + k_impactDeltaTime;
    }

    private void Run(bool moves, float seconds)
    {
        if (moves && !m_running.IsPlaying) m_running.Play();
        if (!m_running.IsPlaying) return;
        m_running.Volume = Math.Clamp(m_running.Volume + (moves ? k_fadeRate : -k_fadeRate) * seconds, 0, 1);
        if (m_running.Volume == 0) m_running.Stop();
    }
}
