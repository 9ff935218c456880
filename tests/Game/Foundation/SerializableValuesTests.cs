/*
 * Sends types, enum members and guids through JSON and back, and checks which types the two
 * limiting attributes let through.
 */
using System.Text.Json;

namespace BobbleRally.Tests;

public sealed class SerializableValuesTests
{
    [Fact]
    public void Types_members_and_guids_come_back_from_their_texts()
    {
        var guid = Guid.Parse("0f8fad5b-d9cb-469f-a165-70867728950e");
        Assert.Equal(typeof(Prefs), Copy(new SerializableType(typeof(Prefs))).Type);
        // The value converts to Enum only, so a second cast unboxes the actual day.
        Assert.Equal(DayOfWeek.Friday, (DayOfWeek)(Enum)Copy(new SerializableEnum(DayOfWeek.Friday)));
        var copy = Copy(new SerializableGuid(guid));
        // Just after reading, the copy isn't initialized, and yet it must equal the one made from
        // the guid.
        Assert.False(copy.IsInitialized);
        Assert.Equal(new SerializableGuid(guid), copy);
    }

    [Fact]
    public void A_type_that_is_gone_is_none_and_one_never_set_is_an_error()
    {
        // A name that no longer resolves gives null, as saved data may outlive a type; a missing
        // name throws instead.
        Assert.Null(JsonSerializer.Deserialize<SerializableType>("""{"m_typeName":"BobbleRally.Gone"}""")!.Type);
        Assert.Throws<SerializableType.TypeUnsetException>(() => new SerializableType().Type);
    }

    [Fact]
    public void Derived_types_may_stand_in_for_those_of_a_list()
    {
        Assert.Equal([typeof(Enum)], new LimitToTypeListAttribute(LimitToTypeListOptions.SpecifiedOnly, typeof(Enum)).ValidTypes);
        Assert.Contains(typeof(DayOfWeek), new LimitToTypeListAttribute(LimitToTypeListOptions.SpecifiedAndDerived, typeof(Enum)).ValidTypes);
        Assert.Contains(typeof(DayOfWeekSet), new LimitToAttribute(typeof(FlagsAttribute)).ValidTypes);
    }

    /// <summary>
    /// Exists to be found by its attribute, although it is private and nested.
    /// </summary>
    [Flags]
    private enum DayOfWeekSet { None = 0 }

    private static T Copy<T>(T value) => JsonSerializer.Deserialize<T>(JsonSerializer.Serialize(value))!;
}
