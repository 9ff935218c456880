using System.Numerics;
using nkast.Aether.Physics2D;
using nkast.Aether.Physics2D.Collision;
using nkast.Aether.Physics2D.Dynamics;
using AetherVector = nkast.Aether.Physics2D.Common.Vector2;

namespace Engine;

/// <summary>
/// Knows what is near what. Aether's own is a tree, scattered over memory, which pairs everything with its neighbours and throws most pairs
/// away later, at a greater cost; and it doesn't tell triggers that a body has come near.
/// </summary>
internal sealed class BroadPhase : IBroadPhase
{
    private readonly Strips m_strips = new();
    private readonly Stack<int> m_freeNumbers = [];
    private readonly BroadPhaseQueryCallback m_meet;
    private readonly List<int> m_moved = [];
    private readonly List<long> m_pairs = [];
    private FixtureProxy[] m_proxies = new FixtureProxy[64];        // each with a box that leaves it some room to move
    private int m_numbers, m_mover;
    private Fixture m_moverPart = null!;

    public BroadPhase() => m_meet = Meet;

    public int ProxyCount { get; private set; }

    /// <summary>Something has come to another place since the last search for pairs, and triggers there don't know it.</summary>
    public bool HasMoved => m_moved.Count > 0;

    public Fixture PartOf(int proxy) => m_proxies[proxy].Fixture;

    public int AddProxy(ref AABB aabb)
    {
        ProxyCount++;
        if (!m_freeNumbers.TryPop(out int added)) added = m_numbers++;
        if (added == m_proxies.Length) Array.Resize(ref m_proxies, added * 2);
        Place(added, aabb, Vector2.Zero);
        return added;
    }

    public void RemoveProxy(int proxyId)
    {
        ProxyCount--;
        Stir(PartOf(proxyId));
        while (m_moved.Remove(proxyId)) { }
        m_strips.Remove(proxyId, m_proxies[proxyId].AABB);
        m_proxies[proxyId] = default;
        m_freeNumbers.Push(proxyId);
    }

    /// <summary>All shapes of what a step has moved come here, so this is how a body learns that Aether has woken it.</summary>
    public void MoveProxy(int proxyId, ref AABB aabb, AetherVector displacement)
    {
        var part = PartOf(proxyId);
        Stir(part);
        var collider = (Collider)part.Tag;
        collider.Body.Rouse();
        if (collider.IsRoaming || m_proxies[proxyId].AABB.Contains(ref aabb)) return;
        m_strips.Remove(proxyId, m_proxies[proxyId].AABB);
        Place(proxyId, aabb, displacement.ToGame());
    }

    public void TouchProxy(int proxyId) => m_moved.Add(proxyId);

    public void SetProxy(int proxyId, ref FixtureProxy proxy) => m_proxies[proxyId] = proxy with { AABB = m_proxies[proxyId].AABB };

    public FixtureProxy GetProxy(int proxyId) => m_proxies[proxyId];

    public void GetFatAABB(int proxyId, out AABB aabb) => aabb = m_proxies[proxyId].AABB;

    public bool TestOverlap(int proxyIdA, int proxyIdB) => AABB.TestOverlap(ref m_proxies[proxyIdA].AABB, ref m_proxies[proxyIdB].AABB);

    public void Query(BroadPhaseQueryCallback callback, ref AABB aabb) => m_strips.Find(callback, aabb);

    public void RayCast(BroadPhaseRayCastCallback callback, ref RayCastInput input) => m_strips.Find(callback, input);

    public void ShiftOrigin(AetherVector newOrigin) => throw new NotSupportedException();

    /// <summary>In the order of their numbers, for contacts are solved in the order in which they were found.</summary>
    public void UpdatePairs(BroadphaseDelegate callback)
    {
        m_pairs.Clear();
        foreach (int moved in m_moved)
        {
            m_mover = moved;
            m_moverPart = PartOf(moved);
            Stir(m_moverPart);
            m_strips.Find(m_meet, m_proxies[moved].AABB);
        }
        m_moved.Clear();
        m_pairs.Sort();
        long last = -1;
        foreach (long pair in m_pairs)
        {
            if (pair != last) callback((int)pair, (int)(pair >> 32));
            last = pair;
        }
    }

    // With room all round, and most of it ahead: as long as it stays within, its neighbours needn't hear that it moves.
    private void Place(int proxy, in AABB box, Vector2 way)
    {
        var margin = new Vector2(Settings.AABBExtension);
        var ahead = Settings.AABBMultiplier * way;
        var lower = box.LowerBound.ToGame() - margin + Vector2.Min(ahead, Vector2.Zero);
        var upper = box.UpperBound.ToGame() + margin + Vector2.Max(ahead, Vector2.Zero);
        m_proxies[proxy].AABB = new AABB(lower.ToAether(), upper.ToAether());
        m_strips.Add(proxy, m_proxies[proxy].AABB);
        m_moved.Add(proxy);
    }

    // The answer is whether to search on.
    private bool Meet(int other)
    {
        var part = PartOf(other);
        Stir(part);
        if (CanTouch(m_moverPart, part)) m_pairs.Add((long)Math.Max(m_mover, other) << 32 | (long)Math.Min(m_mover, other));
        return true;
    }

    private static void Stir(Fixture part)
    {
        if (part.IsSensor) ((Collider)part.Tag).IsAlone = false;
    }

    private static bool CanTouch(Fixture a, Fixture b) =>
        a.Body != b.Body && (a.CollidesWith & b.CollisionCategories) != 0 && (b.CollidesWith & a.CollisionCategories) != 0;
}
