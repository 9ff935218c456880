/*
 * Tests two fixtures against each other along the way they moved in the last step, so that fast
 * ones don't slip through. Test reads both outlines in world space, then moves b back in short
 * strides relative to a and compares them at each place. Only the shift is undone: both outlines
 * keep their present rotation.
 */
using System.Numerics;
using nkast.Aether.Physics2D.Collision.Shapes;
using nkast.Aether.Physics2D.Dynamics;

namespace Engine;

/// <summary>A swept test: whether two shapes overlap now or have crossed within the last step.</summary>
internal static class Overlapping
{
    /// <summary>
    /// Room for the corners of one shape; a polygon with more would run past the span and throw.
    /// </summary>
    private const int k_mostPoints = 8;

    // Shorter than any wheel is wide.
    private const float k_stride = 0.4f;

    public static bool Test(Fixture a, Fixture b)
    {
        Span<Vector2> pointsOfA = stackalloc Vector2[k_mostPoints], pointsOfB = stackalloc Vector2[k_mostPoints];
        pointsOfA = pointsOfA[..Read(a, pointsOfA, out float radiusOfA)];
        pointsOfB = pointsOfB[..Read(b, pointsOfB, out float radiusOfB)];
        // How b moved as seen from a, so only b's points have to be shifted.
        var way = ((Collider)b.Tag).Body.LastMove - ((Collider)a.Tag).Body.LastMove;
        // A way of 1.0 gives 1 + (int)2.5 = 3 strides of 0.33, tested at 0, 0.33 and 0.67 back.
        // Without movement there is one test, and a stride is never longer than k_stride.
        int strides = 1 + (int)(way.Length() / k_stride);
        for (int stride = 0; stride < strides; stride++)
        {
            if (AreNear(pointsOfA, pointsOfB, radiusOfA + radiusOfB)) return true;
            foreach (ref var point in pointsOfB) point -= way / strides;
        }
        return false;
    }

    /// <summary>Every shape is an outline of points with a radius round it; a circle has one point.</summary>
    private static int Read(Fixture part, Span<Vector2> points, out float radius)
    {
        radius = 0;
        int count = 0;
        switch (part.Shape)
        {
            case CircleShape circle:
                radius = circle.Radius;
                points[count++] = circle.Position.ToGame();
                break;
            case EdgeShape edge:
                points[count++] = edge.Vertex1.ToGame();
                points[count++] = edge.Vertex2.ToGame();
                break;
            case PolygonShape polygon:
                foreach (var corner in polygon.Vertices) points[count++] = corner.ToGame();
                break;
        }
        for (int i = 0; i < count; i++) points[i] = part.Body.GetWorldPoint(points[i].ToAether()).ToGame();
        return count;
    }

    private static bool AreNear(ReadOnlySpan<Vector2> a, ReadOnlySpan<Vector2> b, float distance)
    {
        // An outline wholly inside the other may have no side near it, so one point of each is
        // tried first. If they overlap in any other way, sides cross.
        if (IsWithin(a[0], b) || IsWithin(b[0], a)) return true;
        for (int i = 0; i < SidesOf(a); i++)
            for (int k = 0; k < SidesOf(b); k++)
                if (AreNear(a[i], a[(i + 1) % a.Length], b[k], b[(k + 1) % b.Length], distance)) return true;
        return false;
    }

    /// <summary>
    /// Two points make one side, not one there and one back. A circle's only side runs from its
    /// point to itself.
    /// </summary>
    private static int SidesOf(ReadOnlySpan<Vector2> outline) => outline.Length > 2 ? outline.Length : 1;

    private static bool IsWithin(Vector2 point, ReadOnlySpan<Vector2> outline)
    {
        if (outline.Length < 3) return false;
        // Needs a convex outline with its corners counterclockwise, as Aether keeps them: a point
        // to the right of any side is outside, and one on a side counts as inside.
        for (int i = 0; i < outline.Length; i++)
            if (Cross(outline[(i + 1) % outline.Length] - outline[i], point - outline[i]) < 0) return false;
        return true;
    }

    private static bool AreNear(Vector2 a, Vector2 b, Vector2 c, Vector2 d, float distance)
    {
        // Each segment must have the other's ends on opposite sides. Mere touching gives 0 here
        // and is left to the distances; segments that don't cross are nearest at one of their
        // ends.
        bool cross = Cross(b - a, c - a) * Cross(b - a, d - a) < 0 && Cross(d - c, a - c) * Cross(d - c, b - c) < 0;
        return cross || IsNear(a, c, d, distance) || IsNear(b, c, d, distance) || IsNear(c, a, b, distance) || IsNear(d, a, b, distance);
    }

    private static bool IsNear(Vector2 point, Vector2 from, Vector2 to, float distance)
    {
        var side = to - from;
        float length = side.LengthSquared();
        // Where along the side the nearest place lies, kept between its ends: for (3, 4) and a
        // side from (0, 0) to (2, 0), 6 / 4 becomes 1. A side without length would divide by 0.
        float share = length > 0 ? Math.Clamp(Vector2.Dot(point - from, side) / length, 0, 1) : 0;
        return Vector2.DistanceSquared(point, from + side * share) <= distance * distance;
    }

    private static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
}
