using nkast.Aether.Physics2D.Collision;
using nkast.Aether.Physics2D.Common;
using nkast.Aether.Physics2D.Dynamics;

namespace Engine;

/// <summary>
/// Knows what is near what. Aether's own pairs everything with its neighbours and throws most pairs away later, at a greater cost; and it
/// doesn't tell triggers that somebody has come near.
/// </summary>
internal sealed class BroadPhase : IBroadPhase
{
    private readonly DynamicTree<FixtureProxy> m_tree = new();
    private readonly BroadPhaseQueryCallback m_meet;
    private readonly List<int> m_moved = [];
    private readonly List<long> m_pairs = [];
    private int m_mover;
    private Fixture m_moverPart = null!;

    public BroadPhase() => m_meet = Meet;

    public int ProxyCount { get; private set; }

    /// <summary>Something has come to another place since the last search for pairs, and triggers there don't know it.</summary>
    public bool HasMoved => m_moved.Count > 0;

    public Fixture PartOf(int proxy) => m_tree.GetUserData(proxy).Fixture;

    public int AddProxy(ref AABB aabb)
    {
        ProxyCount++;
        int added = m_tree.AddProxy(ref aabb);
        m_moved.Add(added);
        return added;
    }

    public void RemoveProxy(int proxyId)
    {
        ProxyCount--;
        Stir(PartOf(proxyId));
        while (m_moved.Remove(proxyId)) { }
        m_tree.RemoveProxy(proxyId);
    }

    /// <summary>All shapes of what a step has moved come here, so this is how a body learns that Aether has woken it.</summary>
    public void MoveProxy(int proxyId, ref AABB aabb, Vector2 displacement)
    {
        var part = PartOf(proxyId);
        Stir(part);
        var collider = (Collider)part.Tag;
        collider.Body.Rouse();
        if (collider.IsRoaming) return;
        if (m_tree.MoveProxy(proxyId, ref aabb, displacement)) m_moved.Add(proxyId);
    }

    public void TouchProxy(int proxyId) => m_moved.Add(proxyId);

    public void SetProxy(int proxyId, ref FixtureProxy proxy) => m_tree.SetUserData(proxyId, proxy);

    public FixtureProxy GetProxy(int proxyId) => m_tree.GetUserData(proxyId);

    public void GetFatAABB(int proxyId, out AABB aabb) => m_tree.GetFatAABB(proxyId, out aabb);

    public bool TestOverlap(int proxyIdA, int proxyIdB) => m_tree.TestFatAABBOverlap(proxyIdA, proxyIdB);

    public void Query(BroadPhaseQueryCallback callback, ref AABB aabb) => m_tree.Query(callback, ref aabb);

    public void RayCast(BroadPhaseRayCastCallback callback, ref RayCastInput input) => m_tree.RayCast(callback, ref input);

    public void ShiftOrigin(Vector2 newOrigin) => m_tree.ShiftOrigin(newOrigin);

    /// <summary>In the order of their numbers, for contacts are solved in the order in which they were found.</summary>
    public void UpdatePairs(BroadphaseDelegate callback)
    {
        m_pairs.Clear();
        foreach (int moved in m_moved)
        {
            (m_mover, m_moverPart) = (moved, PartOf(moved));
            Stir(m_moverPart);
            var area = m_tree.GetFatAABB(moved);
            m_tree.Query(m_meet, ref area);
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
