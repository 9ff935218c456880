/*
 * Gives the body a single circle, which can't be stretched: its radius follows the object's x
 * scale alone, with the sign dropped.
 */
using System.Numerics;
using nkast.Aether.Physics2D.Collision.Shapes;

namespace Engine;

public sealed class CircleCollider : Collider
{
    public float Radius { get; set => Reshape(ref field, value); } = 0.5f;
    public Vector2 Offset { get; set => Reshape(ref field, value); }

    private protected override void AddShapes() =>
        Add(new CircleShape(Radius * MathF.Abs(Owner.Pose.Scale.X), Density) { Position = ToBody(Offset).ToAether() });
}
