using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Engine;

/// <summary>The window's picture once more, with more pixels than the window has.</summary>
internal static class Enlargement
{
    private const int k_mostPixels = 8192;

    /// <param name="paint">All that the window shows.</param>
    public static Image Take(Screen screen, int times, Action paint)
    {
        var usual = screen.Size;
        screen.Size *= Math.Clamp(k_mostPixels / (int)MathF.Max(usual.X, usual.Y), 1, times);
        var paper = LoadRenderTexture((int)screen.Size.X, (int)screen.Size.Y);
        screen.Enlargement = paper;
        BeginTextureMode(paper);
        paint();
        EndTextureMode();
        screen.Enlargement = null;
        screen.Size = usual;
        var picture = LoadImageFromTexture(paper.Texture);
        ImageFlipVertical(ref picture);
        UnloadRenderTexture(paper);
        return picture;
    }
}
