/*
 * Looks for something to do besides racing for stars: a vehicle or stage for gems, prestige, the
 * race of the day or a duel. Each finder returns a Way, or null when its conditions fail, so the
 * order in a ?? chain is the priority. The honours end with the record on the present stage, so
 * they never come out empty. Only the offer of a vehicle depends on earlier races.
 */
namespace BobbleRally;

public sealed partial class Guide
{
    /// <summary>After which race each was offered first: as soon as there are gems for it. Later only who gets no further hears of it.</summary>
    private readonly Dictionary<Truck, int> m_offered = [];

    private Way? FindVehicle(SetLibrary.Set set, StageInfo next)
    {
        int gems = Currency.GetBalance(Currency.k_premium);
        if (!Game.ScreenManager.HasScreen(Game.k_vehicleSelectScreenName)) return null;
        // Takes the first match in the set's order, which need not be the cheapest.
        if (set.Trucks.Find(truck => !truck.IsUnlocked && truck.PurchaseCost <= gems) is not { } vehicle) return null;
        // TryAdd keeps the first number: a vehicle first offered after race 7 is offered again
        // without condition only while m_races is 7.
        m_offered.TryAdd(vehicle, m_races);
        // Zero is ruled out first, because 0 % k_patience is 0 too.
        return m_offered[vehicle] == m_races || AllInVain > 0 && AllInVain % k_patience == 0
            ? new Way(Game.k_vehicleSelectScreenName, next, ForGems(vehicle.LocalisedName)) { Vehicle = vehicle }
            : null;
    }

    /// <summary>For who has tried more than one stage in vain.</summary>
    private static Way? FindChange(StageInfo here) => FindStageForGems() ?? FindRaceOfTheDay(here);

    private static Way? FindStageForGems()
    {
        var closed = Game.SetLibrary.Sets.Where(set => set is { IsLocked: false, IsNew: false }).SelectMany(set => set.Stages).FirstOrDefault(stage => !stage.IsOpen);
        // Only the first closed stage counts: if it can't be bought now, no later one is tried.
        // With none closed, the comparison with null fails.
        return closed?.CanPurchase() == StageInfo.StagePurchaseResult.ReadyToProcess ? new Way(Game.k_mapScreenName, closed, ForGems(closed.DisplayName)) : null;
    }

    /// <summary>What is left when all stars are won.</summary>
    private static Way FindHonour(StageInfo here, Truck truck) =>
        FindPrestige(here, truck) ?? FindRaceOfTheDay(here) ?? FindDuel(here) ?? new Way(Game.k_hudScreenName, here, new("crown", BraskCore.LocaliseFormat("GOAL_RECORD", Kit.ExactTime(here.BestTime)), 0));

    private static Way? FindPrestige(StageInfo here, Truck truck) =>
        !truck.IsSupercharged && Game.SetLibrary.GetSetForTruck(truck) is { } set && set.MayPrestige(truck) && Game.UpgradeLibrary.CanPrestige(truck.Name, checkCanAfford: true, checkCanAffordWithRainbow: false)
            ? new Way(Game.k_vehicleSelectScreenName, here, new("crown", BraskCore.LocaliseFormat("GOAL_PRESTIGE", truck.LocalisedName), 1))
            : null;

    /// <summary>
    /// The pattern also fails when there is no manager.
    /// </summary>
    private static Way? FindRaceOfTheDay(StageInfo here) =>
        BraskBackend.Get.IsConnected && Game.DailyChallengeManager is { IsHeld: true, IsUnlocked: true, IsAvailable: true, IsOnCooldown: false }
            ? new Way(Game.k_dailyChallengeScreenName, here, new("trophy", BraskCore.Localise("GOAL_DAILY"), 0))
            : null;

    private static Way? FindDuel(StageInfo here) =>
        BraskBackend.Get.IsConnected && Game.Player.HasUnlockedMultiplayer && Game.ScreenManager.HasScreen(Game.k_multiplayerScreenName)
            ? new Way(Game.k_multiplayerScreenName, here, new("swords", BraskCore.Localise("GOAL_DUEL"), 0))
            : null;

    /// <summary>
    /// The 1 marks a goal that can be had at once, as callers check the purchase first.
    /// </summary>
    private static NextGoal ForGems(string name) => new("gem", BraskCore.LocaliseFormat("GOAL_GEMS", name), 1);
}
