/*
 * Translates between elements of the running game and the ids that a test driver holds. A request
 * reaches its element through Target, which looks among the elements already touched, then
 * searches the world and remembers what it finds. Ids are either plain numbers or made from the id
 * of a Sticky and a type name.
 */
using System.Globalization;
using Engine;

namespace BobbleRally.Drov;

// An element is a component, or an object itself, which is called its "Transform". The id of an element stays valid as long as the element
// exists.
public abstract partial class JobRequest
{
    /// <summary>The element that the request is about.</summary>
    protected Living Target => GetElementById(Text("elementId") ?? "");

    public static string ConstructElementId(Living element) => Element.ObjectOf(element).Get<Sticky>() is { } sticky
        ? $"{sticky.StickyId}:{Element.GetName(element)}"
        : (element is Component component ? component.Id : Element.ObjectOf(element).Id).ToString(CultureInfo.InvariantCulture);

    public static void RegisterElement(string id, Living element) => World.Own<Touched>().Elements[id] = element;

    public static Living GetElementById(string id)
    {
        // An element that is no longer alive is passed over, and a new search replaces its entry.
        if (World.Own<Touched>().Elements.TryGetValue(id, out var known) && known.IsAlive()) return known;
        var element = (ElementId.IsSticky(id) ? FindSticky(id) : FindNumber(id))
            ?? throw new InvalidOperationException($"There is no element \"{id}\".");
        RegisterElement(id, element);
        return element;
    }

    private static Living? FindSticky(string id)
    {
        // For "door-1:Button" this takes the first object whose Sticky has the id "door-1" and
        // returns its Button. If it has none, the search ends with null.
        foreach (var sticky in World.FindAll<Sticky>())
            if (((Sticky)sticky).StickyId == ElementId.ObjectPart(id)) return Element.Find(sticky.Owner, ElementId.ComponentPart(id));
        return null;
    }

    private static Living? FindNumber(string text)
    {
        // Anything but a whole number throws here, also the empty text of a request without an
        // elementId.
        int id = int.Parse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture);
        foreach (var thing in Element.AllObjects())
        {
            if (thing.Id == id) return thing;
            foreach (var component in thing.Components)
                if (component.Id == id) return component;
        }
        return null;
    }

    private sealed class Touched
    {
        public Dictionary<string, Living> Elements { get; } = [];
    }
}
