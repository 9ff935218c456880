using Engine;

namespace BobbleRally;

/// <summary>
/// A component of which there is one in each world: the game's root and the platform services. The first <see cref="Get"/>
/// finds it or builds it, and its creation callback has run by then.
/// </summary>
public abstract class BraskSingleton<T> : Component where T : BraskSingleton<T>, new()
{
    private bool m_isInstance;

    /// <summary>None when there is none and automatic creation is off: where that can be, ask <see cref="Exists"/> first.</summary>
    public static T Get
    {
        get
        {
            var found = World.Current.Find<T>();
            if (!IsInstance(found)) found = Search(found);
            return found!;
        }
    }

    /// <summary>It has been asked for, and it lives. Creates nothing.</summary>
    public static bool Exists => IsInstance(World.Current.Find<T>());

    /// <summary>On until the first <see cref="Get"/>.</summary>
    public static bool LazyCreate
    {
        get => !World.Current.Own<Creation>().IsOff;
        set => World.Current.Own<Creation>().IsOff = !value;
    }

    public static T Create()
    {
        if (!Exists) LazyCreate = true;
        return Get;
    }

    /// <summary>Takes its scene object with it. Nothing builds it again until <see cref="Create"/>.</summary>
    public static new void Destroy()
    {
        if (Exists) Get.Owner.Destroy();
        LazyCreate = false;
    }

    public void SetInstance()
    {
        if (Exists) return;
        m_isInstance = Owner.IsKept = true;
        Owner.Name = typeof(T).Name;
    }

    private static bool IsInstance(BraskSingleton<T>? found) => found is { m_isInstance: true };

    private static T? Search(T? found)
    {
        bool mayBuild = LazyCreate;
        LazyCreate = false;     // before it is built: a service may ask for itself while it is being created
        if (found == null && mayBuild) found = Build();
        found?.SetInstance();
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

    private sealed class Creation
    {
        public bool IsOff { get; set; }
    }
}
