// Panels from the distance to a rounded box: soft shadow, border, vertical gradient, gloss and lip. Only the left end is
// painted, and a few columns of the middle: the middle is stretched and the right end is the left one mirrored.
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>In pixels.</summary>
/// <param name="Width">0: wide enough for its ends not to know of each other.</param>
internal readonly record struct PanelKey(PanelStyle Style, int Width, int Height, float Scale)
{
    /// <summary>The line around a rim: without it, a white one couldn't be seen on white.</summary>
    public const float RimLine = 3;

    /// <summary>Room around the panel for shadow and rim.</summary>
    public int Side => Margin(0);
    public int Above => Margin(-Style.Drop);
    public int Below => Margin(Style.Drop);

    /// <summary>The columns at each end that differ from the middle.</summary>
    public int End => Width > 0 ? Width / 2 : FindEnd(Style, Height, Scale);

    public static PanelKey For(PanelStyle style, int width, int height, float scale) =>
        new(style, width > 2 * FindEnd(style, height, scale) + 2 ? 0 : width, height, scale);

    private int Margin(float drop) =>
        Math.Max((int)MathF.Round((Reach + drop) * Scale), (int)MathF.Ceiling((Style.Rim > 0 ? Style.Rim + RimLine : 0) * Scale) + 1);

    /// <summary>How far a shadow can be seen. Each pixel beyond would cost as much as any other.</summary>
    private float Reach
    {
        get
        {
            // Out there it grows as 3 * t * t does, which is what a smooth step begins with.
            const float Faint = 1 / 80f;
            return Style.Shadow > Faint ? Style.Blur * (1 - 2 * MathF.Sqrt(Faint / Style.Shadow / 3)) : 0;
        }
    }

    private static int FindEnd(PanelStyle style, int height, float scale)
    {
        float radius = MathF.Min(style.Radius, height / scale / 2), soft = style.Shadow > 0 ? style.Blur * 1.3f : 0;
        return (int)MathF.Ceiling((MathF.Max(radius + soft, style.Border + 8) + 3) * scale);
    }
}

internal static class PanelPainter
{
    /// <summary>Columns of the middle that are painted: a blend at the seam finds the same colour on both sides.</summary>
    public const int Middle = 3;

    // These loops do all their work the first time they run, before the runtime would find out that they are worth the trouble.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static AtlasPicture Paint(PanelKey key)
    {
        int width = key.Side + key.End + Middle, height = key.Above + key.Height + key.Below;
        var shape = new Shape(key);
        var row = new Vector4[width];
        byte[] pixels = new byte[width * height * 4];
        for (int y = 0; y < height; y++)
        {
            shape.PaintRow(y - key.Above, -key.Side, row);
            for (int x = 0; x < width; x++) Write(pixels.AsSpan((y * width + x) * 4), row[x]);
        }
        return new AtlasPicture(width, height, pixels);
    }

    /// <summary>Over what a larger picture shows already. The key has a width; the corner is the panel's, in that picture.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static void PaintOver(Vector4[] picture, int width, (int X, int Y) corner, PanelKey key)
    {
        var shape = new Shape(key);
        int height = picture.Length / width;
        int left = Math.Max(corner.X - key.Side, 0), right = Math.Min(corner.X + key.Width + key.Side, width);
        var row = new Vector4[Math.Max(right - left, 0)];
        for (int y = Math.Max(corner.Y - key.Above, 0); y < Math.Min(corner.Y + key.Height + key.Below, height); y++)
        {
            shape.PaintRow(y - corner.Y, left - corner.X, row);
            for (int x = 0; x < row.Length; x++)
            {
                ref var pixel = ref picture[y * width + left + x];
                pixel = Shape.Over(pixel, row[x]);
            }
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static void Write(Span<byte> pixel, Vector4 color)
    {
        var bytes = Vector4.Clamp(color, Vector4.Zero, Vector4.One) * 255 + new Vector4(0.5f);
        pixel[0] = (byte)bytes.X;
        pixel[1] = (byte)bytes.Y;
        pixel[2] = (byte)bytes.Z;
        pixel[3] = (byte)bytes.W;
    }

    private static Vector4 Paint(uint code, float alpha)
    {
        var color = Color.Rgb(code, alpha);
        return new Vector4(color.R, color.G, color.B, color.A);
    }

    /// <summary>The panel of one key, ready to be asked for pixels. Its sizes are halves, seen from its middle.</summary>
    private readonly struct Shape
    {
        private const float k_highestSheen = 30;

        private readonly PanelStyle m_style;
        private readonly Vector4 m_top, m_bottom, m_edge, m_shade, m_line;
        private readonly Vector2 m_half, m_face, m_sheen, m_faceShift, m_sheenShift, m_drop;
        private readonly float m_radius, m_faceRadius, m_sheenRadius, m_blur, m_scale;
        private readonly int m_flatFrom;

        public Shape(PanelKey key)
        {
            var style = m_style = key.Style;
            float scale = m_scale = key.Scale;
            float border = style.Border * scale, lip = style.Lip * scale, inset = border + 5 * scale;
            m_half = new Vector2(key.Width > 0 ? key.Width : 2 * (key.End + Middle), key.Height) / 2;
            m_radius = MathF.Min(style.Radius * scale, MathF.Min(m_half.X, m_half.Y));
            m_face = m_half - new Vector2(border, border + lip / 2);
            m_faceShift = new Vector2(0, lip / 2);
            m_faceRadius = MathF.Max(m_radius - border, 0);
            // On a button it covers the upper half of the face, on a window only the height of a title.
            m_sheen = new Vector2(m_half.X - inset, MathF.Min(m_half.Y * 0.38f, k_highestSheen * scale));
            m_sheenShift = new Vector2(0, m_half.Y * 0.92f - m_sheen.Y);
            if (m_sheen.Y < m_half.Y * 0.38f) m_sheenShift.Y = m_half.Y - inset - m_sheen.Y;
            m_sheenRadius = MathF.Max(m_radius - inset, 2 * scale);
            m_flatFrom = (int)MathF.Ceiling(MathF.Max(m_radius, inset + m_sheenRadius) + border + 5 * scale) + 1;
            m_drop = new Vector2(0, style.Drop * scale);
            m_blur = MathF.Max(style.Blur * scale, 0.5f);
            m_top = Paint(style.Top, style.Alpha);
            m_bottom = Paint(style.Bottom, style.Alpha);
            m_edge = Paint(style.Edge, style.Alpha);
            m_shade = Paint(style.Shade, 1);
            m_line = m_edge.X + m_edge.Y + m_edge.Z < 1.8f ? m_edge : m_shade;
        }

        /// <param name="first">Column, seen from the panel's left side as the row is from its top.</param>
        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        public void PaintRow(int y, int first, Span<Vector4> row)
        {
            // Inside, nothing changes any more from some distance to the sides on: gloss and border end there. Shadows reach further.
            bool isInside = y > 0 && y < m_half.Y * 2 - 1;
            int from = isInside ? m_flatFrom - first : row.Length, to = (int)(m_half.X * 2) - m_flatFrom - first;
            for (int x = 0; x < row.Length; x++)
            {
                row[x] = At(new Vector2(x + first + 0.5f, y + 0.5f));
                if (x < from || x >= to) continue;
                int last = Math.Min(to, row.Length);
                row[x..last].Fill(row[x]);
                x = last - 1;
            }
        }

        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        private Vector4 At(Vector2 place)
        {
            var p = place - m_half;
            float outside = Distance(p, m_half, m_radius), cover = Smooth(0.6f, -0.6f, outside), shadow = 0;
            if (m_style.Shadow > 0 && cover < 1)
                shadow = m_style.Shadow * Smooth(m_blur, -m_blur, Distance(p - m_drop, m_half, m_radius + m_blur * 0.3f));
            var under = Premultiply(m_shade, shadow);
            float rim = m_style.Rim * m_scale;
            if (rim > 0)
            {
                under = Over(under, Premultiply(m_line, Smooth(rim + PanelKey.RimLine * m_scale + 0.6f, rim + PanelKey.RimLine * m_scale - 0.6f, outside)));
                under = Over(under, Premultiply(Vector4.One, Smooth(rim + 0.6f, rim - 0.6f, outside)));
            }
            if (cover == 0) return under;
            var color = Face(p);
            return Over(under, Premultiply(color, cover * color.W));
        }

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public static Vector4 Over(Vector4 under, Vector4 top) => under * (1 - top.W) + top;

        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        private Vector4 Face(Vector2 p)
        {
            float down = Math.Clamp(p.Y / m_half.Y / 2 + 0.5f, 0, 1);
            float face = Distance(p + m_faceShift, m_face, m_faceRadius);
            var color = Vector4.Lerp(m_top, m_bottom, down);
            if (m_style.Gloss > 0)
            {
                float sheen = 0.16f * Smooth(0.5f, -0.5f, Distance(p + m_sheenShift, m_sheen, m_sheenRadius));
                float rim = 0.22f * Smooth(2.5f, 0, MathF.Abs(face / m_scale + 2)) * Smooth(0.45f, 0, down);
                color += new Vector4(new Vector3(m_style.Gloss * (sheen + rim)), 0);
            }
            return Vector4.Lerp(m_edge, color, Smooth(0.6f, -0.6f, face));
        }

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        private static Vector4 Premultiply(Vector4 color, float alpha) =>
            new(Vector3.Min(new Vector3(color.X, color.Y, color.Z), Vector3.One) * alpha, alpha);

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        private static float Distance(Vector2 p, Vector2 half, float radius)
        {
            var q = Vector2.Abs(p) - half + new Vector2(radius);
            return Vector2.Max(q, Vector2.Zero).Length() + MathF.Min(MathF.Max(q.X, q.Y), 0) - radius;
        }

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        private static float Smooth(float from, float to, float x)
        {
            float t = Math.Clamp((x - from) / (to - from), 0, 1);
            return t * t * (3 - 2 * t);
        }
    }
}
