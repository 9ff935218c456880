// A world is one running game. A thread has at most one, and class-wide accessors read it: so eight tests can run eight games.
// Loading threads have none: code that reaches for the game from there fails at once and says why.
using System.Collections.Concurrent;
using System.Globalization;
using System.Runtime.CompilerServices;

namespace Engine;

public sealed class World : IDisposable
{
    // In 1/3000 s. Whole numbers, so that three frames are exactly five steps, after an hour too.
    private const int k_frame = 100, k_step = 60;

    public const float FrameSeconds = k_frame / 3000f, StepSeconds = k_step / 3000f;

    [ThreadStatic] private static World? s_current;

    private readonly WorldSetup m_setup;
    private readonly ComponentIndex m_index = new();
    private readonly ConcurrentQueue<Action> m_posted = new();
    private readonly CallbackList[] m_lists;
    private readonly CallbackList m_input, m_physicsStep, m_frame, m_animate, m_afterFrame, m_capture, m_frameEnd, m_background, m_quit;
    private readonly List<Component> m_unstarted = [];
    private Preferences? m_preferences;
    private object?[] m_belongings = new object?[32];
    private List<Component>? m_unborn;
    private int m_lastId, m_unspent;

    public World(WorldSetup setup)
    {
        m_setup = setup;
        Quality = setup.Quality ?? 2;
        Time = new Time(setup.Clock, setup.PatientClock ?? setup.Clock);
        Random = new SeededRandom(setup.Seed);
        Resources = new Resources(this, setup);
        Scenes = new Scenes(this);
        DiskWriter = new DiskWriter(this);
        DiskReader = new DiskReader(setup.Log, DiskWriter);
        Audio = new Audio(this);
        m_lists =
        [
            m_input = new CallbackList(Callbacks.Input, component => component.RunInput()),
            m_physicsStep = new CallbackList(Callbacks.PhysicsStep, component => component.RunPhysicsStep()),
            m_frame = new CallbackList(Callbacks.Frame, component => component.RunFrame()),
            m_animate = new CallbackList(Callbacks.Animate, component => component.RunAnimate()),
            m_afterFrame = new CallbackList(Callbacks.AfterFrame, component => component.RunAfterFrame()),
            m_capture = new CallbackList(Callbacks.Capture, component => component.RunCapture()),
            m_frameEnd = new CallbackList(Callbacks.FrameEnd, component => component.RunFrameEnd()),
            m_background = new CallbackList(Callbacks.Background, component => component.RunBackground()),
            m_quit = new CallbackList(Callbacks.Quit, component => component.RunQuit()),
        ];
    }

    public static World Current =>
        s_current ?? throw new InvalidOperationException("No game runs on this thread: hand the work to the game's own thread.");

    /// <summary>A game runs on this thread.</summary>
    public static bool IsHere => s_current != null;

    public Time Time { get; }
    public SeededRandom Random { get; }
    public Physics Physics { get; } = new();
    public Input Input { get; } = new();
    public Screen Screen { get; } = new();
    public Audio Audio { get; }
    public Resources Resources { get; }
    public Templates Templates { get; } = new();
    public Scenes Scenes { get; }
    public DiskReader DiskReader { get; }

    /// <summary>Writes all files that the game wants to find again.</summary>
    public DiskWriter DiskWriter { get; }

    /// <summary>0 plain, 1 simple, 2 full. Many components read it when they are created.</summary>
    public int Quality { get; set; }

    /// <summary>No quality was asked for, and there is a window to fill.</summary>
    public bool MayChooseQuality => m_setup.Quality == null && Screen.HasWindow;

    public string? DataFolder => m_setup.DataFolder;

    /// <summary>Files are read and written on other threads, and the game doesn't wait for them.</summary>
    public bool LoadsInBackground => m_setup.LoadsInBackground;

    /// <summary>What belongs to this machine and not to the player's progress.</summary>
    public Preferences Preferences => m_preferences ??= new Preferences(this);

    /// <summary>
    /// Somebody waits for the first screen of the game: frames follow one another without a rest, and nothing is drawn of what is still being built.
    /// </summary>
    public bool IsStarting { get; set; }

    public bool IsInBackground { get; private set; }

    /// <summary>Set this to end the game; the window's loop looks at it after each frame.</summary>
    public bool WantsToQuit { get; set; }

    /// <summary>Why the game can't go on, in a sentence for the player. None for a game that ends as it should.</summary>
    public string? Failure { get; private set; }

    /// <summary>
    /// An error of the game's code that nobody has caught: the game goes on without what has failed. Gives the same text as the log. Errors that the
    /// code has dealt with are only logged.
    /// </summary>
    public event Action<string>? Failed;

    public IReadOnlyList<SceneObject> Roots => RootList;

    /// <summary>
    /// While it lives, frames reach only this object and what hangs below it; everything else stands still. For what takes the whole window
    /// from the game, as an advertisement does.
    /// </summary>
    public SceneObject? Interlude { get; set; }

    internal List<SceneObject> RootList { get; } = [];
    internal RoutineList Routines { get; } = new();
    internal LayoutQueue Layouts { get; } = new();

    /// <summary>
    /// Makes this the thread's world until the visit is disposed. Meanwhile numbers and dates are written the same way on every
    /// machine; only what a player reads is formatted for the player's language.
    /// </summary>
    public Visit Enter() => new(this);

    // A ref struct, as a test's game host should be: the compiler then refuses "await", after which the thread may be another.
    public readonly ref struct Visit : IDisposable
    {
        private readonly World? m_previous;
        private readonly CultureInfo m_culture;

        internal Visit(World world)
        {
            m_previous = s_current;
            s_current = world;
            m_culture = CultureInfo.CurrentCulture;
            SetCulture(CultureInfo.InvariantCulture);
        }

        public void Dispose()
        {
            s_current = m_previous;
            SetCulture(m_culture);
        }

        // A change costs memory, so a frame within a visit must make none.
        private static void SetCulture(CultureInfo culture)
        {
            if (CultureInfo.CurrentCulture != culture) CultureInfo.CurrentCulture = culture;
        }
    }

    /// <summary>Always 1/30 s of game, however long it took: the window's loop asks for as many as its clock owes.</summary>
    public void Frame()
    {
        using var visit = Enter();
        if (!Interlude.IsAlive()) Interlude = null;
        float pace = Interlude == null ? Time.Scale : 0;
        Time.Advance(pace);
        Input.BeginFrame();
        Scenes.FinishLoading();
        Physics.BeginSteps();
        Run(m_input);
        for (m_unspent += (int)MathF.Round(k_frame * pace); m_unspent >= k_step; m_unspent -= k_step)
        {
            Run(m_physicsStep);
            Physics.Step();
        }
        Physics.EndSteps(shareOfStep: m_unspent / (float)k_step);
        Run(m_frame);
        Routines.Run(atFrameEnd: false);
        Run(m_animate);
        Run(m_afterFrame);
        Layouts.Run();
        Run(m_capture, reachesAll: true);
        Own<MovingModels>().Capture(this);
        if (Screen.HasWindow) Own<GraphicList>().Capture(this);
        Routines.Run(atFrameEnd: true);
        RunPosted();
        Run(m_frameEnd);
        foreach (var list in m_lists) list.LetLeaversGo();
        DiskWriter.TryAgain();
        Audio.Frame();
    }

    /// <summary>Tells the game that the player doesn't see it any more, or does again. It saves when it goes out of sight.</summary>
    public void SetBackground(bool isInBackground)
    {
        if (IsInBackground == isInBackground) return;
        using var visit = Enter();
        IsInBackground = isInBackground;
        Run(m_background, reachesAll: true);
        Audio.Refresh();
    }

    /// <summary>Ends the game as a player would: first into the background, which saves, then a last callback to every component.</summary>
    public void Dispose()
    {
        SetBackground(true);
        using var visit = Enter();
        Run(m_quit, reachesAll: true);
        foreach (var root in RootList.ToArray()) root.Destroy();
        DiskWriter.End();
    }

    /// <summary>From any thread: the action runs on the game's own at the end of a frame.</summary>
    public void Post(Action action) => m_posted.Enqueue(action);

    /// <summary>Does what other threads have posted, while no frame runs: between two, or in the background.</summary>
    public void ServeOthers()
    {
        DiskWriter.TryAgain();
        if (m_posted.IsEmpty) return;
        using var visit = Enter();
        RunPosted();
    }

    /// <summary>Ends the game as soon as its frame is over, and tells the player why.</summary>
    public void GiveUp(string failure)
    {
        Failure = failure;
        WantsToQuit = true;
    }

    public void Log(LogKind kind, string text) => m_setup.Log(kind, text);

    /// <summary>For whoever calls code of others, and goes on with the rest when it fails.</summary>
    public void ReportFailure(string where, Exception error)
    {
        string failure = $"{where}: {error}";
        Log(LogKind.Exception, failure);
        Failed?.Invoke(failure);
    }

    /// <summary>
    /// The one T of this world, made when first asked for. What other programs keep in static fields stands here, so that
    /// each world has its own; reading it costs 2 ns.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public T Own<T>() where T : class, new()
    {
        int place = Belonging<T>.Place;
        return place < m_belongings.Length && m_belongings[place] is { } known ? Unsafe.As<T>(known) : Make<T>(place);
    }

    /// <summary>The oldest living component of this type or one derived from it. Cheap enough for every step.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public T? Find<T>() where T : Component => Unsafe.As<T>(m_index.FirstOfKind(KindOf<T>.Number));

    /// <summary>All living ones, oldest first. Copy the list before creating or destroying any of them.</summary>
    public IReadOnlyList<Component> FindAll<T>() where T : Component => m_index.OfKind(KindOf<T>.Number);

    public SceneObject? FindObject(string name, bool withInactive = false)
    {
        foreach (var root in RootList)
            foreach (var below in root.Tree(withInactive))
                if (below.Name == name) return below;
        return null;
    }

    public SceneObject Create(string name, SceneObject? parent = null) => Create(name, _ => { }, parent);

    /// <summary>
    /// Builds an object with all its parts, then tells the parts, in their order: they are created and enabled when this
    /// returns. What a builder creates belongs to the same birth; what a callback creates has its own.
    /// </summary>
    public SceneObject Create(string name, Action<SceneObject> build, SceneObject? parent = null, Pose? localPose = null)
    {
        var created = new SceneObject(this, name, parent) { LocalPose = localPose ?? Pose.Identity };
        var outerBirth = m_unborn;
        var parts = m_unborn ??= [];
        try { build(created); }
        catch { created.Destroy(); throw; }
        finally { m_unborn = outerBirth; }
        if (outerBirth != null) return created;
        parts.Sort(Component.ByOrder);
        parts.ForEach(part => part.Wake());
        return created;
    }

    public SceneObject Create(Template template, SceneObject? parent = null, Pose? localPose = null) => Create(template.Name, created =>
    {
        created.Template = template;
        template.Build(created);
    }, parent, localPose);

    /// <summary>Another one of the same template, at the same place in the same parent.</summary>
    public SceneObject Copy(SceneObject original) => Create(
        original.Template ?? throw new InvalidOperationException($"{original.Name} was made without a template, so nothing can copy it."),
        original.Parent, original.LocalPose);

    internal int NextId() => ++m_lastId;

    /// <summary>Searches find the component from here on, which is before its own OnCreated.</summary>
    internal void Register(Component component)
    {
        component.Id = NextId();
        m_index.Add(component);
        if (m_unborn != null) m_unborn.Add(component);
        else component.Wake();
    }

    internal void Unregister(Component component) => m_index.Remove(component);

    internal void Admit(Component component)
    {
        if (!component.HasStarted) m_unstarted.Add(component);
        foreach (var list in m_lists) list.Add(component);
    }

    internal void Dismiss(Component component)
    {
        foreach (var list in m_lists) list.Leave(component);
    }

    internal bool StandsStill(Component component) => Interlude != null && !component.Owner.IsWithin(Interlude);

    private T Make<T>(int place) where T : class, new()
    {
        if (place >= m_belongings.Length) Array.Resize(ref m_belongings, place * 2);
        var made = new T();
        m_belongings[place] = made;
        return made;
    }

    private void Run(CallbackList list, bool reachesAll = false)
    {
        m_unstarted.Sort(Component.ByOrder);
        for (int i = 0; i < m_unstarted.Count; i++) m_unstarted[i].StartOnce();     // a start may create more
        m_unstarted.Clear();
        list.Run(reachesAll ? null : this);
    }

    // What an action posts waits for the next frame, or two threads could keep this one busy for ever.
    private void RunPosted()
    {
        for (int left = m_posted.Count; left > 0 && m_posted.TryDequeue(out var action); left--)
        {
            try { action(); }
            catch (Exception error) { ReportFailure("World", error); }
        }
    }

    private static class Belonging
    {
        private static int s_count;

        public static int Next() => Interlocked.Increment(ref s_count) - 1;
    }

    private static class Belonging<T>
    {
        public static readonly int Place = Belonging.Next();
    }
}
