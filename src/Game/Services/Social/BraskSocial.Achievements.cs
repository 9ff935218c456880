namespace BobbleRally;

// The progress of each achievement is kept in the saved game, and providers are told of it.
public sealed partial class BraskSocial
{
    /// <summary>This machine has game services.</summary>
    public bool UseAchievements => GameServices != null;

    /// <summary>The game services have loaded the list of achievements.</summary>
    [ForPhones] public bool AchievementsAvailable => GameServices?.Achievements is { Count: > 0 };

    [ForPhones] public bool SupportsAchievementEnumeration => UseAchievements;

    private GameServicesProvider? GameServices => m_providers.OfType<GameServicesProvider>().FirstOrDefault();

    /// <summary>Ignored unless the percentage is higher than before.</summary>
    public void ReportAchievement(string sAchievementName, float fPercentComplete)
    {
        if (SavedPercent(sAchievementName) >= fPercentComplete) return;
        BraskPlayerPrefs.SetInt(sAchievementName, (int)fPercentComplete);
        foreach (var provider in m_providers) provider.ReportAchievement(sAchievementName, fPercentComplete);
    }

    /// <summary>Reports all saved achievements to the providers again, as they may have been out of reach when the player earned them.</summary>
    public void SyncAchievements()
    {
        foreach (string name in GetAchievementNames())
            if (SavedPercent(name) is var percent and > 0)
                foreach (var provider in m_providers) provider.ReportAchievement(name, percent);
    }

    public string[] GetAchievementNames() => [.. GameServices?.Achievements?.Select(static achievement => achievement.Name) ?? []];

    /// <returns>As the game services have it: 1 for an achievement that is reached in one step, per cent for the others.</returns>
    [ForPhones] public float GetAchievementCompletion(string achievementName) =>
        GameServices?.Achievements?.FirstOrDefault(achievement => achievement.Name == achievementName) is not { } known ? 0
        : known.IsIncremental ? (float)known.Progress
        : known.IsUnlocked ? 1 : 0;

    /// <summary>Deletes all saved progress of achievements.</summary>
    [ForPhones] public void WipeLocalAchievementCache()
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
