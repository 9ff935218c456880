namespace BobbleRally;

/// <summary>What news from the vehicles means for the player: open sets are saved, medals given, experience earned.</summary>
internal static class VehicleProgress
{
    /// <summary>Before the first vehicle is handed over.</summary>
    public static void Listen()
    {
        EventRouter.Global.Subscribe(SaveOpenSets, GameEventCode.Vehicle_OwnershipChanged);
        EventRouter.Global.Subscribe(GiveMedals, GameEventCode.Vehicle_Unlocked);
        EventRouter.Global.Subscribe(GiveExperience, GameEventCode.Vehicle_PartUpgraded);
    }

    private static void SaveOpenSets() => Game.Player.SaveVehicleSets(forceCloudSync: true);

    private static void GiveMedals()
    {
        if (Game.Player.IsChild) return;
        AchievementManager.TruckPurchased();
        if (Game.Fleet.NumOwned == 2) BraskSocial.Get.ReportAchievement("UnlockFirstCar", 100);
        if (Game.SelectedSet is { AllTrucksUnlocked: true } set) BraskSocial.Get.ReportAchievement($"UnlockAllSet{set.Index + 1}", 100);
    }

    private static void GiveExperience(Enum code, object? parameter)
    {
        if (parameter is PartUpgrade upgrade)
            Game.Player.PlayerLevel.XP += Game.UpgradeLibrary.GetPurchaseXP(upgrade.Vehicle, upgrade.Part, upgrade.Level);
    }
}
