namespace BobbleRally;

/// <summary>What this folder adds to <see cref="Game"/>.</summary>
public static class GameServices
{
    extension(Game)
    {
        public static GameSettings Settings => Game.Manager<GameSettings>();
        public static PushNotificationManager PushNotificationManager => Game.Manager<PushNotificationManager>();
        public static ServerTrackedTimerManager ServerTrackedTimerManager => Game.Manager<ServerTrackedTimerManager>();

        /// <param name="facebookProfilePicAction">Gets the picture, or null if there is none.</param>
        public static void GetFacebookProfilePic(string fbid, Action<Engine.Texture?> facebookProfilePicAction) =>
            Game.Manager<ProfilePictures>().Get(BraskSocial.ESocialProvider.k_eFacebook, fbid, facebookProfilePicAction);

        /// <summary>False when this version is too old to play with others.</summary>
        public static bool ValidClientVersion => Game.Manager<ServiceWakeUp>().IsVersionValid;

        /// <summary>
        /// Online, with a version of the game that the service still understands, and not shut out. Otherwise races with others can't begin or go on.
        /// </summary>
        public static bool CanAskService => BraskCore.IsInternetAvailable && Game.ValidClientVersion && !BraskBackend.Get.IsShutOut;

        public static string ServerVersion => Game.Manager<ServiceWakeUp>().ServerVersion;
        public static string FriendCode => Game.Manager<ServiceWakeUp>().FriendCode;
        public static bool FriendCodesEnabled => BraskAnalytics.GetABTestAttributeBool("EnableFriendCodes", true);

        /// <summary>Called when the player is known to be no child.</summary>
        public static void SwapToNonCoppaBackend()
        {
            BraskCore.Log("Game: swapping to non-COPPA backend credentials");
            BraskBackend.Get.IsForChildren = false;
        }

        public static bool IsXPromoEnabled => BraskAnalytics.GetABTestAttributeBool("XPromoEnabled", true);

        /// <summary>Races whose results the player has left since the game was started.</summary>
        public static int NumRacesThisSession => UsageCounters.Get.RacesThisSession;

        /// <summary>Called when the player leaves the results.</summary>
        public static void IncNumRacesThisSession() => UsageCounters.Get.RacesThisSession++;
    }
}
