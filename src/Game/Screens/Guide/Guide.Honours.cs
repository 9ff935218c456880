namespace BobbleRally;

public sealed partial class Guide
{
    /// <summary>A share of the ghost's speed. Who is as fast as that wins the star sooner or later, but hardly without the parts.</summary>
    private const float k_nearlyWon = 0.99f;

    private const string k_prestige = "prestige";

    /// <summary>The vehicle that the player goes to the garage to honour. None on other errands.</summary>
    public Truck? ReadyForPrestige { get; private set; }

    /// <summary>What to aim for when all stars have been won. The suggestions take turns.</summary>
    private Way FindHonour(StageInfo here, StageInfo next, Truck truck)
    {
        if (FindReadyForPrestige(truck, ActiveSets) is { } ready) return LeadToPrestige(ready, here);
        var left = new[] { FindRaceOfTheDay(next), FindDuel(next), FindRecord(here, next, truck) }.OfType<Way>().ToArray();
        return left[m_races % left.Length];
    }

    /// <summary>Another kind of race, for players who have won nothing for a while.</summary>
    private Way? FindChange(StageInfo next) => m_sinceSuccess < 2 * k_patience || m_sinceSuccess % k_patience != 0 ? null
        : FindRaceOfTheDay(next) ?? (Game.SetLibrary.AreAllStagesCompleted ? FindDuel(next) : null);

    /// <summary>
    /// After the last stage, stars are rare. Who has just won one goes on to the next that is within reach, and all others to something that they can have
    /// at once.
    /// </summary>
    private bool NeedsSureGain(StageInfo next) => Game.SetLibrary.AreAllStagesCompleted && (m_sinceSuccess > 0 || !IsWithinReach(next));

    private Way? FindNewDay(StageInfo next) =>
        NeedsSureGain(next) && Game.DailyChallengeManager is { HasEnteredVantorScreenToday: false }
            ? FindRaceOfTheDay(next)
            : null;

    /// <summary>The present stage, or the one that the player hasn't seen for longest.</summary>
    private StageInfo FindStageForRecord(StageInfo here) => m_stay < k_triesForStar ? here
        : OpenStages.Where(stage => stage.IsCompleted && stage != here).MinBy(stage => m_visits.GetValueOrDefault(stage)) ?? here;

    /// <summary>As long as the vehicle has parts to win, the results tell of those instead: without them it would hardly be faster.</summary>
    private static Way FindRecord(StageInfo here, StageInfo next, Truck truck) => next == here
        ? new Way(Game.k_hudScreenName, here, RunStory.FindUpgrade(truck) == null ? BeatRecordOn(here) : null)
        : new Way(Game.k_mapScreenName, next, BeatRecordOn(next));

    private static NextGoal BeatRecordOn(StageInfo stage) =>
        new("crown", BraskCore.LocaliseFormat("GOAL_RECORD", stage.DisplayName, Kit.ExactTime(stage.BestTime)), 0);

    /// <summary>
    /// When the last stars of a world are out of reach even with the best parts, there is something else to win with them. Prestige takes the parts.
    /// </summary>
    private Way? FindPrestigeForNewHope(StageInfo here, Truck truck) =>
        Game.SetLibrary.AreAllStagesCompleted
            && FindReadyForPrestige(truck, ActiveSets.Where(set => !set.Stages.Exists(NeedsItsParts))) is { } ready && MayOffer(k_prestige)
            ? LeadToPrestige(ready, here)
            : null;

    private bool NeedsItsParts(StageInfo stage) =>
        HasMore(stage) && (IsWithinReach(stage) || Nearness(stage) > k_nearlyWon && InVainOn(stage) < 2 * k_triesForStar);

    /// <summary>The present vehicle, or else another one whose prestige can be paid.</summary>
    private static Truck? FindReadyForPrestige(Truck present, IEnumerable<SetLibrary.Set> sets) =>
        sets.SelectMany(set => set.Trucks.Where(set.MayPrestige)).OrderBy(truck => truck != present).FirstOrDefault(truck =>
            !truck.IsSupercharged && Game.UpgradeLibrary.CanPrestige(truck.Name, checkCanAfford: true, checkCanAffordWithRainbow: true));

    private Way LeadToPrestige(Truck truck, StageInfo here)
    {
        ReadyForPrestige = truck;
        var set = Game.SetLibrary.GetSetForTruck(truck)!;
        var goal = new NextGoal("crown", BraskCore.LocaliseFormat("GOAL_PRESTIGE", truck.LocalisedName), 1);
        return new Way(Game.k_vehicleSelectScreenName, FindOtherStageIn(set, here), goal) { Vehicle = truck };
    }

    private static Way? FindRaceOfTheDay(StageInfo next) =>
        BraskBackend.Get.IsOpen && Game.DailyChallengeManager is { IsHeld: true, IsUnlocked: true, IsAvailable: true, IsOnCooldown: false }
            ? new Way(Game.k_dailyChallengeScreenName, next, new("trophy", BraskCore.Localise("GOAL_DAILY"), 0))
            : null;

    /// <summary>Not while all duels wait for the opponents: each visit would begin another.</summary>
    private static Way? FindDuel(StageInfo next) =>
        BraskBackend.Get.IsOpen && Game.Player.HasUnlockedMultiplayer && Game.MultiplayerManager is { TotalChallenges: 0 } or { PendingChallenges: > 0 }
            && Game.ScreenManager.HasScreen(Game.k_multiplayerScreenName)
            ? new Way(Game.k_multiplayerScreenName, next, new("swords", BraskCore.Localise("GOAL_DUEL"), 0))
            : null;
}
