namespace BobbleRally;

public sealed partial class Guide
{
    /// <summary>What to aim for when all stars have been won. The suggestions take turns.</summary>
    private Way FindHonour(StageInfo here, Truck truck)
    {
        if (FindPrestige(here, truck) is { } prestige) return prestige;
        var left = new[] { FindRaceOfTheDay(here), FindDuel(here), FindRecord(here) }.OfType<Way>().ToArray();
        return left[m_races % left.Length];
    }

    private static Way FindRecord(StageInfo here) =>
        new(Game.k_hudScreenName, here, new("crown", BraskCore.LocaliseFormat("GOAL_RECORD", Kit.ExactTime(here.BestTime)), 0));

    private static Way? FindPrestige(StageInfo here, Truck truck) =>
        !truck.IsSupercharged && Game.SetLibrary.GetSetForTruck(truck) is { } set && set.MayPrestige(truck)
            && Game.UpgradeLibrary.CanPrestige(truck.Name, checkCanAfford: true, checkCanAffordWithRainbow: false)
            ? new Way(Game.k_vehicleSelectScreenName, here, new("crown", BraskCore.LocaliseFormat("GOAL_PRESTIGE", truck.LocalisedName), 1))
            : null;

    private static Way? FindRaceOfTheDay(StageInfo here) =>
        BraskBackend.Get.IsConnected && Game.DailyChallengeManager is { IsHeld: true, IsUnlocked: true, IsAvailable: true, IsOnCooldown: false }
            ? new Way(Game.k_dailyChallengeScreenName, here, new("trophy", BraskCore.Localise("GOAL_DAILY"), 0))
            : null;

    private static Way? FindDuel(StageInfo here) =>
        BraskBackend.Get.IsConnected && Game.Player.HasUnlockedMultiplayer && Game.ScreenManager.HasScreen(Game.k_multiplayerScreenName)
            ? new Way(Game.k_multiplayerScreenName, here, new("swords", BraskCore.Localise("GOAL_DUEL"), 0))
            : null;
}
