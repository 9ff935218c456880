namespace BobbleRally;

/// <summary>What a message is, as its <see cref="MessageField.k_class"/> says. Most of what the game asks is an event, which has a name of its own.</summary>
public static class RequestKind
{
    /// <summary>Its <see cref="MessageField.k_eventKey"/> is an <see cref="EventName"/>.</summary>
    public const string k_event = ".LogEventRequest";

    /// <summary>The service says something of its own accord.</summary>
    public const string k_news = ".ScriptMessage";

    // Log-ins.
    public const string k_device = ".DeviceAuthenticationRequest";
    public const string k_facebook = ".FacebookConnectRequest";
    public const string k_gameCenter = ".GameCenterConnectRequest";
    public const string k_googlePlus = ".GooglePlusConnectRequest";
    public const string k_googlePlay = ".GooglePlayConnectRequest";
    public const string k_amazon = ".AmazonConnectRequest";
    public const string k_registration = ".RegistrationRequest";
    public const string k_password = ".AuthenticationRequest";

    // The player's account.
    public const string k_accountDetails = ".AccountDetailsRequest";
    public const string k_gameFriends = ".ListGameFriendsRequest";
    public const string k_socialStatus = ".SocialStatusRequest";
    public const string k_socialDisconnect = ".SocialDisconnectRequest";
    public const string k_pushRegistration = ".PushRegistrationRequest";

    /// <summary>Figures that whoever runs the service has changed for all players.</summary>
    public const string k_property = ".GetPropertyRequest";
}
