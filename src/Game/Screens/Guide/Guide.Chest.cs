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
    /// win a star. Null if there is nothing to buy or to win, or if the prize was for the present vehicle and no other one is about to be bought.
    /// </summary>
    /// <param name="planned">Where the player would have gone.</param>
    public Way? FindWayToPrize(Way? planned)
    {
        if (Game.SetLibrary.GetTruck(Game.Player.StuntTracker.PrizeVehicle) is not { } truck || FindUseOfPrize(truck) is not { } use) return null;
        if (truck == Game.Player.Truck) return FindPartsBeforeVehicle(planned, truck, use);
        if (Game.SetLibrary.GetSetForTruck(truck) is not { } set) return null;
        var withStars = set.Stages.Where(stage => stage.IsOpen && stage.NumStars < stage.Data.Ghosts.Length);
        if (withStars.MinBy(stage => (!stage.IsCompleted, stage.NumStars)) is not { } easiest) return null;
        Want(RunStory.FindCheapest(truck));
        m_offeredVehicle = null;
        return new Way(Game.k_vehicleSelectScreenName, easiest, use) { Vehicle = truck };
    }

    /// <summary>The next vehicle can't use these coins, but gets cheaper by what they buy. So the same visit to the garage begins with the parts.</summary>
    private Way? FindPartsBeforeVehicle(Way? planned, Truck truck, NextGoal use)
    {
        if (planned is not { Vehicle: { IsUnlocked: false } wanted } || Game.Fleet.FindBefore(wanted) != truck) return null;
        VehicleAfterParts = wanted;
        Want(RunStory.FindCheapest(truck));
        return planned with { Goal = use, Vehicle = truck };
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
