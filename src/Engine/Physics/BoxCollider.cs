/*
 * Gives the body a box as an outline of four corners, anticlockwise from the lower left for a
 * positive size, rebuilt when size or offset changes.
 */
using System.Numerics;

namespace Engine;

public sealed class BoxCollider : Collider
{
    public Vector2 Size { get; set => Reshape(ref field, value); } = Vector2.One;

    /// <summary>The middle of the box.</summary>
    public Vector2 Offset { get; set => Reshape(ref field, value); }

    private protected override void AddShapes()
    {
        float x = Size.X / 2;
        float y = Size.Y / 2;
        AddOutline([Offset + new Vector2(-x, -y), Offset + new Vector2(x, -y), Offset + new Vector2(x, y), Offset + new Vector2(-x, y)]);
    }
}
