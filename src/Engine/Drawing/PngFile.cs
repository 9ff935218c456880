using static Raylib_cs.Raylib;

namespace Engine;

public static class PngFile
{
    /// <summary>Half as wide and half as high. False when there is no picture in the file, or nothing left to halve.</summary>
    public static bool Halve(string file)
    {
        var image = LoadImage(file);
        if (!IsImageValid(image) || image.Width < 2 || image.Height < 2) return false;
        ImageResize(ref image, image.Width / 2, image.Height / 2);
        bool isWritten = ExportImage(image, file);
        UnloadImage(image);
        return isWritten;
    }
}
