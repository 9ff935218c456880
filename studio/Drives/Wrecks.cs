using System.Collections;
using Engine;

namespace BobbleRally.Studio;

/// <summary>What somebody sees whose run ends, from the accident on, with the results beside it.</summary>
internal sealed class Wrecks : Component
{
    private const int k_between = 6;                    // frames
    private const float k_above = 3, k_patience = 60;

    private string m_file = "";
    private int m_pictures;

    /// <param name="from">Where the vehicle is dropped, with the gas held: above a gap it falls in. With a minus it stands there until its tank is empty.</param>
    /// <param name="face">The number of the mascot.</param>
    public static void Shoot(string stage, string folder, float from, int face, int pictures, int quality)
    {
        Directory.CreateDirectory(folder);
        bool isDriven = from >= 0;
        from = MathF.Abs(from);
        using var world = new World(Drive.Setup with { Quality = quality });
        using var visit = world.Enter();
        GameScenes.AddTo(world);
        (world.Own<DeveloperStart>().Vehicle, world.Own<DeveloperStart>().Stage) = (Drive.VehiclesOn(stage)[0], stage);
        world.Scenes.Load(GameScenes.Main);
        world.Frame();
        BraskPlayerPrefs.SetInt("AvatarId", face);
        world.Find<GameRoot>()!.LetPlayerIn();
        while (Game.Level is not { IsInitiated: true }) world.Frame();
        for (int frame = 0; frame < 30; frame++) world.Frame();
        var truck = Game.Player.Truck!.TruckController!;
        truck.ResetPosition(from, Game.Level!.Line!.HeightAt(from) + truck.m_spawnHeight + k_above, isReplay: false);
        world.Input.Feed(Key.Right, true);
        world.Frame();
        world.Frame();
        world.Input.Feed(Key.Right, isDriven);
        for (float seconds = 0; !truck.IsDead && truck.FuelLevel > 0 && seconds < k_patience; seconds += World.FrameSeconds) world.Frame();
        world.Find<UIHudScreen>()!.OnOutOfFuelContinue();
        Console.WriteLine($"{stage} from {from}: {(truck.IsDead ? truck.CauseOfDeath : "no fuel")} at {truck.PlayerPosition:F0}");
        world.Input.Feed(Key.Right, false);
        using var window = new Window(world, new WindowSetup { Title = stage, IsUncapped = true });
        world.Own<Pace>().Speed = 0;
        world.Own<Pace>().Ask(1);
        var film = world.Create("Wrecks").Add<Wrecks>();
        (film.m_file, film.m_pictures) = (Path.Combine(folder, $"{stage}-{(isDriven ? "" : "-")}{from:F0}-{face}"), pictures);
        film.Run(film.Shoot());
        window.Run();
    }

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
