/*
 * Hands made-up signals to EndSignals and reads from each context whether the usual end of the
 * process was cancelled. The first signal is always held off; a second one is let through if it is
 * SIGINT, whatever came first.
 */
using System.Runtime.InteropServices;

namespace Engine.Tests;

public sealed class EndSignalsTests
{
    [Theory]
    [InlineData(PosixSignal.SIGINT, PosixSignal.SIGINT, true)]
    [InlineData(PosixSignal.SIGTERM, PosixSignal.SIGINT, true)]
    [InlineData(PosixSignal.SIGHUP, PosixSignal.SIGHUP, false)]
    [InlineData(PosixSignal.SIGTERM, PosixSignal.SIGHUP, false)]
    public void The_first_signal_lets_the_game_save_and_only_another_Ctrl_C_ends_it_at_once(PosixSignal first, PosixSignal second, bool endsAtOnce)
    {
        using var signals = new EndSignals();
        // A tuple is evaluated from left to right, so the first signal is heard before the second.
        Assert.Equal((true, !endsAtOnce), (IsCancelled(signals, first), IsCancelled(signals, second)));
        Assert.True(signals.IsRaised);
    }

    private static bool IsCancelled(EndSignals signals, PosixSignal signal)
    {
        var context = new PosixSignalContext(signal);
        signals.Hear(context);
        return context.Cancel;
    }
}
