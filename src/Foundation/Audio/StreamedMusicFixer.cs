/*
 * Sets the volume of the audio source beside it each frame, in one of two ways. Usually the volume
 * moves towards the starting volume times the multiplier that the last event brought. After a
 * return from the background it is computed from the time since then instead, until that fade is
 * over.
 */
using Engine;

namespace BobbleRally;

/// <summary>Turns the music down when events ask for it, and brings it back softly when the player returns to the game.</summary>
public sealed class StreamedMusicFixer : Component
{
    private const float k_deadTime = 0.5f, k_fadeTime = 0.5f;

    private readonly List<RouterSubscription> m_subscriptions = [];
    private AudioSource m_audioSource = null!;
    private VolumeMultiplier m_multiplier = VolumeMultiplier.None;
    private float m_volume = 1;
    private bool m_isFadingIn;
    private double m_fadeStart;

    protected override void OnStarted()
    {
        m_audioSource = Owner.Require<AudioSource>();
        m_volume = m_audioSource.Volume;
        m_subscriptions.Add(EventRouter.Global.Subscribe(OnSetMusicVolumeMultipler,
            AudioEventCode.SetMusicVolumeMultiplier, AudioEventCode.SetVideoPlayingVolumeMultiplier));
    }

    protected override void OnFrame() => UpdateMusicVolume();

    protected override void OnBackground()
    {
        m_audioSource.Volume = 0;
        m_fadeStart = Time.RealNow;
        m_isFadingIn = !World.IsInBackground;
    }

    protected override void OnDestroyed()
    {
        foreach (var subscription in m_subscriptions) subscription.Dispose();
        m_subscriptions.Clear();
    }

    private void OnSetMusicVolumeMultipler(Enum enumValue, object? parameter) => m_multiplier = VolumeMultiplier.Read(parameter);

    private void UpdateMusicVolume()
    {
        if (!m_isFadingIn)
        {
            m_audioSource.Volume = m_multiplier.Approach(m_audioSource.Volume, m_volume, Time.RealDelta);
            return;
        }
        // Zero for the first 0.5 s and full from 1 s on: at 0.75 s it is (0.75 - 0.5) / 0.5 = 0.5.
        float share = Math.Clamp((float)(Time.RealNow - m_fadeStart - k_deadTime) / k_fadeTime, 0, 1);
        // The multiplier counts here too, so music that was turned down meanwhile doesn't come
        // back at full volume.
        m_audioSource.Volume = m_volume * m_multiplier.Share * CurveUtils.SineInOut(share);
        m_isFadingIn = share < 1;
    }
}
