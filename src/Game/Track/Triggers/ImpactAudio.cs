using Engine;

namespace BobbleRally;

/// <summary>The harder this thing is hit, the louder it sounds, up to its own volume.</summary>
public sealed class ImpactAudio : Component
{
    /// <summary>Slower hits are silent.</summary>
    internal float m_threshold;
    internal float m_volumeScale = 1;
    internal AudioClip? m_clip;

    private AudioSource m_audioSource = null!;

    protected override void OnCreated() => m_audioSource = Owner.Require<AudioSource>();

    protected override void OnContact(in Contact contact)
    {
        if (!contact.IsNew || m_clip == null) return;
        float volume = MathF.Min(m_volumeScale * (contact.RelativeVelocity.Length() - m_threshold), 1);
        if (volume > 0) m_audioSource.PlayOneShot(m_clip, volume);
    }
}
