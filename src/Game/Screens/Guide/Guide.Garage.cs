namespace BobbleRally;

using Part = UpgradeLibrary.UpgradePart;

public sealed partial class Guide
{
    // After a crash, more speed would only make the next one worse.
    private static readonly Part[] s_againstCrashes = [Part.Tilt, Part.Suspension], s_all = Enum.GetValues<Part>();

    /// <summary>The part that the garage shows first, or null for the one that lags behind.</summary>
    public Part? Remedy { get; set; }

    /// <summary>
    /// The part that helps against this end of a run, or null. The player's very first part should be one for speed, so
    /// before that none is recommended after a crash.
    /// </summary>
    public static NextGoal? FindRemedy(CauseOfDeath cause, Truck truck) =>
        RemediesFor(cause) is var remedies && remedies != s_all && !HasParts ? null : RunStory.FindUpgrade(truck, remedies);

    private static bool HasParts => Game.Fleet.Trucks.Any(owned => owned.HasTruckBeenUpgraded);

    private static Part[] RemediesFor(CauseOfDeath cause) => cause is CauseOfDeath.Mascot or CauseOfDeath.Exploded ? s_againstCrashes : s_all;

    /// <summary>
    /// The set whose garage the player could visit before the next race, if this vehicle can be used there. Null for new
    /// players, who aren't sent to buy anything yet.
    /// </summary>
    private static SetLibrary.Set? FindGarage(StageInfo next, Truck truck) => FindGarage(next) is { } set && set.Trucks.Contains(truck) ? set : null;

    private static SetLibrary.Set? FindGarage(StageInfo next) =>
        !Game.Player.IsFirstTimeUser && Game.ScreenManager.HasScreen(Game.k_vehicleSelectScreenName) ? Game.SetLibrary.FindSetForStage(next) : null;

    private Way? FindParts(CauseOfDeath cause, StageInfo next, Truck truck)
    {
        Remedy = null;
        if (FindGarage(next, truck) == null) return null;
        // A player who has never bought a part doesn't know yet how much it helps.
        if (!truck.CanChooseUpgrade && HasParts || FindRemedy(cause, truck) is not { IsReached: true }) return null;
        if (RemediesFor(cause) is var remedies && remedies != s_all) Remedy = RunStory.FindCheapest(truck, remedies)!.UpgradePart;
        return new Way(Game.k_vehicleSelectScreenName, next);
    }

    /// <summary>A vehicle for the next stage that the player can pay for.</summary>
    private Way? FindVehicle(StageInfo next) =>
        FindGarage(next)?.Trucks.Find(other => !other.IsUnlocked && other.PurchaseCost <= Currency.GetBalance(Currency.k_premium)) is { } vehicle
            && MayOffer(vehicle.Name)
            ? new Way(Game.k_vehicleSelectScreenName, next, ForGems(vehicle.LocalisedName)) { Vehicle = vehicle }
            : null;

    /// <summary>If the player crashes again and again with a new vehicle, this recommends the one with which they have finished more stages.</summary>
    private Way? FindFamiliarVehicle(StageInfo here, Truck truck)
    {
        if (m_crashesInRow == 0 || m_crashesInRow % k_patience != 0 || FindGarage(here, truck) is not { } set) return null;
        int Finished(Truck vehicle) => set.Stages.Count(stage => stage.IsCompletedInVehicle(vehicle.Name));
        return set.Trucks.Where(other => other.IsUnlocked).MaxBy(Finished) is { } best && Finished(best) > Finished(truck)
            ? new Way(Game.k_vehicleSelectScreenName, here, new("crown", BraskCore.LocaliseFormat("GOAL_FAMILIAR", best.LocalisedName), 1)) { Vehicle = best }
            : null;
    }
}
