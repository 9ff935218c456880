namespace Engine;

/// <summary>
/// Scenes by name. A load completes at the start of the next frame: the objects of the scenes before are gone by then, unless
/// they are kept.
/// </summary>
public sealed class Scenes
{
    private readonly World m_world;
    private readonly Dictionary<string, Action<World>> m_builders = [];
    private readonly List<Loading> m_loading = [];

    internal Scenes(World world) => m_world = world;

    /// <summary>A scene has been built; its name.</summary>
    public event Action<string>? Loaded;

    public IEnumerable<string> Names => m_builders.Keys;

    public void Add(string name, Action<World> build) => m_builders[name] = build;

    /// <summary>Takes the place of the loaded scenes, or joins them.</summary>
    public Wait Load(string name, bool joins = false)
    {
        if (!m_builders.TryGetValue(name, out var build)) throw new ArgumentException($"No scene is called \"{name}\".", nameof(name));
        var loading = new Loading(name, build, joins);
        m_loading.Add(loading);
        return loading;
    }

    internal void FinishLoading()
    {
        // What a scene loads while it is built comes with the next frame.
        for (int left = m_loading.Count; left > 0; left--)
        {
            var loading = m_loading[0];
            m_loading.RemoveAt(0);
            Build(loading);
        }
    }

    private void Build(Loading loading)
    {
        try
        {
            if (!loading.Joins)
                foreach (var root in m_world.Roots.ToArray())
                    if (!root.IsKept) root.Destroy();
            loading.Build(m_world);
            Loaded?.Invoke(loading.Name);
        }
        // Without such a file, the first scene would leave a black window for ever.
        catch (Exception error) when (error.GetBaseException() is not MissingFileException) { m_world.ReportFailure($"Scene {loading.Name}", error); }
        loading.IsDone = true;      // the caller that waits for it finds out what is missing
    }

    private sealed class Loading(string name, Action<World> build, bool joins) : Wait
    {
        public string Name { get; } = name;
        public Action<World> Build { get; } = build;
        public bool Joins { get; } = joins;
        public bool IsDone { get; set; }
        public override bool IsOver => IsDone;
    }
}
