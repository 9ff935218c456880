/*
 * Ties the code to screens, scenes and stored keys through fixed strings. The identifiers are what
 * C# callers write, but only the values count outside it, so a value can change only together with
 * whatever bears that name. Constants are copied into the code that uses them, so another assembly
 * sees a new value only once it is built again.
 */
namespace BobbleRally;

// Screens and popups by the names under which the screen manager knows them, then keys of the online service and of preferences.
public static partial class Game
{
    /// <summary>The scene that everything begins with.</summary>
    public const string k_firstScene = "Boot";

    /// <summary>The game's root with all managers.</summary>
    public const string k_mainScene = "Main";

    /// <summary>
    /// Identifier and value often differ: k_vehicleSelectScreenName is "VehicleScreen",
    /// k_settingsScreenName is "OptionsScreen". When tracing a screen, search for both.
    /// </summary>
    public const string k_parentScreenName = "ParentScreen";
    public const string k_hudScreenName = "HudScreen";
    public const string k_ageGateScreenName = "AgeGateScreen";
    public const string k_facebookPromptScreenName = "FacebookPromptScreen";
    public const string k_vehicleSelectScreenName = "VehicleScreen";
    public const string k_multiplayerScreenName = "MultiplayerScreen";
    public const string k_shopScreenName = "ShopScreen";
    public const string k_mapScreenName = "MapScreen";
    public const string k_homeScreenName = "HomeScreen";
    public const string k_settingsScreenName = "OptionsScreen";
    public const string k_collectionScreenName = "CollectionScreen";
    public const string k_endOfRunScreenName = "EndOfRunScreen";
    public const string k_multiplayerResultsScreenName = "MultiplayerEndOfRunScreen";
    public const string k_chooseAvatarScreen = "ChooseAvatarScreen";
    public const string k_multiplayerRoundScreenName = "MultiplayerRoundScreen";
    public const string k_multiplayerRetryScreenName = "MultiplayerRetryScreen";
    /// <summary>
    /// Both values write "Notenough" with a small e, and that spelling is part of the name.
    /// </summary>
    public const string k_notEnoughPopupScreenName = "NotenoughPopup";
    public const string k_notEnoughPremiumPopupScreenName = "NotenoughPopupPremium";
    public const string k_multiplayerReplayScreenName = "MultiplayerReplayScreen";
    public const string k_addFriendPopupScreenName = "AddFriendPopup";
    public const string k_loadingPopup = "LoadingPopup";
    public const string k_confirmationPopupName = "ConfirmationPopup";
    public const string k_upgradePopupName = "UpgradePopup";
    public const string k_twoButtonConfirmationPopupName = "TwoButtonConfirmationPopup";
    public const string k_dailyChallengeScreenName = "DailyRace";
    public const string k_dailyChallengeResultsScreenName = "DailyResults";
    /// <summary>
    /// This identifier and the next end in "PopopName", so a search for "Popup" finds them only by
    /// their values.
    /// </summary>
    public const string k_dailyChallengePrizePopopName = "DailyRewardPopup";
    public const string k_superchargedPrizePopopName = "QuellonPopup";
    public const string k_dailyChallengeNoLivesPopupName = "DailyRace_Notickets_Popup";
    public const string k_sunsetPopup = "SunsetPopup";
    public const string k_newVersionPopupName = "NewVersionPopup";
    [ForPhones] public const string k_tvBootTutorial = "Tutorial_AndroidTv";

    /// <summary>
    /// From here on the strings name no screens.
    /// </summary>
    [ForPhones] public const string k_serverWakeUpKey = "WakeUp";
    [ForPhones] public const string k_serverTimeKey = "GetServerTime";

    /// <summary>How far the machine's clock may be from the service's, in hours.</summary>
    public const float k_serverOffsetTolerance = 1;

    /// <summary>
    /// What was saved under a preference key is no longer found once its text changes.
    /// </summary>
    public const string k_socialRefused = "SocialRefused";
    public const string k_hasLoggedIntoFB = "HasLoggedIntoFB";

    public const int k_firstStageAlternateIndex = 0;
}
