namespace Engine;

/// <summary>
/// One playing of a clip, as the game knows it. Its time passes in silence too, so the game decides the same without speakers.
/// </summary>
internal sealed class Playback
{
    public AudioSource Source { get; set; } = null!;
    public AudioClip Clip { get; set; } = null!;

    /// <summary>On top of the source's own.</summary>
    public float Volume { get; set; } = 1;

    /// <summary>Seconds until it begins.</summary>
    public float Delay { get; set; }

    /// <summary>Seconds into the clip.</summary>
    public float Position { get; set; }

    public bool IsPlaying { get; set; }

    public bool Loops => Source.Loops && !IsOneShot;
    public bool IsOneShot { get; init; }

    /// <summary>None while nobody hears it.</summary>
    public Track? Track { get; set; }

    /// <summary>False when the clip has come to its end.</summary>
    public bool Advance(float seconds)
    {
        Position += seconds;
        if (Position < Clip.Seconds) return true;
        Position = Loops ? Position % Clip.Seconds : 0;
        return Loops;
    }

    public void LetGo(float? fade)
    {
        Track?.LetGo(fade);
        Track = null;
    }
}
