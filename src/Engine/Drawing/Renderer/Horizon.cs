// How high land covers a picture, in upright columns and behind each of its rows. It takes the processor less time to know this than to
// paint what nobody sees.
using System.Numerics;
using System.Runtime.InteropServices;
using static Engine.Gathering;

namespace Engine;

internal sealed class Horizon(World world)
{
    private const int k_columns = 128;

    // In halves of the picture's height: what rounding may do to an edge.
    private const float k_margin = 0.006f;

    // At one depth from left to right.
    private static readonly Comparison<Row> s_nearFirst = (a, b) =>
        a.Depth != b.Depth ? a.Depth.CompareTo(b.Depth) : a.Points[0].X.CompareTo(b.Points[0].X);

    private readonly List<Row> m_rows = [];
    private readonly List<float> m_depths = [];
    private readonly List<Vector2> m_corners = [];      // of a piece of land, in the picture
    private readonly float[] m_line = new float[k_columns];
    private float[] m_heights = [];         // all columns behind the first depth, then behind the second ...
    private Vector3 m_eye, m_right, m_up, m_ahead;
    private float m_lean;                   // of upright edges towards the picture's middle, as a share of the way there
    private float m_end;                    // in columns, of all that is traced at one depth so far

    public void Clear() => m_depths.Clear();

    /// <summary>Works it out for one picture.</summary>
    public void Look(in View view, LayerMask layers)
    {
        const float Outside = k_columns;
        Clear();
        (m_eye, m_right, m_up, m_ahead) = (view.Eye, view.Right / view.Slope.X, view.Up / view.Slope.Y, view.Forward);
        if (m_ahead.Z < MathF.Abs(m_ahead.X) + MathF.Abs(m_ahead.Y)) return;       // it doesn't look across the land
        m_lean = MathF.Abs(m_ahead.Y / m_up.Y);
        FindRows(layers);
        if (m_heights.Length < m_rows.Count * k_columns) m_heights = new float[m_rows.Count * k_columns];
        for (int i = 0; i < m_rows.Count;)
        {
            float depth = m_rows[i].Depth;
            m_line.AsSpan().Fill(float.MaxValue);
            m_end = -Outside;
            for (; i < m_rows.Count && m_rows[i].Depth == depth; i++) Trace(m_rows[i].Points);
            Open(k_columns + Outside);
            Raise(depth);
        }
    }

    /// <summary>The height of the picture, from -1 to 1, below which nothing of a box can be seen. Above 1: all of it is hidden.</summary>
    /// <param name="x">From its middle to a side, as the next two are.</param>
    public float FootOf(Vector3 center, Vector3 x, Vector3 y, Vector3 z)
    {
        const float Hidden = 2;
        int row = LastBefore(center.Z - MathF.Abs(x.Z) - MathF.Abs(y.Z) - MathF.Abs(z.Z));
        if (row < 0) return -1;
        float Reach(Vector3 way) => MathF.Abs(Vector3.Dot(x, way)) + MathF.Abs(Vector3.Dot(y, way)) + MathF.Abs(Vector3.Dot(z, way));
        var place = center - m_eye;
        float middle = Vector3.Dot(place, m_ahead), depth = Reach(m_ahead), near = middle - depth, far = middle + depth;
        if (near <= 0) return -1;
        float Share(float side) => side / (side > 0 ? near : far);       // the furthest out that it can lie
        float across = Vector3.Dot(place, m_right), half = Reach(m_right);
        float foot = Lowest(row, ColumnAt(-Share(half - across)), ColumnAt(Share(across + half)));
        return Share(Vector3.Dot(place, m_up) + Reach(m_up)) < foot ? Hidden : foot;
    }

    /// <summary>Which of the mesh's indices are left without the cells that can't be seen. They stay as they are when no land hides anything.</summary>
    public void FindSeen(Mesh land, List<(int First, int Count)> runs)
    {
        const int Corners = 6, Gap = 2 * Corners;       // painting a hidden cell or two costs no more than to begin anew
        if (m_depths.Count == 0) return;
        runs.Clear();
        var places = land.Positions;
        var indices = land.Indices;
        CollectionsMarshal.SetCount(m_corners, places.Length);
        var corners = CollectionsMarshal.AsSpan(m_corners);
        for (int i = 0; i < places.Length; i++) corners[i] = ToPicture(places[i]);
        int end = land.CellIndices, row = -1;
        float depth = float.NaN;
        for (int i = 0; i < end; i += Corners)
        {
            if (places[indices[i]].Z is var near && near != depth) (depth, row) = (near, LastBefore(near));
            if (Rises(row, corners[indices[i]], corners[indices[i + 1]], corners[indices[i + 5]], corners[indices[i + 4]])) Add(i, Corners);
        }
        if (end < indices.Length) Add(end, indices.Length - end);

        void Add(int first, int count)
        {
            if (runs.Count > 0 && runs[^1] is var last && last.First + last.Count + Gap >= first) runs[^1] = (last.First, first + count - last.First);
            else runs.Add((first, count));
        }
    }

    // A cell shows no more than its far edge does, but its near one reaches further to the side.
    private bool Rises(int row, Vector2 nearLeft, Vector2 nearRight, Vector2 farLeft, Vector2 farRight)
    {
        float from = MathF.Min(farLeft.X, nearLeft.X), to = MathF.Max(farRight.X, nearRight.X);
        return row < 0 || (to >= 0 && from < k_columns && MathF.Max(farLeft.Y, farRight.Y)
            > Lowest(row, (int)Math.Clamp(from, 0, k_columns - 1), (int)Math.Clamp(to, 0, k_columns - 1)));
    }

    /// <summary>Below which heights the sky can't be seen, in as many columns as there is room for.</summary>
    public void FindFeet(Span<float> feet)
    {
        int width = k_columns / feet.Length;
        for (int i = 0; i < feet.Length; i++) feet[i] = m_depths.Count == 0 ? -1 : Lowest(m_depths.Count - 1, i * width, (i + 1) * width - 1);
    }

    private int LastBefore(float depth)
    {
        int row = MemoryExtensions.BinarySearch<float, float>(CollectionsMarshal.AsSpan(m_depths), depth);
        return row >= 0 ? row : ~row - 1;
    }

    private float Lowest(int row, int from, int to)
    {
        float lowest = float.MaxValue;
        foreach (float height in m_heights.AsSpan(row * k_columns + from, to - from + 1)) lowest = MathF.Min(lowest, height);
        return lowest;
    }

    private static int ColumnAt(float across) => (int)Math.Clamp((across + 1) / 2 * k_columns, 0, k_columns - 1);

    private void FindRows(LayerMask layers)
    {
        m_rows.Clear();
        var all = world.FindAll<Ridges>();
        for (int i = 0; i < all.Count; i++)
        {
            var land = (Ridges)all[i];
            if (!IsSeen(land, layers) || !Crosses(land.Bounds)) continue;
            for (int first = 0; first < land.Points.Length; first += land.Width)
                if (land.Points[first].Z > m_eye.Z) m_rows.Add(new Row(land, first, MathF.Max(land.Points[first].Z, land.Behind)));
        }
        m_rows.Sort(s_nearFirst);
    }

    /// <summary>Whether something of a box may lie between the picture's left and right edge, or so near to them that a gap beside it leans in.</summary>
    private bool Crosses(in Bounds box)
    {
        Vector3 middle = box.Center - m_eye, half = box.Size / 2, aside = m_right * (1 - m_lean);
        bool Reaches(Vector3 inwards) => Vector3.Dot(middle, inwards) + Vector3.Dot(half, Vector3.Abs(inwards)) > 0;
        return Reaches(m_ahead + aside) && Reaches(m_ahead - aside);
    }

    private void Trace(ReadOnlySpan<Vector3> points)
    {
        const float Seam = 0.001f;
        var from = ToPicture(points[0]);
        foreach (var point in points[1..])
        {
            var to = ToPicture(point);
            if (to.X > MathF.Max(from.X, m_end))
            {
                if (from.X > m_end + Seam) Open(from.X);
                Trace(from, to);
                m_end = to.X;
            }
            from = to;
        }
    }

    // In each column its lowest place counts.
    private void Trace(Vector2 from, Vector2 to)
    {
        float slope = (to.Y - from.Y) / (to.X - from.X), start = MathF.Max(from.X, m_end);
        for (int column = (int)MathF.Max(start, 0); column < MathF.Min(to.X, k_columns); column++)
        {
            float left = MathF.Max(column, start), right = MathF.Min(column + 1, to.X);
            m_line[column] = MathF.Min(m_line[column], from.Y + slope * ((slope > 0 ? left : right) - from.X));
        }
    }

    /// <summary>Nothing is hidden in the columns that a gap touches, at its top or further down.</summary>
    private void Open(float to)
    {
        float from = m_end - m_lean * MathF.Abs(m_end - k_columns / 2);
        to += m_lean * MathF.Abs(to - k_columns / 2);
        for (int column = (int)MathF.Max(from, 0); column < MathF.Min(to, k_columns); column++) m_line[column] = float.MinValue;
    }

    /// <summary>To the right in columns, upwards from -1 to 1.</summary>
    private Vector2 ToPicture(Vector3 point)
    {
        const float Nearest = 0.1f;
        var place = point - m_eye;
        float ahead = MathF.Max(Vector3.Dot(place, m_ahead), Nearest);
        return new Vector2((Vector3.Dot(place, m_right) / ahead + 1) / 2 * k_columns, Vector3.Dot(place, m_up) / ahead);
    }

    private void Raise(float depth)
    {
        var now = m_heights.AsSpan(m_depths.Count * k_columns, k_columns);
        if (m_depths.Count == 0) now.Fill(-1);
        else m_heights.AsSpan((m_depths.Count - 1) * k_columns, k_columns).CopyTo(now);
        for (int column = 0; column < k_columns; column++) now[column] = MathF.Max(now[column], m_line[column] - k_margin);
        m_depths.Add(depth);
    }

    private readonly record struct Row(Ridges Land, int First, float Depth)
    {
        public ReadOnlySpan<Vector3> Points => Land.Points.Slice(First, Land.Width);
    }
}
