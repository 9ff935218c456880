using System.Numerics;
using nkast.Aether.Physics2D.Collision;
using AetherBody = nkast.Aether.Physics2D.Dynamics.Body;
using AetherVector = nkast.Aether.Physics2D.Common.Vector2;

namespace Engine;

/// <summary>The normal points back to where the ray came from.</summary>
public readonly record struct RayHit(Collider Collider, Vector2 Point, Vector2 Normal, float Distance);

internal sealed class RayCast
{
    private readonly BroadPhase m_broadPhase;
    private readonly BroadPhaseRayCastCallback m_meet;
    private LayerMask m_layers;
    private Vector2 m_way;
    private float m_length, m_seconds;
    private RayHit? m_nearest;

    public RayCast(BroadPhase broadPhase)
    {
        m_broadPhase = broadPhase;
        m_meet = Meet;
    }

    public bool Cast(Vector2 from, Vector2 direction, float length, LayerMask layers, out RayHit hit)
    {
        m_seconds = 0;
        Cast(from, Vector2.Normalize(direction) * length, layers);
        hit = m_nearest ?? default;
        return m_nearest != null;
    }

    /// <summary>Whether a point with this speed gets past something within this time. It doesn't where that moves on before it.</summary>
    public bool Passes(Vector2 from, Vector2 velocity, float seconds, LayerMask layers)
    {
        m_seconds = seconds;
        Cast(from, velocity * seconds, layers);
        return m_nearest != null;
    }

    private void Cast(Vector2 from, Vector2 way, LayerMask layers)
    {
        m_layers = layers;
        m_way = way;
        m_length = way.Length();
        m_nearest = null;
        var ray = new RayCastInput { Point1 = from.ToAether(), Point2 = (from + way).ToAether(), MaxFraction = 1 };
        m_broadPhase.RayCast(m_meet, ref ray);
    }

    // The answer is how much of the ray is still worth searching; -1 ignores this thing. Layers are asked first: shapes cost more, and most
    // of those that are near belong to the same vehicle.
    private float Meet(ref RayCastInput ray, int proxy)
    {
        var part = m_broadPhase.PartOf(proxy);
        if (part.IsSensor || ((int)part.CollisionCategories & m_layers.Bits) == 0 || !part.RayCast(out var hit, ref ray, 0)) return -1;
        float share = hit.Fraction;
        var point = (1 - share) * ray.Point1 + share * ray.Point2;
        if (m_seconds > 0 && MovesOn(part.Body, point, share)) return -1;
        m_nearest = new RayHit((Collider)part.Tag, point.ToGame(), hit.Normal.ToGame(), share * m_length);
        return m_seconds > 0 ? 0 : share;
    }

    private bool MovesOn(AetherBody body, AetherVector point, float share)
    {
        var moved = body.GetLinearVelocityFromWorldPoint(point).ToGame() * m_seconds;
        return share + Vector2.Dot(moved, m_way) / m_way.LengthSquared() > 1;
    }
}
