using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Engine;

/// <summary>The window's picture once more, with more pixels than the window has.</summary>
internal static class Enlargement
{
    /// <param name="paint">All that the window shows.</param>
    public static Image Take(Screen screen, int times, Action paint)
    {
        var usual = screen.Size;
        screen.Size *= times;
        var paper = LoadRenderTexture((int)screen.Size.X, (int)screen.Size.Y);
        screen.Enlargement = paper;
        BeginTextureMode(paper);
        paint();
        EndTextureMode();
        (screen.Enlargement, screen.Size) = (null, usual);
        var picture = LoadImageFromTexture(paper.Texture);
        ImageFlipVertical(ref picture);
        UnloadRenderTexture(paper);
        return picture;
    }
}
