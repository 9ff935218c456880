using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Spots and bands of one picture, in the order in which they are drawn.</summary>
internal sealed class SoftMesh
{
    private SoftVertex[] m_corners = new SoftVertex[600];

    public int Count { get; private set; }

    public ReadOnlySpan<SoftVertex> Corners => m_corners.AsSpan(0, Count);

    public void Clear() => Count = 0;

    /// <param name="right">From the middle to the edge.</param>
    public void AddSpot(Vector3 center, Vector3 right, Vector3 up, Color color, float hardness) => AddPiece(
        new SoftVertex(center - right - up, -1, -1, hardness, color), new SoftVertex(center - right + up, -1, 1, hardness, color),
        new SoftVertex(center + right - up, 1, -1, hardness, color), new SoftVertex(center + right + up, 1, 1, hardness, color));

    /// <summary>A piece of a band, from one cross-section to the next.</summary>
    public void AddPiece(in SoftVertex low, in SoftVertex high, in SoftVertex nextLow, in SoftVertex nextHigh)
    {
        if (Count + 6 > m_corners.Length) Array.Resize(ref m_corners, m_corners.Length * 2);
        var corners = m_corners.AsSpan(Count);
        (corners[0], corners[1], corners[2]) = (low, nextLow, nextHigh);
        (corners[3], corners[4], corners[5]) = (low, nextHigh, high);
        Count += 6;
    }
}

/// <param name="across">-1 to 1 from edge to edge, where the colour has faded.</param>
[StructLayout(LayoutKind.Sequential)]
internal readonly struct SoftVertex(Vector3 position, float along, float across, float hardness, Color color)
{
    private readonly Vector3 m_position = position, m_place = new(along, across, hardness);
    private readonly Vector4 m_color = new(color.R, color.G, color.B, color.A);
}
