using System.Numerics;
using nkast.Aether.Physics2D.Dynamics;
using AetherBody = nkast.Aether.Physics2D.Dynamics.Body;
using AetherVector = nkast.Aether.Physics2D.Common.Vector2;
using AetherWorld = nkast.Aether.Physics2D.Dynamics.World;

namespace Engine;

/// <summary>The normal points back to where the ray came from.</summary>
public readonly record struct RayHit(Collider Collider, Vector2 Point, Vector2 Normal, float Distance);

internal sealed class RayCast
{
    private readonly AetherWorld m_world;
    private readonly RayCastReportFixtureDelegate m_report;
    private LayerMask m_layers;
    private Vector2 m_way;
    private float m_length, m_seconds;
    private RayHit? m_nearest;

    public RayCast(AetherWorld world) => (m_world, m_report) = (world, Report);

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
        (m_layers, m_way, m_length, m_nearest) = (layers, way, way.Length(), null);
        m_world.RayCast(m_report, from.ToAether(), (from + way).ToAether());
    }

    // The answer is how much of the ray is still worth searching; -1 ignores this thing.
    private float Report(Fixture fixture, AetherVector point, AetherVector normal, float share)
    {
        if (fixture.IsSensor || ((int)fixture.CollisionCategories & m_layers.Bits) == 0) return -1;
        if (m_seconds > 0 && MovesOn(fixture.Body, point, share)) return -1;
        m_nearest = new RayHit((Collider)fixture.Tag, point.ToGame(), normal.ToGame(), share * m_length);
        return share;
    }

    private bool MovesOn(AetherBody body, AetherVector point, float share)
    {
        var moved = body.GetLinearVelocityFromWorldPoint(point).ToGame() * m_seconds;
        return share + Vector2.Dot(moved, m_way) / m_way.LengthSquared() > 1;
    }
}
