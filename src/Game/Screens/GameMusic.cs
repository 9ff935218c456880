using Engine;

namespace BobbleRally;

/// <summary>
/// Chooses the music. Menus have one tune. Each world, and each set that returns to a world, has two, which take turns from stage to stage.
/// </summary>
public sealed class GameMusic : Component
{
    private const float k_fade = 0.8f;
    private const float k_heard = 0.1f;                                 // below this volume, the music can't clash with a jingle

    private AudioSource m_audioSource = null!;
    private RaceMusic m_race = null!;
    private Harmony m_harmony = [];
    private Score m_score = Score.Unknown;
    private ScreenBase? m_screen;
    private RouterSubscription? m_subscription;

    public static void AddTo(SceneObject root) => root.World.Create("Music", music =>
    {
        var source = music.Add<AudioSource>();
        source.Group = AudioGroup.Music;
        source.Loops = true;
        music.Add<StreamedMusicFixer>();
        music.Add<GameMusic>();
    }, root);

    private char Key => m_audioSource is { IsPlaying: true, Clip: { } clip } && m_audioSource.Volume * m_audioSource.Gain > k_heard
        ? m_score.Keys[(int)(m_audioSource.Position / clip.Seconds * m_score.Keys.Length) % m_score.Keys.Length] : 'G';

    protected override void OnCreated()
    {
        m_harmony = World.Resources.Find<Harmony>("sounds/harmony") ?? [];
        m_audioSource = Owner.Require<AudioSource>();
        var note = Owner.AddSound("long-note", AudioGroup.Music);
        note.Loops = true;
        note.Gain = 0;
        m_race = new RaceMusic(m_audioSource, new LongNote(note));
        m_subscription = EventRouter.Global.Subscribe(OnRaceEnded, GameEventCode.Race_Ended);
    }

    protected override void OnDestroyed() => m_subscription?.Dispose();

    protected override void OnFrame()
    {
        if (Game.ScreenManager.TopScreen is { } screen && screen != m_screen) Follow(screen);
        m_race.Follow(m_score);
        World.Own<MusicKey>().Now = Key;
    }

    private void Follow(ScreenBase screen)
    {
        m_screen = screen;
        if (TuneOf(screen.Owner.Name) is { } tune)
        {
            Game.FrontEndAudio.EndFanfare(k_fade);
            Play(tune);
        }
        if (screen.Owner.Name == Game.k_hudScreenName) m_race.Begin(m_score);
    }

    /// <summary>If the player restarts a race, the screen stays the same, but the music has to begin anew.</summary>
    private void OnRaceEnded(Enum code, object? cause)
    {
        if (cause is CauseOfDeath.Restart) m_race.Begin(m_score);
    }

    /// <summary>Null for the results, which have tunes of their own.</summary>
    private string? TuneOf(string screen) => screen switch
    {
        Game.k_endOfRunScreenName or Game.k_dailyChallengeResultsScreenName or Game.k_multiplayerResultsScreenName => null,
        Game.k_hudScreenName when Game.SelectedSet is { } set => TuneOf(set),
        _ => "menu",
    };

    private string? TuneOf(SetLibrary.Set set)
    {
        string[] tunes = set.Data.Music ?? EnvironmentData.Find(World, set.Data.Environment.Name)?.Music ?? [];
        int stage = Game.SelectedStage is { } selected ? set.Stages.IndexOf(selected) : 0;
        return tunes.Length > 0 ? tunes[Math.Max(stage, 0) % tunes.Length] : null;
    }

    private void Play(string tune)
    {
        var clip = World.Resources.Find<AudioClip>($"sounds/music-{tune}");
        if (clip == m_audioSource.Clip) return;
        m_score = m_harmony.TryGetValue(tune, out string? score) ? Score.Read(score) : Score.Unknown;
        m_audioSource.Stop(k_fade);
        m_audioSource.Clip = clip;
        m_audioSource.Play();
    }
}
