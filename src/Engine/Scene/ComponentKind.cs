using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

[Flags]
internal enum Callbacks
{
    None = 0,
    PhysicsStep = 1,
    Frame = 2,
    Animate = 4,
    AfterFrame = 8,
    Capture = 16,
    FrameEnd = 32,
    Background = 64,
    Quit = 128,
    Contact = 256,
    ContactEnd = 512,
    Trigger = 1024,
    Input = 2048,

    InFrames = Input | PhysicsStep | Frame | Animate | AfterFrame | Capture | FrameEnd,
}

/// <summary>What a component's type overrides, asked once: 2,000 components then cost only their own work.</summary>
internal sealed class ComponentKind
{
    // Shared by all worlds, and safe to share: every thread finds the same in an entry.
    private static readonly ConcurrentDictionary<Type, ComponentKind> s_kinds = new();
    private static int s_count;

    private readonly int m_number = Interlocked.Increment(ref s_count);
    private volatile bool m_hasComponents;

    private ComponentKind(Type type)
    {
        if (type == typeof(Component)) return;
        var parent = Of(type.BaseType!);
        Order = type.GetCustomAttribute<OrderAttribute>(inherit: false)?.Order ?? parent.Order;
        Family = [m_number, .. parent.Family];
    }

    public int Order { get; }

    /// <summary>Known as soon as there is a component of exactly this type.</summary>
    public Callbacks Overridden { get; private set; }

    /// <summary>The numbers of this type and of those it derives from: a search for any of them finds the component.</summary>
    public int[] Family { get; } = [];

    public static ComponentKind Of(Component component)
    {
        var kind = Of(component.GetType());
        if (!kind.m_hasComponents)
        {
            kind.Overridden = component.FindOverridden();
            kind.m_hasComponents = true;
        }
        return kind;
    }

    public static ComponentKind Of(Type type) => s_kinds.GetOrAdd(type, type => new ComponentKind(type));
}

internal static class KindOf<T> where T : Component
{
    public static readonly int Number = ComponentKind.Of(typeof(T)).Family[0];
}

internal static class SealedKind<T>
{
    /// <summary>None for interfaces and for types that others may derive from.</summary>
    public static readonly ComponentKind? Kind = typeof(T).IsSealed ? ComponentKind.Of(typeof(T)) : null;
}
