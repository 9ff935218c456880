namespace BobbleRally;

// How much of each achievement is reached is in the saved game, whoever else hears of it.
public sealed partial class BraskSocial
{
    /// <summary>Only more than before counts.</summary>
    public void ReportAchievement(string sAchievementName, float fPercentComplete)
    {
        if (BraskPlayerPrefs.GetInt(sAchievementName, 0) >= fPercentComplete) return;
        BraskPlayerPrefs.SetInt(sAchievementName, (int)fPercentComplete);
        foreach (var provider in m_providers) provider.ReportAchievement(sAchievementName, fPercentComplete);
    }

    public void ShowNativeAchievementsUI(ESocialProvider eProviders)
    {
        foreach (var provider in Asked(eProviders)) provider.ShowAchievements();
    }
}
