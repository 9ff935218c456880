/*
 * Plays a boulder's sounds according to its speed and contacts. OnContact notes when the ground
 * was last touched and plays the single sounds, while OnPhysicsStep uses that time to start, fade
 * and pause the rolling loop. The loop's source and a Body on the same object must be there before
 * OnCreated; the other two sources may be missing.
 */
using Engine;

namespace BobbleRally;

/// <summary>The sounds of a boulder or log: it rolls, lands after a fall, or is hit.</summary>
public sealed class BoulderAudio : Component
{
    /// <summary>
    /// For a normal of length 1, 0.75 lets slopes of up to about 41 degrees count as ground.
    /// </summary>
    private const float k_groundContactThresh = 0.5f, k_groundNormalThresh = 0.75f, k_groundImpactThresh = 1;
    private const float k_rollingSpeedThresh = 1, k_impactThresh = 10;
    /// <summary>
    /// Seconds for which a hit or landing keeps the next one of its kind silent.
    /// </summary>
    private const float k_impactDeltaTime = 7;
    private const float k_loopFadeRate = 2;         // per second: it seldom rolls for longer than half a second

    internal AudioSource m_rollingLoopAudio = null!;
    internal AudioSource? m_truckImpactAudio, m_groundImpactAudio;

    private Body m_rigidBody = null!;
    private float m_loopMaxVolume;
    private double m_nextTruckImpact, m_nextGroundImpact, m_lastGroundContact;

    protected override void OnCreated()
    {
        m_rigidBody = Owner.Require<Body>();
        m_rollingLoopAudio.Loops = true;
        // Read before OnEnabled sets the volume to 0, or the loop would have no volume to rise to.
        m_loopMaxVolume = m_rollingLoopAudio.Volume;
    }

    // At the start it lies still.
    protected override void OnEnabled()
    {
        m_rollingLoopAudio.Volume = 0;
        // Counts as a touch, so that settling within the first second doesn't sound like a
        // landing.
        m_lastGroundContact = Time.Now;
        m_nextTruckImpact = 0;
        m_nextGroundImpact = 0;
    }

    protected override void OnPhysicsStep(float seconds)
    {
        // Half a second without ground still counts as rolling, so small hops don't interrupt the
        // loop.
        bool rolls = MathF.Abs(m_rigidBody.Velocity.X) > k_rollingSpeedThresh && Time.Now < m_lastGroundContact + k_groundContactThresh;
        if (rolls && !m_rollingLoopAudio.IsPlaying) m_rollingLoopAudio.Play();
        if (m_rollingLoopAudio.FadeAway(rolls, k_loopFadeRate, seconds, m_loopMaxVolume)) m_rollingLoopAudio.Pause();
    }

    protected override void OnContact(in Contact contact)
    {
        if (contact.Normal.Y > k_groundNormalThresh) TouchGround();
        if (!contact.IsNew || MathF.Abs(contact.RelativeVelocity.X) <= k_impactThresh || Time.Now < m_nextTruckImpact) return;
        m_nextTruckImpact = Time.Now + k_impactDeltaTime;
        m_truckImpactAudio?.Play();
    }

    private void TouchGround()
    {
        // Compared before the time is renewed below. A rolling boulder renews it constantly, so
        // only more than a second in the air makes a landing.
        if (Time.Now > m_lastGroundContact + k_groundImpactThresh && Time.Now >= m_nextGroundImpact)
        {
            m_nextGroundImpact = Time.Now + k_impactDeltaTime;
            m_groundImpactAudio?.Play();
        }
        m_lastGroundContact = Time.Now;
    }
}
