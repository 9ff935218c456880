using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Sleeps for less than the whole milliseconds that .NET knows, where the system can do it.</summary>
internal static partial class ShortSleep
{
    public static void For(double seconds)
    {
        if (OperatingSystem.IsWindows()) Thread.Sleep(TimeSpan.FromSeconds(seconds));
        else _ = nanosleep(new Time((long)seconds, (long)(seconds % 1 * 1e9)), 0);
    }

    [LibraryImport("libc")] private static partial int nanosleep(in Time time, nint left);

    private readonly record struct Time(long Seconds, long Nanoseconds);
}
