namespace BobbleRally;

/// <summary>
/// Friends, leaderboards and achievements of social networks and game services. This machine has none of them, so nobody is ever logged
/// in, and achievements stay in the saved game.
/// </summary>
public sealed class BraskSocial : BraskSingleton<BraskSocial>
{
    [Flags]
    public enum ESocialProvider
    {
        k_eNone = 0,
        k_eUnassigned = 1,
        k_eFacebook = 2,
        k_eTwitter = 4,
        k_eGameCenter = 8,
        k_eGameCircle = 16,
        k_eGooglePlayGameServices = 32,
        k_eShare = 64,
        k_eGetSocial = 128,
        k_eAmazon = 256,
        k_eApple = 512,
        k_eAll = 0x0FFFFFFF,
    }

    /// <summary>Readies the providers of this machine.</summary>
    public void Init() => BraskCore.Log("BraskSocial: Init");

    /// <summary>For everybody but children: readies the providers, and logs in unless the player once refused.</summary>
    public void Begin()
    {
        Init();
        if (World.Preferences.GetInt(Game.k_socialRefused) == 0) LogIn(Game.DeviceSocialProvider, bSilentLogInOnly: false);
    }

    /// <summary>Whether there is anything to log in to.</summary>
    public bool IsSupported(ESocialProvider eProviders) => false;

    public bool IsLoggedIn(ESocialProvider eProviders) => false;

    /// <summary>With those of the providers that the machine has.</summary>
    public void LogIn(ESocialProvider eProviders, bool bSilentLogInOnly) { }

    /// <summary>The ten best of all time, shown by the providers that the machine has.</summary>
    public void AddLeaderboard(string sLeaderboardName, ESocialProvider eProviders) { }

    /// <summary>Only improvements count.</summary>
    public void ReportScore(string sLeaderboard, long nScore, ESocialProvider eProviders) { }

    public void ShowNativeLeaderboardUI(string sLeaderboard, ESocialProvider eProviders) { }

    public void ShowNativeAchievementsUI(ESocialProvider eProviders) { }

    /// <summary>Only more than before counts.</summary>
    public void ReportAchievement(string sAchievementName, float fPercentComplete)
    {
        if (BraskPlayerPrefs.GetInt(sAchievementName, 0) < fPercentComplete)
            BraskPlayerPrefs.SetInt(sAchievementName, (int)fPercentComplete);
    }
}
