/*
 * Logs the player in with the different kinds of accounts and reports the outcome through two
 * events. Each LogInWith method collects its fields and goes through LogIn and SendLogIn to the
 * client, whose reply ends in OnAuthenticateResponse. RegisterAccount takes the same way out but
 * answers only its own callback. The client keeps just the latest log-in, so one that is replaced
 * while it waits raises neither event.
 */
using Engine;

namespace BobbleRally;

public sealed partial class GameSparksBackend
{
    /// <summary>
    /// Tells whether the reply calls the player new. The client has set UserId and IsAuthenticated
    /// before this is raised.
    /// </summary>
    public event Action<bool>? LogInSuccess;
    /// <summary>
    /// The player is given only with SwitchDisallowed, and is then the one who owns the account.
    /// </summary>
    public event Action<BraskBackend.AuthenticationError, BraskBackend.PublicPlayerData?, IReadOnlyDictionary<string, object?>?>? LogInFailure;

    /// <summary>
    /// An empty id means this installation: ("", "Ann") sends the name Ann, and ServiceClient adds
    /// the public key. ("abc", "Ann") sends the id abc without the name, and fails at its deadline
    /// instead of being repeated.
    /// </summary>
    public void LogInWithDeviceId(string deviceId, string displayName)
    {
        bool isOwn = string.IsNullOrEmpty(deviceId);
        LogIn(
            RequestKind.k_device,
            new() { [isOwn ? PlayerField.k_displayName : LogInField.k_deviceId] = isOwn ? displayName : deviceId },
            isDurable: isOwn);
    }

    public void LogInWithFacebook(string accessToken, bool allowSwitch, bool allowConnect, bool syncDisplayName) => LogIn(
        RequestKind.k_facebook,
        new(Switching(allowSwitch, allowConnect)) { [LogInField.k_accessToken] = accessToken, [LogInField.k_syncDisplayName] = syncDisplayName },
        isDurable: true);

    /// <summary>
    /// The signature covers the timestamp and the salt, so they go out unchanged. As a long, the
    /// timestamp is written with all its digits.
    /// </summary>
    public void LogInWithGameCenter(
        string playerId, string playerName, string publicKeyUrl, string signature, long timestamp, string salt, bool allowSwitch, bool allowConnect) => LogIn(
        RequestKind.k_gameCenter,
        new(Switching(allowSwitch, allowConnect))
        {
            [LogInField.k_externalPlayerId] = playerId,
            [LogInField.k_publicKeyUrl] = publicKeyUrl,
            [LogInField.k_signature] = signature,
            [LogInField.k_timestamp] = timestamp,
            [LogInField.k_salt] = salt,
            [PlayerField.k_displayName] = playerName,
            [LogInField.k_syncDisplayName] = true,
        },
        isDurable: true);

    public void LogInWithGooglePlus(string accessToken, bool allowSwitch, bool allowConnect) => LogIn(
        RequestKind.k_googlePlus, new(Switching(allowSwitch, allowConnect)) { [LogInField.k_accessToken] = accessToken }, isDurable: true);

    /// <summary>
    /// An authorization code works only once. Not being durable, the request ends with a failure at
    /// its deadline instead of waiting on.
    /// </summary>
    public void LogInWithPlayGameServices(string authCode, bool googlePlusScope, bool allowSwitch, bool allowConnect) => LogIn(
        RequestKind.k_googlePlay,
        new(Switching(allowSwitch, allowConnect))
        {
            [LogInField.k_code] = authCode,
            [LogInField.k_redirectUri] = World.Current.Resources.Find<SocialSettings>("social")?.RedirectPage ?? "",
            [PlayerField.k_displayName] = BraskSocial.Get.PlayerAlias,
            [LogInField.k_googlePlusScope] = googlePlusScope,
        },
        isDurable: false);

    public void LogInWithAmazonToken(string token, bool allowSwitch, bool allowConnect) => LogIn(
        RequestKind.k_amazon, new(Switching(allowSwitch, allowConnect)) { [LogInField.k_accessToken] = token }, isDurable: false);

    public void LogInWithCredentials(string username, string password) => LogIn(
        RequestKind.k_password, new() { [LogInField.k_userName] = username, [LogInField.k_password] = password }, isDurable: true);

    /// <summary>
    /// The client treats this as a log-in, so success also sets UserId and IsAuthenticated, but
    /// LogInSuccess isn't raised and CatchUp isn't called.
    /// </summary>
    public void RegisterAccount(string username, string password, string displayName, Action<bool>? callback) => SendLogIn(
        RequestKind.k_registration,
        new() { [LogInField.k_userName] = username, [LogInField.k_password] = password, [PlayerField.k_displayName] = displayName },
        reply => callback?.Invoke(reply.HasWorked),
        isDurable: true);

    // allowSwitch: if the account belongs to another player, log in as that player. allowConnect: link an account without a player to this one.
    private static Dictionary<string, object?> Switching(bool allowSwitch, bool allowConnect) => new()
    {
        [LogInField.k_errorOnSwitch] = !allowSwitch,
        [LogInField.k_switchIfPossible] = allowSwitch,
        [LogInField.k_doNotLinkToCurrentPlayer] = !allowConnect,
    };

    private void LogIn(string kind, Dictionary<string, object?> fields, bool isDurable) => SendLogIn(kind, fields, OnAuthenticateResponse, isDurable);

    /// <summary>
    /// IsKept stays false, which keeps passwords and tokens out of the outbox file. The number
    /// stays the same when the request is repeated.
    /// </summary>
    private void SendLogIn(string kind, Dictionary<string, object?> fields, Action<ClientReply> answered, bool isDurable) =>
        m_client.Send(new ClientRequest(kind, fields, answered) { Id = m_client.NextId(), IsLogIn = true, IsDurable = isDurable });

    /// <summary>
    /// Also gets the failures that the client makes up, such as after a timeout. They hold only a
    /// message and so end as Unknown.
    /// </summary>
    private void OnAuthenticateResponse(ClientReply reply)
    {
        BraskCore.Log("BraskBackend[GameSparks]: authentication response received");
        if (reply.HasWorked)
        {
            BraskCore.Log("BraskBackend[GameSparks]: authenticated");
            LogInSuccess?.Invoke(new ResponseHelper(reply.Data).GetBool(LogInField.k_newPlayer, false));
            // Runs after the listeners of LogInSuccess, so they can't count on its work yet.
            CatchUp();
            return;
        }
        BraskCore.Log("BraskBackend[GameSparks]: authentication error");
        // The service names the owner when the account belongs to another player and the request
        // didn't allow a switch.
        if (new ResponseHelper(reply.Errors).GetPart(LogInField.k_switchSummary) is not { } owner)
        {
            LogInFailure?.Invoke(BraskBackend.AuthenticationError.Unknown, null, reply.Errors);
            return;
        }
        BraskCore.Log("BraskBackend[GameSparks]: switch summary present");
        // With the owner at hand, a listener can ask the player and log in again with allowSwitch.
        LogInFailure?.Invoke(BraskBackend.AuthenticationError.SwitchDisallowed, ReadPlayer(owner), reply.Errors);
    }
}
