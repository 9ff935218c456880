using Engine;

namespace BobbleRally;

/// <summary>
/// A loop that events keep alive and that fades when they end. A number that comes with an event divides its strength: a squared
/// distance makes the far ones faint.
/// </summary>
public sealed class AudioLoop : Component
{
    internal AudioEventCode m_eventCode = AudioEventCode.None;

    /// <summary>Volume a second.</summary>
    internal float m_fadeRate = 1;
    internal float m_gain = 100;

    /// <summary>How much more than the loudest volume events can add up to: it stays loud for that long.</summary>
    internal float m_volumeOverflow;

    /// <summary>It takes turns between them, so that it never begins twice alike. None: only the source's own.</summary>
    internal AudioClip?[] m_variants = [];

    private readonly List<RouterSubscription> m_eventSubscriptions = [];
    private AudioSource m_audioSource = null!;
    private float m_maxVolume = 1, m_targetVolume;
    private int m_turn;

    protected override void OnStarted()
    {
        m_audioSource = Owner.Require<AudioSource>();
        m_audioSource.Loops = true;
        m_audioSource.PlaysAtOnce = false;
        m_maxVolume = m_audioSource.Volume;
        m_audioSource.Volume = 0;
        m_audioSource.Stop();
        if (m_eventCode == AudioEventCode.None) World.Log(LogKind.Error, $"No event trigger set for audio loop {Owner.Name}!");
        else m_eventSubscriptions.Add(EventRouter.Global.Subscribe(OnSoundTriggered, m_eventCode));
    }

    protected override void OnFrame()
    {
        if (m_audioSource.IsPlaying) UpdateVolume();
    }

    protected override void OnDestroyed()
    {
        foreach (var subscription in m_eventSubscriptions) subscription.Dispose();
        m_eventSubscriptions.Clear();
    }

    private void OnSoundTriggered(Enum enumValue, object? parameter)
    {
        float number = parameter == null ? 1 : (float)parameter;
        if (!m_audioSource.IsPlaying)
        {
            if (m_variants.Length > 0) m_audioSource.Clip = m_variants[m_turn++ % m_variants.Length];
            m_audioSource.Volume = 0;
            m_audioSource.Play();
        }
        m_targetVolume = MathF.Min(m_targetVolume + m_gain / number, m_maxVolume + m_volumeOverflow);
    }

    private void UpdateVolume()
    {
        float step = m_fadeRate * Time.RealDelta, limit = MathF.Min(m_maxVolume, m_targetVolume);
        float volume = m_audioSource.Volume;
        m_audioSource.Volume = Math.Clamp(volume < limit ? volume + step : volume - step, 0, limit);
        m_targetVolume = MathF.Max(m_targetVolume - step, 0);
        if (m_targetVolume == 0 && m_audioSource.Volume == 0) m_audioSource.Pause();
    }
}
