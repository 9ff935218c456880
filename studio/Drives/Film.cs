using System.Collections;
using Engine;

namespace BobbleRally.Studio;

/// <summary>A drive over the proving ground as single pictures, each some frames after the last. The driver uses the keys.</summary>
internal sealed class Film : Component
{
    private Pilot m_pilot = null!;
    private TruckController m_truck = null!;
    private string m_file = "";
    private int m_count, m_frames;

    /// <summary>Drives there unseen and then begins to take pictures.</summary>
    public static void Shoot(string vehicle, string folder, float from, int count, int frames, int quality)
    {
        Directory.CreateDirectory(folder);
        using var world = new World(new WorldSetup { ContentFolder = "content", Quality = quality });
        using var visit = world.Enter();
        GameScenes.AddTo(world);
        world.Own<DeveloperStart>().Vehicle = vehicle;
        world.Scenes.Load(ProvingGround.Scene);
        world.Frame();
        var film = world.Create("Film").Add<Film>();
        film.m_truck = world.FindObject(TruckController.k_playerName)!.Require<TruckController>();
        film.m_pilot = new Pilot(film.m_truck, Game.Level!.Line!.HeightAt);
        while (film.m_truck.PlayerPosition < from && !film.m_truck.IsDead) world.Frame();
        using var window = new Window(world, new WindowSetup { Title = vehicle, IsUncapped = true });
        world.Own<Pace>().Speed = 0;
        world.Own<Pace>().Ask(1);
        (film.m_file, film.m_count, film.m_frames) = (Path.Combine(folder, vehicle), count, frames);
        film.Run(film.Shoot());
        window.Run();
    }

    protected override void OnFrame()
    {
        m_pilot.Steer();
        World.Input.Feed(Key.Right, m_truck.RightInput);
        World.Input.Feed(Key.Left, m_truck.LeftInput);
    }

    // The frames between two pictures run at once, without being drawn.
    private IEnumerator Shoot()
    {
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
