namespace BobbleRally;

// How much of each achievement is reached is in the saved game, whoever else hears of it.
public sealed partial class BraskSocial
{
    /// <summary>This machine has game services.</summary>
    public bool UseAchievements => GameServices != null;

    /// <summary>They know by now which ones there are.</summary>
    public bool AchievementsAvailable => GameServices?.Achievements is { Count: > 0 };

    public bool SupportsAchievementEnumeration => UseAchievements;

    private GameServicesProvider? GameServices => m_providers.OfType<GameServicesProvider>().FirstOrDefault();

    /// <summary>Only more than before counts.</summary>
    public void ReportAchievement(string sAchievementName, float fPercentComplete)
    {
        if (SavedPercent(sAchievementName) >= fPercentComplete) return;
        BraskPlayerPrefs.SetInt(sAchievementName, (int)fPercentComplete);
        foreach (var provider in m_providers) provider.ReportAchievement(sAchievementName, fPercentComplete);
    }

    /// <summary>Providers hear again of all that is saved: they may have been out of reach when it was reached.</summary>
    public void SyncAchievements()
    {
        foreach (string name in GetAchievementNames())
            if (SavedPercent(name) is var percent and > 0)
                foreach (var provider in m_providers) provider.ReportAchievement(name, percent);
    }

    public string[] GetAchievementNames() => [.. GameServices?.Achievements?.Select(static achievement => achievement.Name) ?? []];

    /// <returns>For the game services: 1 for one that is reached at once, per cent for the others.</returns>
    public float GetAchievementCompletion(string achievementName) =>
        GameServices?.Achievements?.FirstOrDefault(achievement => achievement.Name == achievementName) is not { } known ? 0
        : known.IsIncremental ? (float)known.Progress
        : known.IsUnlocked ? 1 : 0;

    /// <summary>As if none had ever been reported.</summary>
    public void WipeLocalAchievementCache()
    {
        foreach (string name in GetAchievementNames()) BraskPlayerPrefs.DeleteKey(name);
    }

    public void ShowNativeAchievementsUI(ESocialProvider eProviders)
    {
        BraskCore.Log("BraskSocial: Show Native Achievements UI");
        foreach (var provider in Asked(eProviders)) provider.ShowAchievements();
    }

    private static int SavedPercent(string achievement) => BraskPlayerPrefs.GetInt(achievement, 0);
}
