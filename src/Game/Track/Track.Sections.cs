using Engine;

namespace BobbleRally;

// Everything that is built for the track hangs below one object, so taking that away takes away all of it.
public sealed partial class Track
{
    /// <summary>Off, nothing of the track is there. A track that can't be built switches it off.</summary>
    internal bool m_render = true;
    private bool m_rendering;

    private readonly SectionPool[] m_pools = Array.ConvertAll(SectionKinds.All, kind => new SectionPool(kind));
    private EnvironmentType? m_previousEnvironmentType;
    private SceneObject? m_assets;
    private Scenery? m_scenery;

    /// <summary>Debris that falls far below it is gone for good.</summary>
    public float LowestPointInLevel { get; private set; } = -10000;

    /// <summary>How fast the player's vehicle is: signs stand further from what they tell of.</summary>
    internal float PlayerSpeed
    {
        get;
        set
        {
            field = value;
            foreach (var sign in FindAssets<WarningSign>()) sign.StandAnew();
        }
    } = 12;

    /// <summary>Where vehicles wait; none for a track without one.</summary>
    public StartlineSection? StartlineSection { get; private set; }

    /// <summary>Marks the next reward; none in a world without one.</summary>
    public GemGate? GemGate { get; private set; }

    /// <summary>The surface of the river below a ravine; none beside it.</summary>
    public float? WaterAt(float x) => m_scenery?.WaterAt(x);

    /// <summary>The section that a place belongs to, until three quarters of it are passed.</summary>
    public static int GetCurrentSection(float position, List<LevelSection> sections)
    {
        const float share = 0.75f;
        for (int i = 0; i < sections.Count; i++)
            if (Exact.Lerp(sections[i].m_startPos.X, sections[i].m_endPos.X, share) > position) return i;
        return sections.Count - 1;
    }

    internal SceneObject AddAsset(Template template, Pose? place = null) => World.Create(template, m_assets, place);

    internal SceneObject AddAsset(string name) => World.Create(name, m_assets);

    /// <summary>All of it has been built anew, or taken away.</summary>
    internal event Action? Changed;

    /// <summary>It stands and can be driven on.</summary>
    public bool IsBuilt => m_rendering;

    /// <summary>Builds or takes away the track, and carries what follows the vehicles. In another world all of it is built anew.</summary>
    public void Follow(float player, float opponent)
    {
        if (m_render && m_environmentType != m_previousEnvironmentType) m_rendering = false;
        if (m_render && !m_rendering && m_levelSections.Count > 0)
        {
            m_rendering = true;
            m_render = LoadSections();
            if (m_render) Changed?.Invoke();
        }
        if (!m_rendering) return;
        if (!m_render)
        {
            UnloadAll();
            return;
        }
        foreach (var pool in m_pools) pool.UpdateLevelSection(player);
        TellParkedCars(player, opponent);
        UpdateProps(player, opponent);
    }

    /// <summary>For a new run: everything stands as at first.</summary>
    internal void Reset()
    {
        ResetProps();
        foreach (var pool in m_pools) pool.Restart();
    }

    /// <summary>For vehicles that have just come.</summary>
    internal void Tune<T>(Truck player, Truck? ghost) where T : SectionKind
    {
        foreach (var kind in SectionKinds.All.OfType<T>()) kind.Tune(this, player, ghost);
    }

    /// <summary>Until a vehicle is well past it.</summary>
    internal bool HasShowBehind(float x)
    {
        const float Afterwards = 6;
        foreach (var pool in m_pools)
        {
            if (!pool.Kind.HasShowBehind) continue;
            foreach (var section in pool.Sections)
                if (x > section.m_startPos.X && x < section.m_endPos.X + Afterwards) return true;
        }
        return HasPropShow();
    }

    internal IEnumerable<T> FindAssets<T>() where T : Component => m_assets?.FindAllBelow<T>(withInactive: true) ?? [];

    private bool LoadSections()
    {
        UnloadSections();
        m_previousEnvironmentType = m_environmentType;
        m_assets = World.Create("Track", m_owner);
        foreach (var section in m_levelSections) section.CalculateEqualiseCurve();
        foreach (var pool in m_pools)
            if (pool.Sections.Count > 0 && !Build(pool)) return false;
        m_assets.FindAllBelow(m_allLoopSections, withInactive: true);
        LoadParkedCars();
        LowestPointInLevel = GetBackgroundHeightOffset();
        LoadSurroundings();
        LoadProps();
        return true;
    }

    /// <summary>False when the track can't stand without what is missing.</summary>
    private bool Build(SectionPool pool)
    {
        string name = pool.Kind.TemplateOf(this);
        if (World.Templates.Find(name) is { } template)
        {
            pool.Build(this, template);
            return true;
        }
        World.Log(LogKind.Warning, $"No {pool.Kind.Name} found with name {name}.");
        return pool.Kind.IsOptional;
    }

    /// <summary>The land, which follows the track by itself, and the ground before the start and past the end.</summary>
    private void LoadSurroundings()
    {
        m_scenery = AddOptional("Background")?.Require<Scenery>();
        m_scenery?.Lay(m_environmentType.ToString(), Line, MoodData.Find(World, m_mood), FindJourney());
        if (AddOptional("RunOff") is { } runOff) runOff.Position = m_levelSections[^1].m_endPos;
        StartlineSection = AddOptional(m_useLauncher ? "Launcher" : "Startline")?.Require<StartlineSection>();
        if (StartlineSection != null) StartlineSection.StartAngle = m_startAngle;
        GemGate = AddOptional(GemGate.k_suffix)?.Require<GemGate>();
    }

    /// <summary>Each waymark stands where the next piece begins.</summary>
    internal Journey FindJourney()
    {
        var marks = m_waymarks.Select(entry => (X: StartAfter(entry.Number), entry.Mark)).ToLookup(entry => entry.Mark.Sight != null);
        return new Journey([.. marks[true].Select(entry => (entry.X, entry.Mark.Name))], [.. marks[false].Select(entry => (entry.X, entry.Mark.Growing))]);
    }

    private float StartAfter(int piece)
    {
        const float ToWinner = 12;      // what one arrives at stands beside whoever has arrived
        int next = m_levelSections.FindIndex(section => section.m_origin.Number > piece);
        float start = m_levelSections[next < 0 ? ^1 : next].m_startPos.X;
        return next >= 0 && m_levelSections[next].m_origin.Number == m_levelSections[^1].m_origin.Number ? start + ToWinner : start;
    }

    private SceneObject? AddOptional(string suffix) => World.Templates.Find(m_environmentType + suffix) is { } template ? AddAsset(template) : null;

    private void UnloadSections()
    {
        m_assets?.Destroy();
        foreach (var pool in m_pools) pool.Forget();
        m_allLoopSections.Clear();
        m_carCrushingControllers.Clear();
        StartlineSection = null;
        GemGate = null;
        m_scenery = null;
    }

    private void UnloadAll()
    {
        UnloadSections();
        m_props.Clear();
        m_rendering = false;
        Changed?.Invoke();
    }
}
