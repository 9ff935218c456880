namespace Engine;

/// <summary>Touches are told to the components beside the collider and, where that is another object, beside its body.</summary>
internal static class TouchCallbacks
{
    public static bool Hears(this Collider collider, Callbacks callbacks) =>
        ((collider.Owner.Heard | collider.Body.Owner.Heard) & callbacks) != 0;

    public static void Tell(in Contact contact)
    {
        Tell(contact.Own.Owner, contact);
        if (contact.Own.Body.Owner != contact.Own.Owner) Tell(contact.Own.Body.Owner, contact);
    }

    public static void Tell(in Overlap overlap)
    {
        Tell(overlap.Own.Owner, overlap);
        if (overlap.Own.Body.Owner != overlap.Own.Owner) Tell(overlap.Own.Body.Owner, overlap);
    }

    public static void TellEnd(Collider own, Collider other)
    {
        TellEnd(own.Owner, own, other);
        if (own.Body.Owner != own.Owner) TellEnd(own.Body.Owner, own, other);
    }

    // By index, here and below: the components that are called may add or destroy others.
    private static void Tell(SceneObject thing, in Contact contact)
    {
        if ((thing.Heard & Callbacks.Contact) == 0) return;
        for (int i = 0; i < thing.ComponentList.Count; i++) thing.ComponentList[i].RunContact(contact);
    }

    private static void Tell(SceneObject thing, in Overlap overlap)
    {
        for (int i = 0; i < thing.ComponentList.Count; i++) thing.ComponentList[i].RunTrigger(overlap);
    }

    private static void TellEnd(SceneObject thing, Collider own, Collider other)
    {
        for (int i = 0; i < thing.ComponentList.Count; i++) thing.ComponentList[i].RunContactEnd(own, other);
    }
}
