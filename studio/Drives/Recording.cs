using Engine;

namespace BobbleRally.Studio;

/// <summary>What a world plays, frame by frame: a WAV file, and beside it every sound on a tape of its own, for studio/sounds/race.py.</summary>
internal sealed class Recording : IDisposable
{
    private const int k_channels = 2, k_frame = (int)(Mixer.Rate * World.FrameSeconds) * k_channels, k_headSize = 44;

    private readonly World m_world;
    private readonly BinaryWriter m_file;
    private readonly Dictionary<AudioClip, Tape> m_tapes = [];
    private readonly float[] m_heard = new float[k_frame];

    /// <param name="path">Without ".wav". The tapes lie in a folder of this name.</param>
    public Recording(World world, string path)
    {
        m_world = world;
        m_file = new BinaryWriter(File.Create($"{path}.wav"));
        _ = world.Audio.Mixer;
        m_file.Write(new byte[k_headSize]);
        if (Directory.Exists(path)) Directory.Delete(path, recursive: true);
        Directory.CreateDirectory(path);
        foreach (string sound in Directory.GetFiles("content/sounds").Select(file => Path.GetFileNameWithoutExtension(file)))
            if (world.Resources.Has<AudioClip>($"sounds/{sound}"))
                m_tapes.Add(world.Resources.Find<AudioClip>($"sounds/{sound}")!, new Tape(Path.Combine(path, $"{sound}.tape")));
    }

    public void AddFrame()
    {
        m_world.Frame();
        m_world.Audio.Mixer.Mix(m_heard, (clip, part) => m_tapes[clip].Add(part));
        foreach (float sample in m_heard) m_file.Write((short)MathF.Round(sample * short.MaxValue));
        foreach (var tape in m_tapes.Values) tape.EndFrame();
    }

    public void Dispose()
    {
        int size = (int)m_file.BaseStream.Length - k_headSize;
        m_file.Seek(0, SeekOrigin.Begin);
        m_file.Write("RIFF"u8);
        m_file.Write(size + k_headSize - 8);
        m_file.Write("WAVEfmt "u8);
        m_file.Write(16);
        m_file.Write((short)1);
        m_file.Write((short)k_channels);
        m_file.Write(Mixer.Rate);
        m_file.Write(Mixer.Rate * k_channels * sizeof(short));
        m_file.Write((short)(k_channels * sizeof(short)));
        m_file.Write((short)(8 * sizeof(short)));
        m_file.Write("data"u8);
        m_file.Write(size);
        m_file.Dispose();
    }

    /// <summary>One sound in mono, as plain floats. Silence at its end isn't written.</summary>
    private sealed class Tape(string path)
    {
        private readonly float[] m_frame = new float[k_frame / k_channels];
        private long m_frames;
        private bool m_isHeard;

        public void Add(ReadOnlySpan<float> part)
        {
            m_isHeard = true;
            for (int i = 0; i < m_frame.Length; i++) m_frame[i] += (part[k_channels * i] + part[k_channels * i + 1]) / 2;
        }

        public void EndFrame()
        {
            m_frames++;
            if (!m_isHeard) return;
            using (var file = new FileStream(path, FileMode.OpenOrCreate))
            {
                file.Position = (m_frames - 1) * m_frame.Length * sizeof(float);
                file.Write(System.Runtime.InteropServices.MemoryMarshal.AsBytes(m_frame.AsSpan()));
            }
            Array.Clear(m_frame);
            m_isHeard = false;
        }
    }
}
