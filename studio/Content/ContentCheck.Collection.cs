/*
 * Checks that the sets, vehicles and stages of the loaded library fit together and fit the screens
 * that show them. CheckCollection first looks at the library as a whole, then hands each set,
 * vehicle and stage to a method of its own. All of them give Demand a condition that has to hold
 * and the complaint for when it doesn't. They read Game.SetLibrary and World.Current, so the
 * game's content must be loaded before.
 */
using Engine;

namespace BobbleRally.Studio;

public sealed partial class ContentCheck
{
    private const int k_mostVehiclesInSet = 5, k_stagesInSet = 10, k_ghostsOnStage = 3, k_secondChestVehicle = 2;

    private void CheckCollection()
    {
        var library = Game.SetLibrary;
        Demand(library.NumberActiveSets <= library.Sets.Count,
            $"sets.json: {library.NumberActiveSets} sets are active, but there are only {library.Sets.Count}.");
        Demand(library.GetTruck(Truck.k_defaultTruckType) != null, $"sets.json: the starter {Truck.k_defaultTruckType} is in no set.");
        Demand(library.GetTruckById(k_secondChestVehicle) != null,
            $"sets.json: no vehicle has the id {k_secondChestVehicle}, whose coins are in the second chest.");
        // The pattern also fails when there are no stages, so an empty library gets a complaint
        // here and not an exception.
        Demand(library.Stages is [{ Data.UnlockByDefault: true }, ..],
            "The first stage isn't open to a new player: give it \"unlockByDefault\": true.");
        foreach (var set in library.Sets) CheckSet(set);
        foreach (var group in library.Trucks.GroupBy(truck => truck.Id))
            Demand(group.Count() == 1,
                $"sets.json: {group.Count()} vehicles have the id {group.Key}.");
        foreach (var truck in library.Trucks) CheckVehicle(truck);
        foreach (var stage in library.Stages) CheckStage(stage.Data);
    }

    /// <summary>One that isn't in play may still wait for its name and its stages.</summary>
    private void CheckSet(SetLibrary.Set set)
    {
        Demand(set.Trucks.Count is > 0 and <= k_mostVehiclesInSet,
            $"sets.json, {set.Name}: {set.Trucks.Count} vehicles; the garage shows 1 to {k_mostVehiclesInSet}.");
        // Indexes begin at 0: with 3 active sets, those at 0 to 2 go on to the checks of name and
        // stages. The number of vehicles is checked for the others too.
        if (set.Index >= Game.SetLibrary.NumberActiveSets) return;
        DemandText(set.Name);
        Demand(set.Stages.Count is > 0 and <= k_stagesInSet,
            $"sets.json, {set.Name}: {set.Stages.Count} stages; the map shows 1 to {k_stagesInSet}.");
    }

    // Saved values begin with the name. "Tank2" would be "Tank" on its second prestige level.
    private void CheckVehicle(Truck truck)
    {
        string name = truck.Name;
        DemandText("VEHICLE_" + name.ToUpperInvariant());
        DemandText($"VEHICLE_{name.ToUpperInvariant()}_PRAISE");
        Demand(name.All(char.IsAsciiLetterOrDigit) && !char.IsAsciiDigit(name[^1]) && name != "Supercharged",
            $"sets.json: a vehicle can't be called \"{name}\": letters only, and not \"Supercharged\".");
        // The lookup gives one vehicle for a name, so of two that share it, at least one isn't the
        // one found.
        Demand(Game.SetLibrary.GetTruck(name) == truck, $"sets.json: {name} is there twice.");
        Demand(Game.UpgradeLibrary.GetUpgradeData(name)?.TruckType == name, $"upgrades.json: {name} has no upgrades.");
        // A vehicle without data or without an engine sound of its own is passed over. One with
        // the sound "diesel" needs both "sounds/diesel-engine" and "sounds/diesel-idle".
        if (VehicleData.Find(World.Current, name)?.EngineSound is { } sound)
            foreach (string loop in new[] { $"sounds/{sound}-engine", $"sounds/{sound}-idle" })
                Demand(World.Current.Resources.Has<AudioClip>(loop), $"vehicles/{name}.json: its engine sound {loop} isn't there.");
    }

    private void CheckStage(StageData stage)
    {
        string file = $"stages/{stage.Name}.json";
        DemandText("STAGE_" + stage.Name.ToUpperInvariant());
        DemandText($"STAGE_{stage.Name.ToUpperInvariant()}_DESC");
        Demand(Game.SetLibrary.FindStageByName(stage.Name).Data == stage, $"{file}: another stage has the same name.");
        Demand(stage.EndCheckpoint > 0, $"{file}: without an \"endCheckpoint\" there is no finish.");
        Demand(stage.Ghosts.Length == k_ghostsOnStage,
            $"{file}: {stage.Ghosts.Length} ghosts; it takes {k_ghostsOnStage}, each of them a star to win.");
        // Ghosts must stand in order from the weakest to the best. Each is compared with the one
        // before it, so the loop begins at the second.
        for (int i = 1; i < stage.Ghosts.Length; i++)
            Demand(stage.Ghosts[i].BeatsScore(stage.Ghosts[i - 1].Distance, stage.Ghosts[i - 1].Time),
                $"{file}: ghost {i + 1} is no better than the one before it.");
        foreach (var ghost in stage.Ghosts)
        {
            Demand(Game.SetLibrary.GetTruck(ghost.TruckType) != null, $"{file}: a ghost drives a {ghost.TruckType}, which is in no set.");
            // ">=" binds tighter than "==", so this asks whether both sides say the same. On a
            // stage of 1000 m, a ghost that got 600 m and didn't finish is fine; one that got 1000
            // m without finishing is not.
            Demand(ghost.CompletedStage == ghost.Distance >= stage.Distance,
                $"{file}: a ghost's distance of {ghost.Distance} and its finish contradict each other.");
        }
        var distances = stage.Checkpoints.Select(checkpoint => checkpoint.Distance).ToList();
        // A stage without checkpoints passes. On one of 1000 m, 200 and 500 are fine, but 500
        // before 200 is not, nor is one at 1000, which is the finish itself.
        Demand(distances.SequenceEqual(distances.Order()) && distances.All(distance => distance > 0 && distance < stage.Distance),
            $"{file}: checkpoints must follow each other between the start and {stage.Distance}.");
    }
}
