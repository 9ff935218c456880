namespace BobbleRally;

/// <summary>What news from the vehicles means for the player: open sets are saved, medals given, experience earned.</summary>
internal static class VehicleProgress
{
    /// <summary>Called by the root, before the first vehicle is handed over.</summary>
    public static void Listen()
    {
        EventRouter.Global.Subscribe(SaveOpenSets, GameEventCode.Vehicle_OwnershipChanged);
        EventRouter.Global.Subscribe(GiveMedals, GameEventCode.Vehicle_Unlocked);
        EventRouter.Global.Subscribe(GiveExperience, GameEventCode.Vehicle_PartUpgraded);
    }

    private static void SaveOpenSets() => Game.Player.SaveVehicleSets(forceCloudSync: true);

    // Looks at all sets: the vehicle needn't belong to the one that is selected.
    private static void GiveMedals()
    {
        if (Game.Player.IsChild) return;
        AchievementManager.TruckPurchased();
        if (Game.Fleet.NumOwned >= 2) BraskSocial.Get.ReportAchievement(Achievement.k_unlockFirstCar, 100);
        foreach (var set in Game.SetLibrary.Sets.Where(static set => set.AllTrucksUnlocked))
            BraskSocial.Get.ReportAchievement(Achievement.OfSet(Achievement.k_unlockAllSet, set), 100);
    }

    private static void GiveExperience(Enum code, object? parameter)
    {
        if (parameter is PartUpgrade upgrade)
            Game.Player.PlayerLevel.XP += Game.UpgradeLibrary.GetPurchaseXP(upgrade.Vehicle, upgrade.Part, upgrade.Level);
    }
}
