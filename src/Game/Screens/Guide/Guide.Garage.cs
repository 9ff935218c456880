namespace BobbleRally;

using Part = UpgradeLibrary.UpgradePart;

public sealed partial class Guide
{
    // After a crash, more speed would only make the next one worse.
    private static readonly Part[] s_againstCrashes = [Part.Tilt, Part.Suspension], s_all = Enum.GetValues<Part>();

    /// <summary>The level that a part should get, and 0 if any better one will do.</summary>
    private (UpgradeComponent Part, int Level)? m_purchase;

    /// <summary>The part that the garage shows first, even if gems have to stand in for coins. Null for the one that lags behind.</summary>
    public UpgradeComponent? PartToBuy => m_purchase?.Part;

    /// <summary>The part that helps against this end of a run, or null.</summary>
    public static NextGoal? FindRemedy(CauseOfDeath cause, Truck truck) => RunStory.FindUpgrade(truck, RemediesFor(cause));

    /// <summary>What was recommended is done when the part is as good as promised, or when the player has chosen another one.</summary>
    public void NotePurchase(UpgradeComponent part)
    {
        if (m_purchase is var (wanted, level) && (part != wanted || part.Level >= level)) m_purchase = null;
    }

    private static bool HasParts => Game.Fleet.Trucks.Any(owned => owned.HasTruckBeenUpgraded);

    // The very first part is the one that the garage has promised, whatever ended the run.
    private static Part[] RemediesFor(CauseOfDeath cause) => HasParts && cause is CauseOfDeath.Mascot or CauseOfDeath.Exploded ? s_againstCrashes : s_all;

    /// <summary>The set whose garage the player could visit before the next race. Null for new players, who aren't sent to buy anything yet.</summary>
    private static SetLibrary.Set? FindGarage(StageInfo next) =>
        Game.Player.MayBuyParts && Game.ScreenManager.HasScreen(Game.k_vehicleSelectScreenName) ? Game.SetLibrary.FindSetForStage(next) : null;

    private void Want(UpgradeComponent? part, int level = 0) => m_purchase = part == null ? null : (part, level);

    private Way? FindParts(CauseOfDeath cause, StageInfo next, Truck truck)
    {
        if (FindGarage(next)?.Trucks.Contains(truck) != true || FindRemedy(cause, truck) is not { IsReached: true }) return null;
        if (RemediesFor(cause) is var remedies && remedies != s_all) Want(RunStory.FindCheapest(truck, remedies));
        return new Way(Game.k_vehicleSelectScreenName, next);
    }

    /// <summary>
    /// As long as the next star is out of reach, the vehicle that was driven gets the parts that it has earned, and a race on another stage of its world.
    /// </summary>
    private Way? FindPartsBeforeStar(CauseOfDeath cause, StageInfo here, StageInfo toWin, Truck truck) =>
        toWin.IsCompleted && !IsWithinReach(toWin) && Game.SetLibrary.GetSetForTruck(truck) is { } set
            ? FindParts(cause, FindOtherStageIn(set, here), truck)
            : null;

    /// <summary>Before the last try on a stage, this recommends a vehicle with which the player has finished more often.</summary>
    private Way? FindFamiliarVehicle(StageInfo here, Truck truck) =>
        m_lostInRow >= k_patience - 1 && m_stay == k_patience - 1 && FindTrusted(here) is { } trusted && TrustIn(trusted) > TrustIn(truck)
            ? new Way(Game.k_vehicleSelectScreenName, here, new("crown", BraskCore.LocaliseFormat("GOAL_FAMILIAR", trusted.LocalisedName), 1))
            {
                Vehicle = trusted,
            }
            : null;

    /// <summary>
    /// After too many losses, a short stage that the player has finished before, in the vehicle that has gone best. There may be a star to win, but what
    /// counts now is to finish. Only a second time in a row it isn't a stage where all has been won.
    /// </summary>
    private Way? FindSureWin(StageInfo here)
    {
        if (m_lostInRow < k_patience) return null;
        var easiest = OpenStages.Where(stage => stage.IsCompleted && (stage != here || m_stay < k_triesForStar) && (HasMore(stage) || HasMore(here)))
            .MinBy(stage => stage.Data.Distance);
        if (easiest == null) return FindStageBehindWall();
        if (FindTrusted(easiest) is not { } trusted) return LeadTo(easiest);
        var goal = new NextGoal("crown", BraskCore.LocaliseFormat("GOAL_SURE", easiest.DisplayName, trusted.LocalisedName), 1);
        return new Way(Game.k_vehicleSelectScreenName, easiest, goal) { Vehicle = trusted };
    }

    private Truck? FindTrusted(StageInfo next) => FindGarage(next)?.Trucks.Where(truck => truck.IsUnlocked).MaxBy(TrustIn);
}
