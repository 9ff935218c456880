using Engine;

namespace BobbleRally;

/// <summary>Plays the sound of this object when something touches it, but not too often.</summary>
public sealed class AudioTrigger2D : Component
{
    /// <summary>Only vehicles trigger the sound, each of them separately.</summary>
    internal bool m_triggeredOnlyByTrucks;

    /// <summary>The least time between two sounds, in seconds.</summary>
    internal float m_triggerDeltaTime;

    private AudioSource? m_audioSource;
    private double m_nextTrigger, m_nextPlayerTrigger, m_nextOpponentTrigger;

    protected override void OnStarted() => m_audioSource = Owner.Get<AudioSource>();

    protected override void OnTrigger(in Overlap overlap)
    {
        if (!overlap.IsNew) return;
        if (!m_triggeredOnlyByTrucks) Play(ref m_nextTrigger);
        else if (overlap.Other.Owner.FindAbove<TruckController>() is { IsDead: false } vehicle)
            Play(ref vehicle.IsPlayer ? ref m_nextPlayerTrigger : ref m_nextOpponentTrigger);
    }

    private void Play(ref double next)
    {
        if (Time.Now <= next) return;
        next = m_nextTrigger = Time.Now + m_triggerDeltaTime;
        m_audioSource?.Stop();
        m_audioSource?.Play();
    }
}
