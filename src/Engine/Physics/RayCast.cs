using System.Numerics;
using nkast.Aether.Physics2D.Dynamics;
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
    private float m_length;
    private RayHit? m_nearest;

    public RayCast(AetherWorld world) => (m_world, m_report) = (world, Report);

    public bool Cast(Vector2 from, Vector2 direction, float length, LayerMask layers, out RayHit hit)
    {
        (m_layers, m_length, m_nearest) = (layers, length, null);
        m_world.RayCast(m_report, from.ToAether(), (from + Vector2.Normalize(direction) * length).ToAether());
        hit = m_nearest ?? default;
        return m_nearest != null;
    }

    // The answer is how much of the ray is still worth searching; -1 ignores this thing.
    private float Report(Fixture fixture, AetherVector point, AetherVector normal, float share)
    {
        if (fixture.IsSensor || ((int)fixture.CollisionCategories & m_layers.Bits) == 0) return -1;
        m_nearest = new RayHit((Collider)fixture.Tag, point.ToGame(), normal.ToGame(), share * m_length);
        return share;
    }
}
