using Engine;

namespace BobbleRally;

/// <summary>A tune from content/sounds, and its chords.</summary>
internal sealed record Tune(AudioClip? Clip, Score Score)
{
    private const int k_beats = 2;      // for each key of the score

    public static Tune Find(World world, string name) => new(
        world.Resources.Find<AudioClip>($"sounds/music-{name}"),
        world.Resources.Find<Harmony>("sounds/harmony") is { } harmony && harmony.TryGetValue(name, out string? score) ? Score.Read(score) : Score.Unknown);

    /// <summary>The key of the jingles that fit it at this moment.</summary>
    public char KeyAt(float second) => Score.Keys[(int)(BeatAt(second) / k_beats) % Score.Keys.Length];

    public float BeatAt(float second) => Clip is { } clip ? second / clip.Seconds * Score.Keys.Length * k_beats : 0;
}

/// <summary>
/// Tunes that follow each other for as long as somebody listens. After each interruption, they go on with the next phrase, so that players who come and
/// go hear all of them and not the same beginning again and again.
/// </summary>
internal sealed class Medley(AudioSource source, Tune[] tunes)
{
    private const int k_phrase = 4;                 // bars, in all tunes
    private const float k_overlap = 0.25f;          // seconds in which one tune makes way for the next

    private int m_now;
    private float m_place;

    public Tune Now => tunes[m_now];

    private bool IsPlaying => source.IsPlaying && source.Clip == Now.Clip;

    /// <summary>So that not every evening begins with the same one.</summary>
    public void Choose(long number) => m_now = (int)(number % tunes.Length);

    public void GoOn(float fade)
    {
        if (IsPlaying || Now.Clip is not { } clip) return;
        int phrases = Now.Score.Bars / k_phrase, next = (int)MathF.Ceiling(m_place / clip.Seconds * phrases);
        if (next >= phrases) Lead(0, fade);
        else Begin(next * clip.Seconds / phrases, fade);
    }

    /// <summary>To be called in each frame: remembers the place, and leads from one tune to the next.</summary>
    public void Follow()
    {
        if (!IsPlaying) return;
        m_place = source.Position;
        if (tunes.Length > 1 && m_place + World.FrameSeconds >= source.Clip!.Seconds) Lead(0, k_overlap);
    }

    private void Lead(float place, float fade)
    {
        m_now = (m_now + 1) % tunes.Length;
        Begin(place, fade);
    }

    private void Begin(float place, float fade)
    {
        source.Stop(fade);
        source.Clip = Now.Clip;
        source.Position = m_place = place;
        source.Play();
    }
}
