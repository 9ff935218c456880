using System.Diagnostics;

namespace Engine;

/// <summary>
/// The machine's sound device. Without one the game plays on in silence, and is heard as soon as there is one: at the start, or after the
/// system's sound has crashed or a headset was unplugged.
/// </summary>
public sealed class Speakers : IDisposable
{
    private const int k_lookAgain = 2000;       // milliseconds

    // Milliseconds. The last sounds fade; but the device may have stopped answering, and then never will.
    private const int k_patience = 1000;

    // Seconds. No device has so much in store: after a longer wait, the sound has broken off anyway.
    private const double k_silence = 0.25;

    private readonly World m_world;
    private readonly ISoundDevice m_device;
    private readonly Thread m_thread;
    private readonly ManualResetEventSlim m_end = new();
    private volatile Mixer? m_mixer;
    private volatile bool m_isWaiting;      // for a mixer
    private long m_lastFill;

    /// <summary>A device takes its time to answer, and the game never waits for it.</summary>
    /// <param name="title">What the system calls the game where players set the volume of each program.</param>
    public Speakers(World world, string title)
    {
        m_world = world;
        m_device = OperatingSystem.IsLinux() ? new LinuxSound(title) : new LibrarySound();
        m_thread = new Thread(PlayAlways) { Name = "Speakers", IsBackground = true };
        m_thread.Start();
    }

    public void Dispose()
    {
        m_end.Set();
        m_thread.Join(k_patience);
    }

    private void PlayAlways()
    {
        bool hasComplained = false;
        do
        {
            if (m_device.Play(Fill, m_end) || hasComplained) continue;
            m_world.Log(LogKind.Plain, "No sound device answers: the game is silent.");
            hasComplained = true;
        }
        while (!m_end.Wait(k_lookAgain));
    }

    private void Fill(Span<float> samples)
    {
        if (Stopwatch.GetElapsedTime(m_lastFill).TotalSeconds > k_silence) ListenAnew();
        m_lastFill = Stopwatch.GetTimestamp();
        if (m_mixer is { } mixer) mixer.Mix(samples);
        else samples.Clear();
    }

    /// <summary>Nobody has asked for samples for a while: there was no device, or it was busy. The mixer has stood still, but not the game.</summary>
    private void ListenAnew()
    {
        if (m_isWaiting) return;
        m_isWaiting = true;
        m_mixer = null;
        m_world.Post(() =>
        {
            m_mixer = m_world.Audio.RenewMixer();
            m_isWaiting = false;
        });
    }
}
