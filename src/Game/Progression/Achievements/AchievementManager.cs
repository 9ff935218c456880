namespace BobbleRally;

/// <summary>What the player has done that deserves a medal. It can be reported again and again: a medal is given once, and stays.</summary>
public static class AchievementManager
{
    private const string k_levelsCompleteKey = "LevelsComplete", k_braskGhostsBeatenKey = "BraskGhostsBeaten";

    private static readonly string[] s_army = ["APC", "Tank"];

    public static int LevelsComplete => BraskPlayerPrefs.GetInt(k_levelsCompleteKey, 0);
    public static int BraskGhostsBeaten => BraskPlayerPrefs.GetInt(k_braskGhostsBeatenKey, 0);

    public static int ArmySize => s_army.Count(static name => Game.SetLibrary.GetTruck(name) is { IsUnlocked: true });
    public static int FullArmy => s_army.Length;

    /// <summary>A stage has been finished that never was before.</summary>
    public static void LevelComplete()
    {
        int completed = Count(k_levelsCompleteKey);
        if (completed >= 1) Report("Hillclimber");
        if (completed >= 5) Report("Fivehill");
        if (completed >= 10) Report("Winning");
    }

    public static void BraskGhostBeaten()
    {
        int beaten = Count(k_braskGhostsBeatenKey);
        if (beaten >= 10) Report("Ghosthunter");
        if (beaten >= 20) Report("Ghostbuster");
    }

    /// <summary>A can of fuel at the last moment.</summary>
    public static void RefuelWhenEmpty() => Report("Gotgas");

    /// <summary>A vehicle has been bought or won.</summary>
    public static void TruckPurchased()
    {
        if (ArmySize == FullArmy) Report("Army");
    }

    /// <summary>
    /// For players who had come far before there were medals for it, or as a child. A set that is new to the player gives its medals when it is entered.
    /// </summary>
    public static void LookBack()
    {
        foreach (var achievement in Achievement.All)
            if (achievement.Count >= achievement.Goal && achievement.Set is not { IsNew: true }) Report(achievement.Name);
    }

    private static int Count(string key)
    {
        int count = BraskPlayerPrefs.GetInt(key, 0) + 1;
        BraskPlayerPrefs.SetInt(key, count);
        return count;
    }

    private static void Report(string name) => BraskSocial.Get.ReportAchievement(name, 100);
}
