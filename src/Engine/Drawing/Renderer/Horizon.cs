// How high land covers a picture, in upright columns and behind each of its rows. It takes the processor less time to know this than to
// paint what is hidden.
using System.Numerics;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;
using static Engine.Gathering;

namespace Engine;

internal sealed class Horizon(World world)
{
    private const int k_columns = 128;

    // In halves of the picture's height: what rounding may do to an edge.
    private const float k_margin = 0.006f;

    private const float k_outside = k_columns;      // of the picture, on either side

    private static readonly Vector128<float> s_steps = Vector128.Create(0f, 1, 2, 3);

    private readonly List<float> m_depths = [];
    private readonly float[] m_line = new float[k_columns + 4];         // four columns are worked out at once, also from the last one on
    private RowOutline m_near = new(), m_far = new();
    private float[] m_heights = [.. Enumerable.Repeat(-1f, k_columns)];         // of all columns: the picture's foot, then behind the first depth ...
    private Vector3 m_eye, m_right, m_up, m_ahead;
    private Vector3 m_x, m_y, m_z;          // how far the world's axes lead to the right, upwards and ahead
    private float m_lean;                   // of upright edges towards the picture's middle, as a share of the way there
    private float m_end;                    // in columns, of all that is traced at one depth so far

    public void Clear() => m_depths.Clear();

    /// <summary>Works it out for one picture.</summary>
    public void Look(in View view, LayerMask layers)
    {
        Clear();
        m_eye = view.Eye;
        m_right = view.Right / view.Slope.X;
        m_up = view.Up / view.Slope.Y;
        m_ahead = view.Forward;
        m_x = new Vector3(m_right.X, m_up.X, m_ahead.X);
        m_y = new Vector3(m_right.Y, m_up.Y, m_ahead.Y);
        m_z = new Vector3(m_right.Z, m_up.Z, m_ahead.Z);
        if (!view.LooksAcross) return;
        m_lean = MathF.Abs(m_ahead.Y / m_up.Y);
        var rows = world.Own<RidgeRows>().Of(world);
        for (int i = 0; i < rows.Length;)
        {
            float depth = rows[i].Depth;
            m_line.AsSpan().Fill(float.MaxValue);
            m_end = -k_outside;
            for (; i < rows.Length && rows[i].Depth == depth; i++)
                if (MayHide(rows[i], layers)) Trace(rows[i]);
            if (m_end > -k_outside) Raise(depth);
        }
    }

    private float FootOf(in Bounds box)
    {
        var half = box.Size / 2;
        return FootOf(box.Center, new Vector3(half.X, 0, 0), new Vector3(0, half.Y, 0), new Vector3(0, 0, half.Z));
    }

    /// <summary>The height of the picture, from -1 to 1, below which nothing of a box can be seen. Above 1: all of it is hidden.</summary>
    /// <param name="x">From its middle to a side, as the next two are.</param>
    public float FootOf(Vector3 center, Vector3 x, Vector3 y, Vector3 z)
    {
        const float Hidden = 2;
        int row = LastBefore(center.Z - MathF.Abs(x.Z) - MathF.Abs(y.Z) - MathF.Abs(z.Z));
        if (row < 0) return -1;
        Vector3 middle = Turn(center - m_eye), half = Vector3.Abs(Turn(x)) + Vector3.Abs(Turn(y)) + Vector3.Abs(Turn(z));
        float near = middle.Z - half.Z, far = middle.Z + half.Z;
        if (near <= 0) return -1;
        float Share(float side) => side / (side > 0 ? near : far);       // the furthest out that it can lie
        float foot = Lowest(row, ColumnAt(-Share(half.X - middle.X)), ColumnAt(Share(middle.X + half.X)));
        return Share(middle.Y + half.Y) < foot ? Hidden : foot;
    }

    /// <summary>Which of a mesh's indices are left without the cells that can't be seen.</summary>
    /// <param name="end">Of all its indices.</param>
    public void FindSeen(LandCells land, int end, List<(int First, int Count)> runs)
    {
        runs.Clear();
        int first = 0;
        for (int row = 0, shown = -1; m_depths.Count > 0 && row < land.Rows.Count; first = land.Rows[row++].End)
        {
            if (FootOf(land.Rows[row].Bounds) > 1) continue;
            if (row == shown) (m_near, m_far) = (m_far, m_near);
            else Show(land.Corners[row], m_near);
            Show(land.Corners[shown = row + 1], m_far);
            int before = LastBefore(land.Rows[row].Bounds.Min.Z);
            var columns = land.ColumnsOf(row);
            for (int i = 0; i < columns.Length; i++)
                if (Rises(before, columns[i])) Add(first + i * LandCells.Indices, LandCells.Indices);
        }
        if (first < end) Add(first, end - first);

        void Add(int first, int count)
        {
            const int Gap = 2 * LandCells.Indices;       // painting a hidden cell or two costs no more than to begin anew
            if (runs.Count > 0 && runs[^1] is var last && last.First + last.Count + Gap >= first) runs[^1] = (last.First, first + count - last.First);
            else runs.Add((first, count));
        }
    }

    // A cell shows no more than its far edge does, but its near one reaches further to the side. At the picture's edge, land that falls steeply to the
    // right may lead back to the left.
    private bool Rises(int before, int column)
    {
        ReadOnlySpan<float> near = m_near.Across, far = m_far.Across, heights = m_far.Heights;
        float nearLeft = near[column], nearRight = near[column + 1], farLeft = far[column], farRight = far[column + 1];
        float from = float.MinNative(float.MinNative(nearLeft, nearRight), float.MinNative(farLeft, farRight));
        float to = float.MaxNative(float.MaxNative(nearLeft, nearRight), float.MaxNative(farLeft, farRight));
        return before < 0 || (to >= 0 && from < k_columns && float.MaxNative(heights[column], heights[column + 1])
            > Lowest(before, (int)float.MaxNative(from, 0), (int)float.MinNative(to, k_columns - 1)));
    }

    /// <summary>Finds the heights below which the sky can't be seen, in as many columns as there is room for.</summary>
    public void FindFeet(Span<float> feet)
    {
        int width = k_columns / feet.Length;
        for (int i = 0; i < feet.Length; i++) feet[i] = m_depths.Count == 0 ? -1 : Lowest(m_depths.Count - 1, i * width, (i + 1) * width - 1);
    }

    private int LastBefore(float depth)
    {
        var depths = CollectionsMarshal.AsSpan(m_depths);
        int row = depths.Length - 1;
        while (row >= 0 && depths[row] > depth) row--;
        return row;
    }

    private float Lowest(int row, int from, int to)
    {
        var heights = m_heights.AsSpan((row + 1) * k_columns + from, to - from + 1);
        if (heights.Length < 4) return float.MinNative(heights[0], float.MinNative(heights[heights.Length / 2], heights[^1]));
        var lowest = Vector128.Create<float>(heights[^4..]);
        for (; heights.Length > 4; heights = heights[4..]) lowest = Vector128.MinNative(lowest, Vector128.Create<float>(heights));
        lowest = Vector128.MinNative(lowest, Vector128.Shuffle(lowest, Vector128.Create(2, 3, 0, 1)));
        return float.MinNative(lowest[0], lowest[1]);
    }

    /// <summary>To the right, upwards and ahead.</summary>
    private Vector3 Turn(Vector3 way) => m_x * way.X + m_y * way.Y + m_z * way.Z;

    private static int ColumnAt(float across) => (int)Math.Clamp((across + 1) / 2 * k_columns, 0, k_columns - 1);

    private bool MayHide(in RidgeRow row, LayerMask layers) =>
        row.Bounds.Min.Z > m_eye.Z && Crosses(row.Bounds) && (layers == LayerMask.All || IsSeen(row.Land, layers));

    /// <summary>Whether something of a box may lie between the picture's left and right edge, or so near to them that a gap beside it leans in.</summary>
    private bool Crosses(in Bounds box)
    {
        Vector3 middle = box.Center - m_eye, half = box.Size / 2, aside = m_right * (1 - m_lean);
        bool Reaches(Vector3 inwards) => Vector3.Dot(middle, inwards) + Vector3.Dot(half, Vector3.Abs(inwards)) > 0;
        return Reaches(m_ahead + aside) && Reaches(m_ahead - aside);
    }

    private void Show(ReadOnlySpan<Four> points, RowOutline row) => row.Show(points, m_eye, m_right, m_up, m_ahead, k_columns);

    private void Trace(in RidgeRow row)
    {
        const float Seam = 0.001f;
        Show(row.Points, m_near);
        ReadOnlySpan<float> across = m_near.Across, heights = m_near.Heights;
        for (int i = 1; i < across.Length; i++)
        {
            float from = across[i - 1], to = across[i];
            if (to <= float.MaxNative(from, m_end)) continue;
            if (from > m_end + Seam) Open(from);
            if (to > 0 && from < k_columns) Trace(new Vector2(from, heights[i - 1]), new Vector2(to, heights[i]));
            m_end = to;
        }
    }

    // In each column its lowest place counts.
    private void Trace(Vector2 from, Vector2 to)
    {
        float slope = (to.Y - from.Y) / (to.X - from.X), start = float.MaxNative(from.X, m_end), end = float.MinNative(to.X, k_columns);
        for (int column = (int)float.MaxNative(start, 0); column < end; column += 4)
        {
            var columns = s_steps + Vector128.Create((float)column);
            var place = slope > 0
                ? Vector128.MaxNative(columns, Vector128.Create(start))
                : Vector128.MinNative(columns + Vector128<float>.One, Vector128.Create(to.X));
            var height = Vector128.Create(from.Y) + (place - Vector128.Create(from.X)) * slope;
            var line = m_line.AsSpan(column);
            var before = Vector128.Create<float>(line);
            Vector128.ConditionalSelect(Vector128.LessThan(columns, Vector128.Create(end)), Vector128.MinNative(before, height), before).CopyTo(line);
        }
    }

    /// <summary>Nothing is hidden in the columns that a gap touches, at its top or further down.</summary>
    private void Open(float to)
    {
        float from = m_end - m_lean * MathF.Abs(m_end - k_columns / 2);
        to += m_lean * MathF.Abs(to - k_columns / 2);
        for (int column = (int)MathF.Max(from, 0); column < MathF.Min(to, k_columns); column++) m_line[column] = float.MinValue;
    }

    /// <summary>What is traced now hides what lies behind it.</summary>
    private void Raise(float depth)
    {
        Open(k_columns + k_outside);
        int last = m_depths.Count * k_columns, next = last + k_columns;
        if (m_heights.Length < next + k_columns) Array.Resize(ref m_heights, m_heights.Length * 2);
        var before = MemoryMarshal.Cast<float, Vector128<float>>(m_heights.AsSpan(last, k_columns));
        var now = MemoryMarshal.Cast<float, Vector128<float>>(m_heights.AsSpan(next, k_columns));
        var line = MemoryMarshal.Cast<float, Vector128<float>>(m_line);
        bool rises = last == 0;
        for (int i = 0; i < now.Length; i++)
        {
            now[i] = Vector128.MaxNative(before[i], line[i] - Vector128.Create(k_margin));
            rises |= now[i] != before[i];
        }
        if (rises) m_depths.Add(depth);
    }
}
