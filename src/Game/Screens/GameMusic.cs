using Engine;

namespace BobbleRally;

/// <summary>
/// Chooses the music. Menus have a medley. Each world, and each set that returns to a world, has two tunes, which take turns from race to race. The
/// results have a soft one of their own.
/// </summary>
public sealed class GameMusic : Component
{
    private const float k_fade = 0.8f;
    private const float k_heard = 0.1f;                                 // below this volume, the music can't clash with a jingle

    private static readonly string[] s_menu = ["menu", "porch", "workbench", "sunday"];

    private AudioSource m_audioSource = null!;
    private RaceMusic m_race = null!;
    private Medley m_menu = null!;
    private ResultsMusic m_results = null!;
    private Tune? m_raceTune;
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

    private Tune Now => m_raceTune ?? m_menu.Now;

    private bool IsHeard => m_audioSource.IsPlaying && m_audioSource.Volume * m_audioSource.Gain > k_heard;

    protected override void OnCreated()
    {
        m_audioSource = Owner.Require<AudioSource>();
        var note = Owner.AddSound("long-note", AudioGroup.Music);
        note.Loops = true;
        note.Gain = 0;
        m_race = new RaceMusic(m_audioSource, new LongNote(note));
        m_menu = new Medley(m_audioSource, Array.ConvertAll(s_menu, tune => Tune.Find(World, tune)));
        m_results = ResultsMusic.AddTo(Owner);
        m_subscription = EventRouter.Global.Subscribe(OnRaceEnded, GameEventCode.Race_Ended);
    }

    protected override void OnDestroyed() => m_subscription?.Dispose();

    protected override void OnFrame()
    {
        if (Game.ScreenManager.TopScreen is { } screen && screen != m_screen) Follow(screen);
        m_results.Follow(m_screen is { HasTransitionedIn: true } results && IsResults(results));      // by then, the fanfare plays
        m_menu.Follow();
        m_race.Follow(Now.Score);
        var now = World.Own<MusicNow>();
        now.Key = IsHeard ? Now.KeyAt(m_audioSource.Position) : m_results.Key ?? 'G';
        now.Beat = Now.BeatAt(m_audioSource.Position);
    }

    private static bool IsResults(ScreenBase screen) =>
        screen.Owner.Name is Game.k_endOfRunScreenName or Game.k_dailyChallengeResultsScreenName or Game.k_multiplayerResultsScreenName;

    private void Follow(ScreenBase screen)
    {
        if (m_screen == null) m_menu.Choose(Game.SetLibrary.TotalNumRuns);
        m_screen = screen;
        if (IsResults(screen)) return;
        Game.FrontEndAudio.EndFanfare(k_fade);
        if (screen.Owner.Name == Game.k_hudScreenName && Game.SelectedSet is { } set) BeginRace(set);
        else
        {
            m_raceTune = null;
            m_menu.GoOn(k_fade);
        }
    }

    /// <summary>With the tune that has begun less often.</summary>
    private void BeginRace(SetLibrary.Set set)
    {
        string[] tunes = set.Data.Music ?? EnvironmentData.Find(World, set.Data.Environment.Name)?.Music ?? [];
        if (tunes.Select(tune => Tune.Find(World, tune)).MinBy(m_race.CountOf) is not { } next) return;
        m_raceTune = next;
        m_audioSource.Stop(k_fade);
        m_audioSource.Clip = next.Clip;
        m_audioSource.Play();
        m_race.Begin(next);
    }

    /// <summary>If the player restarts a race, the screen stays the same.</summary>
    private void OnRaceEnded(Enum code, object? cause)
    {
        if (cause is CauseOfDeath.Restart) m_race.BeginAgain(Now);
    }
}
