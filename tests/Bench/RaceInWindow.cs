using System.Globalization;
using BobbleRally.Studio;
using Engine;

namespace BobbleRally.Bench;

/// <summary>Drives well, by pressing keys, and measures the time for the pictures.</summary>
internal sealed class RaceInWindow : Component
{
    private const float k_patience = 150, k_start = 5, k_beforeBridge = 10, k_warmUp = 60, k_beforeFinish = 10;

    private Power m_power = null!;
    private Action? m_drive;
    private TruckController m_truck = null!;
    private int m_races;

    /// <summary>Measures the second of two races, as the first one creates things that later races use again.</summary>
    public static IEnumerable<Row> MeasureWork(string stage)
    {
        using var world = Prepare(stage, out var race);
        Show(world, () => race.m_races == 1 && race.Position > k_start, () => race.m_races == 2);
        var pictures = world.Screen.Statistics;
        string what = $"Race over {stage} in the window";
        return
        [
            new($"{what}: work for a picture", Text($"{pictures.WorkMilliseconds:F2} ms"), "under 2 ms"),
            new($"{what}: worst of {pictures.Pictures:N0}", Text($"{pictures.SlowestWorkMilliseconds:F1} ms"), "under 10 ms"),
            new($"{what}: garbage", Text($"{pictures.Garbage / pictures.Pictures} bytes"), "none"),
            new($"{what}: pictures with garbage", Text($"{(float)pictures.PicturesWithGarbage / pictures.Pictures:P0}"), "none"),
        ];
    }

    /// <summary>Drives to the first rope bridge without drawing, and then over it in the window.</summary>
    public static IEnumerable<Row> MeasureBridge(string stage)
    {
        using var world = Prepare(stage, out var race);
        using var visit = world.Enter();
        while (Game.Level is not { IsInRace: true }) world.Frame();
        var bridge = Game.Level!.m_levelSections.Find(section => section.HasRopeBridge)!;
        while (race.Position < bridge.m_startPos.X - k_warmUp) world.Frame();
        Show(world, () => race.Position > bridge.m_startPos.X - k_beforeBridge, () => race.Position > bridge.m_endPos.X);
        var pictures = world.Screen.Statistics;
        return
        [
            new("Race over a rope bridge, quality 0: processor time", Text($"{pictures.ProcessorMilliseconds:F0} ms"), "at most 60 ms"),
            new("Race over a rope bridge: calls to the graphics card", Text($"{pictures.DrawCalls}"), "under 250"),
        ];
    }

    private float Position => m_truck.IsAlive() ? m_truck.PlayerPosition : 0;

    private static World Prepare(string stage, out RaceInWindow race)
    {
        string vehicle = Drive.VehiclesOn(stage)[0];
        var power = new Power(vehicle);
        var world = new World(Drive.Setup with { Quality = 0 });
        using var visit = world.Enter();
        GameScenes.AddTo(world);
        var start = world.Own<DeveloperStart>();
        start.Stage = stage;
        start.Vehicle = vehicle;
        world.Scenes.Load(GameScenes.First);
        race = world.Create("Driver", driver => driver.IsKept = true).Add<RaceInWindow>();
        race.m_power = power;
        return world;
    }

    // Runs exactly one frame for each picture, on fast and slow machines.
    private static void Show(World world, Func<bool> begins, Func<bool> isOver)
    {
        using var visit = world.Enter();
        using var window = new Window(world, new WindowSetup { Title = "Race", IsUncapped = true });
        world.Own<Pace>().PicturesPerSecond = 30;
        var watch = world.Create("Watch", end => end.IsKept = true).Add<Watch>();
        watch.Begins = begins;
        watch.IsOver = isOver;
        window.Run();
    }

    protected override void OnFrame()
    {
        if (Game.Level is not { } level || (m_drive == null && !level.IsInRace)) return;
        if (level.IsInRace) DriveOn(level);
        bool goesOn = level.IsInRace && !m_truck.IsDead && Position < level.GetLevelDistance() - k_beforeFinish && level.RaceTime < k_patience;
        if (goesOn) return;
        m_drive = null;
        if (++m_races > 1) return;
        if (!level.IsInRace) Game.ScreenManager.SwitchTo(Game.k_hudScreenName);     // without fuel, the game opens the results by itself
        level.Reset();
    }

    private void DriveOn(Level level)
    {
        m_drive ??= Hire(level);
        m_drive();
        World.Input.Feed(Key.Right, m_truck.RightInput);
        World.Input.Feed(Key.Left, m_truck.LeftInput);
    }

    private Action Hire(Level level)
    {
        m_truck = Game.Player.Truck!.TruckController!;
        return new Driver(level, m_truck, m_power).Drive;
    }

    private static string Text(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);

    private sealed class Watch : Component
    {
        private bool m_hasBegun;

        public Func<bool> Begins { get; set; } = () => true;
        public Func<bool> IsOver { get; set; } = () => false;

        protected override void OnFrame()
        {
            if (!m_hasBegun && Begins())
            {
                m_hasBegun = true;
                World.Screen.Statistics.Reset();
            }
            World.WantsToQuit = m_hasBegun && IsOver();
        }
    }
}
