using Engine;

namespace BobbleRally;

// All objects of the track hang below m_assets, so destroying that removes all of them.
public sealed partial class Track
{
    /// <summary>False hides the whole track. It is also set to false when the track can't be built.</summary>
    internal bool m_render = true;
    private bool m_rendering;

    private readonly SectionPool[] m_pools = Array.ConvertAll(SectionKinds.All, kind => new SectionPool(kind));
    private EnvironmentType? m_previousEnvironmentType;
    private SceneObject? m_assets;
    private Scenery? m_scenery;

    /// <summary>Debris that falls far below this height is removed.</summary>
    public float LowestPointInLevel { get; private set; } = -10000;

    /// <summary>The speed of the player's vehicle. Warning signs stand further from their obstacle the faster it is.</summary>
    internal float PlayerSpeed
    {
        get;
        set
        {
            if (value != field) m_scenery?.ClearBesideSigns();
            field = value;
            foreach (var sign in FindAssets<WarningSign>()) sign.StandAnew();
            foreach (var powder in FindAssets<PowderKeg>()) powder.PlaceSign(value);
        }
    } = 12;

    /// <summary>Null for a track without a start.</summary>
    public StartlineSection? StartlineSection { get; private set; }

    /// <summary>Marks the distance of the next reward. Null in a world without one.</summary>
    public GemGate? GemGate { get; private set; }

    /// <summary>The height of the river in a ravine at x; null where there is no river.</summary>
    public float? WaterAt(float x) => m_scenery?.WaterAt(x);

    /// <summary>The index of the section at this position. After three quarters of a section, the next one counts.</summary>
    public static int GetCurrentSection(float position, List<LevelSection> sections)
    {
        const float share = 0.75f;
        for (int i = 0; i < sections.Count; i++)
            if (Exact.Lerp(sections[i].m_startPos.X, sections[i].m_endPos.X, share) > position) return i;
        return sections.Count - 1;
    }

    internal SceneObject AddAsset(Template template, Pose? place = null) => World.Create(template, m_assets, place);

    internal SceneObject AddAsset(string name) => World.Create(name, m_assets);

    /// <summary>The track has been built anew, or removed.</summary>
    internal event Action? Changed;

    /// <summary>The track has been built and can be driven on.</summary>
    public bool IsBuilt => m_rendering;

    /// <summary>Builds or removes the track, and updates everything that follows the vehicles. If the world has changed, the track is built anew.</summary>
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

    /// <summary>Resets everything for a new run.</summary>
    internal void Reset()
    {
        ResetProps();
        foreach (var pool in m_pools) pool.Restart();
    }

    /// <summary>Adapts the machines of these kinds to new vehicles.</summary>
    internal void Tune<T>(Truck player, Truck? ghost) where T : SectionKind
    {
        foreach (var kind in SectionKinds.All.OfType<T>()) kind.Tune(this, player, ghost);
    }

    /// <summary>Whether something worth seeing happens behind a vehicle at x. This ends when the vehicle is well past it.</summary>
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
        LoadStops();
        return true;
    }

    /// <summary>False if a template is missing without which the track can't be built.</summary>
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

    /// <summary>Adds the land, which follows the track by itself, and the ground before the start and behind the finish.</summary>
    private void LoadSurroundings()
    {
        m_scenery = AddOptional("Background")?.Require<Scenery>();
        m_scenery?.Lay(m_environmentType.ToString(), Line, MoodData.Find(World, m_mood), FindJourney());
        if (AddOptional("RunOff") is { } runOff) runOff.Position = m_levelSections[^1].m_endPos;
        StartlineSection = AddOptional(m_useLauncher ? "Launcher" : "Startline")?.Require<StartlineSection>();
        if (StartlineSection != null) StartlineSection.StartAngle = m_startAngle;
        GemGate = AddOptional(GemGate.k_suffix)?.Require<GemGate>();
    }

    /// <summary>Each waymark is placed where the next piece begins.</summary>
    internal Journey FindJourney()
    {
        var marks = m_waymarks.Select(entry => (X: StartAfter(entry.Number), entry.Mark)).ToLookup(entry => entry.Mark.Sight != null);
        return new Journey([.. marks[true].Select(entry => (entry.X, entry.Mark.Name))], [.. marks[false].Select(entry => (entry.X, entry.Mark.Growing))]);
    }

    private float StartAfter(int piece)
    {
        const float ToWinner = 12;      // a sight at the finish stands this far behind it, beside the vehicle that has arrived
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
