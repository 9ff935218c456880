using Engine;

namespace BobbleRally.Studio;

/// <summary>What a world plays, frame by frame, as a WAV file.</summary>
internal sealed class Recording : IDisposable
{
    private const int k_channels = 2, k_frame = (int)(Mixer.Rate * World.FrameSeconds) * k_channels, k_headSize = 44;

    private readonly World m_world;
    private readonly BinaryWriter m_file;
    private readonly float[] m_heard = new float[k_frame];

    public Recording(World world, string file)
    {
        (m_world, m_file) = (world, new BinaryWriter(File.Create(file)));
        _ = world.Audio.Mixer;
        m_file.Write(new byte[k_headSize]);
    }

    public void AddFrame()
    {
        m_world.Frame();
        m_world.Audio.Mixer.Mix(m_heard);
        foreach (float sample in m_heard) m_file.Write((short)MathF.Round(sample * short.MaxValue));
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
}
