// Knows at any time what is the nearest thing worth having, and where it is. Results ask it for the yellow button, home and map for the stage.
//   Guide.Stages    stages that aren't finished, and stars that are missing
//   Guide.Others    what else there is: vehicles, stages for gems, races against others, honours
using Engine;

namespace BobbleRally;

public sealed partial class Guide
{
    /// <summary>So many races without anything won, and another way is named.</summary>
    private const int k_patience = 3;

    private readonly Dictionary<StageInfo, int> m_inVain = [];
    private int m_races;

    public static Guide Here => World.Current.Own<Guide>();

    /// <summary>A race is over. Who has won something is ready for another try everywhere.</summary>
    public void Note(RunResult run, StageInfo stage)
    {
        m_races++;
        if (run.StarsWon > 0 || run.IsFirstCompletion) m_inVain.Clear();
        else m_inVain[stage] = InVainOn(stage) + 1;
    }

    /// <summary>What has just opened, what can be bought now, or else what driving brings.</summary>
    public Way Find(RunResult run, StageInfo here, Truck truck)
    {
        if (FindNews(run, here) is { } news) return news;
        var next = FindStage(here);
        if (FindPurchase(next ?? here, truck) is { } purchase) return purchase;
        if (next == null) return FindHonour(here, truck);
        if (IsTimeForChange && FindChange(here) is { } change) return change;
        return next == here ? new Way(Game.k_hudScreenName, here) : new Way(Game.k_mapScreenName, next, DescribeFromAfar(next));
    }

    private int AllInVain => m_inVain.Values.Sum();

    private bool IsTimeForChange => AllInVain >= 2 * k_patience && AllInVain % k_patience == 0;

    private int InVainOn(StageInfo stage) => m_inVain.GetValueOrDefault(stage);

    private static Way? FindNews(RunResult run, StageInfo here)
    {
        if (Game.SetLibrary.FindNewSet() is { } set) return new Way(Game.k_mapScreenName, set.Stages[0], RunStory.Opened(set.LocalisedName));
        return (run.HasFinished || !HasMore(here)) && (Game.SetLibrary.GetNewStageAfter(here) ?? Game.SetLibrary.GetUntriedStageAfter(here)) is { } next
            ? new Way(Game.k_mapScreenName, next, RunStory.Opened(next.DisplayName))
            : null;
    }

    /// <summary>Only for where the next race is: a vehicle that stays at home needs nothing now.</summary>
    private Way? FindPurchase(StageInfo next, Truck truck)
    {
        if (Game.SetLibrary.FindSetForStage(next) is not { } set || !set.Trucks.Contains(truck)) return null;
        // Who has never bought a part doesn't know yet what it will do for the next race.
        bool wantsParts = truck.CanChooseUpgrade || !Game.Fleet.Trucks.Any(owned => owned.HasTruckBeenUpgraded);
        return wantsParts && RunStory.FindUpgrade(truck) is { IsReached: true } ? new Way(Game.k_vehicleSelectScreenName, next) : FindVehicle(set, next);
    }
}
