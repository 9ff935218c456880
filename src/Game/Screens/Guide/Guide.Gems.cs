namespace BobbleRally;

public sealed partial class Guide
{
    /// <summary>Races in a world after which players keep gems for the next one, and after which it is recommended to them.</summary>
    private const int k_saves = 14, k_longInWorld = 20;

    /// <summary>So many stars can be won in a few races. Nobody should pay for them at once.</summary>
    private const int k_fewStars = 4;

    private const string k_partsForGems = "parts";

    private static IEnumerable<SetLibrary.Set> ActiveSets => Game.SetLibrary.Sets.Take(Game.SetLibrary.NumberActiveSets);

    private static SetLibrary.Set Newest => ActiveSets.Last(set => set is { IsLocked: false, IsNew: false });

    /// <summary>The first locked one. None when all are open.</summary>
    private static SetLibrary.Set? NextWorld => ActiveSets.FirstOrDefault(set => set.IsLocked);

    /// <summary>Gems that aren't kept for the next world.</summary>
    private static int SpareGems => Currency.GetBalance(Currency.k_premium) - (IsHeldUp(k_saves) ? NextWorld!.Data.Cost : 0);

    /// <summary>Who wins too few stars has to pay for every world that is still locked. For all others, it may happen once.</summary>
    private static int GemsForWorlds => NextWorld is not { } next ? 0
        : MissingStars(next) > StarsAhead + k_fewStars ? ActiveSets.Where(set => set.IsLocked).Sum(set => set.Data.Cost)
        : next.Data.Cost;

    /// <summary>What the player will win on the way to the next world, as a rule.</summary>
    private static int StarsAhead => k_starsOnNewStage * Newest.Stages.Count(stage => !stage.IsCompleted);

    private static int MissingStars(SetLibrary.Set world) => world.StarRequirement - Game.SetLibrary.PlayerStarCount;

    private static bool IsHeldUp(int races) => NextWorld != null && Newest.Stages.Sum(stage => stage.Runs) >= races;

    /// <summary>What the player can pay with gems. After a lost race, nobody wants to hear of it.</summary>
    private Way? FindPurchase(StageInfo here, StageInfo next, Truck truck) =>
        FindWorld() ?? FindVehicle(next) ?? FindStageBehindWall() ?? FindPrestigeForNewHope(here, truck) ?? FindSavings(here, next, truck)
            ?? FindPartForGems(next) ?? FindPartElsewhere(here, next);

    /// <summary>The next world, for players who have been in this one for long, or who have finished it and won too few stars.</summary>
    private Way? FindWorld() =>
        NextWorld is { Data.Cost: > 0 and var cost } world && cost <= Currency.GetBalance(Currency.k_premium)
            && (IsHeldUp(k_longInWorld) || WinsTooFewStarsFor(world)) && MayOffer(world.Name)
            ? BuyOnMap(world.Stages[0], world.LocalisedName)
            : null;

    private bool WinsTooFewStarsFor(SetLibrary.Set world) =>
        Newest.Stages.TrueForAll(stage => stage.IsCompleted)
            && (MissingStars(world) > k_fewStars || m_sinceSuccess >= k_patience || !StagesWithStars.Any(IsWithinReach));

    /// <summary>The stage after one that has proved too hard.</summary>
    private Way? FindStageBehindWall() =>
        OpenStages.Where(stage => !stage.IsCompleted && InVainOn(stage) >= k_patience).Select(Game.SetLibrary.GetNextStage)
            .FirstOrDefault(stage => !stage.IsOpen && Newest.ContainsStage(stage) && stage.Data.Cost <= SpareGems) is { } stage && MayOffer(stage.Name)
            ? BuyOnMap(stage, stage.DisplayName)
            : null;

    /// <summary>
    /// Who has all vehicles here can pay for what coins have begun, up to a level that changes the vehicle's look: now and then, and after the last
    /// stage whenever nothing else is sure.
    /// </summary>
    private Way? FindPartForGems(StageInfo next)
    {
        if (FindGarage(next) is not { AllTrucksUnlocked: true } || FindVehicleFor(next) is not { } truck) return null;
        int coins = Currency.GetBalance(truck.CurrencyName), gems = Currency.GetBalance(Currency.k_premium) - GemsForWorlds;
        var part = PartsWithNextLook(truck).Where(part => CostOfNextLook(part) > coins).MinBy(CostOfNextLook);
        if (part == null || CostOfNextLook(part) > coins + gems) return null;
        if (!NeedsSureGain(next) && !MayOffer(k_partsForGems, k_pauseForParts)) return null;
        int level = Growth.NextStep(part.Level);
        Want(part, level);
        string name = $"{BraskCore.Localise(UIUpgradeInfo.k_upgradeNames[(int)part.UpgradePart])} {Kit.Plain(level)}";
        return ForGems(Game.k_vehicleSelectScreenName, next, name) with { Vehicle = truck };
    }

    /// <summary>The vehicle for the next star may have all its parts. Then gems improve the one for another star.</summary>
    private Way? FindPartElsewhere(StageInfo here, StageInfo next) => !NeedsSureGain(next) ? null
        : StagesWithStars.Where(stage => stage != here && stage != next).OrderByDescending(Outlook).Select(FindPartForGems).FirstOrDefault(way => way != null);

    /// <summary>Not those whose next level only a supercharged vehicle has: it costs thousands, and is hardly felt.</summary>
    private static IEnumerable<UpgradeComponent> PartsWithNextLook(Truck truck) => truck.UpgradeComponents.Where(part => Growth.HasNextStep(part.Level));

    private static int CostOfNextLook(UpgradeComponent part) =>
        Enumerable.Range(part.Level + 1, Growth.NextStep(part.Level) - part.Level).Sum(level => part.GetCost(level, applyDiscount: true).Quantity);

    private static Way BuyOnMap(StageInfo stage, string name) => ForGems(Game.k_mapScreenName, stage, name);

    private static Way ForGems(string screen, StageInfo next, string name) =>
        new(screen, next, new("gem", BraskCore.LocaliseFormat("GOAL_GEMS", name), 1)) { IsForGems = true };
}
