namespace BobbleRally;

public sealed partial class Guide
{
    /// <summary>A part that the coins for this vehicle buy. Null if it isn't the player's, or if they don't suffice.</summary>
    public static NextGoal? FindUseOfPrize(Truck truck) =>
        truck.IsUnlocked && RunStory.FindUpgrade(truck) is { IsReached: true } && RunStory.FindCheapest(truck) is { } part
            ? new("wrench", BraskCore.LocaliseFormat(
                "GOAL_PRIZE", truck.LocalisedName, BraskCore.Localise(UIUpgradeInfo.k_upgradeNames[(int)part.UpgradePart]), part.Level + 1), 1)
            : null;

    /// <summary>
    /// Leads to what the chest has just promised: to the garage with the vehicle for which it has paid, even if that isn't driven now. What gems can buy is
    /// recommended after the next race. Null if there is nothing to buy, or no race for this vehicle.
    /// </summary>
    /// <param name="planned">Where the player would have gone.</param>
    public Way? FindWayToPrize(Way? planned)
    {
        if (Game.SetLibrary.GetTruck(Game.Player.StuntTracker.PrizeVehicle) is not { } truck) return null;
        if (FindUseOfPrize(truck) is not { } use || Game.SetLibrary.GetSetForTruck(truck) is not { } set) return null;
        if ((truck == Game.Player.Truck ? FindPlannedRace(planned, truck, set) : FindEasiestStar(set)) is not { } next) return null;
        ForgetOffers();
        Want(RunStory.FindCheapest(truck));
        return new Way(Game.k_vehicleSelectScreenName, next, use) { Vehicle = truck };
    }

    /// <summary>Null if it is one for another vehicle.</summary>
    private static StageInfo? FindPlannedRace(Way? planned, Truck truck, SetLibrary.Set set) =>
        planned is { Stage.IsOpen: true } && set.ContainsStage(planned.Stage) && (planned.IsForGems || planned.Vehicle == null || planned.Vehicle == truck)
            ? planned.Stage
            : null;

    private static StageInfo? FindEasiestStar(SetLibrary.Set set) =>
        set.Stages.Where(stage => stage.IsOpen && stage.NumStars < stage.Data.Ghosts.Length).MinBy(stage => (!stage.IsCompleted, stage.NumStars));

    /// <summary>Coins that were left behind in another world, where they buy a part that players notice, and there is a star to win with it.</summary>
    private Way? FindSavings(StageInfo here, StageInfo next, Truck present)
    {
        if (!NeedsSureGain(next)) return null;
        var stage = StagesWithStars.Where(stage => stage != here && FindVehicleFor(stage) is { } waiting && waiting != present && HasCoinsForNextLook(waiting))
            .MaxBy(Outlook);
        if (stage == null || FindVehicleFor(stage) is not { } truck || FindUseOfPrize(truck) is not { } use) return null;
        Want(RunStory.FindCheapest(truck));
        return new Way(Game.k_vehicleSelectScreenName, stage, use) { Vehicle = truck };
    }

    private static bool HasCoinsForNextLook(Truck truck) =>
        PartsWithNextLook(truck).Any(part => CostOfNextLook(part) <= Currency.GetBalance(truck.CurrencyName));
}
