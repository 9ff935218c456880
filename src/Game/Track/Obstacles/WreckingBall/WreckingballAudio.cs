/*
 * Turns the motion of the ball's body into sound. Each physics step starts, tunes or fades the
 * whoosh by the angular velocity, while contacts play the blow independently of it. The two
 * sources must be assigned before the component is enabled.
 */
using Engine;

namespace BobbleRally;

/// <summary>A whoosh for each swing of the ball, and a blow when it hits something.</summary>
public sealed class WreckingballAudio : Component
{
    private const float k_impactThresh = 75;                            // squared speed
    private const float k_audioTrigger = 80, k_doppler = 0.0015f, k_dopplerMax = 0.35f;
    private const float k_fadeRate = 4;                                 // per second: if it were slower, the swing would be over before the sound is heard
    private const float k_smashDeltaTime = 4;

    internal AudioSource m_swing = null!, m_truckImpactAudio = null!;

    private Body m_rigidBody = null!;
    private int m_lastVSign;
    private double m_nextSmashAudio;

    protected override void OnCreated() => m_rigidBody = Owner.Require<Body>();

    protected override void OnEnabled()
    {
        m_swing.Volume = 0;
        // No swing has the sign 0, so the first one is heard in either direction.
        m_lastVSign = 0;
        m_nextSmashAudio = 0;
    }

    protected override void OnPhysicsStep(float seconds)
    {
        float speed = m_rigidBody.AngularVelocity;
        bool swings = MathF.Abs(speed) > k_audioTrigger;
        if (swings) Swing(speed);
        if (m_swing.FadeAway(swings, k_fadeRate, seconds)) m_swing.Stop();
    }

    protected override void OnContact(in Contact contact)
    {
        // Only the first moment of a hard contact counts, and after a blow the next 4 seconds stay
        // silent, so a ball that bounces doesn't repeat it.
        if (!contact.IsNew || Time.Now < m_nextSmashAudio || contact.RelativeVelocity.LengthSquared() <= k_impactThresh) return;
        m_nextSmashAudio = Time.Now + k_smashDeltaTime;
        m_truckImpactAudio.Play();
    }

    private void Swing(float speed)
    {
        int sign = speed < 0 ? -1 : 1;
        // A whoosh needs a source that has stopped and a change of direction, so one long swing
        // sounds only once.
        if (!m_swing.IsPlaying && sign != m_lastVSign)
        {
            m_lastVSign = sign;
            m_swing.Volume = 0;
            m_swing.Play();
        }
        // A speed of 200 gives a pitch of 0.7, and -200 gives 1.3. The limits are 0.65 and 1.35.
        m_swing.Pitch = 1 - Math.Clamp(speed * k_doppler, -k_dopplerMax, k_dopplerMax);
    }
}
