using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

internal static partial class Clearing
{
    private const uint k_everything = 0x4500;       // colour, depth and stencil

    /// <summary>
    /// Raylib leaves the stencil out, which shares its memory with the depth. A software renderer then has to read and merge
    /// every pixel instead of filling them: 2 ms for each picture.
    /// </summary>
    public static void Clear(Color color)
    {
        Rlgl.ClearColor(Byte(color.R), Byte(color.G), Byte(color.B), Byte(color.A));
        if (OperatingSystem.IsLinux()) glClear(k_everything);
        else Rlgl.ClearScreenBuffers();
    }

    private static byte Byte(float share) => (byte)(Math.Clamp(share, 0, 1) * 255);

    [LibraryImport("libGL.so.1")]
    private static partial void glClear(uint what);
}
