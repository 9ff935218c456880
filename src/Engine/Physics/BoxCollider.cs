using System.Numerics;

namespace Engine;

public sealed class BoxCollider : Collider
{
    private Vector2 m_size = Vector2.One, m_offset;

    public Vector2 Size
    {
        get => m_size;
        set
        {
            if (m_size == value) return;
            m_size = value;
            Rebuild();
        }
    }

    /// <summary>The middle of the box.</summary>
    public Vector2 Offset
    {
        get => m_offset;
        set
        {
            if (m_offset == value) return;
            m_offset = value;
            Rebuild();
        }
    }

    private protected override void AddShapes()
    {
        float x = m_size.X / 2;
        float y = m_size.Y / 2;
        AddOutline([m_offset + new Vector2(-x, -y), m_offset + new Vector2(x, -y), m_offset + new Vector2(x, y), m_offset + new Vector2(-x, y)]);
    }
}
