using Engine;

namespace BobbleRally;

/// <summary>What a developer has chosen on the command line, besides the scene.</summary>
public sealed class DeveloperStart
{
    /// <summary>The name of the stage to begin with, or null for the menus. May also be a track without a stage.</summary>
    public string? Stage { get; set; }

    /// <summary>The name of the vehicle to drive, or null for the first one. May also be a vehicle without a set.</summary>
    public string? Vehicle { get; set; }

    /// <summary>The names of all stages and tracks.</summary>
    public static IEnumerable<string> StageNames(World world) => StageInfo.AllNames(world).Union(Track.AllNames(world));

    /// <summary>Adds the vehicle to every set, as a stage accepts only vehicles of its own set.</summary>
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

    /// <summary>Adds a finish to tracks that have none, as they are only parts of others.</summary>
    private static void AddFinish(string track, World world)
    {
        const LevelSection.LevelSectionType Finish = LevelSection.LevelSectionType.Checkpoint;
        string path = Track.PathOf(track);
        if (world.Resources.Find<LevelData>(path) is { Append: [], Sections: [.., { Type: not Finish }] } part)
            world.Resources.Add(path, part with { Sections = [.. part.Sections, new SectionData(Finish)] });
    }
}
