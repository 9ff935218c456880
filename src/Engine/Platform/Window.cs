// A world as a player sees it. The window passes on what the hands do, runs the frames that its clock owes, and draws as many
// pictures as the screen can show, each between the last two frames.
using System.Diagnostics;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Engine;

public sealed class Window : IDisposable
{
    private const int k_backgroundNap = 50;                       // milliseconds
    private const double k_frameNap = 0.03, k_hurriedShare = 1.6, k_lookForMonitor = 1;
    private const double k_longestHitch = 5, k_quickTap = 0.05, k_longestStill = 0.25, k_shortestRest = 0.004;      // seconds

    private readonly World m_world;
    private readonly WindowSetup m_setup;
    private readonly WindowInput m_input;
    private FullScreen m_fullScreen = null!;
    private readonly WorldRenderer m_renderer;
    private readonly InterfaceRenderer m_interface;
    private readonly EndSignals m_signals = new();
    private readonly Pace m_pace;
    private readonly Glances m_glances = new();
    private readonly PictureRhythm m_rhythm = new();
    private readonly GpuFences m_fences;
    private readonly PictureQueue m_queue;
    private readonly Presenter? m_presenter;
    private readonly Housekeeping m_housekeeping;
    private readonly Stopwatch m_clock = Stopwatch.StartNew();
    private double m_lastTime, m_lastWork, m_nextMonitorLook, m_lastTurn, m_lastPicture;
    private long m_lastMemory;
    private int m_rate = 60, m_slowPictures;
    private bool m_wasMinimised, m_isClosed;

    /// <param name="meanwhile">Begins on other threads what takes long; the system needs a while to open the window.</param>
    /// <exception cref="NoDisplayException">There is nothing to show a window on.</exception>
    public Window(World world, WindowSetup setup, Action? meanwhile = null)
    {
        setup = setup with { IsFullscreen = FullScreen.IsWanted(world, setup) };
        m_world = world;
        m_setup = setup;
        m_pace = world.Own<Pace>();
        m_housekeeping = world.Own<Housekeeping>();
        SetTraceLogLevel(TraceLogLevel.Warning);
        world.Resources.Handle(".png", file => Texture.Read(file).Decode());
        world.Resources.Handle(".png", file => new Sprite(Texture.Read(file).Decode()));
        m_interface = new InterfaceRenderer();
        using (var display = new Display())
        {
            LibraryHints.Give(display, world.DataFolder);
            Housekeeping.Prepare();
            meanwhile?.Invoke();
            world.Screen.HasWindow = true;
            world.Screen.IsFullscreen = setup.IsFullscreen;
            world.Screen.Size = WindowPlace.Foresee(display, setup);
            var shaders = PiecePainter.ReadShaders(world.Resources);        // which then belong to the game that begins
            using var start = new HeadStart(world, m_interface);
            Housekeeping.LetGarbageLie();
            Open(display, start, shaders);
            if (m_interface.HasPaintedAhead) DrawAhead();
        }
        m_signals.WatchSession();
        if (RuntimeFeature.IsDynamicCodeSupported) EarlyCompiler.Start();
        m_input = new WindowInput(world.Input, world.Screen, world.Resources);
        m_renderer = new WorldRenderer(world);
        m_fences = new GpuFences();
        m_queue = new PictureQueue(m_fences.Mark, m_fences.Reach);
        m_presenter = Presenter.Create(m_fences);
        Look();
    }

    /// <summary>What draws and listens is there, in a file of its own.</summary>
    public static bool HasLibrary => NativeLibrary.TryLoad("raylib", typeof(Raylib).Assembly, null, out _);

    public PictureStatistics Statistics => m_world.Screen.Statistics;

    /// <summary>A press of a button may be shorter than a picture. A single hitch doesn't count.</summary>
    private bool IsSlow => m_slowPictures > 1;

    private bool MayHurry => m_world.IsStarting && m_pace.FollowsClock;

    /// <summary>Until the player closes the window, the game wants to quit or the system asks for it. Ends the world, which saves.</summary>
    public void Run()
    {
        m_pace.Skip();
        m_lastTurn = Machine.SecondsOfRun;
        while (!m_isClosed && !WindowShouldClose() && !m_world.WantsToQuit && !m_signals.IsRaised) Turn();
        m_world.Dispose();
    }

    public void Dispose()
    {
        m_signals.Dispose();
        m_input.Dispose();
        m_world.Screen.HasWindow = false;
        m_presenter?.Dispose();
        m_fullScreen.Dispose();
        CloseWindow();          // with all that is on the graphics card
    }

    private void Open(Display display, HeadStart start, ShaderPair shaders)
    {
        // Without "always run" raylib waits for the player while the window is minimised, and no signal to end is heard.
        // Hidden until it has found its place.
        SetConfigFlags(ConfigFlags.HiddenWindow | ConfigFlags.ResizableWindow | ConfigFlags.AlwaysRunWindow | (m_setup.IsUncapped ? 0 : ConfigFlags.VSyncHint));
        GpuGarbage.BeginWindow();
        // At once as large as it will be: after a change of its size, some drivers still paint the first picture for the one before.
        var size = WindowPlace.Foresee(display, m_setup);
        using (new Refusal()) InitWindow((int)size.X, (int)size.Y, m_setup.Title);
        if (!IsWindowReady()) throw new NoDisplayException("The window can't be opened here.");
        start.Tell(GraphicsCard.Name());
        m_interface.Open(shaders);
        SetExitKey(KeyboardKey.Null);
        WindowPlace.Take(display, m_setup);
        if (m_setup.Icon != null) WindowIcon.Show(m_setup.Icon);
        if (!OperatingSystem.IsMacOS()) m_fullScreen = new FullScreen(m_world);
        ClearWindowState(ConfigFlags.HiddenWindow);
        m_fullScreen ??= new FullScreen(m_world);           // a Mac enlarges only what can be seen
        PollInputEvents();          // what size it has now
        LookForMonitor();
    }

    private void Turn()
    {
        Look();
        m_housekeeping.Look(m_world.Resources, m_renderer);
        if (m_wasMinimised != IsWindowMinimized()) m_world.SetBackground(m_wasMinimised = !m_wasMinimised);
        if (HasStoodStill()) ComeBack();
        if (m_world.IsInBackground) Nap();
        else
        {
            m_input.Feed();
            RunOwedFrames();
            if (m_setup.IsUncapped) Draw();
            else if (m_glances.AreEnough && !m_glances.IsDue(m_clock.Elapsed.TotalSeconds, Environment.CpuUsage.TotalTime.TotalSeconds))
                LeaveOut(k_frameNap);
            else if (IsStill()) LeaveOut(Math.Max((1 - m_pace.ShareOfFrame) * World.FrameSeconds, k_shortestRest));
            else Draw();
        }
    }

    /// <summary>The machine was asleep, or so busy with itself that its player has turned away. Nobody can have driven meanwhile.</summary>
    private bool HasStoodStill()
    {
        double before = m_lastTurn;
        m_lastTurn = Machine.SecondsOfRun;
        return m_lastTurn - before > k_longestHitch && m_pace.FollowsClock && !m_world.IsStarting && !m_world.IsInBackground;
    }

    /// <summary>As if the window had been minimised: a race waits in its pause, and the game learns what time it is. No key is held any more.</summary>
    private void ComeBack()
    {
        AskAgain();
        m_input.Feed();
        m_world.Input.ReleaseAll();
        m_world.SetBackground(true);
        m_world.SetBackground(false);
        m_pace.Skip();
    }

    /// <summary>What the hands did while the window waited counts for the next frames, too. Raylib forgets what it has said before.</summary>
    private void AskAgain()
    {
        TakeOver();
        PollInputEvents();
    }

    /// <summary>Gamepads only say what is held now. So a slow machine asks them several times for each picture.</summary>
    private void Hear()
    {
        PollInputEvents();
        TakeOver();
    }

    private void TakeOver()
    {
        m_input.Feed();
        m_isClosed |= WindowShouldClose();
    }

    /// <summary>
    /// A new picture would show what the window shows already, as in a pause. Now and then there is one all the same, for what only the system knows.
    /// </summary>
    private bool IsStill()
    {
        float blend = m_pace.ShareOfFrame;
        return m_renderer.IsStill(blend) && m_clock.Elapsed.TotalSeconds - m_lastPicture < k_longestStill && !m_world.Screen.WantsScreenshot
            && m_interface.IsStill(m_world, blend);
    }

    /// <summary>A frame without a picture.</summary>
    private void LeaveOut(double seconds)
    {
        ThreadTime.Rest(seconds);
        m_rhythm.Pause();
        PollInputEvents();
    }

    /// <summary>The idle wait of a window in the background.</summary>
    private void Nap()
    {
        Thread.Sleep(k_backgroundNap);
        m_world.ServeOthers();
        PollInputEvents();
        m_pace.Skip();
    }

    /// <summary>Takes over what player and system did to the window, and does to it what the game wants.</summary>
    private void Look()
    {
        var screen = m_world.Screen;
        if (screen.IsWanted) Open(screen);
        m_fullScreen.Follow();
        if (screen.ShowsArrow == IsCursorHidden()) SwitchArrow(screen.ShowsArrow);
        screen.Size = new Vector2(Math.Max(GetScreenWidth(), 1), Math.Max(GetScreenHeight(), 1));
        screen.PixelsPerPoint = MathF.Max(MathF.Round(GetRenderWidth() / screen.Size.X), 1);
        bool hasFocus = IsWindowFocused();
        if (screen.HasFocus && !hasFocus) m_world.Input.ReleaseAll();
        screen.HasFocus = hasFocus;
        m_glances.Look(hasFocus);
    }

    private static void SwitchArrow(bool isShown)
    {
        if (isShown) ShowCursor();
        else HideCursor();
    }

    /// <summary>The window may have been moved to a display of another rhythm, or enlarged.</summary>
    private void LookForMonitor()
    {
        if (m_clock.Elapsed.TotalSeconds < m_nextMonitorLook) return;
        m_nextMonitorLook = m_clock.Elapsed.TotalSeconds + k_lookForMonitor;
        if (GetMonitorRefreshRate(GetCurrentMonitor()) is var rate and > 0) m_world.Screen.Rhythm = m_rate = rate;
        m_fullScreen.Look();
    }

    private static void Open(Screen screen)
    {
        screen.IsWanted = false;
        RestoreWindow();
        SetWindowFocused();
    }

    private void RunOwedFrames()
    {
        double now = m_clock.Elapsed.TotalSeconds;
        m_slowPictures = now - m_lastTime > k_quickTap ? m_slowPictures + 1 : 0;
        m_lastTime = now;
        m_lastWork = ThreadTime.Worked;
        m_lastMemory = GC.GetAllocatedBytesForCurrentThread();
        int owed = m_pace.Take(m_setup.IsUncapped ? null : m_rhythm);
        if (owed == 0) m_world.ServeOthers();
        for (; owed > 0 && !m_signals.IsRaised; owed--)
        {
            m_world.Frame();
            if (IsSlow) Hear();
        }
        HurryOn();
    }

    /// <summary>Most of the time until the picture after the next: each one holds up what the player waits for.</summary>
    private void HurryOn()
    {
        double end = m_lastTime + k_hurriedShare / m_rate;
        while (MayHurry && !m_world.WantsToQuit && !m_signals.IsRaised && m_clock.Elapsed.TotalSeconds < end) m_world.Frame();
    }

    /// <summary>The player needn't wait until the game has time for a picture.</summary>
    private void DrawAhead()
    {
        BeginDrawing();
        m_interface.DrawAhead(Statistics);
        EndDrawing();
        Statistics.Add(m_clock.Elapsed.TotalSeconds, work: 0, garbage: 0);
        m_pace.Ask(frames: 1);          // the next one shows what has been built meanwhile
    }

    private void Draw()
    {
        float blend = m_pace.ShareOfFrame;
        m_lastPicture = m_clock.Elapsed.TotalSeconds;
        BeginDrawing();
        var (width, height) = ((int)m_world.Screen.Pixels.X, (int)m_world.Screen.Pixels.Y);
        m_interface.Gather(m_world, blend);
        if (m_presenter != null) m_world.Screen.Framebuffer = m_presenter.Begin(width, height, m_world.Quality > 0 ? Hear : null);
        Paint(blend);
        double work = ThreadTime.Worked - m_lastWork;
        long garbage = GC.GetAllocatedBytesForCurrentThread() - m_lastMemory;
        while (m_world.Screen.TakeWanted(out var screenshot)) Save(screenshot, blend);
        Show();
        GpuGarbage.Free();
        LookForMonitor();
        if (!m_setup.IsUncapped && !MayHurry) Rest();
        AskAgain();
        Statistics.Add(m_clock.Elapsed.TotalSeconds, work, garbage);
    }

    private void Show()
    {
        if (m_presenter != null)
        {
            m_presenter.End(Hear);
            PollInputEvents();
            return;
        }
        if (IsSlow) m_fences.Wait(Hear);
        EndDrawing();
        m_queue.Wait();
    }

    private void Paint(float blend)
    {
        m_renderer.Draw(blend, Statistics);
        m_interface.Draw(m_world);
    }

    private void Rest()
    {
        double left = Math.Max(m_rhythm.RestAfter(m_lastTime, m_clock.Elapsed.TotalSeconds, 1.0 / m_rate), m_presenter?.Lead ?? 0);
        if (left > 0) ThreadTime.Rest(left);
    }

    private void Save(Screenshot screenshot, float blend)
    {
        GraphicsCard.Calm?.Invoke();
        var image = Photo.Take(m_world.Screen, screenshot.Enlarged, PaintAnew);
        screenshot.Finish(ExportImage(image, screenshot.File));
        UnloadImage(image);

        void PaintAnew()
        {
            m_interface.Gather(m_world, blend);
            Paint(blend);
        }
    }
}
