using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Engine;

/// <summary>Points in rows from left to right, as many in each. They lie so that four of them are worked out at once.</summary>
internal sealed class PointRows
{
    private readonly List<Bounds> m_bounds = [];
    private Four[] m_fours = [];
    private int m_length;       // of a row, in fours

    public int Count => m_bounds.Count;

    public ReadOnlySpan<Four> this[int row] => m_fours.AsSpan(row * m_length, m_length);

    public Bounds BoundsOf(int row) => m_bounds[row];

    /// <param name="points">Row after row.</param>
    public void Lay(ReadOnlySpan<Vector3> points, int width)
    {
        m_bounds.Clear();
        m_length = (width + 3) / 4;
        int count = points.Length / width * m_length;
        if (m_fours.Length < count) m_fours = new Four[count];
        for (int i = 0; !points.IsEmpty; points = points[width..])
        {
            var row = points[..width];
            m_bounds.Add(Bounds.Of(row));
            for (int first = 0; first < width; first += 4) m_fours[i++] = new Four(row[first..Math.Min(first + 4, width)]);
        }
    }
}

/// <param name="points">The last one takes the place of those that are missing.</param>
internal readonly struct Four(ReadOnlySpan<Vector3> points)
{
    private readonly Vector128<float> m_x = Gather(points, 0), m_y = Gather(points, 1), m_z = Gather(points, 2);

    /// <summary>How far they lie from a place in a direction.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public Vector128<float> Along(Vector3 way, Vector3 place) =>
        (m_x - Vector128.Create(place.X)) * way.X + (m_y - Vector128.Create(place.Y)) * way.Y + (m_z - Vector128.Create(place.Z)) * way.Z;

    private static Vector128<float> Gather(ReadOnlySpan<Vector3> points, int axis)
    {
        int last = points.Length - 1;
        return Vector128.Create(points[0][axis], points[Math.Min(1, last)][axis], points[Math.Min(2, last)][axis], points[last][axis]);
    }
}
