using System.Collections;
using Engine;

namespace BobbleRally.Studio;

/// <summary>What players see when a run ends, from the accident on, with the results beside it.</summary>
internal sealed class Wrecks : Component
{
    private const int k_between = 6, k_settling = 30;                    // frames
    private const float k_above = 3, k_patience = 150;

    private string m_file = "";
    private int m_pictures;

    /// <param name="from">Where the vehicle is dropped, with the gas held: above a gap it falls in. With a minus it stands there until its tank is
    /// empty.</param>
    /// <param name="face">The number of the mascot.</param>
    public static void Shoot(string stage, string folder, int from, int face, int pictures, int quality)
    {
        Directory.CreateDirectory(folder);
        using var world = new World(Drive.Setup with { Quality = quality });
        using var visit = world.Enter();
        Open(world, stage, Drive.VehiclesOn(stage)[0], face);
        Console.WriteLine($"{stage} from {from}: {End(world, Game.Player.Truck!.TruckController!, from)}");
        using var window = new Window(world, new WindowSetup { Title = stage, IsUncapped = true });
        world.Own<Pace>().Speed = 0;
        world.Own<Pace>().Ask(1);
        var film = world.Create("Wrecks").Add<Wrecks>();
        film.m_file = Path.Combine(folder, $"{stage}-{from}-{face}");
        film.m_pictures = pictures;
        film.Run(film.Shoot());
        window.Run();
    }

    /// <summary>The game as a player finds it, before the start of this stage.</summary>
    public static void Open(World world, string stage, string vehicle, int face)
    {
        GameScenes.AddTo(world);
        world.Own<DeveloperStart>().Vehicle = vehicle;
        world.Own<DeveloperStart>().Stage = stage;
        world.Scenes.Load(GameScenes.Main);
        world.Frame();
        Game.Avatar = face;
        world.Find<GameRoot>()!.LetPlayerIn();
        while (Game.Level is not { IsInitiated: true }) world.Frame();
        for (int frame = 0; frame < k_settling; frame++) world.Frame();
    }

    private static string End(World world, TruckController truck, int from)
    {
        float x = Math.Abs(from);
        truck.ResetPosition(x, Game.Level!.Line!.HeightAt(x) + truck.m_spawnHeight + k_above, isReplay: false);
        world.Input.Feed(Key.Right, true);
        for (float seconds = 0; !truck.IsDead && truck.FuelLevel > 0 && seconds < k_patience; seconds += World.FrameSeconds)
        {
            world.Frame();
            if (from < 0 && Game.Level!.HasRaceStarted) world.Input.Feed(Key.Right, false);
        }
        world.Input.Feed(Key.Right, false);
        if (truck.FuelLevel <= 0) world.Find<UIHudScreen>()!.OnOutOfFuelContinue();
        return truck.IsDead ? truck.CauseOfDeath : truck.HasFinished ? "NoFuel" : "still there";
    }

    // Another window may have taken the focus, which would pause the game.
    protected override void OnFrame() => World.Screen.HasFocus = true;

    private IEnumerator Shoot()
    {
        yield return null;
        for (int number = 1; number <= m_pictures; number++)
        {
            World.Screen.SaveScreenshot($"{m_file}-{number:00}.png");
            World.Own<Pace>().Ask(k_between);
            for (int frame = 0; frame < k_between; frame++) yield return null;
        }
        World.WantsToQuit = true;
    }
}
