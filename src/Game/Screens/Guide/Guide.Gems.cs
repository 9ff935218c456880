namespace BobbleRally;

public sealed partial class Guide
{
    private static IEnumerable<SetLibrary.Set> ActiveSets => Game.SetLibrary.Sets.Take(Game.SetLibrary.NumberActiveSets);

    /// <summary>Offers to unlock the next stage with gems if the player makes no progress, or the next world if only stars are missing.</summary>
    private Way? FindRoadForGems()
    {
        var stage = ActiveSets.Where(set => set is { IsLocked: false, IsNew: false }).SelectMany(set => set.Stages).FirstOrDefault(stage => !stage.IsOpen);
        if (stage != null)
        {
            bool canBuy = IsTimeForChange && stage.CanPurchase() == StageInfo.StagePurchaseResult.ReadyToProcess;
            return canBuy ? BuyOnMap(stage, stage.DisplayName) : null;
        }
        return ActiveSets.FirstOrDefault(set => set.IsLocked) is { Data.Cost: > 0 and var cost } world
            && cost <= Currency.GetBalance(Currency.k_premium) && MayOffer(world.Name)
            ? BuyOnMap(world.Stages[0], world.LocalisedName)
            : null;
    }

    private static Way BuyOnMap(StageInfo stage, string name) => new(Game.k_mapScreenName, stage, ForGems(name));

    private static NextGoal ForGems(string name) => new("gem", BraskCore.LocaliseFormat("GOAL_GEMS", name), 1);
}
