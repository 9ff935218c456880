using System.Numerics;

namespace Engine;

/// <summary>
/// The same to the last bit on every machine. .NET's own Lerp, turns and transforms round once where the processor can fuse a product with a
/// sum, and else twice; its sines and the like are those of the system, and differ in their last digit. A hundred metres on, the same keys
/// lead elsewhere. So all that has a say in where a vehicle is uses these, the physics library included (Physics/Library).
/// </summary>
public static partial class Exact
{
    public static float Lerp(float from, float to, float share) => MathF.FusedMultiplyAdd(from, 1 - share, to * share);

    public static Vector2 Lerp(Vector2 from, Vector2 to, float share) => new(Lerp(from.X, to.X, share), Lerp(from.Y, to.Y, share));

    public static Vector3 Lerp(Vector3 from, Vector3 to, float share) =>
        new(Lerp(from.X, to.X, share), Lerp(from.Y, to.Y, share), Lerp(from.Z, to.Z, share));
}
