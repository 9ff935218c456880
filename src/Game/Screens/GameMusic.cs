using Engine;

namespace BobbleRally;

/// <summary>Menus have their tune, and so has each country that is raced through.</summary>
public sealed class GameMusic : Component
{
    private const float k_fade = 0.8f;

    private AudioSource m_audioSource = null!;
    private ScreenBase? m_screen;

    public static void AddTo(SceneObject root) => root.World.Create("Music", music =>
    {
        var source = music.Add<AudioSource>();
        (source.Group, source.Loops) = (AudioGroup.Music, true);
        music.Add<StreamedMusicFixer>();
        music.Add<GameMusic>();
    }, root);

    protected override void OnCreated() => m_audioSource = Owner.Require<AudioSource>();

    protected override void OnFrame()
    {
        if (Game.ScreenManager.TopScreen is not { } screen || screen == m_screen) return;
        m_screen = screen;
        if (TuneOf(screen.Owner.Name) is { } tune) Play(tune);
    }

    /// <summary>None for results, which have their own end to tell.</summary>
    private string? TuneOf(string screen) => screen switch
    {
        Game.k_endOfRunScreenName => null,
        Game.k_hudScreenName when Game.SelectedSet is { } set => EnvironmentData.Find(World, set.Data.Environment.Name)?.Music,
        _ => "menu",
    };

    private void Play(string tune)
    {
        var clip = World.Resources.Find<AudioClip>($"sounds/music-{tune}");
        if (clip == m_audioSource.Clip) return;
        m_audioSource.Stop(k_fade);
        m_audioSource.Clip = clip;
        m_audioSource.Play();
    }
}
