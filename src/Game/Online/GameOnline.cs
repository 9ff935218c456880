namespace BobbleRally;

/// <summary>What the online modes add to <see cref="Game"/>.</summary>
public static class GameOnline
{
    extension(Game)
    {
        public static DailyChallengeManager DailyChallengeManager => Game.Manager<DailyChallengeManager>();
        public static MultiplayerManager MultiplayerManager => Game.Manager<MultiplayerManager>();
        public static CloudProfileManager CloudProfileManager => Game.Manager<CloudProfileManager>();
        public static ServiceMove ServiceMove => Game.Manager<ServiceMove>();

        /// <summary>Besides codes, the popup has the way home from a service on another machine. Nothing that such a service says can take it away.</summary>
        public static bool HasFriendsPopup => Game.FriendCodesEnabled || ServiceMove.Place != null;
    }
}
