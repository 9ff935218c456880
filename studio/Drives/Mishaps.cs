using System.Numerics;
using Engine;
using static BobbleRally.LevelSection;

namespace BobbleRally.Studio;

/// <summary>Races that end badly, anywhere and in any vehicle. Does the picture beside the results show the wreck?</summary>
internal static class Mishaps
{
    private const int k_faces = 5, k_afterwards = 170;                      // frames, from the accident until everything has come down
    private const float k_runUp = 7, k_above = 2, k_patience = 9;           // seconds; a driver who lives longer loses the mascot
    private const float k_lastDrops = 2, k_beforeFinish = 250;              // seconds, and units that no driver covers in them

    /// <summary>The same number has the same accident.</summary>
    public static void Shoot(int first, int last, string folder, int quality)
    {
        Directory.CreateDirectory(folder);
        for (int number = first; number <= last; number++) Shoot(number, folder, quality);
    }

    private static void Shoot(int number, string folder, int quality)
    {
        var chance = new Random(number * 7919);         // neighbours would be alike
        string stage = chance.GetItems(Drive.Stages, 1)[0], vehicle = chance.GetItems(Drive.VehiclesOn(stage), 1)[0];
        using var world = new World(Drive.Setup with { Quality = quality });
        using var visit = world.Enter();
        string end = End(world, Wrecks.Settle(world, stage, vehicle, chance.Next(k_faces)), number, chance);
        for (int frame = 0; frame < k_afterwards; frame++) world.Frame();
        string file = Path.Combine(folder, $"{number:000}-{stage}-{vehicle}-{end}");
        var photographer = Photographer.Invite(world);
        photographer.Work(photographer.TakeSeries(file, count: 1, frames: 1));
        Console.WriteLine(file);
    }

    /// <summary>Of ten, four fall into a gap, three meet an obstacle, two are thrown into the air, and one has an empty tank.</summary>
    private static string End(World world, TruckController truck, int number, Random chance)
    {
        var level = Game.Level!;
        int kind = number % 10;
        if (kind == 9) truck.m_maxFuel = k_lastDrops;
        float x = FindPlace(level, kind, chance);
        truck.ResetPosition(x, level.Line!.HeightAt(x) + truck.m_spawnHeight + k_above, isReplay: false);
        world.Input.Feed(Key.Right, true);
        while (!level.HasRaceStarted) world.Frame();
        var push = kind is 7 or 8 ? new Vector2(9 + 6 * chance.NextSingle(), 9 + 5 * chance.NextSingle()) : new Vector2(12 * chance.NextSingle(), 0);
        foreach (var body in truck.AllRigidbodies) body.Velocity = push;
        for (float seconds = 0; !truck.IsDead && truck.FuelLevel > 0; seconds += World.FrameSeconds)
        {
            world.Frame();
            if (seconds > k_patience) truck.ForceAntennaBreak(1);
        }
        world.Input.Feed(Key.Right, false);
        if (!truck.IsDead) world.Find<UIHudScreen>()!.OnOutOfFuelContinue();
        return truck.IsDead ? truck.CauseOfDeath : "NoFuel";
    }

    private static float FindPlace(Level level, int kind, Random chance)
    {
        float end = level.GetLevelDistance() - k_beforeFinish;
        var gaps = level.Line!.Ravines.Where(gap => gap.From < end).ToList();
        var obstacles = level.m_levelSections.FindAll(section =>
            section.m_endPos.X < end && section.m_type is not (LevelSectionType.Hill or LevelSectionType.Ravine or LevelSectionType.Checkpoint));
        if (kind < 4 && gaps.Count > 0) return gaps[chance.Next(gaps.Count)].From - k_runUp;
        if (kind < 7 && obstacles.Count > 0)
        {
            var obstacle = obstacles[chance.Next(obstacles.Count)];
            return float.Lerp(obstacle.m_startPos.X, obstacle.m_endPos.X, chance.NextSingle());
        }
        return float.Lerp(60, end, chance.NextSingle());
    }
}
