namespace BobbleRally;

public sealed partial class Guide
{
    /// <summary>A share of the ghost's speed. Who is as fast as that can win the star on a good day.</summary>
    private const float k_withinReach = 0.98f;

    /// <summary>The vehicle that the player goes to the garage to honour. None on other errands.</summary>
    public Truck? ReadyForPrestige { get; private set; }

    /// <summary>What to aim for when all stars have been won. The suggestions take turns.</summary>
    private Way FindHonour(StageInfo here, StageInfo next, Truck truck)
    {
        if (FindPrestige(here, truck) is { } prestige) return prestige;
        var left = new[] { FindRaceOfTheDay(here), FindDuel(here), FindRecord(here, next, truck) }.OfType<Way>().ToArray();
        return left[m_races % left.Length];
    }

    /// <summary>Another kind of race, for players who have won nothing for a while.</summary>
    private Way? FindChange(StageInfo here) => m_sinceSuccess < 2 * k_patience || m_sinceSuccess % k_patience != 0 ? null
        : FindRaceOfTheDay(here) ?? (Game.SetLibrary.AreAllStagesCompleted ? FindDuel(here) : null);

    /// <summary>The present stage, or the one that the player hasn't seen for longest.</summary>
    private StageInfo FindStageForRecord(StageInfo here) => m_stay < k_triesForStar ? here
        : OpenStages.Where(stage => stage.IsCompleted && stage != here).MinBy(stage => m_visits.GetValueOrDefault(stage)) ?? here;

    /// <summary>As long as the vehicle has parts to win, the results tell of those instead: without them it would hardly be faster.</summary>
    private static Way FindRecord(StageInfo here, StageInfo next, Truck truck) => next == here
        ? new Way(Game.k_hudScreenName, here, RunStory.FindUpgrade(truck) == null ? BeatRecordOn(here) : null)
        : new Way(Game.k_mapScreenName, next, BeatRecordOn(next));

    private static NextGoal BeatRecordOn(StageInfo stage) =>
        new("crown", BraskCore.LocaliseFormat("GOAL_RECORD", stage.DisplayName, Kit.ExactTime(stage.BestTime)), 0);

    /// <summary>When the last stars are far away even with the best parts, there is something else to win with them. Prestige takes the parts.</summary>
    private Way? FindPrestigeForNewHope(StageInfo next) =>
        Game.SetLibrary.AreAllStagesCompleted && m_sinceSuccess >= k_patience && FindGarage(next) is { TruckToDrive: { } truck } set
            && !set.Stages.Exists(stage => HasMore(stage) && Nearness(stage) > k_withinReach)
            ? FindPrestige(next, truck)
            : null;

    private Way? FindPrestige(StageInfo next, Truck truck)
    {
        if (truck.IsSupercharged || Game.SetLibrary.GetSetForTruck(truck)?.MayPrestige(truck) != true
            || !Game.UpgradeLibrary.CanPrestige(truck.Name, checkCanAfford: true, checkCanAffordWithRainbow: true)) return null;
        ReadyForPrestige = truck;
        var goal = new NextGoal("crown", BraskCore.LocaliseFormat("GOAL_PRESTIGE", truck.LocalisedName), 1);
        return new Way(Game.k_vehicleSelectScreenName, next, goal) { Vehicle = truck };
    }

    private static Way? FindRaceOfTheDay(StageInfo here) =>
        BraskBackend.Get.IsConnected && Game.DailyChallengeManager is { IsHeld: true, IsUnlocked: true, IsAvailable: true, IsOnCooldown: false }
            ? new Way(Game.k_dailyChallengeScreenName, here, new("trophy", BraskCore.Localise("GOAL_DAILY"), 0))
            : null;

    /// <summary>Not while all duels wait for the opponents: each visit would begin another.</summary>
    private static Way? FindDuel(StageInfo here) =>
        BraskBackend.Get.IsConnected && Game.Player.HasUnlockedMultiplayer && Game.MultiplayerManager is { TotalChallenges: 0 } or { PendingChallenges: > 0 }
            && Game.ScreenManager.HasScreen(Game.k_multiplayerScreenName)
            ? new Way(Game.k_multiplayerScreenName, here, new("swords", BraskCore.Localise("GOAL_DUEL"), 0))
            : null;
}
