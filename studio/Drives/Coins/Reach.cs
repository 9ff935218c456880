/*
 * Tells whether a vehicle touches a coin, using shapes copied once at construction. Touches turns
 * the coin into the vehicle's own frame rather than turning the shapes, then tries the wheel
 * circles, and only if none is hit the shell. Trip asks it for each recorded step near a coin.
 */
using System.Numerics;
using Engine;

namespace BobbleRally.Studio;

/// <summary>What of a vehicle touches coins: its shell, and its wheels where they hang at rest.</summary>
internal sealed class Reach
{
    /// <summary>
    /// The box test with k_furthest comes first, so a shell or wheel that extended beyond 6 - 0.8 =
    /// 5.2 from the body's position could miss coins.
    /// </summary>
    private const float k_coin = 0.8f, k_furthest = 6;

    private readonly Vector2[] m_shell;
    private readonly (Vector2 Place, float Radius)[] m_wheels;

    public Reach(TruckController truck)
    {
        var body = truck.RigidBodyNear;
        m_shell = [.. truck.m_nearPhysicsShell!.Require<PolygonCollider>().Outline];
        m_wheels =
        [
            .. truck.Owner.FindAllBelow<CircleCollider>().Where(wheel => wheel.Owner.Tag == Tags.k_truckCollider)
                .Select(wheel => (Turn(wheel.Body.Position - body.Position, -body.Angle), wheel.Radius)),
        ];
    }

    /// <param name="angle">Of the vehicle, in degrees.</param>
    public bool Touches(Vector2 coin, Vector2 vehicle, float angle)
    {
        var way = coin - vehicle;
        if (MathF.Abs(way.X) > k_furthest || MathF.Abs(way.Y) > k_furthest) return false;
        way = Turn(way, -angle);
        return Array.Exists(m_wheels, wheel => Vector2.Distance(wheel.Place, way) < wheel.Radius + k_coin) || IsInShell(way);
    }

    private bool IsInShell(Vector2 coin)
    {
        bool isInside = false;
        for (int i = 0; i < m_shell.Length; i++)
        {
            var from = m_shell[i];
            var to = m_shell[(i + 1) % m_shell.Length];
            float share = Math.Clamp(Vector2.Dot(coin - from, to - from) / (to - from).LengthSquared(), 0, 1);
            if (Vector2.Distance(coin, Vector2.Lerp(from, to, share)) < k_coin) return true;
            // Counts edges that cross the coin's height to its right: an odd number means inside.
            // Level edges fail the first test, so the division never meets zero.
            if (from.Y > coin.Y != to.Y > coin.Y && coin.X < from.X + (to.X - from.X) * (coin.Y - from.Y) / (to.Y - from.Y)) isInside = !isInside;
        }
        return isInside;
    }

    private static Vector2 Turn(Vector2 way, float angle)
    {
        var (sine, cosine) = MathF.SinCos(float.DegreesToRadians(angle));
        return new Vector2(way.X * cosine - way.Y * sine, way.X * sine + way.Y * cosine);
    }
}
