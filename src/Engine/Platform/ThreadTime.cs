using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>How the calling thread spends its time, more exactly than .NET knows it.</summary>
internal static partial class ThreadTime
{
    private const int k_clockOfThread = 3;

    /// <summary>
    /// Seconds of work: without waits, and without what other programs took from it. Systems other than Linux tell it too roughly for a
    /// picture; there it is the time that has gone by.
    /// </summary>
    public static double Worked =>
        OperatingSystem.IsLinux() && AskLinux(k_clockOfThread) is { } time ? time : Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;

    /// <summary>What one of its clocks says, in seconds. None: it doesn't have this clock.</summary>
    public static double? AskLinux(int clock) => clock_gettime(clock, out var time) == 0 ? time.Seconds + time.Nanoseconds * 1e-9 : null;

    public static void Rest(double seconds)
    {
        if (OperatingSystem.IsWindows()) Thread.Sleep(TimeSpan.FromSeconds(seconds));
        else _ = nanosleep(new Duration((nint)seconds, (nint)(seconds % 1 * 1e9)), 0);
    }

    [LibraryImport("libc")] private static partial int clock_gettime(int clock, out Duration time);
    [LibraryImport("libc")] private static partial int nanosleep(in Duration time, nint left);

    private readonly record struct Duration(nint Seconds, nint Nanoseconds);
}
