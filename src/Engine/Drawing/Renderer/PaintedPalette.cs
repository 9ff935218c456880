/*
 * Hands out the texture that models take their colours from: the plain one when no colours are
 * given, or else a copy with the named columns painted over. Find compares the colours with those
 * of the last painting and calls Paint only for another object. Paint works on an image in main
 * memory, column by column through Fill, and then loads it to the graphics card, in place of the
 * texture it had before.
 */
using System.Numerics;
using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Engine;

/// <summary>The picture that colours all models, painted anew when the atmosphere has colours of its own.</summary>
internal sealed class PaintedPalette : IDisposable
{
    // The same tones as in studio/models/palette.py: shadows turn towards blue and lights towards yellow.
    private const float k_darkest = 0.55f, k_lightest = 0.38f;
    private static readonly Vector3 s_shadow = new(0.16f, 0.13f, 0.36f), s_sunlight = new(1, 0.95f, 0.62f);

    private readonly Texture m_plain;
    private readonly Palette m_palette;
    private PaletteColours? m_colours;
    private Texture2D m_painted;

    public PaintedPalette(Resources resources)
    {
        m_plain = resources.Require<Texture>("models/palette");
        m_palette = resources.Require<Palette>("models/palette");
        m_plain.IsTable = true;
    }

    public uint Find(PaletteColours? colours)
    {
        if (colours == null) return m_plain.ForDrawing().Id;
        // Compared by reference: a change inside the same object goes unnoticed, and an equal but
        // separate one is painted again.
        if (!ReferenceEquals(colours, m_colours)) Paint(colours);
        return m_painted.Id;
    }

    public void Dispose()
    {
        if (m_painted.Id != 0) UnloadTexture(m_painted);
        m_painted = default;
    }

    private void Paint(PaletteColours colours)
    {
        // Frees the texture painted before, so its id must not be kept by callers across a change
        // of colours.
        Dispose();
        // A copy keeps the plain pixels intact, and columns that are not named stay as they were.
        // Ramps come second, so they win where a name is in both.
        var image = ImageCopy(m_plain.Pixels);
        foreach (var (name, color) in colours.Plain) Fill(ref image, name, light => ToneOf(color, light));
        foreach (var (name, stops) in colours.Ramps) Fill(ref image, name, light => ColorAt(stops, light));
        GraphicsCard.Calm?.Invoke();
        m_painted = LoadTextureFromImage(image);
        UnloadImage(image);
        SetTextureFilter(m_painted, TextureFilter.Bilinear);
        SetTextureWrap(m_painted, TextureWrap.Clamp);
        m_colours = colours;
    }

    private void Fill(ref Image image, string name, Func<float, Vector3> colorAt)
    {
        if (!m_palette.Columns.TryGetValue(name, out int column)) return;
        int width = image.Width / (int)Palette.Width;
        for (int y = 0; y < image.Height; y++)
        {
            // The top row has light 1 and the bottom row 0. The cast to bytes cuts off fractions:
            // 0.5 becomes 127.
            var color = colorAt(1 - y / (image.Height - 1f)) * 255;
            ImageDrawRectangle(ref image, column * width, y, width, 1,
                new Raylib_cs.Color((byte)color.X, (byte)color.Y, (byte)color.Z, (byte)0));       // what is painted anew has no gloss of its own
        }
    }

    /// <summary>
    /// The colour itself is at light 0.5. At 0.25 it goes 0.55 * 0.5 = 0.275 of the way to the
    /// shadow.
    /// </summary>
    private static Vector3 ToneOf(Color color, float light) => light < 0.5f
        ? Vector3.Lerp(ToVector(color), s_shadow, k_darkest * (1 - 2 * light))
        : Vector3.Lerp(ToVector(color), s_sunlight, k_lightest * (2 * light - 1));

    /// <summary>
    /// Needs at least one stop, in rising order. With stops at 0, 0.4 and 1, a height of 0.7 finds
    /// the last as the next one and mixes it half and half with the middle one. The least gap of
    /// 0.001 avoids division by zero where two stops share a height.
    /// </summary>
    private static Vector3 ColorAt(RampStop[] stops, float height)
    {
        int next = Math.Max(Array.FindIndex(stops, stop => stop.At >= height), 1);
        if (next >= stops.Length) return ToVector(stops[^1].Color);
        var low = stops[next - 1];
        var high = stops[next];
        return Vector3.Lerp(ToVector(low.Color), ToVector(high.Color), Math.Clamp((height - low.At) / MathF.Max(high.At - low.At, 0.001f), 0, 1));
    }

    private static Vector3 ToVector(Color color) => new(color.R, color.G, color.B);
}
