using System.Numerics;

namespace Engine;

/// <summary>
/// Rows of points on solid land, each from left to right at one depth, or around the tops of houses. What stands further back is seen only above
/// the line that a row draws across the picture, so the rest of it needn't be painted.
/// </summary>
public sealed class Ridges : Component
{
    private Vector3[] m_points = [];

    /// <summary>Rows that begin nearer than this hide only what stands beyond it, all of them together.</summary>
    public float Behind { get; set; } = float.MinValue;

    /// <summary>Points in a row.</summary>
    internal int Width { get; private set; }

    internal ReadOnlySpan<Vector3> Points => m_points;

    internal Bounds Bounds { get; private set; }

    /// <param name="points">Row after row.</param>
    public void Lay(ReadOnlySpan<Vector3> points, int width)
    {
        if (m_points.Length != points.Length) m_points = new Vector3[points.Length];
        points.CopyTo(m_points);
        (Width, Bounds) = (width, Bounds.Of(points));
    }
}
