namespace Engine;

/// <summary>
/// What a world plays, in four groups. It keeps time without a sound device, so the game never waits for one; a window that wants to
/// hear it asks for the <see cref="Mixer"/>.
/// </summary>
public sealed class Audio
{
    /// <summary>The player's settings, in decibels: one for the music, one for everything else.</summary>
    public const string MusicVolume = "MusicVolume", EffectsVolume = "SfxVolume";

    public const float Silence = -80;

    private const int k_sameAtOnce = 4;

    private readonly World m_world;
    private readonly GroupVolume[] m_groups = [new(), new(), new(), new()];
    private readonly List<Playback> m_playing = [];        // oldest first
    private readonly Stack<Playback> m_spare = new();
    private Mixer? m_mixer;

    internal Audio(World world)
    {
        m_world = world;
        world.Resources.Handle([".ogg", ".wav"], file => new AudioClip(file));
    }

    /// <summary>Lets things sound a little different each time. What is heard never changes what happens, so that has another.</summary>
    public SeededRandom Random { get; } = new();

    /// <summary>Made when first asked for: until then, nothing is decoded or mixed.</summary>
    public Mixer Mixer => m_mixer ??= new Mixer();

    /// <summary>
    /// For whoever listens after a silence of which the mixer knows nothing: all that plays goes on from where it is by now, and what has
    /// ended meanwhile isn't heard late.
    /// </summary>
    public Mixer RenewMixer()
    {
        foreach (var playback in m_playing) playback.LetGo(fade: null);
        return m_mixer = new Mixer();
    }

    public void SetParameter(string name, float decibels)
    {
        float volume = decibels <= Silence ? 0 : MathF.Pow(10, decibels / 20);
        switch (name)
        {
            case MusicVolume:
                m_groups[(int)AudioGroup.Music].Setting = volume;
                break;
            case EffectsVolume:
                foreach (var group in m_groups.AsSpan((int)AudioGroup.Music + 1)) group.Setting = volume;
                break;
            default:
                throw new ArgumentException($"No volume is called \"{name}\".", nameof(name));
        }
    }

    public float GetParameter(string name)
    {
        float volume = m_groups[(int)(name == MusicVolume ? AudioGroup.Music : AudioGroup.Effects)].Setting;
        return volume > 0 ? 20 * MathF.Log10(volume) : Silence;
    }

    /// <summary>The last one that was asked for.</summary>
    public AudioSnapshot Snapshot { get; private set; } = new();

    /// <summary>Real seconds, so a pause blends too.</summary>
    public void TransitionTo(AudioSnapshot snapshot, float seconds)
    {
        Snapshot = snapshot;
        for (int i = 0; i < m_groups.Length; i++) m_groups[i].Blend(snapshot.Of((AudioGroup)i), seconds);
    }

    /// <summary>Makes room for something loud: the group sinks to a share of its volume, stays there and comes back.</summary>
    public void Duck(AudioGroup group, float to, float fall, float hold, float rise) => m_groups[(int)group].Duck(to, fall, hold, rise);

    /// <summary>What is loud is over sooner than thought, and the group comes back.</summary>
    public void EndDuck(AudioGroup group) => m_groups[(int)group].EndDuck();

    /// <summary>The last word of a frame: what the game has set is heard from here on.</summary>
    internal void Frame()
    {
        foreach (var group in m_groups) group.Advance(World.FrameSeconds);
        Refresh();
        for (int i = m_playing.Count - 1; i >= 0; i--)
        {
            var playback = m_playing[i];
            if (IsWaiting(playback)) playback.Delay -= World.FrameSeconds;
            else if (!playback.Advance(World.FrameSeconds)) End(playback, fade: null);
        }
    }

    /// <summary>Passes all volumes and pitches on to the mixer.</summary>
    internal void Refresh()
    {
        if (m_mixer == null) return;
        var ear = FindEar();
        foreach (var playback in m_playing)
            if (!IsWaiting(playback)) Steer(playback, m_mixer, ear);
    }

    internal void Start(Playback playback)
    {
        if (!playback.Loops) MakeRoomFor(playback.Clip);
        if (playback.Position == 0) playback.Bend = playback.Loops ? 1 : playback.Source.Bend(Random);
        playback.IsPlaying = true;
        m_playing.Add(playback);
    }

    internal void StartOneShot(AudioSource source, AudioClip clip, float volume)
    {
        if (!m_spare.TryPop(out var playback)) playback = new Playback { IsOneShot = true, Source = source, Clip = clip };
        playback.Source = source;
        playback.Clip = clip;
        playback.Volume = volume;
        Start(playback);
    }

    internal void End(Playback playback, float? fade)
    {
        if (!playback.IsPlaying) return;
        playback.IsPlaying = false;
        playback.LetGo(fade);
        m_playing.Remove(playback);
        if (CountPlaying(playback.Clip) == 0) playback.Clip.Rest();
        if (!playback.IsOneShot) return;
        playback.Position = 0;
        m_spare.Push(playback);
    }

    internal void EndAllOf(AudioSource source, float fade)
    {
        for (int i = m_playing.Count - 1; i >= 0; i--)
            if (m_playing[i].Source == source) End(m_playing[i], fade);
    }

    internal bool IsPlaying(AudioSource source)
    {
        foreach (var playback in m_playing)
            if (playback.Source == source) return true;
        return false;
    }

    // One that hangs on no camera is nowhere in particular: it hears near and far alike.
    private AudioListener? FindEar()
    {
        var listeners = m_world.FindAll<AudioListener>();
        for (int i = 0; i < listeners.Count; i++)
            if (listeners[i].IsRunning && listeners[i].Owner.Get<Camera>() is { IsRunning: true }) return (AudioListener)listeners[i];
        return null;
    }

    private void Steer(Playback playback, Mixer mixer, AudioListener? ear)
    {
        var source = playback.Source;
        float volume = m_world.IsInBackground || IsStandingStill(source) ? 0 : m_groups[(int)source.Group].Now * playback.HeardVolume;
        var (left, right) = source.HeardFrom(ear);
        if (playback.Track != null) playback.Track.Steer(volume * left, volume * right, playback.HeardPitch);
        else if (mixer.FindFree() is { } track)
        {
            playback.Clip.Decode(m_world);
            if (!MustWaitForSamples(playback))
            {
                playback.Track = track;
                track.Start(playback.Clip, playback.Loops, playback.Position, volume * left, volume * right, playback.HeardPitch, playback.Before);
            }
            playback.Before = null;
        }
    }

    // A sound that begins is heard from its beginning, even if that is a little late. One that has begun in silence joins in where it is by then.
    private static bool MustWaitForSamples(Playback playback) => playback.Position > 0 && playback.Clip.Samples == null;

    // In a pause, no machine in the world may go on running.
    private bool IsStandingStill(AudioSource source) => m_world.Time.Scale == 0 && source.Loops && source.Reach > 0;

    // Ten coins at once are a noise, not ten coins.
    private void MakeRoomFor(AudioClip clip)
    {
        if (CountPlaying(clip) < k_sameAtOnce) return;
        foreach (var oldest in m_playing)
        {
            if (oldest.Clip != clip || oldest.Loops) continue;
            End(oldest, fade: 0);
            return;
        }
    }

    private int CountPlaying(AudioClip clip)
    {
        int count = 0;
        foreach (var playback in m_playing)
            if (playback.Clip == clip) count++;
        return count;
    }

    // Half a frame early, or rounding adds a frame.
    private static bool IsWaiting(Playback playback) => playback.Delay > World.FrameSeconds / 2;
}
