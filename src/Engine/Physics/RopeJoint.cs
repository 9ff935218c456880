using System.Numerics;
using AetherBody = nkast.Aether.Physics2D.Dynamics.Body;
using AetherJoint = nkast.Aether.Physics2D.Dynamics.Joints.Joint;
using AetherRopeJoint = nkast.Aether.Physics2D.Dynamics.Joints.RopeJoint;

namespace Engine;

/// <summary>Two anchors come no further apart than its length, like the ends of a rope. Nearer, they don't feel it.</summary>
public sealed class RopeJoint : Joint
{
    private AetherRopeJoint? m_rope;
    private float m_length = 1;

    public float Length
    {
        get => m_length;
        set
        {
            m_length = value;
            if (m_rope != null) m_rope.MaxLength = value;
        }
    }

    private protected override AetherJoint Create(AetherBody body, AetherBody other)
    {
        m_rope = new AetherRopeJoint(body, other, default, default) { MaxLength = m_length };
        return m_rope;
    }

    private protected override void SetAnchors(AetherJoint joint, Vector2 anchor, Vector2 connectedAnchor)
    {
        var rope = (AetherRopeJoint)joint;
        rope.LocalAnchorA = anchor.ToAether();
        rope.LocalAnchorB = connectedAnchor.ToAether();
    }
}
