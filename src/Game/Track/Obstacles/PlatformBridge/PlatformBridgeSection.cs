using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A platform of any length, with supports at both ends.</summary>
public sealed class PlatformBridgeSection : Component
{
    private const float k_depth = 100;      // the height of its walls

    /// <summary>The middle parts in both lanes. Each row gets as many as its length needs.</summary>
    internal ModelView[] m_middles = [];
    internal string m_tile = "";

    internal SceneObject m_end = null!;
    internal RollingSound m_rolling = null!;

    public void SetLength(float length)
    {
        m_end.LocalPosition = new Vector3(length, 0, 0);
        foreach (var middle in m_middles) middle.Mesh = FlatGround.Find(World, m_tile, length);
        Owner.Require<EdgeCollider>().SetPoints(new(0, -k_depth), Vector2.Zero, new(length, 0), new(length, -k_depth));
    }

    protected override void OnContact(in Contact contact)
    {
        if (contact.Other.Owner.Tag == Tags.k_truckCollider) m_rolling.Roll(contact.Point, contact.Other.Body.Velocity.X);
    }
}
