using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Billboards and ribbons with soft edges, in the order in which they are drawn. Their softness is in the vertex colours, so a pixel costs
/// next to nothing.
/// </summary>
internal sealed class SoftMesh
{
    private const int k_sides = 8, k_usualCorners = 4_000;

    private static readonly Vector2[] s_circle = [.. Enumerable.Range(0, k_sides + 1)
        .Select(side => new Vector2(MathF.Cos(side * MathF.Tau / k_sides), MathF.Sin(side * MathF.Tau / k_sides)))];

    private SoftVertex[] m_corners = new SoftVertex[k_usualCorners];

    public int Count { get; private set; }
    public bool IsEmpty => Count == 0;

    public ReadOnlySpan<SoftVertex> Corners => m_corners.AsSpan(0, Count);

    public void Clear() => Count = 0;

    /// <param name="right">From the middle to the edge.</param>
    /// <param name="hardness">0 fades all the way from the middle, 1 ends suddenly.</param>
    public void AddSpot(Vector3 center, Vector3 right, Vector3 up, Color color, float hardness)
    {
        var middle = new SoftVertex(center, color);
        for (int side = 0; side < k_sides; side++)
        {
            Vector3 from = right * s_circle[side].X + up * s_circle[side].Y, to = right * s_circle[side + 1].X + up * s_circle[side + 1].Y;
            SoftVertex innerFrom = new(center + from * hardness, color), innerTo = new(center + to * hardness, color);
            Add(middle, innerFrom, innerTo);
            AddPiece(innerFrom, innerTo, new SoftVertex(center + from, color with { A = 0 }), new SoftVertex(center + to, color with { A = 0 }));
        }
    }

    /// <summary>A piece of a band, from one cross-section to the next.</summary>
    public void AddBand(Vector3 from, Vector3 fromHalf, Color fromColor, Vector3 to, Vector3 toHalf, Color toColor, float hardness)
    {
        Color fromEdge = fromColor with { A = 0 }, toEdge = toColor with { A = 0 };
        SoftVertex low = new(from - fromHalf * hardness, fromColor), nextLow = new(to - toHalf * hardness, toColor);
        SoftVertex high = new(from + fromHalf * hardness, fromColor), nextHigh = new(to + toHalf * hardness, toColor);
        AddPiece(new SoftVertex(from - fromHalf, fromEdge), low, new SoftVertex(to - toHalf, toEdge), nextLow);
        AddPiece(low, high, nextLow, nextHigh);
        AddPiece(high, new SoftVertex(from + fromHalf, fromEdge), nextHigh, new SoftVertex(to + toHalf, toEdge));
    }

    private void AddPiece(in SoftVertex low, in SoftVertex high, in SoftVertex nextLow, in SoftVertex nextHigh)
    {
        Add(low, nextLow, nextHigh);
        Add(low, nextHigh, high);
    }

    private void Add(in SoftVertex a, in SoftVertex b, in SoftVertex c)
    {
        if (Count + 3 > m_corners.Length) Array.Resize(ref m_corners, m_corners.Length * 2);
        (m_corners[Count], m_corners[Count + 1], m_corners[Count + 2]) = (a, b, c);
        Count += 3;
    }
}

[StructLayout(LayoutKind.Sequential)]
internal readonly struct SoftVertex(Vector3 position, Color color)
{
    private readonly Vector3 m_position = position;
    private readonly Vector4 m_color = new(color.R, color.G, color.B, color.A);
}
