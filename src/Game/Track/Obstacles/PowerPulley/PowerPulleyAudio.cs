/*
 * Drives two sounds from the vertical speed of the body on the same object. Each physics step
 * compares that speed with the one before, to start, fade or stop the running loop and to trigger
 * the knock.
 */
using Engine;

namespace BobbleRally;

/// <summary>The sound of turning wheels while the lift's body moves, and a knock when it stops hard.</summary>
public sealed class PowerPulleyAudio : Component
{
    private const float k_sigmaV = 0.1f, k_fadeRate = 0.25f;
    private const float k_impactDeltaTime = 1;

    internal AudioSource m_running = null!, m_impactAudio = null!;

    private Body m_rigidBody = null!;
    private float m_lastV;
    private double m_nextImpact;

    protected override void OnStarted()
    {
        m_rigidBody = Owner.Require<Body>();
        m_running.Loops = true;
    }

    protected override void OnEnabled()
    {
        m_running.Volume = 0;
        m_lastV = 0;
    }

    protected override void OnPhysicsStep(float seconds)
    {
        float speed = m_rigidBody.Velocity.Y;
        bool moves = MathF.Abs(speed) > k_sigmaV, stopped = MotionSounds.HasStoppedHard(m_lastV, speed, seconds);
        // Stored after the comparison but before the early return, so the next step has its
        // predecessor even when no knock sounds.
        m_lastV = speed;
        if (moves && !m_running.IsPlaying) m_running.Play();
        if (m_running.FadeAway(moves, k_fadeRate, seconds)) m_running.Stop();
        if (!stopped || Time.Now < m_nextImpact) return;
        m_impactAudio.Play();
        // A knock at 10 s blocks others until 11 s.
        m_nextImpact = Time.Now + k_impactDeltaTime;
    }
}
