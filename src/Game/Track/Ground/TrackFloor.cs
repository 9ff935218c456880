using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The ground that wheels roll on within an obstacle.</summary>
internal static class TrackFloor
{
    public const float k_friction = 1;

    /// <summary>The floor has to be level at both ends, like the ground beside it.</summary>
    public static EdgeCollider AddFloor(this SceneObject part, params ReadOnlySpan<Vector2> points)
    {
        var floor = part.Add<EdgeCollider>();
        floor.Friction = k_friction;
        floor.SetLine(points[0] - Vector2.UnitX, points, points[^1] + Vector2.UnitX);
        return floor;
    }
}
