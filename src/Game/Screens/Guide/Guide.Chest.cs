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
    /// Stunt chests also pay for vehicles that aren't driven now. This leads to the garage with such a vehicle, and to a stage of its world where it can
    /// win a star. Null if the last prize was for the present vehicle, or if there is nothing to buy or to win.
    /// </summary>
    public Way? FindWayToPrize()
    {
        if (Game.SetLibrary.GetTruck(Game.Player.StuntTracker.PrizeVehicle) is not { } truck || truck == Game.Player.Truck) return null;
        if (FindUseOfPrize(truck) is not { } use || Game.SetLibrary.GetSetForTruck(truck) is not { } set) return null;
        var withStars = set.Stages.Where(stage => stage.IsOpen && stage.NumStars < stage.Data.Ghosts.Length);
        if (withStars.MinBy(stage => (!stage.IsCompleted, stage.NumStars)) is not { } easiest) return null;
        Want(RunStory.FindCheapest(truck));
        return new Way(Game.k_vehicleSelectScreenName, easiest, use) { Vehicle = truck };
    }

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
