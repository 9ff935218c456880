using System.Numerics;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Engine;

/// <summary>How a row of points runs across one picture.</summary>
internal sealed class RowOutline
{
    private const float k_nearest = 0.1f;

    private Vector128<float>[] m_across = [], m_up = [];
    private int m_length;

    /// <summary>To the right, in columns. The last one may be there several times.</summary>
    public ReadOnlySpan<float> Across => MemoryMarshal.Cast<Vector128<float>, float>(m_across.AsSpan(0, m_length));

    /// <summary>From -1 to 1.</summary>
    public ReadOnlySpan<float> Heights => MemoryMarshal.Cast<Vector128<float>, float>(m_up.AsSpan(0, m_length));

    /// <param name="right">The length of the way to the picture's edge one unit ahead is 1, as it is upwards.</param>
    public void Show(ReadOnlySpan<Four> points, Vector3 eye, Vector3 right, Vector3 up, Vector3 ahead, int columns)
    {
        m_length = points.Length;
        if (m_across.Length < m_length)
        {
            m_across = new Vector128<float>[m_length];
            m_up = new Vector128<float>[m_length];
        }
        for (int i = 0; i < points.Length; i++)
        {
            var distance = Vector128.MaxNative(points[i].Along(ahead, eye), Vector128.Create(k_nearest));
            m_across[i] = (points[i].Along(right, eye) / distance + Vector128<float>.One) * (columns / 2f);
            m_up[i] = points[i].Along(up, eye) / distance;
        }
    }
}
