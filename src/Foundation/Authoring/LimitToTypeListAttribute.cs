using System.Diagnostics.CodeAnalysis;
using System.Reflection;

namespace BobbleRally;

public enum LimitToTypeListOptions { SpecifiedOnly, SpecifiedAndDerived }

/// <summary>Which types a field in content may name.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
[RequiresUnreferencedCode("A native build holds only the types that its code names.")]
public sealed class LimitToTypeListAttribute(LimitToTypeListOptions options, params Type[] validTypes) : Attribute
{
    /// <summary>A type that stands in for two of the given ones comes twice.</summary>
    [ForPhones] public IReadOnlyList<Type> ValidTypes { get; } = options == LimitToTypeListOptions.SpecifiedOnly
        ? validTypes
        : [.. validTypes.SelectMany(valid => LoadedTypes.All.Where(valid.IsAssignableFrom))];
}

/// <summary>A field in content may name only types that carry an attribute, themselves or by inheritance.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
[RequiresUnreferencedCode("A native build holds only the types that its code names.")]
public sealed class LimitToAttribute(Type attributeType) : Attribute
{
    /// <summary>A type with several such attributes comes once for each.</summary>
    [ForPhones] public IReadOnlyList<Type> ValidTypes { get; } =
        [.. LoadedTypes.All.SelectMany(type => Enumerable.Repeat(type, type.GetCustomAttributes(attributeType, inherit: true).Length))];
}

[RequiresUnreferencedCode("A native build holds only the types that its code names.")]
file static class LoadedTypes
{
    public static IEnumerable<Type> All => AppDomain.CurrentDomain.GetAssemblies().SelectMany(Of);

    // A library may name types of others that aren't here.
    private static IEnumerable<Type> Of(Assembly module)
    {
        try { return module.GetTypes(); }
        catch (ReflectionTypeLoadException partly) { return partly.Types.OfType<Type>(); }
    }
}
