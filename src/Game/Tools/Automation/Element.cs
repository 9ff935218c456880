using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Numerics;
using Engine;

namespace BobbleRally.Drov;

/// <summary>What a test driver can learn about an element.</summary>
[UnconditionalSuppressMessage("Trimming", "IL2075", Justification = "Native builds keep the game's own code whole.")]
public static class Element
{
    public static SceneObject ObjectOf(Living element) => element as SceneObject ?? ((Component)element).Owner;

    /// <summary>Includes inactive objects.</summary>
    public static IEnumerable<SceneObject> AllObjects() => World.Current.Roots.SelectMany(root => root.Tree());

    /// <summary>The object's component of this type, or of one derived from it; "Transform" is the object itself.</summary>
    public static Living? Find(SceneObject thing, string type) =>
        type == ElementId.Transform ? thing : thing.Components.FirstOrDefault(component => IsOfType(component, type));

    /// <summary>"/Canvas/Panel" for an object, "/Canvas/Panel:Button" for a component.</summary>
    public static string ConstructXPath(Living element)
    {
        var thing = ObjectOf(element);
        string path = UIUtils.GetPath(thing);
        if (element is SceneObject) return path;
        string type = GetName(element);
        return $"{path}:{(type == thing.Name ? "" : type)}";
    }

    /// <summary>In pixels of the window, from its top left corner. For an object without a box, it is the place where the object is seen.</summary>
    public static (Vector2 Position, Vector2 Size) ConstructScreenRect(Living element)
    {
        var thing = ObjectOf(element);
        if (thing.Get<Box>() is { } box) return (box.AreaInWindow.Min, box.AreaInWindow.Size);
        var seen = Camera.Main?.ToScreen(thing.Position) ?? thing.Position;
        return (new Vector2(seen.X, seen.Y), Vector2.Zero);
    }

    public static string GetName(Living element) => element.GetType().Name;

    public static string GetClassName(Living element) => element.GetType().FullName!;

    /// <summary>Whether the element is active and completely on the screen. Something may still cover it.</summary>
    public static bool DetermineDisplayed(Living element)
    {
        var (position, size) = ConstructScreenRect(element);
        var end = position + size;
        var screen = World.Current.Screen.Size;
        return ObjectOf(element).IsActive && position.X >= 0 && position.Y >= 0 && end.X <= screen.X && end.Y <= screen.Y;
    }

    public static bool GetEnabled(Living element) => element is not Component component || component.IsEnabled;

    public static bool GetSelected(Living element) => EventSystem.Current?.Selected == ObjectOf(element);

    /// <summary>Returns the property as text, or the error. The name may lead through several properties, as in "World.IsInBackground".</summary>
    public static string ReflectProperty(Living element, string name) => Reflect(() => Follow(element, name.Split('.')));

    public static string ReflectMethod0(Living element, string name) => Reflect(() =>
    {
        string[] path = name.Split('.');
        object target = Follow(element, path[..^1]);
        return target.GetType().GetMethod(path[^1], [])!.Invoke(target, []);
    });

    public static bool IsOfType(Component component, string name)
    {
        for (var type = component.GetType(); type != typeof(Living); type = type.BaseType!)
            if (type.Name == name || type.FullName == name) return true;
        return false;
    }

    private static object Follow(object value, IEnumerable<string> properties) =>
        properties.Aggregate(value, (value, property) => value.GetType().GetProperty(property)!.GetValue(value)!);

    private static string Reflect(Func<object?> read)
    {
        try { return Convert.ToString(read() ?? throw new InvalidOperationException("It has no value."), CultureInfo.InvariantCulture)!; }
        catch (Exception error) { return error.ToString(); }
    }
}
