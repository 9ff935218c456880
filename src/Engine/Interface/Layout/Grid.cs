using System.Numerics;

namespace Engine;

/// <summary>Children in rows of equal cells, from the top left.</summary>
public sealed class Grid : Layout
{
    private readonly List<Box> m_children = [];
    private Vector2 m_cell = new(100, 100), m_gap;
    private float m_padding;
    private int m_columns;
    private bool m_fitsContent;

    public Vector2 Cell { get => m_cell; set => Set(ref m_cell, value); }
    public Vector2 Gap { get => m_gap; set => Set(ref m_gap, value); }

    /// <summary>Free on all four sides.</summary>
    public float Padding { get => m_padding; set => Set(ref m_padding, value); }

    /// <summary>0: as many as the box is wide enough for.</summary>
    public int Columns { get => m_columns; set => Set(ref m_columns, value); }

    /// <summary>The box gets as high as its rows.</summary>
    public bool FitsContent { get => m_fitsContent; set => Set(ref m_fitsContent, value); }

    protected override void Arrange()
    {
        FindChildren(m_children);
        var step = m_cell + m_gap;
        int columns = m_columns > 0 ? m_columns : Math.Max((int)((Box.Size.X - 2 * m_padding + m_gap.X) / MathF.Max(step.X, 1)), 1);
        int rows = (m_children.Count + columns - 1) / columns;
        if (m_fitsContent) Box.Resize(Box.Size with { Y = 2 * m_padding + MathF.Max(rows * step.Y - m_gap.Y, 0) });
        for (int i = 0; i < m_children.Count; i++)
            Place(m_children[i], m_padding + i % columns * step.X, m_padding + i / columns * step.Y, m_cell);
    }
}
