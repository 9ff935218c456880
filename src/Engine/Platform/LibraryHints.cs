using System.Runtime.InteropServices;

namespace Engine;

/// <summary>What X11 and the graphics card's driver would do slowly at each start, unless variables of the system tell them otherwise.</summary>
internal static partial class LibraryHints
{
    private const int k_usualDepth = 24;

    /// <summary>Before other threads begin, which may read the variables.</summary>
    public static void Give(Display display, string? dataFolder)
    {
        if (!OperatingSystem.IsLinux()) return;
        if (display.Depth == k_usualDepth) LeaveOutPixelFormats();
        if (dataFolder == null) return;
        string folder = Path.Combine(dataFolder, "keyboard");
        try
        {
            Directory.CreateDirectory(folder);
            Set("XCOMPOSECACHE", folder, overwrites: 0);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { }
    }

    // The driver looks through a list of all formats for each of the thousands of questions about them that a window begins with. Those with
    // ten bits for a colour are half of it, and nothing on a display with eight. It would report that it has been told so.
    private static void LeaveOutPixelFormats()
    {
        Set("MESA_DEBUG", "silent", overwrites: 0);
        Set("allow_rgb10_configs", "false", overwrites: 0);
    }

    // .NET keeps the variables that it sets to itself.
    [LibraryImport("libc", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int Set(string name, string value, int overwrites);
}
