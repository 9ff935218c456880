using Engine;

namespace BobbleRally;

/// <summary>What the place sounds like at this hour and in this weather: clear before the start, beneath everything else in a race.</summary>
internal sealed class GameAmbience : Component
{
    private const float k_before = 0.9f, k_racing = 0.4f, k_fade = 0.5f;        // a second

    private AudioSource m_audioSource = null!;
    private Track? m_track;
    private string? m_mood, m_place;

    protected override void OnCreated()
    {
        m_audioSource = Owner.Add<AudioSource>();
        (m_audioSource.Loops, m_audioSource.Volume) = (true, 0);
    }

    protected override void OnFrame()
    {
        var track = Game.Level is { } level && level.IsAlive() ? level.Track : null;
        if (track != m_track || track?.m_mood != m_mood) Listen(track);
        float wanted = Game.Level is { HasRaceStarted: true } ? k_racing : k_before, step = k_fade * Time.RealDelta;
        m_audioSource.Volume += Math.Clamp(wanted - m_audioSource.Volume, -step, step);
    }

    private void Listen(Track? track)
    {
        (m_track, m_mood) = (track, track?.m_mood);
        string? place = track == null ? null : MoodData.Find(World, track.m_mood)?.Place ?? EnvironmentData.Find(World, track.m_environmentType.Name)?.Place;
        if (place != m_place) GoTo(place);
    }

    private void GoTo(string? place)
    {
        m_place = place;
        m_audioSource.Stop(fade: 1);
        m_audioSource.Clip = place == null ? null : World.Resources.Find<AudioClip>($"sounds/place-{place}");
        m_audioSource.Volume = 0;
        m_audioSource.Play();
    }
}
