using Engine;

namespace BobbleRally;

/// <summary>Plays a sound when this object is hit. The harder the hit, the louder the sound, up to its own volume.</summary>
public sealed class ImpactAudio : Component
{
    // Seconds between two sounds, so that a heap that falls over clatters instead of making one loud bang.
    private const float k_pause = 0.12f;

    /// <summary>Hits below this speed are silent.</summary>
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

    /// <summary>Shared by all such objects of a world.</summary>
    private sealed class Heap
    {
        public double NextSound { get; set; }
    }
}
