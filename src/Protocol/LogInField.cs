namespace BobbleRally;

/// <summary>How a player logs in.</summary>
public static class LogInField
{
    // With this machine: its public key, and a LogInProof, signed with the private one. The riddle for it comes with the first refusal.
    public const string k_deviceId = "deviceId";
    public const string k_publicKey = "publicKey";
    public const string k_riddle = "riddle";
    public const string k_place = "place";
    public const string k_signedPlace = "signedPlace";

    // With a name and a password.
    public const string k_userName = "userName";
    public const string k_password = "password";

    // With an account in a social network: what the network gives its members to show elsewhere.
    public const string k_accessToken = "accessToken";
    public const string k_code = "code";
    public const string k_signature = "signature";
    public const string k_externalPlayerId = "externalPlayerId";
    public const string k_publicKeyUrl = "publicKeyUrl";
    public const string k_timestamp = "timestamp";
    public const string k_salt = "salt";
    public const string k_redirectUri = "redirectUri";
    public const string k_googlePlusScope = "googlePlusScope";

    /// <summary>The player is to be called as in the network.</summary>
    public const string k_syncDisplayName = "syncDisplayName";

    // Whether to become another player, when the account belongs to one.
    public const string k_errorOnSwitch = "errorOnSwitch";
    public const string k_switchIfPossible = "switchIfPossible";

    /// <summary>An account that belongs to no player yet gets a new one.</summary>
    public const string k_doNotLinkToCurrentPlayer = "doNotLinkToCurrentPlayer";

    /// <summary>In the error: the player to whom the account belongs.</summary>
    public const string k_switchSummary = "switchSummary";

    public const string k_newPlayer = "newPlayer";
}
