using System.Collections;
using Engine;

namespace BobbleRally.Studio;

/// <summary>
/// A drive over a stage, with the parts that it is made for, or over the proving ground, as single pictures, each some frames after the last. The driver
/// uses the keys.
/// </summary>
internal static class Film
{
    /// <summary>A drive that begins at the start of the race.</summary>
    public const float k_wholeWay = float.PositiveInfinity;

    private const float k_runUp = 100;
    private const int k_patience = 9000;        // frames: two and a half minutes
    private const int k_settling = 22;          // frames until rain and smoke are as they were if the whole drive had been seen

    /// <summary>Comes there unseen, with a run-up, and then begins to take pictures.</summary>
    /// <param name="file">The pictures are called like it, with a number.</param>
    /// <param name="face">The number of the mascot.</param>
    /// <param name="runUp">Units that are driven before the first picture.</param>
    /// <returns>False if the driver doesn't come so far: then there are no pictures.</returns>
    public static bool Shoot(string place, string vehicle, string file, float from, int count, int frames, int quality, int face = 0, float runUp = k_runUp)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        using var world = new World(Drive.Setup with { Quality = quality });
        using var visit = world.Enter();
        StartLine.Open(world, place, vehicle, face);
        world.Frame();      // everything has fallen into its place
        bool isStage = place != ProvingGround.Scene;
        if (isStage) StartLine.GiveParts(Game.Player.Truck!, place);
        var truck = world.FindObject(TruckController.k_playerName)!.Require<TruckController>();
        var steer = Steer(Game.Level!, truck, new Power(vehicle, Race.HandlingOf(vehicle, Parts.All(isStage ? Drive.PartsOn(place) : 1))));
        var photographer = Photographer.Invite(world, () => Hands.Hold(steer()));
        if (from > runUp) PutBefore(truck, from - runUp);
        for (int frame = 0; truck.PlayerPosition < from; frame++)
        {
            if (truck.IsDead || frame > k_patience)
            {
                Console.WriteLine($"The driver doesn't come as far as {from:F0}.");
                return false;
            }
            world.Frame();
        }
        photographer.Work(Shoot(photographer, file, count, frames));
        return true;
    }

    // What the driver has pressed counts, and not what the keys have passed on of it by now.
    public static Func<(bool Gas, bool Brake)> Steer(Level level, TruckController truck, Power power)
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

    // A driver with keys seldom comes as far as the best moments of a stage.
    private static void PutBefore(TruckController truck, float x) =>
        truck.ResetPosition(x, Game.Level!.Line!.HeightAt(x) + truck.m_spawnHeight, isReplay: false);

    // Wet ground mirrors the picture before, so there has to be one.
    private static IEnumerator Shoot(Photographer photographer, string file, int count, int frames)
    {
        yield return photographer.Pass(k_settling);
        yield return photographer.Pass(1);
        yield return photographer.TakeSeries(file, count, frames);
    }
}
