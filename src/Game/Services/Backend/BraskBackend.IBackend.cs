/*
 * The contract between BraskBackend and the client that talks to the service. Init subscribes to
 * the five events, updates IsShutOut from three of them and passes all five on to the game.
 * Requests go the other way, and the state properties are read afresh whenever the game asks.
 */
namespace BobbleRally;

public sealed partial class BraskBackend
{
    /// <summary>
    /// Speaks with the service on behalf of <see cref="BraskBackend"/>. Log-ins have no callback: each ends in exactly one event, success or failure.
    /// All other requests answer through their callbacks, in a later frame.
    /// </summary>
    public interface IBackend
    {
        event Action<bool>? LogInSuccess;
        /// <summary>
        /// Init reads IsLoggedIn while it handles this event, so that property must be up to date
        /// before the event is raised. A failed switch by a player who stays logged in then leaves
        /// IsShutOut false.
        /// </summary>
        event Action<AuthenticationError, PublicPlayerData?, IReadOnlyDictionary<string, object?>?>? LogInFailure;
        /// <summary>
        /// Either value clears IsShutOut and ends IsConnecting for good, so raising it with false
        /// before the first connection also stops the game from waiting.
        /// </summary>
        event Action<bool>? ConnectionStateChanged;
        event Action<string>? UserChanged;
        event Action<IReadOnlyDictionary<string, object?>>? IncomingNotification;

        /// <summary>
        /// Not null, even when nobody is logged in; BraskBackend itself returns an empty string
        /// only while it has no client.
        /// </summary>
        string UserId { get; }
        bool IsConnected { get; }
        bool IsLoggedIn { get; }

        void Connect();
        void Disconnect();
        void Reconnect();

        /// <summary>Without a device id, the service recognises the installation by a key of the client.</summary>
        void LogInWithDeviceId(string deviceId, string displayName);

        void LogInWithFacebook(string accessToken, bool allowSwitch, bool allowConnect, bool syncDisplayName);
        void LogInWithGameCenter(
            string playerId, string playerName, string publicKeyUrl, string signature, long timestamp, string salt, bool allowSwitch, bool allowConnect);
        void LogInWithGooglePlus(string accessToken, bool allowSwitch, bool allowConnect);
        void LogInWithPlayGameServices(string authCode, bool googlePlusScope, bool allowSwitch, bool allowConnect);
        void LogInWithAmazonToken(string token, bool allowSwitch, bool allowConnect);
        void LogInWithCredentials(string username, string password);
        void RegisterAccount(string username, string password, string displayName, Action<bool>? callback);
        void LogOut();

        void RegisterForPushNotifications(string deviceToken, Action<bool>? callback);
        void UnregisterForPushNotifications(Action<bool>? callback);

        void GetSecurePlayerData(Action<SecurePlayerData?> callback);
        void GetPlayerData(Action<IReadOnlyDictionary<string, object?>?> callback);
        void SetPlayerData(IReadOnlyDictionary<string, object?> data, Action<bool>? callback);
        void UpdatePlayerData(IReadOnlyDictionary<string, object?> upsert, IReadOnlyList<string> delete, Action<bool>? callback);

        void GetSocialStatus(Action<SocialStatus[]?> callback);
        void GetFriendList(Action<PublicPlayerData[]?> callback);
        void DisconnectFromFacebook(Action<bool>? callback);
        void DisconnectFromGameCenter(Action<bool>? callback);
        void DisconnectFromPlayGameServices(Action<bool>? callback);

        /// <summary>
        /// BraskBackend has already replaced a timeout of 0 or less with DefaultTimeout, in
        /// seconds. It doesn't guard the callbacks, so the client itself must call at most one of
        /// them, and only after this method has returned. Either may be null.
        /// </summary>
        void Execute(
            string function,
            IReadOnlyDictionary<string, object?> data,
            Action<IReadOnlyDictionary<string, object?>?>? successCallback,
            Action<int, string>? failureCallback,
            float timeout,
            bool persistent);
    }
}
