using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Billboards and ribbons with soft edges, in the order in which they are drawn. Each is one surface: a machine that draws with the
/// processor pays for every edge.
/// </summary>
internal sealed class SoftMesh
{
    private const int k_sides = 8, k_usualCorners = 8_000;

    private static readonly Vector2[] s_circle = [.. Enumerable.Range(0, k_sides)
        .Select(side => new Vector2(MathF.Cos(side * MathF.Tau / k_sides), MathF.Sin(side * MathF.Tau / k_sides)))];

    private SoftVertex[] m_corners = new SoftVertex[k_usualCorners];

    public int Count { get; private set; }
    public bool IsEmpty => Count == 0;

    public ReadOnlySpan<SoftVertex> Corners => m_corners.AsSpan(0, Count);

    public void Clear() => Count = 0;

    /// <param name="right">From the middle to the edge.</param>
    /// <param name="hardness">0 fades all the way from the middle, 1 ends suddenly.</param>
    /// <param name="cover">How much it hides of what is behind it; 0 only adds its light.</param>
    public void AddSpot(Vector3 center, Vector3 right, Vector3 up, Color color, float hardness, float cover = 1)
    {
        const float Visible = 0.01f;
        if (color.A < Visible) return;
        SoftVertex At(int side) => new(center + right * s_circle[side].X + up * s_circle[side].Y, color, s_circle[side], 1, hardness, cover);
        for (int side = 2; side < k_sides; side++) Add(At(0), At(side - 1), At(side));
    }

    /// <param name="ahead">To where the outline's x axis points, as long as its radius.</param>
    /// <param name="shade">For each way from the middle, how much darker it gets there.</param>
    /// <param name="isCut">As a gem is: each side is flat, and has one shade.</param>
    public void AddShape(
        Vector2[] outline, Vector3 center, Vector3 ahead, Vector3 aside, Color heart, Color rim, Vector2 shade, bool isCut, float hardness)
    {
        const float Visible = 0.01f;
        if (rim.A < Visible) return;
        var last = outline[^1];
        foreach (var next in outline)
        {
            var side = isCut ? Vector2.Normalize(new Vector2(next.Y - last.Y, last.X - next.X)) : Vector2.Zero;
            Add(new SoftVertex(center, Shaded(heart, side), Vector2.Zero, 1, hardness), At(last, isCut ? side : last), At(next, isCut ? side : next));
            last = next;
        }

        SoftVertex At(Vector2 corner, Vector2 side) =>
            new(center + ahead * corner.X + aside * corner.Y, Shaded(rim, side), Vector2.UnitX, 1, hardness);

        Color Shaded(Color color, Vector2 side)
        {
            float light = 1 - Vector2.Dot(side, shade);
            return color * new Color(light, light, light);
        }
    }

    /// <summary>A piece of a band, from one cross-section to the next.</summary>
    public void AddBand(Vector3 from, Vector3 fromHalf, Color fromColor, Vector3 to, Vector3 toHalf, Color toColor, float hardness)
    {
        float width = fromHalf.Length(), nextWidth = toHalf.Length();
        SoftVertex low = new(from - fromHalf, fromColor, new Vector2(0, -width), width, hardness);
        SoftVertex high = new(from + fromHalf, fromColor, new Vector2(0, width), width, hardness);
        SoftVertex nextLow = new(to - toHalf, toColor, new Vector2(0, -nextWidth), nextWidth, hardness);
        SoftVertex nextHigh = new(to + toHalf, toColor, new Vector2(0, nextWidth), nextWidth, hardness);
        Add(low, nextLow, nextHigh);
        Add(low, nextHigh, high);
    }

    private void Add(in SoftVertex a, in SoftVertex b, in SoftVertex c)
    {
        if (Count + 3 > m_corners.Length) Array.Resize(ref m_corners, m_corners.Length * 2);
        m_corners[Count] = a;
        m_corners[Count + 1] = b;
        m_corners[Count + 2] = c;
        Count += 3;
    }
}

/// <param name="side">How far from the middle.</param>
/// <param name="reach">How far the surface goes there. So a band that grows wider does so evenly on both sides.</param>
[StructLayout(LayoutKind.Sequential)]
internal readonly struct SoftVertex(Vector3 position, Color color, Vector2 side, float reach, float hardness, float cover = 1)
{
    private const float k_softest = 0.001f;     // an edge is never quite hard

    private readonly Vector3 m_position = position;
    private readonly Vector4 m_color = new(color.R * color.A, color.G * color.A, color.B * color.A, color.A * cover);
    private readonly Vector4 m_rim = new(side, reach, 1 / MathF.Max(1 - hardness, k_softest));
}
