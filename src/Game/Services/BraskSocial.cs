namespace BobbleRally;

/// <summary>Friends, leaderboards and achievements of a social network. There is none: achievements stay in the saved game.</summary>
public sealed class BraskSocial : BraskSingleton<BraskSocial>
{
    /// <summary>Only more than before counts.</summary>
    public void ReportAchievement(string sAchievementName, float fPercentComplete)
    {
        if (BraskPlayerPrefs.GetInt(sAchievementName, 0) < fPercentComplete)
            BraskPlayerPrefs.SetInt(sAchievementName, (int)fPercentComplete);
    }
}
