namespace BobbleRally;

/// <summary>What the player has done that deserves a medal.</summary>
public static class AchievementManager
{
    private const string k_levelsCompleteKey = "LevelsComplete", k_ghostsBeatenKey = "BraskGhostsBeaten";

    /// <summary>A stage has been finished that never was before.</summary>
    public static void LevelComplete()
    {
        int completed = BraskPlayerPrefs.GetInt(k_levelsCompleteKey, 0) + 1;
        BraskPlayerPrefs.SetInt(k_levelsCompleteKey, completed);
        if (completed == 1) Report("Hillclimber");
        if (completed == 5) Report("Fivehill");
        if (completed == 10) Report("Winning");
    }

    public static void BraskGhostBeaten()
    {
        int beaten = BraskPlayerPrefs.GetInt(k_ghostsBeatenKey, 0) + 1;
        BraskPlayerPrefs.SetInt(k_ghostsBeatenKey, beaten);
        if (beaten == 10) Report("Ghosthunter");
        if (beaten == 20) Report("Ghostbuster");
    }

    /// <summary>A can of fuel at the last moment.</summary>
    public static void RefuelWhenEmpty() => Report("Gotgas");

    /// <summary>Or won: a vehicle has come home.</summary>
    public static void TruckPurchased()
    {
        if (Game.SetLibrary.GetTruck("APC") is { IsUnlocked: true } && Game.SetLibrary.GetTruck("Tank") is { IsUnlocked: true }) Report("Army");
    }

    private static void Report(string name) => BraskSocial.Get.ReportAchievement(name, 100);
}
