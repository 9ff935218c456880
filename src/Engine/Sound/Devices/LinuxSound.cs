namespace Engine;

/// <summary>
/// The system's sound server, or the sound card where there is none. The drawing library has both, too, but waits forever for a server that
/// has crashed, and could never open another device.
/// </summary>
internal sealed class LinuxSound(string title) : ISoundDevice
{
    private const int k_piece = 20;     // milliseconds

    private readonly float[] m_piece = new float[Mixer.Rate * k_piece / 1000 * 2];
    private bool m_hasServer;

    public bool Play(Fill fill, ManualResetEventSlim end)
    {
        using var output = Open();
        if (output == null) return false;
        for (int left = ISoundDevice.k_lastFade; left > 0; left -= end.IsSet ? k_piece : 0)
        {
            fill(m_piece);
            if (!output.Write(m_piece)) break;
        }
        return true;
    }

    // A server that starts again needs the card for all programs, so the game mustn't take it meanwhile.
    private ILinuxOutput? Open()
    {
        if (PulseOutput.Open(title) is not { } server) return m_hasServer ? null : AlsaOutput.Open();
        m_hasServer = true;
        return server;
    }
}

internal interface ILinuxOutput : IDisposable
{
    /// <summary>Waits until there is room for the samples. False when the device is lost.</summary>
    bool Write(float[] samples);
}
