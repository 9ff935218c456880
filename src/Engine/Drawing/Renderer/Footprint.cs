using System.Numerics;

namespace Engine;

/// <summary>Which part of a picture a model covers, roughly: in 64 columns and rows over all that it reaches.</summary>
internal sealed class Footprint
{
    private const int k_cells = 64;
    private const float k_middle = 0.5f;        // of a cell: there it is covered or not

    private readonly ulong[] m_rows = new ulong[k_cells + 2];       // one below and above

    /// <summary>Begins anew, and turns places in a picture into cells.</summary>
    public void Begin(Span<Vector2> points)
    {
        Vector2 from = new(float.PositiveInfinity), to = new(float.NegativeInfinity);
        foreach (var point in points) (from, to) = (Vector2.MinNative(from, point), Vector2.MaxNative(to, point));
        var scale = new Vector2(k_cells) / Vector2.Max(to - from, new Vector2(1e-6f));
        foreach (ref var point in points) point = (point - from) * scale;
        m_rows.AsSpan().Clear();
    }

    public void Cover(Vector2 a, Vector2 b, Vector2 c)
    {
        if (a.Y > b.Y) (a, b) = (b, a);
        if (b.Y > c.Y) (b, c) = (c, b);
        if (a.Y > b.Y) (a, b) = (b, a);
        int first = FirstAfter(a.Y), last = FirstAfter(c.Y);
        if (first >= last) return;
        float longSlope = (c.X - a.X) / (c.Y - a.Y);
        for (int row = first; row < last; row++)
        {
            float height = row + k_middle, place = a.X + (height - a.Y) * longSlope;
            float other = height < b.Y ? a.X + (height - a.Y) * (b.X - a.X) / (b.Y - a.Y) : b.X + (height - b.Y) * (c.X - b.X) / (c.Y - b.Y);
            int left = FirstAfter(MathF.Min(place, other)), end = FirstAfter(MathF.Max(place, other));
            if (left < end) m_rows[row + 1] |= (ulong.MaxValue << left) & (ulong.MaxValue >> (k_cells - end));
        }
    }

    /// <summary>Leaves only cells of which all neighbours are covered, too.</summary>
    public void Shrink()
    {
        ulong below = 0;
        for (int row = 1; row <= k_cells; row++)
        {
            ulong own = Narrow(m_rows[row]);
            m_rows[row] = below & own & Narrow(m_rows[row + 1]);
            below = own;
        }

        static ulong Narrow(ulong row) => row & (row << 1) & (row >> 1);
    }

    public bool Has(Vector2 cell) => ((m_rows[Math.Min((int)cell.Y, k_cells - 1) + 1] >> Math.Min((int)cell.X, k_cells - 1)) & 1) != 0;

    /// <summary>The first cell whose middle doesn't lie before a place.</summary>
    private static int FirstAfter(float place) => Math.Min((int)(place + k_middle), k_cells);
}
