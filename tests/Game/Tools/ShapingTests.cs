/*
 * Lets the editing tool for collider points take the shape of a part, write it to both its
 * colliders, then scale and move them.
 */
using System.Numerics;
using Engine;

namespace BobbleRally.Tests;

public sealed class ShapingTests
{
    [Fact]
    public void A_line_and_a_polygon_are_shaped_together()
    {
        using var game = HeadlessGame.Open();
        var part = game.World.Create("Part");
        var line = part.Add<EdgeCollider>();
        var polygon = part.Add<PolygonCollider>();
        line.SetPoints(Vector2.Zero, new(9, 9));
        polygon.SetOutline(new(0, 0), new(1, 0), new(0, 3));
        var tool = part.Add<EditPointsCollider2D>();
        tool.OnGetClicked();
        tool.OnSetClicked();
        tool.m_scale = 2;
        tool.m_relativeMove = new Vector2(0, -1);
        tool.OnScaleClicked();
        tool.OnMoveClicked();
        // The line's two points give way to the polygon's three. Scaling comes first: (0, 3)
        // becomes (0, 6), then (0, 5). Moved first, it would end at (0, 4).
        Vector2[] expected = [new(0, -1), new(2, -1), new(0, 5)];
        Assert.Equal(expected, line.Points);
        Assert.Equal(expected, polygon.Outline);
        Assert.DoesNotContain(game.Log, line => line.StartsWith('E'));
    }
}
