using System.Text.RegularExpressions;

namespace BobbleRally.Drov;

/// <summary>Takes selectors and ids apart: "Object:Component".</summary>
public static partial class ElementId
{
    public const string Transform = "Transform";

    public static string? ObjectPart(string id) => ObjectPattern().Match(id) is { Success: true } match ? match.Value : null;

    public static string ComponentPart(string id) =>
        ComponentPattern().Match(id) is { Success: true } match ? match.Groups[1].Value
        : HasComponentPart(id) ? ObjectPart(id) ?? Transform
        : Transform;

    public static bool HasComponentPart(string id) => id.Contains(':');

    public static bool IsSticky(string id) => id.Contains('-');

    [GeneratedRegex("[^:]+")] private static partial Regex ObjectPattern();
    [GeneratedRegex(@".*:([^\[]+)")] private static partial Regex ComponentPattern();
}
