using Engine;

namespace BobbleRally;

/// <summary>The harder this thing is hit, the louder it sounds, up to its own volume.</summary>
public sealed class ImpactAudio : Component
{
    // Seconds: a heap that falls over is a clatter, not one great bang.
    private const float k_pause = 0.12f;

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
        if (volume <= 0 || Time.Now < World.Own<Heap>().NextSound) return;
        World.Own<Heap>().NextSound = Time.Now + k_pause;
        m_audioSource.PlayOneShot(m_clip, volume);
    }

    /// <summary>All such things of a world.</summary>
    private sealed class Heap
    {
        public double NextSound { get; set; }
    }
}
