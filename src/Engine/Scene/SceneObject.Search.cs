// Searches in a tree, in its order: an object, then what hangs below it.
namespace Engine;

public sealed partial class SceneObject
{
    /// <summary>This object and all below it.</summary>
    public IEnumerable<SceneObject> Tree(bool withInactive = true)
    {
        if (!withInactive && !IsActive) yield break;
        yield return this;
        foreach (var child in ChildList)
            foreach (var below in child.Tree(withInactive))
                yield return below;
    }

    /// <summary>The first component of this type here or below.</summary>
    public T? FindBelow<T>(bool withInactive = false) where T : class
    {
        if (!withInactive && !IsActive) return null;
        var found = Get<T>();
        for (int i = 0; found == null && i < ChildList.Count; i++) found = ChildList[i].FindBelow<T>(withInactive);
        return found;
    }

    public List<T> FindAllBelow<T>(bool withInactive = false) where T : class
    {
        var found = new List<T>();
        FindAllBelow(found, withInactive);
        return found;
    }

    public void FindAllBelow<T>(List<T> found, bool withInactive = false) where T : class
    {
        if (!withInactive && !IsActive) return;
        foreach (var component in ComponentList)
            if (component is T match) found.Add(match);
        foreach (var child in ChildList) child.FindAllBelow(found, withInactive);
    }

    /// <summary>The nearest component of this type here or above.</summary>
    public T? FindAbove<T>() where T : class => Get<T>() ?? Parent?.FindAbove<T>();

    /// <summary>True for the other object itself and for everything below it.</summary>
    public bool IsWithin(SceneObject other) => this == other || Parent?.IsWithin(other) == true;

    /// <summary>A child by its name, or one further down by its path: "Deck/Hinge".</summary>
    public SceneObject? Child(string path)
    {
        var place = this;
        foreach (var name in path.AsSpan().Split('/'))
            if ((place = place.ChildCalled(path.AsSpan(name))) == null) return null;
        return place;
    }

    private SceneObject? ChildCalled(ReadOnlySpan<char> name)
    {
        foreach (var child in ChildList)
            if (name.SequenceEqual(child.Name)) return child;
        return null;
    }
}
