using System.Numerics;
using nkast.Aether.Physics2D.Collision;
using nkast.Aether.Physics2D.Dynamics;

namespace Engine;

/// <summary>
/// Tells the game after each step what is within triggers. Aether lets no two bodies meet of which neither is dynamic, and a fast
/// wheel would jump over a thin line.
/// </summary>
internal sealed class Triggers
{
    private readonly BroadPhase m_broadPhase;
    private readonly BroadPhaseQueryCallback m_examine;
    private readonly List<Collider> m_triggers = [];
    private readonly TouchingPairs m_pairs = new();
    private readonly List<Overlap> m_overlaps = [];
    private Fixture m_part = null!;

    public Triggers(BroadPhase broadPhase)
    {
        m_broadPhase = broadPhase;
        m_examine = Examine;
    }

    public void Add(Collider trigger) => m_triggers.Add(trigger);

    public void Remove(Collider trigger) => m_triggers.Remove(trigger);

    public void Report()
    {
        m_pairs.BeginStep();
        m_overlaps.Clear();
        foreach (var trigger in m_triggers)
            if (!trigger.IsAlone || m_broadPhase.HasMoved) Search(trigger);
        foreach (var overlap in m_overlaps)
        {
            TouchCallbacks.Tell(overlap);
            TouchCallbacks.Tell(overlap.FromOtherSide);
        }
    }

    // What is switched off is searched for all the same, but it isn't told when something comes.
    private void Search(Collider trigger)
    {
        trigger.IsAlone = trigger.Body.Inner.Enabled && !trigger.IsRoaming;
        foreach (var part in trigger.Fixtures) Search(trigger, part);
    }

    private void Search(Collider trigger, Fixture part)
    {
        m_part = part;
        trigger.Body.Inner.GetTransform(out var place);
        part.Shape.ComputeAABB(out var area, ref place, 0);
        var way = trigger.Body.LastMove;
        area.LowerBound -= Vector2.Max(way, Vector2.Zero).ToAether();
        area.UpperBound -= Vector2.Min(way, Vector2.Zero).ToAether();
        m_broadPhase.Query(m_examine, ref area);
    }

    // The answer is whether to search on.
    private bool Examine(int proxy)
    {
        var part = m_broadPhase.PartOf(proxy);
        var trigger = (Collider)m_part.Tag;
        var other = (Collider)part.Tag;
        if (!CanMeet(trigger, other)) return true;
        trigger.IsAlone = false;
        if (!trigger.Hears(Callbacks.Trigger) && !other.Hears(Callbacks.Trigger)) return true;
        var (a, b) = InOrder(trigger, other);
        if (Overlapping.Test(m_part, part) && m_pairs.Add(a, b)) m_overlaps.Add(new Overlap(a, b, m_pairs.IsNew(a, b)));
        return true;
    }

    private static bool CanMeet(Collider trigger, Collider other) =>
        trigger.Body != other.Body
        && (trigger.Body.Motion != BodyMotion.Static || other.Body.Motion != BodyMotion.Static)
        && trigger.Meets.Has(other.Layer);

    // Two triggers find each other twice.
    private static (Collider, Collider) InOrder(Collider a, Collider b) => a.Id < b.Id ? (a, b) : (b, a);
}
