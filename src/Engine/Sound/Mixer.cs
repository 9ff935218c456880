namespace Engine;

/// <summary>
/// Adds up all that a game plays. The speakers ask for the next stretch whenever they need one; so can a test, or a tool that
/// writes a file.
/// </summary>
public sealed class Mixer
{
    public const int Rate = 48000;

    // From here on peaks are rounded off instead of cut: the sum stays below -1 dBFS.
    private const float k_knee = 0.7f, k_ceiling = 0.89f;

    private readonly Track[] m_tracks = new Track[64];

    internal Mixer()
    {
        for (int i = 0; i < m_tracks.Length; i++) m_tracks[i] = new Track();
    }

    /// <summary>Stereo, 48,000 frames a second, left before right. From any thread, but only one at a time.</summary>
    public void Mix(Span<float> samples)
    {
        samples.Clear();
        foreach (var track in m_tracks) track.BeginStretch();
        foreach (var track in m_tracks) track.AddTo(samples);
        RoundPeaks(samples);
    }

    /// <summary>The same, and tells what each sound adds to it: this shows what drowns in the rest.</summary>
    public void Mix(Span<float> samples, Action<AudioClip, ReadOnlySpan<float>> hear)
    {
        samples.Clear();
        var part = new float[samples.Length];
        foreach (var track in m_tracks) track.BeginStretch();
        foreach (var track in m_tracks)
        {
            if (track.IsFree) continue;
            var clip = track.Clip;
            track.AddTo(part);
            hear(clip, part);
            for (int i = 0; i < part.Length; i++) samples[i] += part[i];
            Array.Clear(part);
        }
        RoundPeaks(samples);
    }

    /// <summary>None when all are taken: one sound more wouldn't be heard among so many.</summary>
    internal Track? FindFree()
    {
        foreach (var track in m_tracks)
            if (track.IsFree) return track;
        return null;
    }

    private static void RoundPeaks(Span<float> samples)
    {
        foreach (ref float sample in samples)
            if (MathF.Abs(sample) > k_knee) sample = Round(sample);
    }

    private static float Round(float sample)
    {
        const float room = k_ceiling - k_knee;
        return MathF.CopySign(k_knee + room * MathF.Tanh((MathF.Abs(sample) - k_knee) / room), sample);
    }
}
