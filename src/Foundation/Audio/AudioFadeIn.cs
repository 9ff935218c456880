/*
 * Drives the volume of its owner's AudioSource in two phases. Each enabling starts a silent wait
 * and a fade up to the volume first found there; after that, or as soon as a multiplier event
 * arrives, each frame moves the volume towards that maximum times the multiplier. Both run on real
 * time.
 */
using Engine;

namespace BobbleRally;

/// <summary>Comes in softly after a moment of silence whenever it is switched on, then follows a volume multiplier.</summary>
public sealed class AudioFadeIn : Component
{
    private const float k_shortestFade = 0.01f;

    /// <summary>Seconds.</summary>
    internal float m_fadeTime = 1, m_deadTime = 1;
    internal AudioEventCode m_audioEventcode = AudioEventCode.None;

    private AudioSource m_audioSource = null!;
    private RouterSubscription? m_subscription;
    private VolumeMultiplier m_multiplier = VolumeMultiplier.None;
    private double m_startTime;
    /// <summary>
    /// Negative until the source's own volume has been read.
    /// </summary>
    private float m_maxVolume = -1;
    private bool m_isFadingIn, m_firstFrame;

    protected override void OnEnabled()
    {
        m_fadeTime = MathF.Max(m_fadeTime, k_shortestFade);
        m_audioSource = Owner.Require<AudioSource>();
        // Only the first time: later it may be on again in the middle of a fade.
        if (m_maxVolume < 0) m_maxVolume = m_audioSource.Volume;
        m_audioSource.Volume = 0;
        m_isFadingIn = m_firstFrame = true;
        // Subscribes once, however often it is enabled, and stays subscribed until destroyed.
        m_subscription ??= EventRouter.Global.Subscribe(OnFadeVolumeMultipler, m_audioEventcode);
    }

    protected override void OnFrame()
    {
        if (m_isFadingIn) FadeIn();
        else m_audioSource.Volume = m_multiplier.Approach(m_audioSource.Volume, m_maxVolume, Time.RealDelta);
    }

    protected override void OnDestroyed() => m_subscription?.Dispose();

    private void FadeIn()
    {
        // The clock starts with the first frame, not on enabling.
        if (m_firstFrame) m_startTime = Time.RealNow;
        m_firstFrame = false;
        // Below zero during the wait, hence the clamp. With both times at 1, the share is 0.5
        // after 1.5 seconds.
        float share = Math.Clamp((float)(Time.RealNow - m_startTime - m_deadTime) / m_fadeTime, 0, 1);
        m_audioSource.Volume = CurveUtils.SineInOut(share) * m_maxVolume;
        m_isFadingIn = share < 1;
    }

    private void OnFadeVolumeMultipler(Enum enumValue, object? parameter)
    {
        m_multiplier = VolumeMultiplier.Read(parameter);
        m_isFadingIn = false;
    }
}
