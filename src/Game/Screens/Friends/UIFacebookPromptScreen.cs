/*
 * Asks one question each time it is shown and then sends the player on. OnClicked goes straight to
 * GoOn for a no, pays first if the player is already logged in, or else starts the log-in. A
 * successful log-in waits for the game's own service before GoOn, which runs the action passed to
 * the screen or takes new players to their next step. m_hasAnswered and HasTransitionedIn keep
 * late or repeated answers from moving the player twice.
 */
using System.Collections;
using Engine;
using static BobbleRally.BraskSocial;

namespace BobbleRally;

/// <summary>
/// Invites the player to find friends in the social network. New players see it once, and everybody sees it again after some races. The player goes
/// on afterwards, whatever the answer or the result.
/// </summary>
public sealed class UIFacebookPromptScreen : ScreenBase
{
    private const string k_facebookPopupTutorialKey = "FacebookTutorialShown";
    private const int k_friend = 3;     // the frog

    internal Label m_incentiveAmountText = null!, m_explanation = null!;
    internal Component m_incentiveInfo = null!;

    /// <summary>What follows instead of the next step for new players.</summary>
    private Action? m_postDecisionAction;

    /// <summary>
    /// Set by the first accepted click and reset at each transition in, so that the screen can ask
    /// again.
    /// </summary>
    private bool m_hasAnswered;
    private DuelStage? m_stage;

    /// <summary>
    /// Kept in the preferences as 1 or 0. In this class only a log-in that the service accepts sets
    /// it; a no leaves it as it is.
    /// </summary>
    public static bool TutorialShown
    {
        get => BraskPlayerPrefs.GetInt(k_facebookPopupTutorialKey, 0) == 1;
        set => BraskPlayerPrefs.SetInt(k_facebookPopupTutorialKey, value ? 1 : 0);
    }

    public override void OnRefreshContent(object parameter)
    {
        base.OnRefreshContent(parameter);
        // Anything but an Action gives null, which means the way for new players.
        m_postDecisionAction = parameter as Action;
        m_explanation.Text = BraskCore.LocaliseFormat("NETWORK_TELLS", BraskSocial.Get.NetworkName);
        m_incentiveAmountText.Text = $"+{Kit.Number(LogInReward.Amount)}";
        // The amount is 0 once the reward has been paid, and then "+0" stays hidden.
        m_incentiveInfo.Switch(LogInReward.Amount > 0);
    }

    public override void OnWillTransitionIn()
    {
        base.OnWillTransitionIn();
        m_hasAnswered = false;
        m_stage = DuelStage.Open(this, DuelStage.Invitation);
        m_stage.Player.ShowPlayer(Game.Player.Truck!);
        // Both vehicles are made from the player's own truck, so there has to be one by now.
        m_stage.Rival.ShowRival(Game.Player.Truck!, k_friend, prestigeLevel: 0);
        m_stage.Player.Leave();
        m_stage.Rival.Leave();
        Podium.AddTo(m_stage.Owner);
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_Show, false);
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_ShowTabButtons, UITopBar.Tab.FacebookPrompt);
        if (Game.Player.IsFirstTimeUser) Game.CheckBonus();
    }

    /// <summary>The back key counts as a no.</summary>
    public override bool OnBackButton()
    {
        OnClicked(login: false);
        return true;
    }

    public void OnClicked(bool login)
    {
        // Clicks during a transition don't count, nor does a second click while the log-in is
        // running.
        if (m_hasAnswered || !HasTransitionedIn) return;
        m_hasAnswered = true;
        if (!login) GoOn();
        else if (BraskSocial.Get.IsLoggedIn(ESocialProvider.k_eFacebook)) TakeReward();
        else LogIn();
    }

    public override void OnWillTransitionOut()
    {
        base.OnWillTransitionOut();
        Game.GameCamera?.EnableCamera();
        m_stage?.Close();
        m_stage = null;
    }

    protected override void StartCallback()
    {
        base.StartCallback();
        if (UIBetaPopup.ShouldShow) Game.ScreenManager.OpenPopup(UIBetaPopup.k_name);
    }

    private void LogIn()
    {
        BraskCore.Log("[UIFacebookPromptScreen] Logging in to Facebook");
        // Leaving the loading popup goes on without the result. The log-in still runs, and
        // LogInReward pays if it works later.
        UILoadingPopup.Show()?.LeaveAction = GoOn;
        LogInReward.LogIn(OnLoggedIn);
    }

    private void OnLoggedIn(bool hasWorked)
    {
        // The reward needs nothing from here, as it is paid before this is called.
        if (!this.IsAlive() || !m_hasAnswered || !HasTransitionedIn) return;        // the player hasn't waited for it
        BraskCore.Log($"[UIFacebookPromptScreen] - Facebook {(hasWorked ? "successfully logged in" : "failed to log in")}.");
        if (!hasWorked)
        {
            GoOn();
            return;
        }
        // From here the wait ends by itself and calls GoOn, so leaving the popup must not call it
        // as well.
        UILoadingPopup.Show()?.LeaveAction = null;
        Run(WaitForService(), GoOn);
    }

    private void TakeReward()
    {
        LogInReward.Pay();
        GoOn();
    }

    /// <summary>Waits until the service knows the account, which the game reports by itself. From then on, friends are on the leaderboards.</summary>
    private IEnumerator WaitForService()
    {
        var service = BraskBackend.Get;
        bool hasAnswered = false;
        service.ServerLogInSuccess += Take;
        service.ServerLogInFail += Refuse;
        // Ends on an answer, a lost connection or the time limit. The player goes on in each case,
        // so a silent service can't hold them here.
        for (double end = Time.RealNow + NetworkPatience.k_socialAccount; !hasAnswered && service.IsConnected && Time.RealNow < end;) yield return null;
        service.ServerLogInSuccess -= Take;
        service.ServerLogInFail -= Refuse;

        // Only this answer also marks the prompt as shown; a refusal just ends the wait.
        void Take(bool isNewPlayer) => hasAnswered = TutorialShown = true;
        void Refuse(BraskBackend.AuthenticationError error, BraskBackend.PublicPlayerData? owner, IReadOnlyDictionary<string, object?>? data) =>
            hasAnswered = true;
    }

    private void GoOn()
    {
        // Asked afresh, because GoOn is reached after a no, a failure, an early leave and a
        // success alike. Someone who says no but is already logged in still counts as logged in.
        bool isLoggedIn = BraskSocial.Get.IsLoggedIn(ESocialProvider.k_eFacebook);
        if (isLoggedIn) Game.Player.IsChild = false;
        UILoadingPopup.Close();
        // With an action, neither the onboarding event nor the switch of screens below takes
        // place.
        if (m_postDecisionAction != null)
        {
            m_postDecisionAction();
            return;
        }
        EventRouter.Global.RouteEvent(GameEventCode.Onboarding_NetworkAnswered, isLoggedIn);
        // New players who are logged in skip the choice of an avatar.
        Game.ScreenManager.SwitchTo(isLoggedIn ? Game.k_homeScreenName : Game.k_chooseAvatarScreen);
    }
}
