using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A tool for designing templates: reads, sets, scales and moves the points of the line and the polygon on this object.</summary>
public sealed class EditPointsCollider2D : Component
{
    internal Vector2[] m_points = [];
    internal float m_scale = 1;
    internal Vector2 m_relativeMove;

    /// <summary>If there are both, the points of the polygon are read.</summary>
    [ForPhones] public void OnGetClicked()
    {
        if (Owner.Get<EdgeCollider>() is { } line) m_points = [.. line.Points];
        if (Owner.Get<PolygonCollider>() is { } polygon) m_points = [.. polygon.Outline];
    }

    [ForPhones] public void OnSetClicked() => Change(_ => m_points);

    [ForPhones] public void OnScaleClicked() => Change(points => [.. points.Select(point => point * m_scale)]);

    [ForPhones] public void OnMoveClicked() => Change(points => [.. points.Select(point => point + m_relativeMove)]);

    private void Change(Func<IReadOnlyList<Vector2>, Vector2[]> change)
    {
        if (Owner.Get<EdgeCollider>() is { } line) line.SetPoints(change(line.Points));
        if (Owner.Get<PolygonCollider>() is { } polygon) polygon.SetOutline(change(polygon.Outline));
    }
}
