using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>What has to be known of a mesh of land to find out which of its cells are seen.</summary>
internal sealed class LandCells
{
    public const int Indices = 6;       // of a cell

    private readonly List<ushort> m_columns = [];

    public PointRows Corners { get; } = new();

    /// <summary>From near to far, each around its cells, and with the end of their indices.</summary>
    public List<(Bounds Bounds, int End)> Rows { get; } = [];

    /// <summary>The columns in which a row has cells.</summary>
    public ReadOnlySpan<ushort> ColumnsOf(int row) =>
        CollectionsMarshal.AsSpan(m_columns)[((row == 0 ? 0 : Rows[row - 1].End) / Indices)..(Rows[row].End / Indices)];

    public void Lay(ReadOnlySpan<Vector3> corners, int width, ReadOnlySpan<ushort> indices)
    {
        Corners.Lay(corners, width);
        m_columns.Clear();
        Rows.Clear();
        for (int row = 0, i = 0; row < Corners.Count - 1; row++)
        {
            for (; i < indices.Length && indices[i] / width == row; i += Indices) m_columns.Add((ushort)(indices[i] % width));
            Rows.Add((Bounds.Of(corners.Slice(row * width, 2 * width)), i));
        }
    }
}
