// How long the machine has been running, by a clock that can't be set and goes on while the machine sleeps.
using System.Runtime.InteropServices;
using System.Text;

namespace Engine;

public static partial class Machine
{
    private const string k_windowsMemory = @"HKEY_LOCAL_MACHINE\SYSTEM\CurrentControlSet\Control\Session Manager\Memory Management\PrefetchParameters";
    private const int k_macRawTime = 4, k_linuxBootTime = 7;

    private static readonly Lazy<string> s_run =
        new(() => OperatingSystem.IsMacOS() ? MacRun() : Ask("/proc/sys/kernel/random/boot_id", k_windowsMemory, "BootId"));

    /// <summary>The machine has a name for each of its runs, from its start to its end. The name is empty where the system doesn't tell.</summary>
    public static (string Name, double Seconds) Run => (s_run.Value, SecondsOfRun);

    public static double SecondsOfRun =>
        OperatingSystem.IsMacOS() ? MacNanoseconds(k_macRawTime) / 1e9
        : OperatingSystem.IsWindows() ? WindowsMilliseconds() / 1e3
        : ThreadTime.AskLinux(k_linuxBootTime) ?? Environment.TickCount64 / 1e3;

    private static string MacRun()
    {
        byte[] text = new byte[64];
        nint length = text.Length;
        return MacValue("kern.bootsessionuuid", text, ref length, 0, 0) == 0 ? Encoding.ASCII.GetString(text, 0, (int)length).TrimEnd('\0') : "";
    }

    [LibraryImport("libc", EntryPoint = "sysctlbyname", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int MacValue(string name, byte[] value, ref nint length, nint newValue, nint newLength);

    [LibraryImport("libc", EntryPoint = "clock_gettime_nsec_np")]
    private static partial ulong MacNanoseconds(int clock);

    // .NET's own count leaves out the time that the machine was asleep.
    [LibraryImport("kernel32.dll", EntryPoint = "GetTickCount64")]
    private static partial ulong WindowsMilliseconds();
}
