using System.Numerics;

namespace Engine;

/// <summary>Any outline that doesn't cross itself, hollows included.</summary>
public sealed class PolygonCollider : Collider
{
    private Vector2[] m_outline = [];

    public IReadOnlyList<Vector2> Outline => m_outline;

    public void SetOutline(params ReadOnlySpan<Vector2> outline)
    {
        m_outline = outline.ToArray();
        Rebuild();
    }

    private protected override void AddShapes()
    {
        if (m_outline.Length > 0) AddOutline(m_outline);        // there is none before it is first set
    }
}
