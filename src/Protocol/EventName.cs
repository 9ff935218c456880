namespace BobbleRally;

/// <summary>What a player who has logged in can ask for.</summary>
public static class EventName
{
    // The player comes, and looks at the home screen.
    public const string k_wakeUp = "WakeUp";
    public const string k_getServerTime = "GetServerTime";
    public const string k_getHomeScreenStatus = "GetHomeScreenStatus";
    public const string k_setServerTrackedTimer = "SetServerTrackedTimer";

    /// <summary>Campaigns for other games.</summary>
    public const string k_getXPromoEvents = "GetXPromoEvents";

    // What the service keeps for the player. The profile is the saved game; the data is anything else.
    public const string k_getUserProfile = "GetUserProfile";
    public const string k_setUserProfile = "SetUserProfile";
    public const string k_getUserData = "GetUserData";
    public const string k_setUserData = "SetUserData";
    public const string k_updateUserData = "UpdateUserData";
    public const string k_removePushRegistration = "RemovePushRegistration";
    public const string k_addFriend = "AddFriend";

    // Stages and their boards.
    public const string k_finishRace = "FinishRace";
    public const string k_getReplay = "GetReplay";
    public const string k_getLeaderboard = "GetLeaderboard";
    public const string k_removeMeFromLeaderboards = "RemoveMeFromLeaderboards";

    // Duels.
    /// <summary>The list of the player's duels.</summary>
    public const string k_getMPStatus = "GetMPStatus";

    /// <summary>Whom the player can challenge.</summary>
    public const string k_getChallengers = "GetChallengers";
    public const string k_createChallenge = "CreateChallenge";
    public const string k_deleteChallenge = "DeleteChallenge";
    public const string k_getChallengeReplayInformation = "GetChallengeReplayInformation";
    public const string k_startRace = "StartRace";
    public const string k_postChallengeResult = "PostChallengeResult";

    /// <summary>The player is done with this step of the duel.</summary>
    public const string k_progressChallenge = "ProgressChallenge";
    public const string k_addRetries = "AddRetries";

    // The races of the day.
    public const string k_dailyGetStatus = "DCGetStatus";
    public const string k_dailyGetReplay = "DCGetReplay";
    public const string k_dailyStartRace = "DCStartRace";

    /// <summary>The player has won the race, or collects the prizes of a whole set.</summary>
    public const string k_dailyProgressChallenge = "DCProgressChallenge";
    public const string k_dailyIncreaseLives = "DCIncreaseLives";

    /// <summary>For developers.</summary>
    public const string k_dailyDebugOperations = "DCDebugOperations";
}
