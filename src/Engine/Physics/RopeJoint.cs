using System.Numerics;
using AetherBody = nkast.Aether.Physics2D.Dynamics.Body;
using AetherJoint = nkast.Aether.Physics2D.Dynamics.Joints.Joint;
using AetherRopeJoint = nkast.Aether.Physics2D.Dynamics.Joints.RopeJoint;

namespace Engine;

/// <summary>Two anchors come no further apart than its length, like the ends of a rope. Nearer, they don't feel it.</summary>
public sealed class RopeJoint : Joint
{
    private AetherRopeJoint? m_rope;

    public float Length
    {
        get;
        set
        {
            field = value;
            if (m_rope != null) m_rope.MaxLength = value;
        }
    } = 1;

    private protected override AetherJoint Create(AetherBody body, AetherBody other)
    {
        m_rope = new AetherRopeJoint(body, other, default, default) { MaxLength = Length };
        return m_rope;
    }

    private protected override void SetAnchors(AetherJoint joint, Vector2 anchor, Vector2 connectedAnchor)
    {
        var rope = (AetherRopeJoint)joint;
        rope.LocalAnchorA = anchor.ToAether();
        rope.LocalAnchorB = connectedAnchor.ToAether();
    }
}
