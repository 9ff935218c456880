using System.ComponentModel;
using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;
using Microsoft.Win32;

namespace Engine;

/// <summary>System information: what the operating system knows, and what it does for us. Where it has no answer, the text is empty.</summary>
public static partial class Machine
{
    private const string k_windowsBios = @"HKEY_LOCAL_MACHINE\HARDWARE\DESCRIPTION\System\BIOS";
    private const string k_windowsIdentity = @"HKEY_LOCAL_MACHINE\SOFTWARE\Microsoft\Cryptography";

    public static string Manufacturer => Ask("/sys/class/dmi/id/sys_vendor", k_windowsBios, "SystemManufacturer");

    public static string Model => Ask("/sys/class/dmi/id/product_name", k_windowsBios, "SystemProductName");

    /// <summary>The same for as long as the system is installed, and different on each machine. Hash it before it goes anywhere.</summary>
    public static string Id => Ask("/etc/machine-id", k_windowsIdentity, "MachineGuid");

    /// <summary>The player's, as "de-DE" or "zh-TW".</summary>
    public static string Language => OperatingSystem.IsLinux() ? LanguageOfLinux() : CultureInfo.InstalledUICulture.Name;

    public static string SystemName => RuntimeInformation.OSDescription;

    /// <summary>12 for Debian 12, and 0 for a system that has no numbers.</summary>
    public static float SystemVersion => VersionIn(SystemName);

    /// <summary>In bytes.</summary>
    public static long Memory => GC.GetGCMemoryInfo().TotalAvailableMemoryBytes;

    /// <summary>Since the program was started, by the clock on the wall.</summary>
    public static double SecondsRunning => (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds;

    /// <summary>
    /// A page in the player's browser, a new mail, or a folder. False when there is no program for it, and for everything else:
    /// some addresses come from outside, and a system asked to open a file may run it.
    /// </summary>
    /// <param name="patience">Most systems take any address, and only then find that no program opens it: so long the game stands still.</param>
    public static bool Open(string address, TimeSpan patience = default)
    {
        if (!IsHarmless(address)) return false;
        try
        {
            using var opened = Process.Start(new ProcessStartInfo(address) { UseShellExecute = true });
            return opened == null || OperatingSystem.IsWindows() || !opened.WaitForExit(patience) || opened.ExitCode == 0;
        }
        catch (Exception error) when (error is Win32Exception or InvalidOperationException or PlatformNotSupportedException)
        {
            return false;
        }
    }

    /// <summary>The first number in the text. Only its first dot counts: "8.1.0" is 8.10.</summary>
    internal static float VersionIn(string name)
    {
        var version = new StringBuilder();
        bool hasDot = false;
        foreach (char sign in name.SkipWhile(static sign => !char.IsAsciiDigit(sign)).TakeWhile(static sign => char.IsAsciiDigit(sign) || sign == '.'))
        {
            if (sign != '.' || !hasDot) version.Append(sign);
            hasDot |= sign == '.';
        }
        return float.TryParse(version.ToString(), NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out float number) ? number : 0;
    }

    private static bool IsHarmless(string address) =>
        Directory.Exists(address) || Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.Scheme is "http" or "https" or "mailto";

    // As "de_DE.UTF-8". The first one that is set counts, and a system for programs alone speaks "C".
    private static string LanguageOfLinux()
    {
        string[] settings = ["LC_ALL", "LC_MESSAGES", "LANG"];
        string setting = settings.Select(Environment.GetEnvironmentVariable).FirstOrDefault(value => !string.IsNullOrEmpty(value)) ?? "";
        string language = setting.Split('.', '@')[0].Replace('_', '-');
        return language is "C" or "POSIX" ? "" : language;
    }

    private static string Ask(string linuxFile, string windowsKey, string windowsName)
    {
        if (OperatingSystem.IsWindows()) return Convert.ToString(Registry.GetValue(windowsKey, windowsName, null), CultureInfo.InvariantCulture) ?? "";
        try { return File.Exists(linuxFile) ? File.ReadAllText(linuxFile).Trim() : ""; }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { return ""; }
    }
}
