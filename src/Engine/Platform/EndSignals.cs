using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Handles SIGINT, SIGTERM and SIGHUP: Ctrl+C, a closed terminal and the end of the session ask for the end as the window's cross
/// does, and so does who logs off from Windows. The main loop ends by itself, and the game saves. A second Ctrl+C ends the program without waiting
/// for that.
/// </summary>
internal sealed class EndSignals : IDisposable
{
    private readonly PosixSignalRegistration[] m_registrations;
    private volatile bool m_isRaised, m_isOver;

    public EndSignals() => m_registrations = [Watch(PosixSignal.SIGTERM), Watch(PosixSignal.SIGINT), Watch(PosixSignal.SIGHUP)];

    public bool IsRaised => m_isRaised;

    /// <summary>To be called once the game's own window is there: two that are opened at the same time can wait for each other for ever.</summary>
    public void WatchSession()
    {
        if (OperatingSystem.IsWindows()) _ = new SessionWatch(() => !m_isOver && (m_isRaised = true));
    }

    public void Dispose()
    {
        m_isOver = true;
        if (OperatingSystem.IsWindows() && m_isRaised) return;      // it would wait for a handler that waits for the end
        foreach (var registration in m_registrations) registration.Dispose();
    }

    /// <summary>What isn't cancelled ends the program at once.</summary>
    internal void Hear(PosixSignalContext context)
    {
        // The other signals come twice by themselves, when a terminal closes or a session ends.
        context.Cancel = !m_isRaised || context.Signal != PosixSignal.SIGINT;
        m_isRaised = true;
        // After a closed console, Windows ends the program as soon as it has been heard.
        if (OperatingSystem.IsWindows() && context.Signal != PosixSignal.SIGINT) Thread.Sleep(Timeout.Infinite);
    }

    private PosixSignalRegistration Watch(PosixSignal signal) => PosixSignalRegistration.Create(signal, Hear);
}
