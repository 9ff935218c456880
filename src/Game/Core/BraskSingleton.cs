using Engine;

namespace BobbleRally;

/// <summary>
/// A component of which there is one in each world: the game's root and the platform services. The first <see cref="Get"/>
/// finds it or builds it, and its creation callback has run by then.
/// </summary>
public abstract class BraskSingleton<T> : Component where T : BraskSingleton<T>, new()
{
    private sealed class Held
    {
        public T? Instance;
        public bool IsCreatedWhenMissing = true;
    }

    /// <summary>None when there is none and automatic creation is off: where that can be, ask <see cref="Exists"/> first.</summary>
    public static T Get
    {
        get
        {
            var held = Here;
            return held.Instance.IsAlive() ? held.Instance : Search(held)!;
        }
    }

    /// <summary>Creates nothing.</summary>
    public static bool Exists => Here.Instance.IsAlive();

    public static bool LazyCreate
    {
        get => Here.IsCreatedWhenMissing;
        set => Here.IsCreatedWhenMissing = value;
    }

    private static Held Here => World.Current.Own<Held>();

    public static T Create()
    {
        if (!Exists) LazyCreate = true;
        return Get;
    }

    /// <summary>Takes its scene object with it. Nothing builds it again until <see cref="Create"/>.</summary>
    public static void DestroyInstance()
    {
        var held = Here;
        if (held.Instance.IsAlive()) held.Instance.Owner.Destroy();
        (held.Instance, held.IsCreatedWhenMissing) = (null, false);
    }

    public void SetInstance()
    {
        if (!Exists) Hold(Here, (T)this);
    }

    private static T? Search(Held held)
    {
        var found = World.Current.Find<T>();
        if (found == null && held.IsCreatedWhenMissing)
        {
            // Off first: a service may ask for itself while it is being created.
            held.IsCreatedWhenMissing = false;
            found = Build();
        }
        held.IsCreatedWhenMissing = false;
        held.Instance = found;
        if (found != null) Hold(held, found);
        return found;
    }

    private static T Build()
    {
        var world = World.Current;
        string name = typeof(T).Name;
        var template = TemplateEndings().Select(ending => world.Templates.Find(name + ending)).FirstOrDefault(found => found != null);
        var built = template == null ? null : world.Create(template).Get<T>();
        return built ?? world.Create(name, owner => owner.Add<T>()).Require<T>();
    }

    // A television and a development build may bring their own variant.
    private static IEnumerable<string> TemplateEndings()
    {
        bool isTv = BraskCore.IsDeviceTV, isDevelopment = BraskCore.IsDevelopmentBuild;
        if (isTv && isDevelopment) yield return "DebugAndroidTV";
        if (isTv) yield return "AndroidTV";
        if (isDevelopment) yield return "DebugAndroid";
        yield return "Android";
        if (isDevelopment) yield return "Debug";
        yield return "";
    }

    private static void Hold(Held held, T instance)
    {
        held.Instance = instance;
        instance.Owner.Name = typeof(T).Name;
        instance.Owner.IsKept = true;
    }
}
