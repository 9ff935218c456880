// Letters as white pictures of exactly the size at which they are shown: the letter itself, or all that its outline covers.
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Engine;

/// <summary>All lengths in pixels. Outline 0 is the letter itself.</summary>
internal readonly record struct GlyphKey(Glyph Glyph, float Size, float Outline, float Drop)
{
    /// <summary>A letter whose outline is drawn already, so many pixels to the left: what it covers is left out.</summary>
    public (Glyph Glyph, int Distance)? Before { get; init; }
}

/// <summary>A square of this many pixels.</summary>
internal readonly record struct SignKey(Sign Sign, int Size)
{
    /// <summary>The side of its picture: soft edges reach a pixel further.</summary>
    public int Side => Size + 2;
}

internal static class GlyphPainter
{
    private const int k_atOnce = 4;     // pixels of a row

    // Letters of a word are painted one after another, and each needs to know what the one before covers.
    [ThreadStatic] private static (GlyphKey Key, float[] Cover) s_last;

    /// <summary>Where the picture lies, seen from the pen.</summary>
    public static (int X, int Y, int Width, int Height) FindFrame(GlyphKey key)
    {
        if (key.Glyph.Outline.Count == 0) return default;
        var (min, max) = key.Glyph.Bounds;
        float margin = key.Outline + 1;
        int x = (int)MathF.Floor(min.X * key.Size - margin), y = (int)MathF.Floor(min.Y * key.Size - margin);
        int right = (int)MathF.Ceiling(max.X * key.Size + margin), bottom = (int)MathF.Ceiling(max.Y * key.Size + margin + key.Drop);
        return (x, y, right - x + 1, bottom - y + 1);
    }

    public static AtlasPicture Paint(GlyphKey key)
    {
        var frame = FindFrame(key);
        if (frame.Width == 0) return new AtlasPicture(0, 0, []);
        if (key.Before is not { } before) return ToPicture(Cover(key), frame);
        var other = key with { Glyph = before.Glyph, Before = null };
        float[] covered = Cover(other), cover = [.. Cover(key with { Before = null })];
        LeaveOut(cover, frame, covered, FindFrame(other), before.Distance);
        return ToPicture(cover, frame);
    }

    public static AtlasPicture Paint(SignKey key)
    {
        var lines = new List<(Vector2 From, Vector2 To)>();
        var margin = Vector2.One;
        foreach (var line in key.Sign.Lines)
            for (int i = 1; i < line.Length; i++) lines.Add((line[i - 1] * key.Size + margin, line[i] * key.Size + margin));
        int side = key.Side;
        float[] cover = new float[side * side + 2];
        if (key.Sign.IsFilled)
        {
            foreach (var (from, to) in lines) AddEdge(cover, side, from, to);
            SumUp(cover);
        }
        foreach (var (from, to) in lines) AddStroke(cover, side, side, from, to, key.Sign.Thickness * key.Size / 2);
        return new AtlasPicture(side, side, ToPixels(cover, side * side));
    }

    private static AtlasPicture ToPicture(float[] cover, in (int X, int Y, int Width, int Height) frame) =>
        new(frame.Width, frame.Height, ToPixels(cover, frame.Width * frame.Height));

    /// <summary>How much of each pixel in its frame.</summary>
    private static float[] Cover(GlyphKey key)
    {
        if (s_last.Key == key) return s_last.Cover;
        var frame = FindFrame(key);
        var lines = Flatten(key, new Vector2(frame.X, frame.Y));
        float[] cover = new float[frame.Width * frame.Height + 2];
        foreach (var (from, to) in lines) AddEdge(cover, frame.Width, from, to);
        SumUp(cover);
        if (key.Outline > 0) Widen(cover, frame.Width, frame.Height, lines, key);
        s_last = (key, cover);
        return cover;
    }

    /// <summary>Both together then cover exactly what the darker of the two did.</summary>
    private static void LeaveOut(
        float[] cover, in (int X, int Y, int Width, int Height) frame, float[] covered, in (int X, int Y, int Width, int Height) other, int distance)
    {
        int right = frame.X + distance - other.X;
        int down = frame.Y - other.Y;
        for (int y = Math.Max(0, -down); y < Math.Min(frame.Height, other.Height - down); y++)
            for (int x = Math.Max(0, -right); x < Math.Min(frame.Width, other.Width - right); x++)
            {
                ref float pixel = ref cover[y * frame.Width + x];
                float there = covered[(y + down) * other.Width + x + right];
                pixel = pixel <= there ? 0 : (pixel - there) / (1 - there);
            }
    }

    private static List<(Vector2 From, Vector2 To)> Flatten(GlyphKey key, Vector2 corner)
    {
        var lines = new List<(Vector2, Vector2)>();
        foreach (var curve in key.Glyph.Outline)
        {
            Vector2 start = curve.Start * key.Size - corner, bend = curve.Bend * key.Size - corner, end = curve.End * key.Size - corner;
            float bulge = Vector2.Distance(bend, (start + end) / 2);
            int pieces = Math.Clamp((int)MathF.Ceiling(MathF.Sqrt(bulge * 2)), 1, 24);
            var from = start;
            for (int i = 1; i <= pieces; i++)
            {
                float t = (float)i / pieces;
                var to = Vector2.Lerp(Vector2.Lerp(start, bend, t), Vector2.Lerp(bend, end, t), t);
                lines.Add((from, to));
                from = to;
            }
        }
        return lines;
    }

    // Every edge notes how much of each pixel lies to its right. Summed up along a row, that is how much the letter covers.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void AddEdge(float[] cover, int width, Vector2 from, Vector2 to)
    {
        if (from.Y == to.Y) return;
        float direction = from.Y < to.Y ? 1 : -1;
        if (direction < 0) (from, to) = (to, from);
        float slope = (to.X - from.X) / (to.Y - from.Y), x = from.X;
        for (int row = (int)from.Y; row < to.Y; row++)
        {
            float height = MathF.Min(row + 1, to.Y) - MathF.Max(row, from.Y), next = x + slope * height;
            AddSpan(cover.AsSpan(row * width), MathF.Min(x, next), MathF.Max(x, next), height * direction);
            x = next;
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void AddSpan(Span<float> row, float low, float high, float height)
    {
        int first = (int)low, last = (int)MathF.Ceiling(high);
        if (last <= first + 1)
        {
            float middle = (low + high) / 2 - first;
            row[first] += height * (1 - middle);
            row[first + 1] += height * middle;
            return;
        }
        // What lies right of a slanting edge grows with the square in its first and last pixel, and evenly between.
        float before = 0, pace = 1 / (high - low);
        for (int x = first; x <= last; x++)
        {
            float covered = x == last ? 1 : AreaUpTo(x + 1, low, high, pace);
            row[x] += height * (covered - before);
            before = covered;
        }
    }

    private static float AreaUpTo(int edge, float low, float high, float pace)
    {
        float inPixel(float x) => x <= low ? 0 : x >= high ? x - (low + high) / 2 : (x - low) * (x - low) * pace / 2;
        return inPixel(edge) - inPixel(edge - 1);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void SumUp(float[] cover)
    {
        float sum = 0;
        for (int i = 0; i < cover.Length; i++)
        {
            sum += cover[i];
            cover[i] = MathF.Min(MathF.Abs(sum), 1);
        }
    }

    private static void Widen(float[] cover, int width, int height, List<(Vector2 From, Vector2 To)> lines, GlyphKey key)
    {
        foreach (var (from, to) in lines) AddStroke(cover, width, height, from, to, key.Outline);
        if (key.Drop <= 0) return;
        var drop = new Vector2(0, key.Drop);
        foreach (var (from, to) in lines) AddStroke(cover, width, height, from + drop, to + drop, key.Outline);
    }

    // Four pixels at once. The last ones of a row may get a second turn, which changes nothing. Every picture is followed by two spare ones,
    // so a row of two pixels is wide enough.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void AddStroke(float[] cover, int width, int height, Vector2 from, Vector2 to, float radius)
    {
        var min = Vector2.Min(from, to) - new Vector2(radius + 1);
        var max = Vector2.Max(from, to) + new Vector2(radius + 1);
        int left = Math.Max((int)min.X, 0), right = Math.Min((int)max.X, width - 1), last = Math.Max(width - k_atOnce, 0);
        int top = Math.Max((int)min.Y, 0), bottom = Math.Min((int)max.Y, height - 1);
        var way = to - from;
        float length = MathF.Max(way.LengthSquared(), 1e-6f), inner = MathF.Max(radius - 0.5f, 0), outer = radius + 0.5f;
        for (int y = top; y <= bottom; y++)
        {
            float down = y + 0.5f - from.Y;
            for (int next = left; next <= right; next += k_atOnce)
            {
                int x = Math.Min(next, last);
                ref float first = ref cover[y * width + x];
                var pixels = Vector128.LoadUnsafe(ref first);
                if (pixels == Vector128<float>.One) continue;       // most are: lines follow one another closely
                var aside = Vector128.Create(x + 0.5f, x + 1.5f, x + 2.5f, x + 3.5f) - Vector128.Create(from.X);
                var share = (aside * way.X + Vector128.Create(down * way.Y)) / length;
                share = Vector128.MinNative(Vector128.MaxNative(share, Vector128<float>.Zero), Vector128<float>.One);
                Vector128<float> across = aside - share * way.X, along = Vector128.Create(down) - share * way.Y;
                var distance = across * across + along * along;
                var edge = Vector128.MaxNative(pixels, Vector128.Create(outer) - Vector128.Sqrt(distance));
                var covered = Vector128.LessThanOrEqual(distance, Vector128.Create(inner * inner));
                Vector128.ConditionalSelect(covered, Vector128<float>.One, edge).StoreUnsafe(ref first);
            }
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static byte[] ToPixels(float[] cover, int count)
    {
        byte[] pixels = new byte[count * 4];
        for (int i = 0; i < count; i++) pixels.AsSpan(i * 4, 4).Fill((byte)(cover[i] * 255 + 0.5f));
        return pixels;
    }
}
