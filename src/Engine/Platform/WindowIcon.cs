/*
 * Gives the open window its icon by scaling copies of one picture to several square sizes and
 * handing them over together.
 */
using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Engine;

internal static class WindowIcon
{
    // Systems choose the nearest, and shrink it badly.
    private static readonly int[] s_sizes = [16, 32, 48, 128];

    public static unsafe void Show(string file)
    {
        var picture = LoadImage(file);
        // SetWindowIcons needs this format; converted before copying, it holds for each size.
        ImageFormat(ref picture, PixelFormat.UncompressedR8G8B8A8);
        var icons = stackalloc Image[s_sizes.Length];
        for (int i = 0; i < s_sizes.Length; i++)
        {
            // Resizing works in place, so each size starts from the full picture.
            icons[i] = ImageCopy(picture);
            ImageResize(ref icons[i], s_sizes[i], s_sizes[i]);
        }
        SetWindowIcons(icons, s_sizes.Length);
        for (int i = 0; i < s_sizes.Length; i++) UnloadImage(icons[i]);
        UnloadImage(picture);
    }
}
