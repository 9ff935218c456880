// What rests costs nothing: neither steps nor frames visit it, until it is placed, pushed or touched, or something above it moves.
using System.Numerics;

namespace Engine;

public sealed partial class Body
{
    private const long k_level = 1L << 32;      // more than there are components

    private bool m_rests;

    /// <summary>Those above others in the tree are visited first, then the older ones.</summary>
    internal long Rank { get; private set; }

    // Nobody tells when Aether wakes a body without a shape, so such a one counts as asleep only where it can't fall.
    private bool IsAsleep =>
        !Inner.Enabled || m_motion == BodyMotion.Static || (!Inner.Awake && (m_motion == BodyMotion.Kinematic || Inner.FixtureList.Count > 0));

    private bool StandsStill =>
        Velocity == Vector2.Zero && VelocityBefore == Vector2.Zero && Inner.AngularVelocity == 0 && SpinBefore == 0 && !m_hasTarget && !m_hadTarget;

    internal void Rouse()
    {
        if (!m_rests) return;
        m_rests = false;
        Owner.SleepingBody = null;
        Physics.Rouse(this);
    }

    /// <summary>Only where its object stands exactly at its place.</summary>
    internal bool TryToRest()
    {
        m_rests = IsAsleep && StandsStill && IsShownAt(Position, Inner.Rotation);
        if (m_rests) Owner.SleepingBody = this;
        return m_rests;
    }

    private long FindRank()
    {
        long rank = Id;
        for (var above = Owner.Parent; above != null; above = above.Parent) rank += k_level;
        return rank;
    }
}
