namespace Engine;

/// <summary>
/// One playing of a clip, as the game knows it. Its time passes in silence too, so the game decides the same without speakers.
/// </summary>
internal sealed class Playback
{
    public required AudioSource Source { get; set; }
    public required AudioClip Clip { get; set; }

    /// <summary>Multiplies the source's own.</summary>
    public float Volume { get; set; } = 1;

    /// <summary>How far this playing differs from the others of its source.</summary>
    public float Bend { get; set; } = 1;

    /// <summary>Seconds until it begins.</summary>
    public float Delay { get; set; }

    /// <summary>Seconds into the clip.</summary>
    public float Position { get; set; }

    public bool IsPlaying { get; set; }

    public bool Loops => Source.Loops && !IsOneShot;
    public bool IsOneShot { get; init; }

    public float HeardPitch => Source.Pitch * Source.Tune * Bend;

    /// <summary>What is higher was hit less hard.</summary>
    public float HeardVolume => Source.Volume * Source.Gain * Volume / MathF.Max(Bend * Bend, 1);

    /// <summary>None while it isn't heard.</summary>
    public Track? Track { get; set; }

    /// <summary>Whose place it takes, and how many seconds further on; none when it begins by itself.</summary>
    public (Track Track, float Ahead)? Before { get; set; }

    /// <summary>False when the clip has come to its end.</summary>
    public bool Advance(float seconds)
    {
        Position += seconds * HeardPitch;
        if (Position < Clip.Seconds) return true;
        Position = Loops ? Position % Clip.Seconds : 0;
        return Loops;
    }

    public void Skip(float seconds, float fade)
    {
        Position = (Position + seconds + Clip.Seconds) % Clip.Seconds;
        var track = Track;
        LetGo(fade);
        if (track != null) Before = (track, seconds);
    }

    public void LetGo(float? fade)
    {
        Track?.LetGo(fade);
        Track = null;
        Before = null;
    }
}
