/*
 * Flattens several panels into a single picture for the atlas. ReliefKey.For turns layers on the
 * canvas into whole pixels, and the resulting key can be compared by content. ReliefPainter.Paint
 * then lays the panels over each other in that order, with the shared margin added to each
 * position.
 */
using System.Numerics;

namespace Engine;

/// <summary>One panel of a relief, in pixels from its upper left corner.</summary>
internal readonly record struct ReliefPart(int X, int Y, PanelKey Panel);

/// <summary>In pixels. The margin is room for shadows, the same on all sides.</summary>
internal readonly record struct ReliefKey(int Width, int Height, int Margin, ReliefParts Parts)
{
    public static ReliefKey For(ReliefLayer[] layers, Rect area, float scale)
    {
        var parts = new ReliefPart[layers.Length];
        int margin = 0;
        for (int i = 0; i < parts.Length; i++)
        {
            var (place, style) = layers[i];
            // Made directly rather than by PanelKey.For, which may set the width to 0, while
            // PaintOver needs the real one.
            var panel = new PanelKey(style, (int)MathF.Round(place.Width * scale), (int)MathF.Round(place.Height * scale), scale);
            // Y is turned over: with a scale of 2, a top at 90 in an area that reaches 100 gives
            // 20 pixels down.
            parts[i] = new ReliefPart((int)MathF.Round((place.Min.X - area.Min.X) * scale), (int)MathF.Round((area.Max.Y - place.Max.Y) * scale), panel);
            margin = Math.Max(margin, Math.Max(panel.Side, Math.Max(panel.Above, panel.Below)));
        }
        return new ReliefKey((int)MathF.Round(area.Width * scale), (int)MathF.Round(area.Height * scale), margin, new ReliefParts(parts));
    }
}

/// <summary>Equal when all parts are.</summary>
internal sealed class ReliefParts(ReliefPart[] parts) : IEquatable<ReliefParts>
{
    /// <summary>
    /// The array is kept, not copied, so changing it later would change the key's hash.
    /// </summary>
    public ReadOnlySpan<ReliefPart> All => parts;

    public bool Equals(ReliefParts? other) => other != null && All.SequenceEqual(other.All);
    public override bool Equals(object? other) => Equals(other as ReliefParts);

    /// <summary>
    /// Goes through the parts in order, as Equals does, so equal lists get equal hashes.
    /// </summary>
    public override int GetHashCode()
    {
        var hash = new HashCode();
        foreach (var part in parts) hash.Add(part);
        return hash.ToHashCode();
    }
}

internal static class ReliefPainter
{
    public static AtlasPicture Paint(ReliefKey key)
    {
        int width = key.Width + 2 * key.Margin, height = key.Height + 2 * key.Margin;
        // Starts fully transparent and stays in floats until all panels are blended, so rounding
        // to bytes happens once.
        var colors = new Vector4[width * height];
        foreach (var part in key.Parts.All) PanelPainter.PaintOver(colors, width, (part.X + key.Margin, part.Y + key.Margin), part.Panel);
        byte[] pixels = new byte[colors.Length * 4];
        for (int i = 0; i < colors.Length; i++) PanelPainter.Write(pixels.AsSpan(i * 4), colors[i]);
        return new AtlasPicture(width, height, pixels);
    }
}
