using System.Numerics;
using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Engine;

/// <summary>The window's picture, as many pixels as it has or more.</summary>
internal static class Photo
{
    private const int k_mostPixels = 8192;

    /// <param name="paint">All that the window shows.</param>
    public static Image Take(Screen screen, int enlarged, Action paint) => enlarged == 1 ? Read(screen.Pixels) : Enlarge(screen, enlarged, paint);

    // Raylib has a function for it, which reads too much where the desktop enlarges texts: it takes that for a finer window.
    private static unsafe Image Read(Vector2 size) => new()
    {
        Data = Rlgl.ReadScreenPixels((int)size.X, (int)size.Y),
        Width = (int)size.X,
        Height = (int)size.Y,
        Mipmaps = 1,
        Format = PixelFormat.UncompressedR8G8B8A8,
    };

    private static Image Enlarge(Screen screen, int times, Action paint)
    {
        float usual = screen.PixelsPerPoint;
        uint framebuffer = screen.Framebuffer;
        screen.PixelsPerPoint *= Math.Clamp(k_mostPixels / (int)MathF.Max(screen.Pixels.X, screen.Pixels.Y), 1, times);
        var paper = LoadRenderTexture((int)screen.Pixels.X, (int)screen.Pixels.Y);
        screen.Framebuffer = paper.Id;
        screen.IsEnlarged = true;
        BeginTextureMode(paper);
        paint();
        EndTextureMode();
        screen.IsEnlarged = false;
        screen.Framebuffer = framebuffer;
        screen.PixelsPerPoint = usual;
        var picture = LoadImageFromTexture(paper.Texture);
        ImageFlipVertical(ref picture);
        UnloadRenderTexture(paper);
        return picture;
    }
}
