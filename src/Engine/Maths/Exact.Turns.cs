// What .NET has for this, its products of quaternions included, rounds as suits the processor. Sums, cross and dot products of vectors don't.
using System.Numerics;

namespace Engine;

public static partial class Exact
{
    public static Quaternion Turn(Vector3 axis, float radians)
    {
        var (sine, cosine) = SinCos(radians / 2);
        return new Quaternion(axis * sine, cosine);
    }

    /// <summary>About z first, then about x, then about y.</summary>
    public static Quaternion Turn(float x, float y, float z) => Join(Join(Turn(Vector3.UnitY, y), Turn(Vector3.UnitX, x)), Turn(Vector3.UnitZ, z));

    /// <summary>Both turns as one, the second one first.</summary>
    public static Quaternion Join(Quaternion first, Quaternion second)
    {
        Vector3 a = AxisOf(first), b = AxisOf(second);
        return new Quaternion(a * second.W + b * first.W + Vector3.Cross(a, b), first.W * second.W - Vector3.Dot(a, b));
    }

    public static Vector3 Transform(Vector3 point, Quaternion turn)
    {
        var axis = AxisOf(turn);
        var aside = 2 * Vector3.Cross(axis, point);
        return point + aside * turn.W + Vector3.Cross(axis, aside);
    }

    public static Vector2 Transform(Vector2 point, float radians)
    {
        var (sine, cosine) = SinCos(radians);
        return new Vector2(point.X * cosine - point.Y * sine, point.X * sine + point.Y * cosine);
    }

    private static Vector3 AxisOf(Quaternion turn) => new(turn.X, turn.Y, turn.Z);
}
