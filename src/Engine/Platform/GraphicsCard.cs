using System.Runtime.InteropServices;

namespace Engine;

/// <summary>What raylib doesn't pass on of the graphics card that draws the open window.</summary>
internal static unsafe class GraphicsCard
{
    private const uint k_renderer = 0x1F01;

    private static readonly delegate* unmanaged<void> s_flush = (delegate* unmanaged<void>)Find("glFlush");

    /// <summary>How often it has been told how to draw what comes next: with which shader, which values for it, which textures and buffers.</summary>
    public static int Settings { get; set; }

    /// <summary>
    /// To be called before a picture is sent there or read from there, and before anything but the window's picture is painted. Null unless another
    /// thread shows pictures: then it waits until that one rests.
    /// </summary>
    public static Action? Calm { get; set; }

    /// <summary>As it calls itself: "NVIDIA GeForce RTX 3060/PCIe/SSE2", "llvmpipe (LLVM 15.0.6, 256 bits)".</summary>
    public static string Name()
    {
        nint ask = Find("glGetString");
        return ask == 0 ? "" : Marshal.PtrToStringUTF8(((delegate* unmanaged<uint, nint>)ask)(k_renderer)) ?? "";
    }

    /// <summary>The version of its driver's OpenGL: 4.5.</summary>
    public static Version Version()
    {
        const uint Major = 0x821B, Minor = 0x821C;
        var ask = (delegate* unmanaged<uint, int*, void>)Find("glGetIntegerv");
        if (ask == null) return new Version();
        int major, minor;
        ask(Major, &major);
        ask(Minor, &minor);
        return new Version(major, minor);
    }

    /// <summary>Lets it begin with what it has been given, instead of waiting for more.</summary>
    public static void Begin()
    {
        if (s_flush != null) s_flush();
    }

    /// <summary>A function of its driver; 0 when it has none of that name.</summary>
    public static nint Find(string function)
    {
        if (!NativeLibrary.TryLoad(Library, out nint library)) return 0;
        if (NativeLibrary.TryGetExport(library, function, out nint found) || !OperatingSystem.IsWindows()) return found;
        // There the library knows only the oldest functions by itself.
        nint name = Marshal.StringToCoTaskMemUTF8(function);
        if (NativeLibrary.TryGetExport(library, "wglGetProcAddress", out nint ask)) found = ((delegate* unmanaged<nint, nint>)ask)(name);
        Marshal.FreeCoTaskMem(name);
        return found;
    }

    private static string Library =>
        OperatingSystem.IsWindows() ? "opengl32.dll"
        : OperatingSystem.IsMacOS() ? "/System/Library/Frameworks/OpenGL.framework/OpenGL"
        : "libGL.so.1";
}
