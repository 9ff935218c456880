using Raylib_cs;

namespace Engine;

/// <summary>What a picture is painted on: clears the framebuffer.</summary>
internal sealed unsafe class Backdrop
{
    private const uint k_color = 0x4000, k_depth = 0x100, k_stencil = 0x400;

    private readonly delegate* unmanaged<uint, void> m_clear = (delegate* unmanaged<uint, void>)GraphicsCard.Find("glClear");

    /// <summary>
    /// Raylib leaves the stencil out, which shares its memory with the depth. A software renderer then has to read and merge every
    /// pixel instead of filling them: 2 ms for each picture.
    /// </summary>
    public void Clear(Color color, bool keepsPicture)
    {
        Rlgl.ClearColor(Byte(color.R * color.A), Byte(color.G * color.A), Byte(color.B * color.A), Byte(color.A));
        m_clear(k_depth | k_stencil | (keepsPicture ? 0 : k_color));
    }

    private static byte Byte(float share) => (byte)(Math.Clamp(share, 0, 1) * 255);
}
