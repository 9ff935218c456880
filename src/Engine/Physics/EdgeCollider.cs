using System.Numerics;
using nkast.Aether.Physics2D.Collision.Shapes;

namespace Engine;

/// <summary>A line of edges, such as the ground. Where another one goes on, each needs the other's next point, or wheels hop at the join.</summary>
public sealed class EdgeCollider : Collider
{
    private Vector2[] m_points = [];
    private Vector2? m_before, m_after;

    public IReadOnlyList<Vector2> Points => m_points;

    public void SetPoints(params ReadOnlySpan<Vector2> points) => SetLine(null, points, null);

    /// <summary>With the other collider's next point on either side, if there is one.</summary>
    public void SetLine(Vector2? before, ReadOnlySpan<Vector2> points, Vector2? after)
    {
        m_points = points.ToArray();
        m_before = before;
        m_after = after;
        Rebuild();
    }

    // Never a ChainShape: it keeps an edge in a static field, and wheels then touch the ground of other worlds.
    private protected override void AddShapes()
    {
        for (int i = 0; i + 1 < m_points.Length; i++)
        {
            var edge = new EdgeShape(ToBody(m_points[i]).ToAether(), ToBody(m_points[i + 1]).ToAether());
            if ((i > 0 ? m_points[i - 1] : m_before) is { } before)
            {
                edge.HasVertex0 = true;
                edge.Vertex0 = ToBody(before).ToAether();
            }
            if ((i + 2 < m_points.Length ? m_points[i + 2] : m_after) is { } after)
            {
                edge.HasVertex3 = true;
                edge.Vertex3 = ToBody(after).ToAether();
            }
            Add(edge);
        }
    }
}
