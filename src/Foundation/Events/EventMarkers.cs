namespace BobbleRally;

// These help people and tools that edit content, and change nothing in the game.

/// <summary>The values of this enumeration are routed as events.</summary>
[AttributeUsage(AttributeTargets.Enum)]
public sealed class GameEventEnumAttribute : Attribute;

/// <summary>What happens on an event, of the enumeration that another member names.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class EventReactionAttribute(string? typeMember = null) : Attribute
{
    [ForPhones] public string? TypeMember { get; } = typeMember;
}

/// <summary>An event to send by hand.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class TestEventInEditorAttribute : Attribute;
