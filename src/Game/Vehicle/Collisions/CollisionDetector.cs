using Engine;

namespace BobbleRally;

/// <summary>Whether a prop touched a body with a tag in the last physics step.</summary>
[Order(GroundDetector.k_order)]
public sealed class CollisionDetector : Component
{
    internal string m_tag = Tags.k_truckCollider;

    public bool Contact { get; private set; }

    protected override void OnPhysicsStep(float seconds) => Contact = false;

    protected override void OnDisabled() => Contact = false;

    // A prop that lies on the ground is still hit: what else it touches doesn't count.
    protected override void OnContact(in Contact contact) => Contact |= contact.Other.Owner.Tag == m_tag;
}
