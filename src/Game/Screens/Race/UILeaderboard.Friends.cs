using Engine;
using static BobbleRally.BraskSocial;

namespace BobbleRally;

// Players without friends on the leaderboard can find some in the social network.
public sealed partial class UILeaderboard
{
    internal Button m_notLoggedInPanel = null!;

    /// <summary>The player has just logged in, but the online service doesn't know their friends yet.</summary>
    private bool m_expectsFriends;

    private static bool IsInvited =>
        Game.DeviceSupportsFacebook && !LogInReward.IsPaid && !Game.Player.IsChild && !BraskSocial.Get.IsLoggedIn(ESocialProvider.k_eFacebook);

    public override void OnWillTransitionIn()
    {
        base.OnWillTransitionIn();
        NetworkLogInSuccess += OnSocialLogInSuccess;
        BraskBackend.Get.ServerLogInSuccess += OnServiceLogIn;
        // The social network may have been out of reach when the game started.
        if (Game.Player.FbId != "") BraskSocial.Get.LogIn(ESocialProvider.k_eFacebook, bSilentLogInOnly: true);
    }

    public override void OnWillTransitionOut()
    {
        StopListening();
        base.OnWillTransitionOut();
    }

    public void OnFacebookLoginPressed() => LogInReward.LogIn();

    protected override void OnDestroyCallback()
    {
        base.OnDestroyCallback();
        StopListening();
    }

    private void StopListening()
    {
        NetworkLogInSuccess -= OnSocialLogInSuccess;
        BraskBackend.Get?.ServerLogInSuccess -= OnServiceLogIn;
    }

    private void UpdateInvitation() => m_notLoggedInPanel.Switch(IsInvited);

    private void OnSocialLogInSuccess(ESocialProvider provider)
    {
        if (provider != ESocialProvider.k_eFacebook) return;
        UpdateInvitation();
        m_expectsFriends = true;
    }

    private void OnServiceLogIn(bool isNewPlayer)
    {
        if (!m_expectsFriends || !IsRunning) return;
        m_expectsFriends = false;
        Run(RefreshEntries());
    }
}
