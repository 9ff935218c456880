/*
 * Gathers the parts below a whole row of places with one query, then casts a ray straight down
 * from each place at those parts alone. Find sets the layers before the query, because Collect
 * filters by them, and empties the list afterwards, so no part carries over to the next call. A
 * place with no ground within the depth gets negative infinity.
 */
using System.Runtime.InteropServices;
using nkast.Aether.Physics2D.Collision;
using nkast.Aether.Physics2D.Dynamics;
using AetherVector = nkast.Aether.Physics2D.Common.Vector2;

namespace Engine;

/// <summary>Finds how high the ground is at many places beside each other: what lies below is searched for only once.</summary>
internal sealed class GroundSearch
{
    private readonly BroadPhase m_broadPhase;
    private readonly BroadPhaseQueryCallback m_collect;
    private readonly List<(Fixture Part, float Left, float Right)> m_parts = [];
    private LayerMask m_layers;

    public GroundSearch(BroadPhase broadPhase)
    {
        m_broadPhase = broadPhase;
        m_collect = Collect;
    }

    public void Find(float height, ReadOnlySpan<float> places, float depth, LayerMask layers, Span<float> grounds)
    {
        m_layers = layers;
        // Starts inside out, so the first place sets both sides: places 3, 1 and 7 give 1 to 7.
        var area = new AABB(new AetherVector(float.PositiveInfinity, height - depth), new AetherVector(float.NegativeInfinity, height));
        foreach (float place in places)
        {
            area.LowerBound.X = MathF.Min(area.LowerBound.X, place);
            area.UpperBound.X = MathF.Max(area.UpperBound.X, place);
        }
        m_broadPhase.Query(m_collect, ref area);
        for (int i = 0; i < places.Length; i++) grounds[i] = FindBelow(new AetherVector(places[i], height), depth);
        m_parts.Clear();
    }

    private float FindBelow(AetherVector from, float depth)
    {
        var ray = new RayCastInput { Point1 = from, Point2 = from - new AetherVector(0, depth), MaxFraction = 1 };
        bool isHit = false;
        foreach (var (part, left, right) in CollectionsMarshal.AsSpan(m_parts))
        {
            if (from.X < left || from.X > right || !part.RayCast(out var hit, ref ray, 0)) continue;
            isHit = true;
            // A hit shortens the ray, so later parts count only if they are higher. From height 10
            // with depth 20, a fraction of 0.25 is ground at 5.
            ray.MaxFraction = hit.Fraction;
        }
        return isHit ? ((1 - ray.MaxFraction) * ray.Point1 + ray.MaxFraction * ray.Point2).Y : float.NegativeInfinity;
    }

    // The answer is whether to search on.
    private bool Collect(int proxy)
    {
        var part = m_broadPhase.PartOf(proxy);
        if (part.IsSensor || ((int)part.CollisionCategories & m_layers.Bits) == 0) return true;
        m_broadPhase.GetFatAABB(proxy, out var area);
        m_parts.Add((part, area.LowerBound.X, area.UpperBound.X));
        return true;
    }
}
