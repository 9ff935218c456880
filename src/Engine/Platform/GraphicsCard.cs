using System.Runtime.InteropServices;

namespace Engine;

internal static class GraphicsCard
{
    private const uint k_renderer = 0x1F01;

    /// <summary>What draws the open window, as it calls itself: "NVIDIA GeForce RTX 3060/PCIe/SSE2", "llvmpipe (LLVM 15.0.6, 256 bits)".</summary>
    public static unsafe string Name()
    {
        if (!NativeLibrary.TryLoad(Library, out nint library) || !NativeLibrary.TryGetExport(library, "glGetString", out nint ask)) return "";
        return Marshal.PtrToStringUTF8(((delegate* unmanaged<uint, nint>)ask)(k_renderer)) ?? "";
    }

    // Raylib knows the name and tells it to nobody.
    private static string Library =>
        OperatingSystem.IsWindows() ? "opengl32.dll"
        : OperatingSystem.IsMacOS() ? "/System/Library/Frameworks/OpenGL.framework/OpenGL"
        : "libGL.so.1";
}
