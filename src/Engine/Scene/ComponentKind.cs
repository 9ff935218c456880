using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;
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
}

/// <summary>What a component's type overrides, asked by reflection once: 2,000 components then cost only their own work.</summary>
internal sealed class ComponentKind
{
    // Shared by all worlds, and safe to share: an entry never changes once it is there.
    private static readonly ConcurrentDictionary<Type, ComponentKind> s_kinds = new();
    private static int s_count;

    private static readonly Dictionary<string, Callbacks> s_callbacks = Enum.GetValues<Callbacks>().ToDictionary(callback => $"On{callback}");

    private readonly int m_number = Interlocked.Increment(ref s_count);

    private ComponentKind(Type type)
    {
        if (type == typeof(Component)) return;
        var parent = Of(type.BaseType!);
        Order = type.GetCustomAttribute<OrderAttribute>(inherit: false)?.Order ?? parent.Order;
        Overridden = parent.Overridden | FindOverridden(type);
        Family = [m_number, .. parent.Family];
    }

    public int Order { get; }
    public Callbacks Overridden { get; }

    /// <summary>The numbers of this type and of those it derives from: a search for any of them finds the component.</summary>
    public int[] Family { get; } = [];

    public static ComponentKind Of(Type type) => s_kinds.GetOrAdd(type, type => new ComponentKind(type));

    [UnconditionalSuppressMessage("Trimming", "IL2070", Justification = "Native builds keep the game's own code whole.")]
    private static Callbacks FindOverridden(Type type)
    {
        var overridden = Callbacks.None;
        foreach (var method in type.GetMethods(BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.NonPublic))
            if (method.IsVirtual) overridden |= s_callbacks.GetValueOrDefault(method.Name);
        return overridden;
    }
}

internal static class KindOf<T> where T : Component
{
    public static readonly int Number = ComponentKind.Of(typeof(T)).Family[0];
}
