/*
 * Lets a program drive two races in the real window and reports the work, the worst picture and
 * the garbage of the second. MeasureWork prepares a world, opens the window and stays in
 * window.Run until this component asks to quit. Meanwhile OnFrame runs for each frame: it hires a
 * driver when a race begins, resets the statistics early in the second race, and decides when a
 * race is over. The statistics of the screen are read only after the window's loop has ended.
 */
using System.Globalization;
using BobbleRally.Studio;
using Engine;

namespace BobbleRally.Bench;

/// <summary>Drives well, by pressing keys, and measures the time for the pictures.</summary>
internal sealed class RaceInWindow : Component
{
    /// <summary>
    /// The longest race time, the position at which measuring begins, and how far before the finish
    /// a race is ended.
    /// </summary>
    private const float k_patience = 150, k_start = 5, k_beforeFinish = 10;

    private Power m_power = null!;
    /// <summary>
    /// Null between races. A value tells OnFrame that a race was begun, even after the level has
    /// left it.
    /// </summary>
    private Action? m_drive;
    private TruckController m_truck = null!;
    /// <summary>
    /// Races that are over: 0 during the first, 1 during the measured one.
    /// </summary>
    private int m_races;
    private bool m_isMeasured;

    /// <summary>Measures the second of two races, as the first one creates things that later races use again.</summary>
    public static IEnumerable<Row> MeasureWork(string stage)
    {
        using var world = Prepare(stage);
        using var visit = world.Enter();
        using var window = new Window(world, new WindowSetup { Title = "Race", IsUncapped = true });
        world.Own<Pace>().PicturesPerSecond = 30;       // exactly one frame for each picture, on fast and slow machines
        window.Run();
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

    /// <summary>
    /// Zero while there is no living truck, so that measuring can't begin then.
    /// </summary>
    private float Position => m_truck.IsAlive() ? m_truck.PlayerPosition : 0;

    private static World Prepare(string stage)
    {
        string vehicle = Drive.VehiclesOn(stage)[0];
        var power = new Power(vehicle);
        var world = new World(Drive.Setup with { Quality = 0 });
        using var visit = world.Enter();
        GameScenes.AddTo(world);
        // Stage and vehicle must be set before the first scene loads, as they say where the game
        // starts.
        var start = world.Own<DeveloperStart>();
        start.Stage = stage;
        start.Vehicle = vehicle;
        world.Scenes.Load(GameScenes.First);
        world.Create("Driver", driver => driver.IsKept = true).Add<RaceInWindow>().m_power = power;
        return world;
    }

    protected override void OnFrame()
    {
        // Without a driver, waits for a race to begin. With one, it goes on even when the level
        // has left the race, as the code below must still notice that end.
        if (Game.Level is not { } level || (m_drive == null && !level.IsInRace)) return;
        if (level.IsInRace) DriveOn(level);
        if (m_races == 1 && !m_isMeasured && Position > k_start)
        {
            m_isMeasured = true;
            World.Screen.Statistics.Reset();
        }
        // Four things end a race: the level leaves it, the truck is dead, the finish is near or
        // time runs out. On a level 1000 long, it ends at 990, before the game can handle the
        // finish itself.
        bool goesOn = level.IsInRace && !m_truck.IsDead && Position < level.GetLevelDistance() - k_beforeFinish && level.RaceTime < k_patience;
        if (goesOn) return;
        // The next race needs a new driver, as the old one is bound to this level and truck.
        m_drive = null;
        // After the first race the count is 1 and the level is reset; after the second it is 2 and
        // the window closes.
        if (++m_races > 1)
        {
            World.WantsToQuit = true;
            return;
        }
        if (!level.IsInRace) Game.ScreenManager.SwitchTo(Game.k_hudScreenName);     // without fuel, the game opens the results by itself
        level.Reset();
    }

    private void DriveOn(Level level)
    {
        m_drive ??= Hire(level);
        m_drive();
        // The driver runs first, then the truck's inputs are passed on as keys, so that the game
        // gets them by way of its own input.
        World.Input.Feed(Key.Right, m_truck.RightInput);
        World.Input.Feed(Key.Left, m_truck.LeftInput);
    }

    private Action Hire(Level level)
    {
        // Kept in the field as well, since the position and the end of the race are read from it.
        m_truck = Game.Player.Truck!.TruckController!;
        return new Driver(level, m_truck, m_power).Drive;
    }

    private static string Text(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);
}
