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
    private volatile AudioSamples? m_samples;
    private bool m_isDecoding, m_isWanted;

    internal AudioClip(string file)
    {
        m_file = file;
        (Channels, Rate, long frames) = AudioFile.Measure(file);
        Seconds = frames / (float)Rate;
    }

    /// <summary>A sound made in code; the samples of its channels alternate.</summary>
    public AudioClip(short[] samples, int channels = 1, int rate = Mixer.Rate)
    {
        m_samples = new AudioSamples(samples);
        Channels = channels;
        Rate = rate;
        Seconds = samples.Length / channels / (float)rate;
    }

    public float Seconds { get; }

    /// <summary>In memory; 0 until it is decoded.</summary>
    public long Bytes => (long)sizeof(short) * (m_samples?.Length ?? 0);

    internal int Channels { get; }
    internal int Rate { get; }

    /// <summary>None until it is decoded. Sources that play it wait.</summary>
    internal AudioSamples? Samples => m_samples;

    internal void Decode(World world)
    {
        m_isWanted = true;
        if (m_isDecoding || m_samples != null) return;
        m_isDecoding = true;
        if (world.LoadsInBackground) ThreadPool.QueueUserWorkItem(DecodeFor, world);
        else if (ReadFor(world) is { } samples) Keep(samples);
    }

    /// <summary>No source plays it any more.</summary>
    internal void Rest()
    {
        if (m_file == null || Seconds < k_longest) return;
        var samples = m_samples;
        m_samples = null;
        m_isWanted = false;
        samples?.LetGo();
    }

    private void DecodeFor(object? state)
    {
        var world = (World)state!;
        if (ReadFor(world) is { } samples) world.Post(() => Keep(samples));
    }

    // It may have been stopped meanwhile.
    private void Keep(AudioSamples samples)
    {
        m_isDecoding = false;
        if (m_isWanted) m_samples = samples;
        else samples.LetGo();
    }

    /// <summary>None when it is damaged, and then it isn't tried again.</summary>
    private AudioSamples? ReadFor(World world)
    {
        try { return ReadSamples(); }
        catch (InvalidDataException error)
        {
            world.Post(() => world.Log(LogKind.Error, error.Message));
            return null;
        }
    }

    private unsafe AudioSamples ReadSamples()
    {
        var wave = Raylib.LoadWave(m_file!);
        try
        {
            if (wave.Data == null || wave.Channels != Channels) throw new InvalidDataException($"Sound \"{m_file}\" can't be decoded.");
            if (wave.SampleSize != 16) Raylib.WaveFormat(&wave, (int)wave.SampleRate, 16, (int)wave.Channels);
            // The binding's name for it is old: it counts frames.
            return new AudioSamples(new ReadOnlySpan<short>(wave.Data, (int)(wave.SampleCount * wave.Channels)));
        }
        finally { Raylib.UnloadWave(wave); }
    }
}
