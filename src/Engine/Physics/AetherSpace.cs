// The border to the physics library: its vectors, and radians where the game has degrees.
using System.Numerics;
using AetherVector = nkast.Aether.Physics2D.Common.Vector2;

namespace Engine;

internal static class AetherSpace
{
    public static AetherVector ToAether(this Vector2 v) => new(v.X, v.Y);
    public static Vector2 ToGame(this AetherVector v) => new(v.X, v.Y);
    public static float ToDegrees(this float radians) => float.RadiansToDegrees(radians);
    public static float ToRadians(this float degrees) => float.DegreesToRadians(degrees);
    public static Vector2 Flat(this Vector3 v) => new(v.X, v.Y);

    /// <summary>How a point moves that turns about a centre, this far from it.</summary>
    public static Vector2 Turning(float radiansPerSecond, Vector2 arm) => new(-radiansPerSecond * arm.Y, radiansPerSecond * arm.X);
}
