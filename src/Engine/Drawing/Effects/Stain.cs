using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Something flat on the ground, such as old paint. It is lit like any surface, so shadows fall on it. Where its picture is see-through, the ground shows.
/// </summary>
public sealed class Stain : Component
{
    private StainCorner[] m_corners = [];
    private int m_columns;

    /// <summary>None: there is nothing to see.</summary>
    public Texture? Picture { get; set; }

    internal Vector3 Middle { get; private set; }
    internal float Radius { get; private set; }

    internal int TriangleCount => m_columns == 0 ? 0 : 2 * (m_columns - 1) * (m_corners.Length / m_columns - 1);

    /// <summary>Lays it on the ground, which may bend at each of its corners.</summary>
    /// <param name="corners">Row by row, from the near edge to the far one, and each row from left to right.</param>
    /// <param name="columns">How many of them a row has.</param>
    public void Spread(ReadOnlySpan<StainCorner> corners, int columns)
    {
        if (m_corners.Length != corners.Length) m_corners = new StainCorner[corners.Length];
        corners.CopyTo(m_corners);
        m_columns = columns;
        Middle = (corners[0].Place + corners[^1].Place) / 2;
        Radius = 0;
        foreach (var corner in corners) Radius = MathF.Max(Radius, Vector3.Distance(corner.Place, Middle));
    }

    /// <summary>Adds its triangles.</summary>
    internal void AddTo(List<StainCorner> triangles)
    {
        for (int row = m_columns; row < m_corners.Length; row += m_columns)
            for (int i = row + 1; i < row + m_columns; i++)
            {
                StainCorner nearLeft = m_corners[i - m_columns - 1], nearRight = m_corners[i - m_columns], left = m_corners[i - 1], right = m_corners[i];
                triangles.Add(nearLeft);
                triangles.Add(nearRight);
                triangles.Add(right);
                triangles.Add(nearLeft);
                triangles.Add(right);
                triangles.Add(left);
            }
    }
}

/// <param name="Place">In the world.</param>
/// <param name="Share">In the picture, from its upper left corner.</param>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct StainCorner(Vector3 Place, Vector2 Share);
