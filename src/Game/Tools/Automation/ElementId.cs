namespace BobbleRally.Drov;

/// <summary>Splits selectors and ids of the form "Object:Component".</summary>
public static class ElementId
{
    /// <summary>The component name that stands for the object itself.</summary>
    public const string Transform = "Transform";

    public static string? ObjectPart(string id) => id.Split(':', StringSplitOptions.RemoveEmptyEntries).FirstOrDefault();

    public static string ComponentPart(string id)
    {
        if (!HasComponentPart(id)) return Transform;
        string named = id[(id.LastIndexOf(':') + 1)..].Split('[')[0];
        return named != "" ? named : ObjectPart(id) ?? Transform;
    }

    public static bool HasComponentPart(string id) => id.Contains(':');

    public static bool IsSticky(string id) => id.Contains('-');
}
