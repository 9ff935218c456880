using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>An arm or a shock absorber between body and axle: it hangs on the body and keeps pointing at its anchor on the axle.</summary>
[Order(ExhaustFlameController.k_order)]
public sealed class SuspensionRodController : Component
{
    internal SceneObject? m_axle;

    /// <summary>It moves across the vehicle until it stands over the axle.</summary>
    internal bool m_bAlignToAxle;

    private SuspensionRodAnchor? m_anchor;
    private Quaternion m_initialRotation;
    private Vector3 m_initialDirection;

    /// <summary>Gives the anchor, which was built as a child of the rod, to the axle.</summary>
    public void SetupSuspensionRod()
    {
        if (m_axle == null)
        {
            IsEnabled = false;
            return;
        }
        foreach (var child in Owner.Children) m_anchor = child.Get<SuspensionRodAnchor>() ?? m_anchor;
        if (m_anchor == null) return;
        m_initialDirection = m_anchor.Owner.LocalPosition;
        m_initialRotation = Owner.LocalRotation;
        m_anchor.Owner.SetParent(m_axle, keepPlaceInWorld: true);
    }

    public void SetSuspensionRodPositions()
    {
        if (m_bAlignToAxle) Owner.LocalPosition = Owner.LocalPosition with { Z = m_axle!.LocalPosition.Z };
        if (m_anchor != null && m_axle?.Parent is { } body) m_anchor.SetRoot(body);
    }

    protected override void OnCreated() => SetupSuspensionRod();

    protected override void OnStarted() => SetSuspensionRodPositions();

    protected override void OnAfterFrame()
    {
        if (!m_anchor.IsAlive()) return;
        Owner.LocalRotation = m_initialRotation;
        Owner.LocalRotation = m_initialRotation * Pose.Between(m_initialDirection, Owner.Pose.ToLocal(m_anchor.Owner.Position));
        m_anchor.Follow(Owner.Pose.Rotation);
    }
}
