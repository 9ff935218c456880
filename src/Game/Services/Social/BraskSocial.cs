using Engine;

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

    /// <summary>Somebody has logged in with this provider.</summary>
    public static event Action<ESocialProvider>? NetworkLogInSuccess
    {
        add => World.Current.Own<Listeners>().LogInSuccess += value;
        remove => World.Current.Own<Listeners>().LogInSuccess -= value;
    }

    public static event Action<ESocialProvider>? NetworkLogInFail
    {
        add => World.Current.Own<Listeners>().LogInFail += value;
        remove => World.Current.Own<Listeners>().LogInFail -= value;
    }

    /// <summary>The player's id in the social network; none before the log-in.</summary>
    public string FBLocalUserID => "";

    /// <summary>What the player is called by the provider.</summary>
    public string PlayerAlias => "";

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

    /// <summary>Proves to others who the player is; none without the social network.</summary>
    public string? AccessToken(ESocialProvider eProviders) => null;

    /// <summary>The same for the game services, which give none here.</summary>
    public string? ServerAuthCode() => null;

    /// <summary>Hears whether it has worked, where the key is, the time, the signature and its salt.</summary>
    public void GameCenterGenerateIdentitySignature(Action<bool, string, long, string, string> completionHandler) =>
        completionHandler(false, "", 0, "", "");

    /// <param name="action">Gets the PNG file, or none without the social network.</param>
    public void FetchFacebookProfilePic(string facebookId, Action<byte[]?> action) => action(null);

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

    /// <summary>For the providers, when they have decided.</summary>
    internal static void TellOfLogIn(ESocialProvider provider, bool hasWorked)
    {
        var listeners = World.Current.Own<Listeners>();
        (hasWorked ? listeners.LogInSuccess : listeners.LogInFail)?.Invoke(provider);
    }

    private sealed class Listeners
    {
        public Action<ESocialProvider>? LogInSuccess { get; set; }
        public Action<ESocialProvider>? LogInFail { get; set; }
    }
}
