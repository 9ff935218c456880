// All full screens by name. Each is built when it is first needed, or at the start, and then kept until the game ends.
using System.Collections;
using Engine;

namespace BobbleRally;

public sealed partial class ScreenCollection : Component
{
    private readonly Dictionary<string, ScreenDef> m_screens = [];
    private int m_numScreenLoadOperationsCompleted;

    public string[] ScreenNames { get; set; } = [];
    public string[] ScreensThatHaveIPhoneXVariants { get; set; } = [];
    public string IPhoneXTemplateSuffix { get; set; } = "IPhoneX";

    /// <summary>How many screens from the beginning of the list are built at the start. The second list names further ones.</summary>
    public int NumScreensToPreInstantiate { get; set; }
    public List<string> ScreensToPreInstantiate { get; } = [];

    /// <summary>Builds one screen per frame, while the game goes on.</summary>
    public bool IsAsyncLoad { get; set; }

    public bool AreScreensLoaded { get; private set; }

    private sealed class ScreenDef
    {
        /// <summary>Null once the screen has been built.</summary>
        public Template? ScreenTemplate { get; set; }
        public ScreenBase? Screen { get; set; }
    }

    public bool HasScreen(string screenName) => m_screens.ContainsKey(screenName);

    public ScreenBase? FindScreen(string screenName)
    {
        if (!m_screens.TryGetValue(screenName, out var def)) return null;
        if (def.Screen != null || def.ScreenTemplate == null) return def.Screen;
        def.Screen = InstantiateScreen(def.ScreenTemplate, screenName);
        if (def.Screen != null) def.ScreenTemplate = null;
        return def.Screen;
    }

    public bool HasIPhoneXVariant(string screenName) => ScreensThatHaveIPhoneXVariants.Contains(screenName);

    /// <summary>Returns the name of the variant for displays with a notch, if this machine needs it and there is one.</summary>
    public string TryGetIPhoneXTemplateName(string screenName) =>
        IPhoneXHelpers.IsIPhoneX() && HasIPhoneXVariant(screenName) ? screenName + IPhoneXTemplateSuffix : screenName;

    protected override void OnCreated()
    {
        if (ScreenNames.Length == 0) World.Log(LogKind.Error, "The ScreenCollection contains no screen names to load!");
        else if (IsAsyncLoad) Run(LoadScreensAsync());
        else LoadScreens();
    }

    protected override void OnDestroyed()
    {
        foreach (var def in m_screens.Values)
            if (def.Screen.IsAlive()) def.Screen.Owner.Destroy();
        m_screens.Clear();
    }

    private void LoadScreens()
    {
        foreach (string name in ScreenNames) Keep(name, World.Resources.Find<Template>(TryGetIPhoneXTemplateName(name)));
        AreScreensLoaded = true;
    }

    private IEnumerator LoadScreensAsync()
    {
        foreach (string name in ScreenNames)
        {
            Run(LoadScreenAsync(name));
            yield return null;
        }
        while (m_numScreenLoadOperationsCompleted < ScreenNames.Length) yield return null;
        AreScreensLoaded = true;
    }

    private IEnumerator LoadScreenAsync(string name)
    {
        var loading = World.Resources.Load<Template>(TryGetIPhoneXTemplateName(name));
        yield return loading;
        m_numScreenLoadOperationsCompleted++;
        Keep(name, loading.Asset);
    }

    private void Keep(string name, Template? template)
    {
        if (template == null)
        {
            World.Log(LogKind.Error, $"Screen ({name}) failed to load.");
            return;
        }
        bool isBuiltAtOnce = Array.IndexOf(ScreenNames, name) < NumScreensToPreInstantiate || ScreensToPreInstantiate.Contains(name);
        if (!isBuiltAtOnce) m_screens[name] = new ScreenDef { ScreenTemplate = template };
        else if (InstantiateScreen(template, name) is { } screen) m_screens[name] = new ScreenDef { Screen = screen };
    }

    private ScreenBase? InstantiateScreen(Template template, string name)
    {
        var created = World.Create(template, Owner);
        created.Name = name;
        created.SetActive(false);
        if (created.Get<ScreenBase>() is { } screen) return screen;
        World.Log(LogKind.Error, $"Screen ({name}) does not have a ScreenBase derived behaviour at its root.");
        created.Destroy();
        return null;
    }
}
