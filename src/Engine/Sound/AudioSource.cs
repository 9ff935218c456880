namespace Engine;

/// <summary>Something that sounds. It falls silent when it is switched off or destroyed.</summary>
public sealed class AudioSource : Component
{
    // How far to one side a sound moves; beyond that, half the players with headphones would hear it in one ear.
    private const float k_width = 0.6f;

    // The clip of a source that hasn't played yet. It isn't empty, because skipping divides by the length.
    private static readonly AudioClip s_silence = new([0]);

    private readonly Playback m_own;
    private bool m_wasHigh;

    public AudioSource() => m_own = new Playback { Source = this, Clip = s_silence };

    /// <summary>Another clip ends the one before.</summary>
    public AudioClip? Clip
    {
        get;
        set
        {
            if (field == value) return;
            Stop();
            field = value;
        }
    }

    public AudioGroup Group { get; set; } = AudioGroup.Effects;

    public float Volume { get; set; } = 1;

    /// <summary>1 as recorded, 2 an octave higher and twice as fast.</summary>
    public float Pitch
    {
        get;
        set => field = MathF.Max(value, 0.01f);       // at 0 it would never end
    } = 1;

    /// <summary>A second factor on the pitch, to play a tune with sounds that have their own.</summary>
    public float Tune { get; set; } = 1;

    /// <summary>A second factor on the volume, for code that decides when a sound is heard; how loud it is stays with its owner.</summary>
    public float Gain { get; set; } = 1;

    /// <summary>
    /// The most by which a playing may be higher or lower than recorded, as a share: 0.06 is a semitone. Each then differs from the one
    /// before, so nothing that happens again and again sounds like a machine. Loops stay as they are.
    /// </summary>
    public float Variety { get; set; }

    public bool Loops { get; set; }

    /// <summary>Plays whenever it is switched on.</summary>
    public bool PlaysAtOnce { get; set; }

    /// <summary>How far away it can be heard; 0: everywhere alike.</summary>
    public float Reach { get; set; }

    /// <summary>Up to this distance it is at its loudest.</summary>
    public float NearReach { get; set; }

    /// <summary>Also during a delay; not while paused. The answer is the same without a sound device.</summary>
    public bool IsPlaying => World.Audio.IsPlaying(this);

    /// <summary>Seconds into the clip.</summary>
    public float Position
    {
        get => m_own.Position;
        set
        {
            m_own.Position = Clip == null ? 0 : Math.Clamp(value, 0, Clip.Seconds);
            m_own.LetGo(fade: 0);
        }
    }

    /// <summary>
    /// Goes on so many seconds further on, or back, to the very sample: skipping whole bars keeps the beat. What was heard until then fades.
    /// </summary>
    public void Skip(float seconds, float fade) => m_own.Skip(seconds, fade);

    /// <summary>Goes on after a pause; otherwise begins, also while it is playing.</summary>
    public void Play(float delay = 0)
    {
        if (m_own.IsPlaying) Stop();
        if (Clip == null || !IsRunning) return;
        m_own.Clip = Clip;
        m_own.Delay = delay;
        World.Audio.Start(m_own);
    }

    /// <summary>Plays it over whatever else this source plays.</summary>
    public void PlayOneShot(AudioClip clip, float volume = 1)
    {
        if (IsRunning) World.Audio.StartOneShot(this, clip, volume);
    }

    public void Pause() => World.Audio.End(m_own, fade: 0);

    /// <summary>For the game it is over at once, whatever is still heard of it.</summary>
    public void Stop(float fade = 0)
    {
        World.Audio.EndAllOf(this, fade);
        m_own.Position = 0;
    }

    protected override void OnEnabled()
    {
        if (PlaysAtOnce) Play();
    }

    protected override void OnDisabled() => Stop();

    /// <summary>Makes it higher and lower by turns.</summary>
    internal float Bend(SeededRandom random)
    {
        if (Variety == 0) return 1;
        m_wasHigh = !m_wasHigh;
        return 1 + (m_wasHigh ? Variety : -Variety) * random.Between(0.4f, 1);
    }

    /// <summary>The shares that reach the left and the right.</summary>
    internal (float Left, float Right) HeardFrom(AudioListener? ear)
    {
        if (Reach <= 0 || ear == null) return (1, 1);
        var way = Owner.Position - ear.Owner.Position;
        float distance = MathF.Max(MathF.Sqrt(way.X * way.X + way.Y * way.Y) - NearReach, 0);
        float near = MathF.Max(1 - distance / (Reach - NearReach), 0);
        float side = Math.Clamp(way.X / Reach, -1, 1) * k_width;
        return (near * near * MathF.Min(1 - side, 1), near * near * MathF.Min(1 + side, 1));
    }
}
