using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Pixels with premultiplied colours.</summary>
internal readonly record struct AtlasPicture(int Width, int Height, byte[] Pixels)
{
    /// <summary>Columns and rows that were cut off before the first ones.</summary>
    public int Left { get; init; }
    public int Top { get; init; }

    /// <summary>Without what is clear all around it: to draw that would cost as much as any other pixel.</summary>
    public AtlasPicture Trim()
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(Pixels);
        int first = pixels.IndexOfAnyExcept(0u);
        if (first < 0) return new AtlasPicture(0, 0, []);
        int top = first / Width, bottom = pixels.LastIndexOfAnyExcept(0u) / Width + 1, left = Width, right = 0;
        for (int y = top; y < bottom; y++)
        {
            var row = pixels.Slice(y * Width, Width);
            int start = row.IndexOfAnyExcept(0u);
            if (start < 0) continue;
            left = Math.Min(left, start);
            right = Math.Max(right, row.LastIndexOfAnyExcept(0u) + 1);
        }
        int width = right - left, height = bottom - top;
        byte[] kept = new byte[width * height * 4];
        var rows = MemoryMarshal.Cast<byte, uint>(kept.AsSpan());
        for (int y = 0; y < height; y++) pixels.Slice((top + y) * Width + left, width).CopyTo(rows[(y * width)..]);
        return new AtlasPicture(width, height, kept) { Left = left, Top = top };
    }
}
