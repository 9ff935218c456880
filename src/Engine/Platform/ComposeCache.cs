using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// X11 reads half a megabyte of rules for accents at each start, and does so twice, unless it has a folder for what it made of them. For root
/// it never uses one.
/// </summary>
internal static partial class ComposeCache
{
    public static void Provide(string? dataFolder)
    {
        if (!OperatingSystem.IsLinux() || dataFolder == null) return;
        string folder = Path.Combine(dataFolder, "keyboard");
        try { Directory.CreateDirectory(folder); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { return; }
        Set("XCOMPOSECACHE", folder, overwrites: 0);
    }

    // .NET keeps the variables that it sets to itself.
    [LibraryImport("libc", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int Set(string name, string value, int overwrites);
}
