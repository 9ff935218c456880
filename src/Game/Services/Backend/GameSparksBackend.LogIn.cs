using Engine;

namespace BobbleRally;

public sealed partial class GameSparksBackend
{
    public event Action<bool>? LogInSuccess;
    public event Action<BraskBackend.AuthenticationError, BraskBackend.PublicPlayerData?, IReadOnlyDictionary<string, object?>?>? LogInFailure;

    public void LogInWithDeviceId(string deviceId, string displayName)
    {
        bool isOwn = string.IsNullOrEmpty(deviceId);
        LogIn(ServiceClient.k_deviceLogIn, new() { [isOwn ? "displayName" : "deviceId"] = isOwn ? displayName : deviceId }, isDurable: isOwn);
    }

    public void LogInWithFacebook(string accessToken, bool allowSwitch, bool allowConnect, bool syncDisplayName) => LogIn(
        ".FacebookConnectRequest",
        new(Switching(allowSwitch, allowConnect)) { ["accessToken"] = accessToken, ["syncDisplayName"] = syncDisplayName },
        isDurable: true);

    public void LogInWithGameCenter(
        string playerId, string playerName, string publicKeyUrl, string signature, long timestamp, string salt, bool allowSwitch, bool allowConnect) => LogIn(
        ".GameCenterConnectRequest",
        new(Switching(allowSwitch, allowConnect))
        {
            ["externalPlayerId"] = playerId,
            ["publicKeyUrl"] = publicKeyUrl,
            ["signature"] = signature,
            ["timestamp"] = timestamp,
            ["salt"] = salt,
            ["displayName"] = playerName,
            ["syncDisplayName"] = true,
        },
        isDurable: true);

    public void LogInWithGooglePlus(string accessToken, bool allowSwitch, bool allowConnect) => LogIn(
        ".GooglePlusConnectRequest", new(Switching(allowSwitch, allowConnect)) { ["accessToken"] = accessToken }, isDurable: true);

    public void LogInWithPlayGameServices(string authCode, bool googlePlusScope, bool allowSwitch, bool allowConnect) => LogIn(
        ".GooglePlayConnectRequest",
        new(Switching(allowSwitch, allowConnect))
        {
            ["code"] = authCode,
            ["redirectUri"] = World.Current.Resources.Find<SocialSettings>("social")?.RedirectPage ?? "",
            ["displayName"] = BraskSocial.Get.PlayerAlias,
            ["googlePlusScope"] = googlePlusScope,
        },
        isDurable: false);

    public void LogInWithAmazonToken(string token, bool allowSwitch, bool allowConnect) => LogIn(
        ".AmazonConnectRequest", new(Switching(allowSwitch, allowConnect)) { ["accessToken"] = token }, isDurable: false);

    public void LogInWithCredentials(string username, string password) => LogIn(
        ".AuthenticationRequest", new() { ["userName"] = username, ["password"] = password }, isDurable: true);

    public void RegisterAccount(string username, string password, string displayName, Action<bool>? callback) => SendLogIn(
        ".RegistrationRequest",
        new() { ["userName"] = username, ["password"] = password, ["displayName"] = displayName },
        reply => callback?.Invoke(reply.HasWorked),
        isDurable: true);

    // allowSwitch: if the account belongs to another player, log in as that player. allowConnect: link an account without a player to this one.
    private static Dictionary<string, object?> Switching(bool allowSwitch, bool allowConnect) =>
        new() { ["errorOnSwitch"] = !allowSwitch, ["switchIfPossible"] = allowSwitch, ["doNotLinkToCurrentPlayer"] = !allowConnect };

    private void LogIn(string kind, Dictionary<string, object?> fields, bool isDurable) => SendLogIn(kind, fields, OnAuthenticateResponse, isDurable);

    private void SendLogIn(string kind, Dictionary<string, object?> fields, Action<ClientReply> answered, bool isDurable) =>
        m_client.Send(new ClientRequest(kind, fields, answered) { Id = m_client.NextId(), IsLogIn = true, IsDurable = isDurable });

    private void OnAuthenticateResponse(ClientReply reply)
    {
        BraskCore.Log("BraskBackend[GameSparks]: authentication response received");
        if (reply.HasWorked)
        {
            BraskCore.Log("BraskBackend[GameSparks]: authenticated");
            LogInSuccess?.Invoke(new ResponseHelper(reply.Data).GetBool("newPlayer", false));
            CatchUp();
            return;
        }
        BraskCore.Log("BraskBackend[GameSparks]: authentication error");
        if (new ResponseHelper(reply.Errors).GetPart("switchSummary") is not { } owner)
        {
            LogInFailure?.Invoke(BraskBackend.AuthenticationError.Unknown, null, reply.Errors);
            return;
        }
        BraskCore.Log("BraskBackend[GameSparks]: switch summary present");
        LogInFailure?.Invoke(BraskBackend.AuthenticationError.SwitchDisallowed, ReadPlayer(owner), reply.Errors);
    }
}
