/*
 * Looks up elements by a strategy and a selector, and answers with ids that later requests can
 * use. ElementId splits the selector into an object part, which is searched for, and a component
 * part, which picks something on the object found. A search for one element goes through
 * FindObject and throws if nothing matches, while "multiple" goes through FindAll. Both end in
 * Describe, which registers the element under its id.
 */
using System.Text.Json.Nodes;
using Engine;

namespace BobbleRally.Drov.Requests;

/// <summary>Finds the first element, or all, by name, tag, class, id or path.</summary>
internal sealed class FindElementRequest(JsonObject data) : JobRequest(data)
{
    /// <summary>
    /// Null until the first read. A selector without an object part is stored as "", so it isn't
    /// parsed again either.
    /// </summary>
    private string? m_objectPart;

    private string Selector => Text("selector") ?? "";
    private string ObjectPart => m_objectPart ??= ElementId.ObjectPart(Selector) ?? "";      // stored, as each object is compared with it
    private string ComponentPart => ElementId.ComponentPart(Selector);

    public override JobResponse Process()
    {
        // ToList completes the search before Describe registers the first element. Finding nothing
        // isn't an error here, unlike below.
        if (Flag("multiple")) return JSONResponse.FromArray(FindAll().ToList(), Describe);
        // With an empty object part nothing is searched, so the strategy isn't looked at and the
        // error below is thrown.
        var found = ObjectPart == "" ? null : FindObject();
        var element = found == null ? null : Element.Find(found, ComponentPart);
        return JSONResponse.FromObject(Describe(element
            ?? throw new InvalidOperationException($"Could not find <{ComponentPart}> on <{ObjectPart}>")));
    }

    /// <summary>
    /// Takes the first match in the order of AllObjects. "id" looks among registered elements
    /// instead, and "xpath" skips inactive objects. A missing strategy is null and ends in the last
    /// arm, which throws.
    /// </summary>
    private SceneObject? FindObject() => Text("strategy") switch
    {
        "name" => Element.AllObjects().FirstOrDefault(thing => thing.Name == ObjectPart),
        "tag name" => Element.AllObjects().FirstOrDefault(thing => thing.Tag == ObjectPart),
        "class name" => OfClass().FirstOrDefault()?.Owner,
        "id" => Element.ObjectOf(GetElementById(ObjectPart)),
        "xpath" => Element.AllObjects().FirstOrDefault(thing => thing.IsActive && UIUtils.GetPath(thing) == ObjectPart),
        var strategy => throw Unsupported(strategy),
    };

    // A component can be named only when a single element is wanted.
    private IEnumerable<Living> FindAll() => Text("strategy") switch
    {
        "id" => throw new InvalidOperationException("FindElement - You cannot find multiple of the same id"),
        "xpath" => throw new InvalidOperationException("FindElement - Do not currently support xpath"),
        "class name" => OfClass(),
        "name" or "tag name" when ElementId.HasComponentPart(Selector) =>
            throw new InvalidOperationException("FindElement - Multiple strategy does not currently support component selection"),
        "name" => Element.AllObjects().Where(thing => thing.Name == ObjectPart),
        "tag name" => Element.AllObjects().Where(thing => thing.Tag == ObjectPart),
        var strategy => throw Unsupported(strategy),
    };

    /// <summary>
    /// Has no yield, so the check throws as soon as this is called, while the components are only
    /// gone through when the result is read.
    /// </summary>
    private IEnumerable<Component> OfClass()
    {
        if (ElementId.HasComponentPart(Selector))
            throw new InvalidOperationException($"Find strategy type class name cannot have component part: {Selector}");
        return Element.AllObjects().SelectMany(thing => thing.Components).Where(component => Element.IsOfType(component, ObjectPart));
    }

    private static InvalidOperationException Unsupported(string? strategy) => new($"Find strategy type unsupported: {strategy}");

    private static (string Name, object Value)[] Describe(Living element)
    {
        string id = ConstructElementId(element);
        // Without this, the id in the answer couldn't be looked up by a later search with the
        // strategy "id".
        RegisterElement(id, element);
        return [("ELEMENT", id)];
    }
}
