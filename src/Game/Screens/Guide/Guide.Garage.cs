namespace BobbleRally;

using Part = UpgradeLibrary.UpgradePart;

public sealed partial class Guide
{
    // Who has crashed needs no more speed: that only throws him further.
    private static readonly Part[] s_againstCrashes = [Part.Tilt, Part.Suspension], s_all = Enum.GetValues<Part>();

    /// <summary>The part that the garage begins with. None: whichever lags behind.</summary>
    public Part? Remedy { get; set; }

    /// <summary>The part that helps after a run that ended like this. The very first one is speed, so it waits for the finish.</summary>
    public static NextGoal? FindRemedy(CauseOfDeath cause, Truck truck) =>
        RemediesFor(cause) is var remedies && remedies != s_all && !HasParts ? null : RunStory.FindUpgrade(truck, remedies);

    private static bool HasParts => Game.Fleet.Trucks.Any(owned => owned.HasTruckBeenUpgraded);

    private static Part[] RemediesFor(CauseOfDeath cause) => cause is CauseOfDeath.Mascot or CauseOfDeath.Exploded ? s_againstCrashes : s_all;

    /// <summary>Only for where the next race is: a vehicle that stays at home needs nothing now. And nothing is sold on the first visit.</summary>
    private static SetLibrary.Set? FindGarage(StageInfo next, Truck truck) => FindGarage(next) is { } set && set.Trucks.Contains(truck) ? set : null;

    private static SetLibrary.Set? FindGarage(StageInfo next) =>
        !Game.Player.IsFirstTimeUser && Game.ScreenManager.HasScreen(Game.k_vehicleSelectScreenName) ? Game.SetLibrary.FindSetForStage(next) : null;

    private Way? FindParts(CauseOfDeath cause, StageInfo next, Truck truck)
    {
        Remedy = null;
        if (FindGarage(next, truck) == null) return null;
        // Who has never bought a part doesn't know yet what it will do for the next race.
        if (!truck.CanChooseUpgrade && HasParts || FindRemedy(cause, truck) is not { IsReached: true }) return null;
        if (RemediesFor(cause) is var remedies && remedies != s_all) Remedy = RunStory.FindCheapest(truck, remedies)!.UpgradePart;
        return new Way(Game.k_vehicleSelectScreenName, next);
    }

    /// <summary>A faster one, for who comes to the finish. Whoever returns to an earlier world for its stars hears of what he left there.</summary>
    private Way? FindVehicle(StageInfo next) =>
        FindGarage(next)?.Trucks.Find(other => !other.IsUnlocked && other.PurchaseCost <= Currency.GetBalance(Currency.k_premium)) is { } vehicle
            && MayOffer(vehicle.Name)
            ? new Way(Game.k_vehicleSelectScreenName, next, ForGems(vehicle.LocalisedName)) { Vehicle = vehicle }
            : null;

    /// <summary>Who crashes again and again in a new vehicle may remember the one that he has finished more stages with.</summary>
    private Way? FindFamiliarVehicle(StageInfo here, Truck truck)
    {
        if (m_crashesInRow == 0 || m_crashesInRow % k_patience != 0 || FindGarage(here, truck) is not { } set) return null;
        int Finished(Truck vehicle) => set.Stages.Count(stage => stage.IsCompletedInVehicle(vehicle.Name));
        return set.Trucks.Where(other => other.IsUnlocked).MaxBy(Finished) is { } best && Finished(best) > Finished(truck)
            ? new Way(Game.k_vehicleSelectScreenName, here, new("crown", BraskCore.LocaliseFormat("GOAL_FAMILIAR", best.LocalisedName), 1)) { Vehicle = best }
            : null;
    }
}
