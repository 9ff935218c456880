using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>How long the calling thread has worked: without its waits, and without what other programs took from it.</summary>
internal static partial class WorkClock
{
    private const int k_ofThread = 3;

    /// <summary>Other systems tell it too roughly for a picture; there it is the time that has gone by.</summary>
    public static double Seconds
    {
        get
        {
            if (OperatingSystem.IsLinux() && Environment.Is64BitProcess && clock_gettime(k_ofThread, out var time) == 0) return time.Seconds + time.Nanoseconds * 1e-9;
            return Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;
        }
    }

    [LibraryImport("libc")] private static partial int clock_gettime(int clock, out Time time);

    private readonly record struct Time(long Seconds, long Nanoseconds);
}
