/*
 * Passes account requests, such as log-ins, player data, friends and push notifications, straight
 * to the client that Init has stored. Nothing is checked or kept here, and before Init every call
 * throws InvalidOperationException. The outcome of a log-in comes back through ServerLogInSuccess
 * or ServerLogInFail, so subscribe to these before calling. The other requests answer through
 * their callbacks.
 */
namespace BobbleRally;

public sealed partial class BraskBackend
{
    /// <summary>
    /// Leaves IsShutOut as it is, since only the handlers set up in Init change that, while
    /// IsLoggedIn is read from the client each time.
    /// </summary>
    [ForPhones] public void LogOut() => Backend.LogOut();

    public void LogInWithDeviceId(string deviceId, string displayName) => Backend.LogInWithDeviceId(deviceId, displayName);

    /// <summary>
    /// If the account belongs to another player and allowSwitch is false, ServerLogInFail reports
    /// SwitchDisallowed along with that player. Whoever was logged in before isn't shut out by
    /// this, because IsShutOut becomes true only if nobody is logged in.
    /// </summary>
    public void LogInWithFacebook(string accessToken, bool allowSwitch, bool allowConnect, bool syncDisplayName) =>
        Backend.LogInWithFacebook(accessToken, allowSwitch, allowConnect, syncDisplayName);

    public void LogInWithGameCenter(
        string playerId, string playerName, string publicKeyUrl, string signature, long timestamp, string salt, bool allowSwitch, bool allowConnect) =>
        Backend.LogInWithGameCenter(playerId, playerName, publicKeyUrl, signature, timestamp, salt, allowSwitch, allowConnect);

    // The code isn't logged: with it, anybody who reads the log could log in.
    public void LogInWithPlayGameServices(string authCode, bool googlePlusScope, bool allowSwitch, bool allowConnect)
    {
        // Written before the client is looked up, so the line is in the log even if Backend
        // throws.
        BraskCore.Log($"BraskBackend: Play Games log-in requested, googlePlusScope={googlePlusScope}");
        Backend.LogInWithPlayGameServices(authCode, googlePlusScope, allowSwitch, allowConnect);
    }

    [ForPhones] public void LogInWithAmazonToken(string token, bool allowSwitch, bool allowConnect)
    {
        // The token is left out of the log for the same reason as the code above.
        BraskCore.Log("BraskBackend: Amazon log-in requested");
        Backend.LogInWithAmazonToken(token, allowSwitch, allowConnect);
    }

    [ForPhones] public void LogInWithCredentials(string username, string password) => Backend.LogInWithCredentials(username, password);

    [ForPhones] public void DisconnectFromFacebook(Action<bool>? callback) => Backend.DisconnectFromFacebook(callback);

    [ForPhones] public void DisconnectFromGameCenter(Action<bool>? callback) => Backend.DisconnectFromGameCenter(callback);

    [ForPhones] public void DisconnectFromPlayGameServices(Action<bool>? callback) => Backend.DisconnectFromPlayGameServices(callback);

    /// <summary>
    /// The callback has to cope with null, as in the other getters here.
    /// </summary>
    [ForPhones] public void GetSecurePlayerData(Action<SecurePlayerData?> callback) => Backend.GetSecurePlayerData(callback);

    [ForPhones] public void GetPlayerData(Action<IReadOnlyDictionary<string, object?>?> callback) => Backend.GetPlayerData(callback);

    [ForPhones] public void SetPlayerData(IReadOnlyDictionary<string, object?> data, Action<bool>? callback) => Backend.SetPlayerData(data, callback);

    [ForPhones] public void UpdatePlayerData(IReadOnlyDictionary<string, object?> upsert, IReadOnlyList<string> delete, Action<bool>? callback) =>
        Backend.UpdatePlayerData(upsert, delete, callback);

    [ForPhones] public void GetSocialStatus(Action<SocialStatus[]?> callback) => Backend.GetSocialStatus(callback);

    [ForPhones] public void GetFriendList(Action<PublicPlayerData[]?> callback) => Backend.GetFriendList(callback);

    public void RegisterForPushNotifications(string deviceToken, Action<bool>? callback) => Backend.RegisterForPushNotifications(deviceToken, callback);

    public void UnregisterForPushNotifications(Action<bool>? callback) => Backend.UnregisterForPushNotifications(callback);
}
