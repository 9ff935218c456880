using System.Reflection;
using BobbleRally.Studio;
using Engine;

namespace BobbleRally.Tests;

/// <summary>Much is filled only while a screen or a track is built, though its type says that it is never none. Then it has to be there.</summary>
public sealed class NeverNoneTests
{
    private const BindingFlags k_own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private readonly Dictionary<Type, FieldInfo[]> m_promises = [];
    private readonly SortedSet<string> m_missing = [];

    [Fact]
    public void All_that_is_promised_is_there_on_every_screen_and_popup()
    {
        using var game = new Day { HasShop = true }.Open();
        foreach (string name in game.World.Templates.Names.ToArray())
        {
            if (AnyScreen.Show(name, AnyScreen.ContentOf(name)) is not { } shown) continue;
            game.Run(0.5);
            Check(game.World);
            (shown as PopupBase)?.ClosePopup();
            game.Run(0.5);
        }
        Assert.Empty(m_missing);
    }

    [Fact]
    public void All_that_is_promised_is_there_on_a_track_with_nearly_every_obstacle()
    {
        using var game = HeadlessGame.Open(ProvingGround.Scene);
        Check(game.World);
        Assert.Empty(m_missing);
    }

    /// <summary>Every component, and the objects that it is made of. A property keeps its value in a field, too.</summary>
    private void Check(World world)
    {
        var seen = new HashSet<object>(ReferenceEqualityComparer.Instance);
        var open = new Stack<object>(world.Roots.SelectMany(root => root.FindAllBelow<Component>(withInactive: true)));
        while (open.TryPop(out object? owner))
            foreach (var field in PromisesOf(owner.GetType()))
                if (field.GetValue(owner) is not { } value) m_missing.Add($"{field.DeclaringType!.Name}.{field.Name}");
                else if (seen.Add(value)) open.Push(value);
    }

    private FieldInfo[] PromisesOf(Type? type)
    {
        if (type?.Namespace is not (nameof(BobbleRally) or nameof(Engine))) return [];
        if (m_promises.TryGetValue(type, out var known)) return known;
        var nullability = new NullabilityInfoContext();
        var own = type.GetFields(k_own).Where(field => !field.FieldType.IsValueType && nullability.Create(field).ReadState == NullabilityState.NotNull);
        return m_promises[type] = [.. own, .. PromisesOf(type.BaseType)];
    }
}
