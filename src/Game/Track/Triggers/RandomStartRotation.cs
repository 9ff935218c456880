/*
 * Replaces the chosen angles of its object's local rotation with random ones, once, on creation;
 * an axis that isn't chosen keeps its angle.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Turns its object at random, so that objects of the same kind don't look alike.</summary>
public sealed class RandomStartRotation : Component
{
    private static readonly Vector2 s_allRound = new(0, 360);

    internal bool m_randomiseX = true, m_randomiseY = true, m_randomiseZ = true;

    /// <summary>Degrees, from and to.</summary>
    internal Vector2 m_rangeX = s_allRound, m_rangeY = s_allRound, m_rangeZ = s_allRound;

    protected override void OnCreated()
    {
        var angles = AnglesOf(Owner.LocalRotation);
        if (m_randomiseX) angles.X = Within(m_rangeX);
        if (m_randomiseY) angles.Y = Within(m_rangeY);
        if (m_randomiseZ) angles.Z = Within(m_rangeZ);
        Owner.LocalRotation = Pose.Turn(angles.X, angles.Y, angles.Z);
    }

    /// <summary>
    /// Angles in degrees for a turn about Z first, then X, then Y. A quarter turn about Y has y = w
    /// = 0.707, which gives Atan2(1, 0), so 90. The clamp keeps rounding from pushing the sine past
    /// 1, where Asin has no result.
    /// </summary>
    private static Vector3 AnglesOf(Quaternion turn)
    {
        float x = turn.X, y = turn.Y, z = turn.Z, w = turn.W;
        return new Vector3(
            Exact.Asin(Math.Clamp(2 * (w * x - y * z), -1, 1)),
            Exact.Atan2(2 * (w * y + x * z), 1 - 2 * (x * x + y * y)),
            Exact.Atan2(2 * (w * z + x * y), 1 - 2 * (x * x + z * z))) * (180 / MathF.PI);
    }

    private float Within(Vector2 range) => World.Random.Between(range.X, range.Y);
}
