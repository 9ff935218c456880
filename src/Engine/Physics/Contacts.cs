/*
 * Walks Aether's contact list after a step, makes one record of each touching contact and tells
 * both colliders, each from its own side. All records are collected before the first is told,
 * since a callback may change the world and with it the list being walked. Pairs that have ended
 * are told last.
 */
using AetherContact = nkast.Aether.Physics2D.Dynamics.Contacts.Contact;
using AetherWorld = nkast.Aether.Physics2D.Dynamics.World;

namespace Engine;

/// <summary>
/// Tells the game after each step what touches. Aether's own events come only when a contact begins, or in the middle of a step,
/// when nothing may be created, removed, placed or switched.
/// </summary>
internal sealed class Contacts(AetherWorld world)
{
    private const Callbacks k_callbacks = Callbacks.Contact | Callbacks.ContactEnd;

    private readonly TouchingPairs m_pairs = new();
    private readonly List<Contact> m_contacts = [];
    private readonly List<(Collider, Collider)> m_ended = [];

    public void Report()
    {
        m_pairs.BeginStep();
        m_contacts.Clear();
        // The list is a ring whose head holds no contact, so an empty one ends the loop at once.
        var head = world.ContactList;
        for (AetherContact touch = head.Next; touch != head; touch = touch.Next)
            if (touch.IsTouching && touch.Enabled) Collect(touch);
        foreach (var contact in m_contacts)
        {
            TouchCallbacks.Tell(contact);
            TouchCallbacks.Tell(contact.FromOtherSide);
        }
        ReportEnds();
    }

    private void Collect(AetherContact touch)
    {
        var a = (Collider)touch.FixtureA.Tag;
        var b = (Collider)touch.FixtureB.Tag;
        // One side that listens is enough to keep the pair.
        if (!Hears(a, b) && !Hears(b, a)) return;
        m_pairs.Add(a, b);
        touch.GetWorldManifold(out var normal, out var points);
        var point = points[0].ToGame();
        // Aether's normal points from A to B, so with B as the own side it points away from the
        // other.
        m_contacts.Add(new Contact(b, a)
        {
            IsNew = m_pairs.IsNew(a, b),
            Point = point,
            SecondPoint = touch.Manifold.PointCount > 1 ? points[1].ToGame() : null,
            Normal = normal.ToGame(),
            OwnVelocity = b.Body.VelocityBeforeAt(point),
            OtherVelocity = a.Body.VelocityBeforeAt(point),
        });
    }

    private static bool Hears(Collider own, Collider other) =>
        own.Hears(k_callbacks) && !(own.IgnoresGround && other.Body.Motion == BodyMotion.Static);

    private void ReportEnds()
    {
        m_pairs.FindEnded(m_ended);
        foreach (var (a, b) in m_ended)
        {
            TouchCallbacks.TellEnd(a, b);
            TouchCallbacks.TellEnd(b, a);
        }
    }
}
