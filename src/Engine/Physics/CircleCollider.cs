using System.Numerics;
using nkast.Aether.Physics2D.Collision.Shapes;

namespace Engine;

public sealed class CircleCollider : Collider
{
    private float m_radius = 0.5f;
    private Vector2 m_offset;

    public float Radius
    {
        get => m_radius;
        set
        {
            if (m_radius == value) return;
            m_radius = value;
            Rebuild();
        }
    }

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

    private protected override void AddShapes() =>
        Add(new CircleShape(m_radius * MathF.Abs(Owner.Pose.Scale.X), Density) { Position = ToBody(m_offset).ToAether() });
}
