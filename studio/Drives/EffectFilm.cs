using System.Collections;
using System.Numerics;
using Engine;

namespace BobbleRally.Studio;

/// <summary>Effects in their course, one after the other, in front of a vehicle that stands on a stage, and what it costs to draw them.</summary>
internal static class EffectFilm
{
    private const int k_settling = 90, k_measured = 60;         // frames

    private static readonly int[] s_pauses = [1, 2, 4, 6, 9, 14];           // frames: all effects begin fast
    private static readonly Vector3 s_inAir = new(4.5f, 1.2f, 0), s_onGround = new(4.5f, -0.4f, 0);

    /// <param name="effects">Names of templates. Those with a minus fly up from the ground.</param>
    public static void Shoot(string stage, int from, int quality, string folder, string[] effects)
    {
        Directory.CreateDirectory(folder);
        using var world = new World(Drive.Setup with { Quality = quality });
        using var visit = world.Enter();
        var truck = Wrecks.Settle(world, stage, Drive.VehiclesOn(stage)[0], face: 0);
        truck.ResetPosition(from, Game.Level!.Line!.HeightAt(from) + truck.m_spawnHeight, isReplay: false);
        for (int frame = 0; frame < k_settling; frame++) world.Frame();
        var photographer = Photographer.Invite(world);
        photographer.Work(Shoot(photographer, truck, folder, effects));
    }

    private static IEnumerator Shoot(Photographer photographer, TruckController truck, string folder, string[] effects)
    {
        foreach (string name in effects)
        {
            var effect = Play(name, truck);
            foreach (var (number, pause) in s_pauses.Index())
            {
                yield return photographer.Pass(pause);
                photographer.Take(Path.Combine(folder, $"{name.TrimStart('-')}-{number + 1}"));
                yield return photographer.Pass(1);
            }
            effect.Destroy();
            effect = Play(name, truck);
            var statistics = truck.World.Screen.Statistics;
            statistics.Reset();
            for (int frame = 0; frame < k_measured; frame++) yield return photographer.Pass(1);
            Console.WriteLine($"{name}: {statistics.ProcessorMilliseconds:F1} ms of processor time for a picture");
            effect.Destroy();
        }
    }

    private static SceneObject Play(string name, TruckController truck)
    {
        bool fliesUp = name[0] == '-';
        var place = Pose.At(truck.SeenBody.Position + (fliesUp ? s_onGround : s_inAir));
        var effect = truck.World.Create(truck.World.Templates.Find(name.TrimStart('-'))!, localPose: place);
        if (fliesUp) effect.Pose = effect.Pose with { Rotation = Pose.Facing(Vector3.UnitY, Vector3.UnitX) };
        effect.Get<ParticleSystem>()!.Play();
        return effect;
    }
}
