using Engine;

namespace BobbleRally.Tests;

/// <summary>The whole game without a window, on the thread of the test: "using var game = HeadlessGame.Open();"</summary>
internal readonly ref struct HeadlessGame : IDisposable
{
    private readonly World.Visit m_visit;

    private HeadlessGame(WorldSetup setup)
    {
        var log = Log;
        var day = new Day();
        World = new World(setup with { Log = (kind, text) => log.Add($"{kind}: {text}"), Clock = setup.Clock == TimeProvider.System ? day : setup.Clock });
        day.Time = World.Time;
        m_visit = World.Enter();
        GameScenes.AddTo(World);
    }

    public World World { get; }

    /// <summary>Each entry is the kind of message and its text, such as "Plain: Hello".</summary>
    public List<string> Log { get; } = [];

    /// <summary>Builds the scene and runs its first frame.</summary>
    public static HeadlessGame Open(string scene = GameScenes.Main, WorldSetup? setup = null, Action<World>? prepare = null)
    {
        var game = new HeadlessGame(setup ?? new WorldSetup());
        game.World.Preferences.SetInt("IsChild", 1);        // the player has told their age
        prepare?.Invoke(game.World);
        game.World.Scenes.Load(scene);
        game.World.Frame();
        return game;
    }

    public void Run(double seconds)
    {
        for (int frames = (int)Math.Round(seconds / World.FrameSeconds); frames > 0; frames--) World.Frame();
    }

    public T Find<T>() where T : Component => World.Find<T>() ?? throw new InvalidOperationException($"There is no {typeof(T).Name}.");

    /// <summary>Shows the first screen, as the splash screen does when everything has loaded.</summary>
    public void LetPlayerIn() => Find<GameRoot>().LetPlayerIn();

    public void Hold(Key key) => World.Input.Feed(key, true);

    public void Release(Key key) => World.Input.Feed(key, false);

    public void Tap(Key key)
    {
        Hold(key);
        World.Frame();
        Release(key);
        World.Frame();
    }

    /// <summary>Clicks at the place of the element. If something covers it, that gets the click.</summary>
    public void Click(SceneObject element)
    {
        var area = element.Require<Box>().AreaInWindow;
        World.Input.FeedPointer(area.Min + area.Size / 2);
        Tap(Key.MouseLeft);
    }

    public void Dispose()
    {
        World.Dispose();
        m_visit.Dispose();
    }

    /// <summary>A clock that advances with the frames, so that results don't depend on the speed of the machine.</summary>
    private sealed class Day : TimeProvider
    {
        private readonly DateTimeOffset m_start = DateTimeOffset.UtcNow;

        public Time? Time { get; set; }

        public override DateTimeOffset GetUtcNow() => m_start.AddSeconds(Time?.RealNow ?? 0);
    }
}
