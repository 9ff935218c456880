/*
 * Finds by reflection the types that the JSON serializer contexts of three libraries can read, and
 * reports each "init" property whose own default would be lost when a file leaves it out. A new
 * type is covered as soon as a context lists it, without a change here.
 */
using System.Reflection;
using System.Text.Json.Serialization.Metadata;
using Engine;

namespace BobbleRally.Tests;

public sealed class RecordTests
{
    /// <summary>If a file leaves out a value, generated readers clear properties with "init", but keep the default of those with "set".</summary>
    [Fact]
    public void What_files_leave_out_keeps_its_own_value()
    {
        Assembly[] libraries = [typeof(World).Assembly, typeof(BraskCore).Assembly, typeof(Currency).Assembly];
        var records = libraries.SelectMany(library => library.GetTypes())
            .Where(type => type.BaseType == typeof(System.Text.Json.Serialization.JsonSerializerContext))
            .SelectMany(context => context.GetProperties()).Where(property => typeof(JsonTypeInfo).IsAssignableFrom(property.PropertyType))
            .Select(property => property.PropertyType.GetGenericArguments()[0])
            .Where(type => libraries.Contains(type.Assembly) && type != typeof(Curve)).ToHashSet();
        // Without this check a search that finds nothing would pass the test, because the list of
        // faults would be empty, too.
        Assert.Contains(typeof(VehicleData), records);
        Assert.Empty(records.SelectMany(Overwritten));
    }

    private static IEnumerable<string> Overwritten(Type record)
    {
        if (record.GetConstructors().MaxBy(constructor => constructor.GetParameters().Length) is not { } constructor || record.IsAbstract) yield break;
        var parameters = constructor.GetParameters();
        // Reflection turns a null argument into the default of a value type, so this array of
        // nulls fits any parameter list.
        object made = constructor.Invoke(new object?[parameters.Length]);
        foreach (var field in record.GetProperties())
        {
            // The compiler marks an "init" setter with a required modifier on its return value.
            // Properties without that mark are skipped, and so are those named like a constructor
            // parameter.
            if (field.SetMethod?.ReturnParameter.GetRequiredCustomModifiers() is not [_, ..]
                || Array.Exists(parameters, parameter => parameter.Name == field.Name))
                continue;
            object? nothing = field.PropertyType.IsValueType ? Activator.CreateInstance(field.PropertyType) : null;
            // An int property that starts as 5 differs from 0 and is reported; one that starts as
            // 0 loses nothing.
            if (!Equals(field.GetValue(made), nothing)) yield return $"{record.Name}.{field.Name}";
        }
    }
}
