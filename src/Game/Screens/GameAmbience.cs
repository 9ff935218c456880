using Engine;

namespace BobbleRally;

/// <summary>
/// The ambient sound of the world, which depends on hour and weather. It is loud before the start and behind the
/// results, whose music is soft, softer during a race, and silent during an advertisement.
/// </summary>
internal sealed class GameAmbience : Component
{
    private const float k_volume = 0.9f, k_racing = 0.45f, k_fade = 0.55f;      // per second

    private AudioSource m_audioSource = null!;
    private (Track? Track, EnvironmentType? World, string? Mood) m_heard;
    private string? m_place;

    public static void AddTo(SceneObject root) => root.World.Create("Ambience", ambience =>
    {
        var source = ambience.Add<AudioSource>();
        source.Loops = true;
        source.Volume = k_volume;
        source.Gain = 0;
        var fade = ambience.Add<AudioFadeIn>();
        fade.m_deadTime = 0;
        fade.m_audioEventcode = AudioEventCode.SetVideoPlayingVolumeMultiplier;
        ambience.Add<GameAmbience>();
    }, root);

    protected override void OnCreated() => m_audioSource = Owner.Require<AudioSource>();

    protected override void OnFrame()
    {
        var track = Game.Level is { } level && level.IsAlive() ? level.Track : null;
        if (m_heard != (track, track?.m_environmentType, track?.m_mood)) Listen(track);
        float wanted = Game.Level is { IsInRace: true, HasRaceStarted: true } ? k_racing : 1, step = k_fade * Time.RealDelta;
        m_audioSource.Gain += Math.Clamp(wanted - m_audioSource.Gain, -step, step);
    }

    private void Listen(Track? track)
    {
        m_heard = (track, track?.m_environmentType, track?.m_mood);
        string? place = track == null ? null : MoodData.Find(World, track.m_mood)?.Place ?? EnvironmentData.Find(World, track.m_environmentType.Name)?.Place;
        if (place != m_place) GoTo(place);
    }

    private void GoTo(string? place)
    {
        m_place = place;
        m_audioSource.Stop(fade: 1);
        m_audioSource.Clip = place == null ? null : World.Resources.Find<AudioClip>($"sounds/place-{place}");
        m_audioSource.Gain = 0;
        m_audioSource.Play();
    }
}
