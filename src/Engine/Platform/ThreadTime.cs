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
        OperatingSystem.IsLinux() && clock_gettime(k_clockOfThread, out var time) == 0
            ? time.Seconds + time.Nanoseconds * 1e-9
            : Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;

    public static void Rest(double seconds)
    {
        if (OperatingSystem.IsWindows()) Thread.Sleep(TimeSpan.FromSeconds(seconds));
        else _ = nanosleep(new Duration((nint)seconds, (nint)(seconds % 1 * 1e9)), 0);
    }

    [LibraryImport("libc")] private static partial int clock_gettime(int clock, out Duration time);
    [LibraryImport("libc")] private static partial int nanosleep(in Duration time, nint left);

    private readonly record struct Duration(nint Seconds, nint Nanoseconds);
}
