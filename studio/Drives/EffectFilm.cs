using System.Collections;
using System.Numerics;
using Engine;

namespace BobbleRally.Studio;

/// <summary>Effects in their course, one after the other, in front of a vehicle that stands on a stage, and what it costs to draw them.</summary>
internal sealed class EffectFilm : Component
{
    private const int k_settling = 90, k_measured = 60;         // frames

    private static readonly int[] s_pauses = [1, 2, 4, 6, 9, 14];           // frames: all effects begin fast
    private static readonly Vector3 s_inAir = new(4.5f, 1.2f, 0), s_onGround = new(4.5f, -0.4f, 0);

    private string[] m_effects = [];
    private string m_folder = "";

    /// <param name="effects">Names of templates. Those with a minus fly up from the ground.</param>
    public static void Shoot(string stage, int from, int quality, string folder, string[] effects)
    {
        Directory.CreateDirectory(folder);
        using var world = new World(Drive.Setup with { Quality = quality });
        using var visit = world.Enter();
        Wrecks.Open(world, stage, Drive.VehiclesOn(stage)[0], face: 0);
        var truck = Game.Player.Truck!.TruckController!;
        truck.ResetPosition(from, Game.Level!.Line!.HeightAt(from) + truck.m_spawnHeight, isReplay: false);
        for (int frame = 0; frame < k_settling; frame++) world.Frame();
        using var window = new Window(world, new WindowSetup { Title = stage, IsUncapped = true });
        world.Own<Pace>().Speed = 0;
        world.Own<Pace>().Ask(1);
        var film = world.Create("Film").Add<EffectFilm>();
        film.m_effects = effects;
        film.m_folder = folder;
        film.Run(film.Shoot(truck));
        window.Run();
    }

    private IEnumerator Shoot(TruckController truck)
    {
        yield return null;
        foreach (string name in m_effects)
        {
            var effect = Play(name, truck.SeenBody.Position);
            for (int number = 1; number <= s_pauses.Length; number++)
            {
                for (int frame = Wait(s_pauses[number - 1]); frame > 0; frame--) yield return null;
                World.Screen.SaveScreenshot(Path.Combine(m_folder, $"{name.TrimStart('-')}-{number}.png"));
                Wait(1);
                yield return null;
            }
            effect.Destroy();
            effect = Play(name, truck.SeenBody.Position);
            World.Screen.Statistics.Reset();
            for (int frame = 0; frame < k_measured; frame++)
            {
                Wait(1);
                yield return null;
            }
            Console.WriteLine($"{name}: {World.Screen.Statistics.ProcessorMilliseconds:F1} ms of processor time for a picture");
            effect.Destroy();
        }
        World.WantsToQuit = true;
    }

    private int Wait(int frames)
    {
        World.Own<Pace>().Ask(frames);
        return frames;
    }

    private SceneObject Play(string name, Vector3 vehicle)
    {
        bool fliesUp = name[0] == '-';
        var effect = World.Create(World.Templates.Find(name.TrimStart('-'))!, localPose: Pose.At(vehicle + (fliesUp ? s_onGround : s_inAir)));
        if (fliesUp) effect.Pose = effect.Pose with { Rotation = Pose.Facing(Vector3.UnitY, Vector3.UnitX) };
        effect.Get<ParticleSystem>()!.Play();
        return effect;
    }
}
