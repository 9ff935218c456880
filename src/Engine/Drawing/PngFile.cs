using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Engine;

public static class PngFile
{
    /// <summary>Replaces an older file.</summary>
    public static bool Write(Texture picture, string file) => ExportImage(picture.Pixels, file);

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

    /// <summary>As if the camera had looked at something nearer.</summary>
    public static void Blur(string file, int pixels)
    {
        var image = LoadImage(file);
        ImageBlurGaussian(ref image, pixels);
        ExportImage(image, file);
        UnloadImage(image);
    }

    /// <summary>
    /// The same thing taken on black and on white: what differs is see-through. Writes a square picture of what is left, as large in it
    /// as it can be.
    /// </summary>
    /// <param name="stands">The picture isn't square then: it ends where the thing does, and below its feet the ground is dark.</param>
    public static unsafe void CutOut(string onBlack, string onWhite, string file, int size, bool stands = false)
    {
        Image image = LoadImage(onBlack), white = LoadImage(onWhite);
        ImageFormat(ref image, PixelFormat.UncompressedR8G8B8A8);
        ImageFormat(ref white, PixelFormat.UncompressedR8G8B8A8);
        var pixels = new Span<Rgba>(image.Data, image.Width * image.Height);
        var others = new Span<Rgba>(white.Data, white.Width * white.Height);
        for (int i = 0; i < pixels.Length; i++) pixels[i] = CutOut(pixels[i], others[i]);
        Frame(ref image, stands);
        float scale = (float)size / Math.Max(image.Width, image.Height);
        ImageResize(ref image, (int)(image.Width * scale), (int)(image.Height * scale));
        if (stands) AddShade(ref image);
        Coarsen(image);
        ExportImage(image, file);
        UnloadImage(image);
        UnloadImage(white);
    }

    /// <summary>Leaves of a picture only what differs between two others. All three show the same.</summary>
    public static unsafe void KeepDifference(string file, string one, string other, int size)
    {
        Image image = LoadImage(file), first = LoadImage(one), second = LoadImage(other);
        var pixels = new Span<Rgba>(image.Data, image.Width * image.Height);
        Span<Rgba> left = new(first.Data, pixels.Length), right = new(second.Data, pixels.Length);
        for (int i = 0; i < pixels.Length; i++)
        {
            int difference = Math.Abs(left[i].R - right[i].R) + Math.Abs(left[i].B - right[i].B);
            pixels[i] = pixels[i] with { A = (byte)Math.Min(pixels[i].A, Math.Max(0, 4 * (difference - 12))) };
            if (pixels[i].A == 0) pixels[i] = default;
        }
        ImageResize(ref image, size, size);
        ExportImage(image, file);
        foreach (var read in (ReadOnlySpan<Image>)[image, first, second]) UnloadImage(read);
    }

    private static Rgba CutOut(Rgba onBlack, Rgba onWhite)
    {
        int cover = 255 - Math.Clamp(onWhite.G - onBlack.G, 0, 255);
        byte Full(byte part) => (byte)Math.Min(part * 255 / Math.Max(cover, 1), 255);
        return new Rgba(Full(onBlack.R), Full(onBlack.G), Full(onBlack.B), (byte)cover);
    }

    /// <summary>The file takes half the room, and nobody sees the difference. A palette would leave all edges jagged.</summary>
    private static unsafe void Coarsen(Image image)
    {
        static byte Round(byte part) => (byte)((part + 2) / 5 * 5);
        foreach (ref var pixel in new Span<Rgba>(image.Data, image.Width * image.Height))
            pixel = pixel.A == 0 ? default : new Rgba(Round(pixel.R), Round(pixel.G), Round(pixel.B), Round(pixel.A));
    }

    /// <summary>What is low throws it: flat, and soft at its edge.</summary>
    private static void AddShade(ref Image image)
    {
        const float Low = 0.11f, Flat = 0.055f, Below = 0.025f;
        const int Softness = 7, Edge = 2 * Softness;
        int width = image.Width, height = image.Height;
        var ground = GenImageColor(width + 2 * Edge, (int)(height * (1 + Below)), Raylib_cs.Color.Blank);
        ImageDraw(ref ground, image, new Rectangle(0, height * (1 - Low), width, height * Low),
            new Rectangle(Edge, height * (1 + Below - Flat) - Edge, width, height * Flat), new Raylib_cs.Color(62, 28, 44, 215));
        ImageBlurGaussian(ref ground, Softness);
        ImageDraw(ref ground, image, new Rectangle(0, 0, width, height), new Rectangle(Edge, 0, width, height), Raylib_cs.Color.White);
        UnloadImage(image);
        image = ground;
    }

    private static void Frame(ref Image image, bool stands)
    {
        const float Least = 0.02f, Margin = 0.03f;
        var content = GetImageAlphaBorder(image, Least);
        int side = (int)(MathF.Max(content.Width, content.Height) * (1 + 2 * Margin));
        ImageCrop(ref image, content);
        if (!stands) ImageResizeCanvas(ref image, side, side, (side - image.Width) / 2, (side - image.Height) / 2, Raylib_cs.Color.Blank);
    }
}
