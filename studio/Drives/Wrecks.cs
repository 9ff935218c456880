using Engine;

namespace BobbleRally.Studio;

/// <summary>What players see when a run ends, from the accident on, with the results beside it.</summary>
internal static class Wrecks
{
    private const int k_between = 6, k_settling = 30;                    // frames
    private const float k_above = 3, k_patience = 150;

    /// <param name="from">Where the vehicle is dropped, with the gas held: above a gap it falls in. With a minus it stands there until its tank is
    /// empty.</param>
    /// <param name="face">The number of the mascot.</param>
    public static void Shoot(string stage, string folder, int from, int face, int pictures, int quality)
    {
        Directory.CreateDirectory(folder);
        using var world = new World(Drive.Setup with { Quality = quality });
        using var visit = world.Enter();
        StartLine.Open(world, stage, Drive.VehiclesOn(stage)[0], face);
        for (int frame = 0; frame < k_settling; frame++) world.Frame();
        var truck = Game.Player.Truck!.TruckController!;
        Console.WriteLine($"{stage} from {from}: {End(world, truck, from)}");
        var photographer = Photographer.Invite(world);
        photographer.Work(photographer.TakeSeries(Path.Combine(folder, $"{stage}-{from}-{face}"), pictures, k_between));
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
}
