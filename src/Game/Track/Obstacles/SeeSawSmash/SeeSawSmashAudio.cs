using Engine;

namespace BobbleRally;

/// <summary>A sound that swells while the ladle turns, and dies away when it rests.</summary>
public sealed class SeeSawSmashAudio : Component
{
    private const float k_sigmaV = 1;               // degrees a second
    private const float k_fadeRate = 0.25f;
    private const float k_triggerDelta = 12;        // seconds from one start of the sound to the next, unless it has died away earlier

    private Body m_rigidBody = null!;
    private AudioSource m_audioSource = null!;
    private double m_nextTrigger;

    protected override void OnStarted()
    {
        m_rigidBody = Owner.Require<Body>();
        m_audioSource = Owner.Require<AudioSource>();
    }

    protected override void OnEnabled() => m_nextTrigger = 0;

    protected override void OnPhysicsStep(float seconds)
    {
        bool turns = MathF.Abs(m_rigidBody.AngularVelocity) > k_sigmaV;
        if (turns && !m_audioSource.IsPlaying && Time.Now > m_nextTrigger)
        {
            m_nextTrigger = Time.Now + k_triggerDelta;
            m_audioSource.Loops = true;
            m_audioSource.Volume = 0;
            m_audioSource.Play();
        }
        if (!m_audioSource.FadeAway(turns, k_fadeRate, seconds)) return;
        m_nextTrigger = 0;
        m_audioSource.Stop();
    }
}
