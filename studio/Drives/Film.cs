using System.Collections;
using Engine;

namespace BobbleRally.Studio;

/// <summary>
/// A drive over a stage, with the parts that it is made for, or over the proving ground, as single pictures, each some frames after the last. The driver
/// uses the keys.
/// </summary>
[Order(-1000)]      // before the race looks whether its player is still there
internal sealed class Film : Component
{
    /// <summary>A drive that begins at the start of the race.</summary>
    public const float k_wholeWay = float.PositiveInfinity;

    private const float k_runUp = 100;
    private const int k_patience = 9000;        // frames: two and a half minutes
    private const int k_settling = 24;          // frames until rain and smoke are as they were if the whole drive had been seen

    private Func<(bool Gas, bool Brake)> m_steer = null!;
    private TruckController m_truck = null!;
    private string m_file = "";
    private int m_count, m_frames;

    /// <summary>Comes there unseen, with a run-up, and then begins to take pictures.</summary>
    /// <param name="file">The pictures are called like it, with a number.</param>
    /// <param name="face">The number of the mascot.</param>
    /// <param name="runUp">Units that are driven before the first picture.</param>
    /// <returns>False if the driver doesn't come so far: then there are no pictures.</returns>
    public static bool Shoot(string place, string vehicle, string file, float from, int count, int frames, int quality, int face = 0, float runUp = k_runUp)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        using var world = new World(new WorldSetup { ContentFolder = "content", Quality = quality });
        using var visit = world.Enter();
        GameScenes.AddTo(world);
        bool isStage = place != ProvingGround.Scene;
        world.Own<DeveloperStart>().Vehicle = vehicle;
        world.Own<DeveloperStart>().Stage = isStage ? place : null;
        world.Scenes.Load(isStage ? GameScenes.Main : place);
        world.Frame();
        if (isStage)
        {
            Game.Avatar = face;
            world.Find<GameRoot>()!.LetPlayerIn();
        }
        while (Game.Level is not { IsInitiated: true }) world.Frame();
        world.Frame();      // everything has fallen into its place
        int parts = isStage ? Drive.PartsOn(place) : 1;
        if (world.Find<Player>()?.Truck is { } truck)
        {
            foreach (var part in truck.UpgradeComponents) part.SetLevel(parts, doEvent: false);
            truck.ApplyUpgrades();
        }
        var film = world.Create("Film").Add<Film>();
        film.m_truck = world.FindObject(TruckController.k_playerName)!.Require<TruckController>();
        film.m_steer = Steer(Game.Level!, film.m_truck, new Power(vehicle, Race.HandlingOf(vehicle, [parts, parts, parts, parts])));
        if (from > runUp) PutBefore(film.m_truck, from - runUp);
        for (int frame = 0; film.m_truck.PlayerPosition < from; frame++)
        {
            if (film.m_truck.IsDead || frame > k_patience) return false;
            world.Frame();
        }
        using var window = new Window(world, new WindowSetup { Title = place, IsUncapped = true });
        world.Own<Pace>().Speed = 0;
        world.Own<Pace>().Ask(k_settling - 1);
        film.m_file = file;
        film.m_count = count;
        film.m_frames = frames;
        film.Run(film.Shoot());
        window.Run();
        return true;
    }

    // A driver with keys seldom comes as far as the best moments of a stage.
    private static void PutBefore(TruckController truck, float x) =>
        truck.ResetPosition(x, Game.Level!.Line!.HeightAt(x) + truck.m_spawnHeight, isReplay: false);

    protected override void OnFrame()
    {
        // Another window may have taken the focus, which would pause the race.
        World.Screen.HasFocus = true;
        var (gas, brake) = m_steer();
        World.Input.Feed(Key.Right, gas);
        World.Input.Feed(Key.Left, brake);
    }

    // What the driver has pressed counts, and not what the keys have passed on of it by now.
    internal static Func<(bool, bool)> Steer(Level level, TruckController truck, Power power)
    {
        var driver = new Driver(level, truck, power);
        var pressed = (Gas: false, Brake: false);
        return () =>
        {
            (truck.RightInput, truck.LeftInput) = pressed;
            driver.Drive();
            return pressed = (truck.RightInput, truck.LeftInput);
        };
    }

    // The frames between two pictures run at once, without being drawn. Wet ground mirrors the picture before, so there has to be one.
    private IEnumerator Shoot()
    {
        for (int frame = 1; frame < k_settling; frame++) yield return null;
        World.Own<Pace>().Ask(1);
        yield return null;
        for (int number = 1; number <= m_count; number++)
        {
            World.Screen.SaveScreenshot($"{m_file}-{number:00}.png");
            World.Own<Pace>().Ask(m_frames);
            for (int frame = 0; frame < m_frames; frame++) yield return null;
        }
        World.WantsToQuit = true;
    }
}
