using Raylib_cs;

namespace Engine;

/// <summary>
/// A sound from the content folder. A game without speakers needs only its length, so it is decoded when it is first heard,
/// on another thread.
/// </summary>
public sealed class AudioClip
{
    // Music takes 11 MB a minute, and a place is left for good after each race.
    private const float k_longest = 20;

    private readonly string? m_file;
    private volatile short[]? m_samples;
    private bool m_isAskedFor;

    internal AudioClip(string file)
    {
        m_file = file;
        (Channels, Rate, long frames) = AudioFile.Measure(file);
        Seconds = frames / (float)Rate;
    }

    /// <summary>A sound made in code; the samples of its channels alternate.</summary>
    public AudioClip(short[] samples, int channels = 1, int rate = Mixer.Rate)
    {
        m_samples = samples;
        m_isAskedFor = true;
        Channels = channels;
        Rate = rate;
        Seconds = samples.Length / channels / (float)rate;
    }

    public float Seconds { get; }

    /// <summary>In memory; 0 until it is decoded.</summary>
    public long Bytes => sizeof(short) * (m_samples?.LongLength ?? 0);

    internal int Channels { get; }
    internal int Rate { get; }

    /// <summary>None until it is decoded. Whoever plays it waits.</summary>
    internal short[]? Samples => m_samples;

    internal void Decode(World world)
    {
        if (m_isAskedFor) return;
        m_isAskedFor = true;
        if (world.LoadsInBackground) ThreadPool.QueueUserWorkItem(DecodeFor, world);
        else DecodeFor(world);
    }

    /// <summary>Nobody plays it any more.</summary>
    internal void Rest()
    {
        if (m_file == null || Seconds < k_longest || m_samples == null) return;
        (m_samples, m_isAskedFor) = (null, false);
    }

    private void DecodeFor(object? world)
    {
        try { m_samples = ReadSamples(); }
        catch (InvalidDataException error) { ((World)world!).Post(() => ((World)world).Log(LogKind.Error, error.Message)); }
    }

    private unsafe short[] ReadSamples()
    {
        var wave = Raylib.LoadWave(m_file!);
        try
        {
            if (wave.Data == null || wave.Channels != Channels) throw new InvalidDataException($"Sound \"{m_file}\" can't be decoded.");
            if (wave.SampleSize != 16) Raylib.WaveFormat(&wave, (int)wave.SampleRate, 16, (int)wave.Channels);
            // The binding's name for it is old: it counts frames.
            return new ReadOnlySpan<short>(wave.Data, (int)(wave.SampleCount * wave.Channels)).ToArray();
        }
        finally { Raylib.UnloadWave(wave); }
    }
}
