using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>What has to be known of a mesh of land to find out which of its cells are seen.</summary>
internal sealed class LandCells
{
    public const int Indices = 6;       // of a cell

    private readonly List<ushort> m_columns = [], m_rowEnds = [];

    public PointRows Corners { get; } = new();

    /// <summary>The columns in which a row has cells, from the left.</summary>
    public ReadOnlySpan<ushort> this[int row] =>
        CollectionsMarshal.AsSpan(m_columns)[(row == 0 ? 0 : m_rowEnds[row - 1])..m_rowEnds[row]];

    public void Lay(ReadOnlySpan<Vector3> corners, int width, ReadOnlySpan<ushort> indices)
    {
        Corners.Lay(corners, width);
        m_columns.Clear();
        m_rowEnds.Clear();
        for (int row = 0, i = 0; row < Corners.Count; row++)
        {
            for (; i < indices.Length && indices[i] / width == row; i += Indices) m_columns.Add((ushort)(indices[i] % width));
            m_rowEnds.Add((ushort)m_columns.Count);
        }
    }
}
