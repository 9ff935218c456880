using Engine;

namespace BobbleRally;

/// <summary>What a developer starts the game with, besides the scene.</summary>
public sealed class DeveloperStart
{
    /// <summary>To begin at, by name; none for the menus. Also a track that no stage has yet.</summary>
    public string? Stage { get; set; }

    /// <summary>To drive, by name; none for the starter. Also one that no set has yet.</summary>
    public string? Vehicle { get; set; }

    /// <summary>All that a race can begin at.</summary>
    public static IEnumerable<string> StageNames(World world) => StageInfo.AllNames(world).Union(Track.AllNames(world));

    /// <summary>To every set: a stage takes no vehicle of another one.</summary>
    internal void AddVehicle(World world)
    {
        if (Vehicle == null) return;
        var truck = Game.Fleet.Find(Vehicle) ?? AddToFleet(world, Vehicle);
        foreach (var set in Game.SetLibrary.Sets)
            if (!set.Trucks.Contains(truck)) set.Trucks.Add(truck);
    }

    private static Truck AddToFleet(World world, string vehicle)
    {
        var truck = new Truck(world, new SetVehicle(vehicle, Id: Game.Fleet.Trucks.Count + 1, Cost: 0));
        Game.Fleet.Add(truck);
        return truck;
    }

    internal StageInfo? FindStage(World world)
    {
        if (Stage == null) return null;
        if (!StageInfo.AllNames(world).Contains(Stage)) AddStageOf(Stage, world);
        return Game.SetLibrary.FindStageByName(Stage);
    }

    private static void AddStageOf(string track, World world)
    {
        AddFinish(track, world);
        if (Level.Create(world, track, render: false) is not { } level) return;
        Game.SetLibrary.SwapStage(Game.SetLibrary.Stages.Count, new StageInfo(new StageData(track, (int)level.GetLevelDistance(), [])));
        level.Owner.Destroy();
    }

    /// <summary>Parts of other tracks have none.</summary>
    private static void AddFinish(string track, World world)
    {
        const LevelSection.LevelSectionType Finish = LevelSection.LevelSectionType.Checkpoint;
        string path = Track.PathOf(track);
        if (world.Resources.Find<LevelData>(path) is { Append: [], Sections: [.., { Type: not Finish }] } part)
            world.Resources.Add(path, part with { Sections = [.. part.Sections, new SectionData(Finish)] });
    }
}
