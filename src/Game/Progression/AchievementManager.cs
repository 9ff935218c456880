namespace BobbleRally;

/// <summary>What the player has done that deserves a medal.</summary>
public static class AchievementManager
{
    private const string k_ghostsBeatenKey = "BraskGhostsBeaten";

    public static void BraskGhostBeaten()
    {
        int beaten = BraskPlayerPrefs.GetInt(k_ghostsBeatenKey, 0) + 1;
        BraskPlayerPrefs.SetInt(k_ghostsBeatenKey, beaten);
        if (beaten == 10) Report("Ghosthunter");
        if (beaten == 20) Report("Ghostbuster");
    }

    /// <summary>A can of fuel at the last moment.</summary>
    public static void RefuelWhenEmpty() => Report("Gotgas");

    private static void Report(string name) => BraskSocial.Get.ReportAchievement(name, 100);
}
