// The player's friends in a social network.
//   SocialNetwork            log-in and log-out
//   SocialNetwork.People     the player and the friends, with their pictures
//   SocialNetwork.Scores     the one board that the network keeps
//   SocialNetwork.Posting    posts and invitations
//   ISocialNetwork           the network's own client
using Engine;

namespace BobbleRally;

internal sealed partial class SocialNetwork(BraskSocial social, ISocialNetwork client) : SocialProvider(social)
{
    private const string k_log = "BraskSocial[Facebook]: ";

    private readonly SocialSettings m_settings = World.Current.Resources.Find<SocialSettings>("social") ?? new();

    /// <summary>A log-in is in progress; the network's own page may be open.</summary>
    private bool m_isEntering;

    public override BraskSocial.ESocialProvider Kind => BraskSocial.ESocialProvider.k_eFacebook;
    public override string Name => client.Name;
    public override bool IsLoggedIn => client.IsLoggedIn;
    public override string? AccessToken => client.AccessToken;

    public override void Start() => client.Start(() =>
    {
        if (client.IsLoggedIn && !m_isEntering) AskWhoPlays();
    });

    // If the player is logged in already, or about to be, there is nothing to start. Only the network's answer who the player is may still be missing.
    public override void LogIn(bool bSilentLogInOnly)
    {
        if (m_isEntering || client.IsLoggedIn && m_friends != null) return;
        BraskCore.Log(k_log + "Logging in...");
        m_isEntering = true;
        if (client.IsLoggedIn) AskWhoPlays();
        else if (bSilentLogInOnly) Fail("Nobody is logged in.");
        else ShowPage();
    }

    public override void LogOut()
    {
        BraskCore.Log(k_log + "Logged out.");
        client.LogOut();
        m_isEntering = false;
        m_friends = null;
        Social.Leave(this);
    }

    private void ShowPage()
    {
        var patience = new Patience<string?>(error =>
        {
            if (error != null) Fail(error);
            else if (client.IsLoggedIn) AskWhoPlays(isNew: true);
            else Fail(BraskSocial.k_unwilling);
        });
        client.LogIn(m_settings.Permissions, patience.Answer);
        Social.Run(patience.End(NetworkPatience.k_socialLogIn, NetworkReply<NetworkCircle>.Silence.Error));
    }

    private void Fail(string error)
    {
        BraskCore.Log($"{k_log}Login failed, error: {error}");
        m_isEntering = false;
        Social.Refuse(this, error);
    }

    /// <summary>
    /// A log-in counts only once the network has said who the player is. If it refuses, a log-in from an earlier day ends. If it is silent or its
    /// answer makes no sense, that log-in stays, and the game asks again another time.
    /// </summary>
    /// <param name="isNew">The player has just logged in on the network's page. If this fails, they are logged out, so the next attempt shows the
    /// page again.</param>
    private void AskWhoPlays(bool isNew = false)
    {
        m_isEntering = true;
        Ask<NetworkCircle>(client.GetMe, reply =>
        {
            if (!m_isEntering) return;      // the player has logged out meanwhile
            if (reply.Value is { Player.Id: not "" } circle) Enter(circle);
            else
            {
                if (isNew) client.LogOut();
                else if (reply.IsRefusal && client.IsLoggedIn) LogOut();
                Fail(reply.Error ?? "The network doesn't say who the player is.");
            }
        });
    }

    private void Enter(NetworkCircle circle)
    {
        m_isEntering = false;
        Describe(Social.PlayerUser, circle.Player);
        m_friends = [.. circle.Friends.Where(static friend => friend.Id != "")];
        BraskCore.Log($"{k_log}User me data received ({m_friends.Count} friends)");
        Social.Welcome(this, circle.Player.Id, circle.Player.Name);
        FetchPictures();
        RequestPublishPermissions();
    }

    /// <summary>The callback is always called exactly once, even when the network doesn't answer.</summary>
    private void Ask<T>(Action<Action<NetworkReply<T>>> ask, Action<NetworkReply<T>> answered) where T : class
    {
        var patience = new Patience<NetworkReply<T>>(answered);
        ask(patience.Answer);
        Social.Run(patience.End(NetworkPatience.k_socialNetwork, NetworkReply<T>.Silence));
    }
}
