using System.Numerics;
using nkast.Aether.Physics2D.Dynamics.Joints;
using AetherBody = nkast.Aether.Physics2D.Dynamics.Body;
using AetherJoint = nkast.Aether.Physics2D.Dynamics.Joints.Joint;

namespace Engine;

/// <summary>Pulls and pushes two anchors to a distance. Either anchor can be moved at any time.</summary>
public sealed class SpringJoint : Joint
{
    private DistanceJoint? m_spring;
    private float? m_distance;

    /// <summary>Until it is set, how far the anchors were apart when the spring was created.</summary>
    public float? Distance
    {
        get => m_distance ?? m_spring?.Length;
        set
        {
            m_distance = value;
            if (m_spring != null && value is { } length) m_spring.Length = length;
        }
    }

    /// <summary>Swings a second; 0 is a rod.</summary>
    public float Frequency
    {
        get;
        set
        {
            field = value;
            if (m_spring != null) m_spring.Frequency = value;
        }
    } = 1;

    /// <summary>At 1 it doesn't swing at all.</summary>
    public float DampingRatio
    {
        get;
        set
        {
            field = value;
            if (m_spring != null) m_spring.DampingRatio = value;
        }
    }

    private protected override AetherJoint Create(AetherBody body, AetherBody other)
    {
        m_spring = new DistanceJoint(body, other, default, default) { Frequency = Frequency, DampingRatio = DampingRatio };
        return m_spring;
    }

    private protected override void SetAnchors(AetherJoint joint, Vector2 anchor, Vector2 connectedAnchor)
    {
        var spring = (DistanceJoint)joint;
        spring.LocalAnchorA = anchor.ToAether();
        spring.LocalAnchorB = connectedAnchor.ToAether();
        m_distance ??= Vector2.Distance(spring.WorldAnchorA.ToGame(), spring.WorldAnchorB.ToGame());
        spring.Length = m_distance.Value;
    }
}
