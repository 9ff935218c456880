// A scene object is a name, a place in the tree and its components. What has been destroyed reads as none:
// ask "target.IsAlive()" wherever a reference was kept; searches never return the destroyed.
using System.Buffers;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

public sealed partial class SceneObject : Living
{
    public const string DefaultLayer = "Default";

    private static readonly List<SceneObject> s_none = [];

    private bool m_isActive;

    internal SceneObject(World world, string name, SceneObject? parent)
    {
        World = world;
        Id = world.NextId();
        Name = name;
        m_isActive = parent is null || parent.IsActive;
        Parent = parent;
        Siblings.Add(this);
    }

    public World World { get; }
    public int Id { get; }
    public string Name { get; set; }
    public string Tag { get; set; } = "";

    public string Layer
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            foreach (var component in ComponentList) component.LayerChanged();
        }
    } = DefaultLayer;

    public SceneObject? Parent { get; private set; }

    /// <summary>What it was made from; <see cref="World.Copy"/> makes another.</summary>
    public Template? Template { get; internal set; }

    /// <summary>In the order in which they are drawn and searched.</summary>
    public IReadOnlyList<SceneObject> Children => ChildList;
    public IReadOnlyList<Component> Components => ComponentList;

    /// <summary>All that any of its components listens to.</summary>
    internal Callbacks Heard { get; private set; }

    public bool IsSwitchedOn { get; private set; } = true;

    /// <summary>Stays when another scene takes the place of the loaded ones. Counts for objects without a parent.</summary>
    public bool IsKept { get; set; }

    /// <summary>Switched on, and so are all above it.</summary>
    public bool IsActive => m_isActive && !IsDestroyed;

    internal List<SceneObject> ChildList { get; private set; } = s_none;        // most have none: then there is no list of their own to look through
    internal List<Component> ComponentList { get; } = [];

    private List<SceneObject> Siblings => Parent == null ? World.RootList : Parent.ChildList == s_none ? Parent.ChildList = [] : Parent.ChildList;

    public void SetActive(bool on)
    {
        if (IsSwitchedOn == on) return;
        IsSwitchedOn = on;
        Refresh();
    }

    /// <summary>Its place in the parent's space stays, or its place in the world.</summary>
    public void SetParent(SceneObject? parent, bool keepPlaceInWorld = false)
    {
        if (parent == Parent) return;
        var place = Pose;
        Siblings.RemoveAt(Siblings.LastIndexOf(this));
        Parent = parent;
        Siblings.Add(this);
        World.Physics.ForgetOrder();
        if (keepPlaceInWorld) Pose = place;
        else ForgetPose();
        TellPlaceInTree(keepPlaceInWorld);
        Refresh();
    }

    public void SetSiblingIndex(int index)
    {
        Siblings.RemoveAt(Siblings.LastIndexOf(this));
        Siblings.Insert(Math.Clamp(index, 0, Siblings.Count), this);
        TellPlaceInTree(keptPlaceInWorld: false);
    }

    public T Add<T>() where T : Component, new()
    {
        var component = new T { Owner = this };
        ComponentList.Add(component);
        Heard |= component.Kind.Overridden;
        World.Register(component);
        if (IsDestroyed) component.Destroy();       // nobody would end it later, and it would hold on to all that has gone
        return component;
    }

    // For a type that no other derives from it takes a comparison; that much is inlined, so that it costs no look-up either.
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public T? Get<T>() where T : class => SealedKind<T>.Kind is { } kind ? Unsafe.As<T>(Find(kind)) : FindAny<T>();

    public T Require<T>() where T : class => Get<T>() ?? throw new InvalidOperationException($"{Name} has no {typeof(T).Name}.");

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    public void Destroy()
    {
        if (IsDestroyed) return;
        IsDestroyed = true;
        foreach (var child in ChildList.ToArray()) child.Destroy();
        foreach (var component in ComponentList.ToArray()) component.Destroy();
        int place = Siblings.LastIndexOf(this);
        if (place >= 0) Siblings.RemoveAt(place);
    }

    public override string ToString() => Name;

    /// <summary>Searches don't find the component any more, not even during its own last callbacks.</summary>
    internal void Forget(Component component)
    {
        ComponentList.Remove(component);
        Heard = Callbacks.None;
        foreach (var other in ComponentList) Heard |= other.Kind.Overridden;
        World.Unregister(component);
    }

    private Component? Find(ComponentKind kind)
    {
        foreach (var component in CollectionsMarshal.AsSpan(ComponentList))
            if (component.Kind == kind) return component;
        return null;
    }

    private T? FindAny<T>() where T : class
    {
        foreach (var component in CollectionsMarshal.AsSpan(ComponentList))
            if (component is T found) return found;
        return null;
    }

    private void TellPlaceInTree(bool keptPlaceInWorld)
    {
        World.Own<CanvasOrder>().Forget();
        foreach (var component in ComponentList) component.TellPlaceInTree(keptPlaceInWorld);
    }

    private void Refresh()
    {
        bool isActive = IsSwitchedOn && (Parent is null || Parent.IsActive);
        if (isActive == m_isActive) return;
        m_isActive = isActive;
        if (isActive) ForCopyOf(ComponentList, static component => component.Refresh());
        ForCopyOf(ChildList, static child => child.Refresh(), isBackwards: !isActive);
        if (!isActive) ForCopyOf(ComponentList, static component => component.Refresh(), isBackwards: true);
    }

    // Switched off from the last to the first and on from the first to the last, all parts come back to their old places in the physics.
    // Otherwise it would solve their contacts in another order, and an obstacle would behave differently after every restart.
    // A component that is switched on may add others, or destroy some.
    private static void ForCopyOf<T>(List<T> things, Action<T> action, bool isBackwards = false)
    {
        int count = things.Count;
        var copy = ArrayPool<T>.Shared.Rent(count);
        things.CopyTo(copy);
        for (int i = 0; i < count; i++) action(copy[isBackwards ? count - 1 - i : i]);
        ArrayPool<T>.Shared.Return(copy, clearArray: true);
    }
}
