using Engine;

namespace BobbleRally;

/// <summary>Menus have their tune, and so has each country that is raced through; a set that comes back to it may bring another. Near the finish, a second layer joins.</summary>
public sealed class GameMusic : Component
{
    private const float k_fade = 0.8f;
    private const int k_sections = 5;                                   // as long as one another, in every tune
    private const float k_lastStretch = 0.85f, k_layerFade = 2;         // a share of the way, and seconds
    private const float k_heard = 0.1f;                                 // below this volume, nothing can rub against it
    private const float k_cut = 0.03f, k_return = 2.5f;                 // seconds

    private AudioSource m_audioSource = null!, m_layer = null!;
    private Harmony m_harmony = [];
    private string m_keys = "";
    private ScreenBase? m_screen;
    private int m_races;
    private RouterSubscription? m_subscription;

    public static void AddTo(SceneObject root) => root.World.Create("Music", music =>
    {
        AddSource(music);
        AddSource(music).InStepWith = music.Require<AudioSource>();
        music.Add<StreamedMusicFixer>();
        music.Add<GameMusic>();
    }, root);

    private char Key => m_keys.Length > 0 && m_audioSource is { IsPlaying: true, Volume: > k_heard, Clip: { } clip }
        ? m_keys[(int)(m_audioSource.Position / clip.Seconds * m_keys.Length) % m_keys.Length] : 'G';

    /// <summary>Some moments belong to one sound alone, such as the player's end: the music is gone at once, and comes back slowly afterwards.</summary>
    public static void GiveWay(World world, float seconds) => world.Audio.Duck(AudioGroup.Music, to: 0, k_cut, seconds, k_return);

    protected override void OnCreated()
    {
        m_harmony = World.Resources.Find<Harmony>("sounds/harmony") ?? [];
        var sources = Owner.FindAllBelow<AudioSource>();
        (m_audioSource, m_layer) = (sources[0], sources[1]);
        m_subscription = EventRouter.Global.Subscribe(OnRaceEnded, GameEventCode.Race_Ended);
    }

    protected override void OnDestroyed() => m_subscription?.Dispose();

    protected override void OnFrame()
    {
        if (Game.ScreenManager.TopScreen is { } screen && screen != m_screen) Follow(screen);
        BlendLayer();
        World.Own<MusicKey>().Now = Key;
    }

    private static AudioSource AddSource(SceneObject music)
    {
        var source = music.Add<AudioSource>();
        (source.Group, source.Loops) = (AudioGroup.Music, true);
        return source;
    }

    private void Follow(ScreenBase screen)
    {
        m_screen = screen;
        if (TuneOf(screen.Owner.Name) is { } tune) Play(tune);
        if (screen.Owner.Name == Game.k_hudScreenName) BeginNextSection();
    }

    // Whoever races again and again hears all of it, and not its beginning each time.
    private void BeginNextSection() => m_audioSource.Position = m_audioSource.Clip!.Seconds * (m_races++ % k_sections) / k_sections;

    /// <summary>A race that is started over stays on its screen, and still is a new one.</summary>
    private void OnRaceEnded(Enum code, object? cause)
    {
        if (cause is CauseOfDeath.Restart) BeginNextSection();
    }

    /// <summary>None for results, which have their own end to tell.</summary>
    private string? TuneOf(string screen) => screen switch
    {
        Game.k_endOfRunScreenName or Game.k_dailyChallengeResultsScreenName => null,
        Game.k_hudScreenName when Game.SelectedSet is { } set => set.Data.Music ?? EnvironmentData.Find(World, set.Data.Environment.Name)?.Music,
        _ => "menu",
    };

    private void Play(string tune)
    {
        var clip = World.Resources.Find<AudioClip>($"sounds/music-{tune}");
        if (clip == m_audioSource.Clip) return;
        m_keys = m_harmony.GetValueOrDefault(tune, "");
        m_audioSource.Stop(k_fade);
        m_audioSource.Clip = clip;
        m_audioSource.Play();
        m_layer.Stop(k_fade);
        string layer = $"sounds/music-{tune}-last";
        (m_layer.Clip, m_layer.Gain) = (World.Resources.Has<AudioClip>(layer) ? World.Resources.Find<AudioClip>(layer) : null, 0);
    }

    private void BlendLayer()
    {
        bool isNear = Game.Level is { HasRaceStarted: true } level && level.PlayerPosition > k_lastStretch * level.GetLevelDistance();
        if (isNear && !m_layer.IsPlaying) m_layer.Play();
        m_layer.Volume = m_audioSource.Volume;
        m_layer.Gain = Math.Clamp(m_layer.Gain + (isNear ? Time.RealDelta : -Time.RealDelta) / k_layerFade, 0, 1);
        if (m_layer.Gain == 0 && m_layer.IsPlaying) m_layer.Stop();
    }
}
