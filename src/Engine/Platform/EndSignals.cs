using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Ctrl+C, a closed terminal and the end of the session ask for the end as the window's cross does: the main loop ends by
/// itself, and the game saves.
/// </summary>
internal sealed class EndSignals : IDisposable
{
    private readonly PosixSignalRegistration[] m_registrations;
    private volatile bool m_isRaised;

    public EndSignals() => m_registrations = [Watch(PosixSignal.SIGTERM), Watch(PosixSignal.SIGINT), Watch(PosixSignal.SIGHUP)];

    public bool IsRaised => m_isRaised;

    public void Dispose()
    {
        foreach (var registration in m_registrations) registration.Dispose();
    }

    private PosixSignalRegistration Watch(PosixSignal signal) => PosixSignalRegistration.Create(signal, context =>
    {
        context.Cancel = true;
        m_isRaised = true;
    });
}
