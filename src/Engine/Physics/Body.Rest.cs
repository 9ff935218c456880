// What rests costs nothing: neither steps nor frames visit it, until it is placed, pushed or touched, or something above it moves.
using System.Numerics;

namespace Engine;

public sealed partial class Body
{
    private const long k_level = 1L << 32;      // more than there are components

    private bool m_rests;

    /// <summary>Those above others in the tree are visited first, then the older ones.</summary>
    internal long Rank { get; private set; }

    // Aether doesn't tell when it wakes a body without a shape, so such a body counts as asleep only where it can't fall.
    private bool IsAsleep =>
        Motion == BodyMotion.Static || (!Inner.Awake && (Motion == BodyMotion.Kinematic || Inner.FixtureList.Count > 0));

    private bool HasSpeed => Velocity != Vector2.Zero || VelocityBefore != Vector2.Zero || Inner.AngularVelocity != 0 || SpinBefore != 0;

    internal void Rouse()
    {
        if (!m_rests) return;
        FindRank();
        m_rests = false;
        Owner.SleepingBody = null;
        Physics.Rouse(this);
    }

    /// <summary>Only where its object stands exactly at its place. What is switched off keeps its speed and rests all the same.</summary>
    internal bool TryToRest()
    {
        m_rests = !m_hasTarget && !m_hadTarget && !HasJustMoved && (!Inner.Enabled || (IsAsleep && !HasSpeed)) && IsShownAt(Position, Inner.Rotation);
        if (m_rests) Owner.SleepingBody = this;
        return m_rests;
    }

    internal void FindRank()
    {
        Rank = Id;
        for (var above = Owner.Parent; above != null; above = above.Parent) Rank += k_level;
    }
}
