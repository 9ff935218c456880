// Makes the player friends with others: by an invitation, which also tells where they play, or by their code.
//   UIAddFriendPopup.Places   takes the player to a friend's service, and back
using Engine;

namespace BobbleRally;

/// <summary>Takes an invitation or the code of a friend, and gives the player an own one to pass on.</summary>
public sealed partial class UIAddFriendPopup : PopupBase<UIAddFriendPopup.AddFriendPopupData>
{
    public const int k_codeLength = 8;

    /// <summary>Friends may write something around their invitation.</summary>
    internal const int k_longestMessage = 300;

    private const BraskSocial.ESocialProvider k_network = BraskSocial.ESocialProvider.k_eFacebook;

    internal TextField m_friendCodeText = null!;
    internal Button m_addFriendButton = null!, m_cancelButton = null!, m_clipboardButton = null!, m_pasteButton = null!;
    internal Label m_explanation = null!, m_userCodeText = null!, m_ownCodeTitle = null!;
    internal Panel m_ownCode = null!, m_nobody = null!;

    /// <summary>The way to find friends in the social network. Hidden without a social network.</summary>
    internal Component m_network = null!;
    internal Button m_facebookLoginButton = null!;
    internal Label m_networkText = null!;
    internal Panel m_window = null!;

    /// <summary>Visible while the service is being asked.</summary>
    internal Component m_spinner = null!;

    /// <summary>The action is called when the popup has closed.</summary>
    public sealed class AddFriendPopupData(Action? closeAction) : PopupData
    {
        public Action? CloseAction => closeAction;
    }

    public override void OnRefreshContent(object parameter)
    {
        base.OnRefreshContent(parameter);
        m_clipboardButton.Owner.SetActive(!BraskCore.IsDeviceTV);
        ShowPlace();
        ShowNetwork();
        Wait(false);
    }

    /// <summary>If there is a keyboard, the player can type at once.</summary>
    public override void OnHasTransitionedIn()
    {
        base.OnHasTransitionedIn();
        if (!BraskCore.IsDeviceTV) m_friendCodeText.Begin();
    }

    /// <summary>If the player has just logged in to another account, the service sends a new code a little later.</summary>
    protected override void UpdateCallback()
    {
        if (m_userCodeText.Text != Game.FriendCode) ShowPlace();
    }

    // The first press of Escape only cancels typing.
    public override bool OnBackButton()
    {
        if (!m_friendCodeText.IsEditing) OnCancelClicked();
        return true;
    }

    public void OnCancelClicked() => Answer(Data?.CloseAction);

    /// <summary>Opens the log-in, which leads back here, or logs out.</summary>
    public void OnLoginButtonClicked()
    {
        if (BraskSocial.Get.IsLoggedIn(k_network))
        {
            BraskSocial.Get.LogOut(k_network);
            ShowNetwork();
        }
        else Answer(() => Game.ScreenManager.OpenPopup(UIFacebookLoginPopup.k_name, Data));
    }

    /// <summary>Copies the invitation, and tells the player what to do with it.</summary>
    public void OnClipboardButtonClicked()
    {
        World.Screen.Copy(ServiceMove.OwnInvitation);
        m_ownCodeTitle.Text = BraskCore.Localise("FRIEND_INVITE_COPIED");
    }

    /// <summary>Whatever a friend has written around the invitation is left out.</summary>
    public void OnPasteClicked()
    {
        string message = World.Screen.Paste().Trim();
        m_friendCodeText.Text = Invitation.Find(message)?.ToString() ?? message;
        OnCodeEnded(m_friendCodeText.Text);
    }

    public void OnFriendCodeChanged(string text)
    {
        string upper = text.ToUpperInvariant();
        bool isCode = Game.FriendCodesEnabled && text.Length == k_codeLength && text.All(char.IsAsciiLetterOrDigit);
        if (text.Length <= k_codeLength && upper != text) m_friendCodeText.Text = upper;
        m_addFriendButton.IsInteractable = (isCode || Invitation.Find(text) != null) && !m_spinner.Owner.IsActive;
    }

    /// <summary>Moves the focus to the button that the player can press next.</summary>
    public void OnCodeEnded(string code) => GamepadController.SetSelectedElement(m_addFriendButton.IsInteractable ? m_addFriendButton : m_cancelButton);

    public void OnAddFriendClicked()
    {
        if (Invitation.Find(m_friendCodeText.Text) is { } invitation) Accept(invitation);
        else if (ServiceMove.HasOthers) Add(m_friendCodeText.Text);
        else Game.ShowNews("FRIEND_ADD_TITLE", "FRIEND_CODE_ALONE", topic: "friends");
    }

    private void Add(string code)
    {
        if (code == Game.FriendCode)
        {
            Refuse("FRIEND_OWN_CODE");
            return;
        }
        Wait(true);
        new AddFriendRequest(code).Send(OnAnswered, (_, _) => OnUnanswered());
    }

    private void ShowNetwork()
    {
        var social = BraskSocial.Get;
        bool isLoggedIn = social.IsLoggedIn(k_network), isShown = Game.DeviceSupportsFacebook && !Game.Player.IsChild;
        m_network.Switch(isShown);
        FriendPopups.Fit(this);
        m_networkText.Text = isLoggedIn
            ? BraskCore.LocaliseFormat("NETWORK_LOGGED_IN", social.NetworkName, social.PlayerAlias)
            : BraskCore.LocaliseFormat("NETWORK_FRIENDS", social.NetworkName);
        m_facebookLoginButton.Owner.Require<ButtonLook>().Caption!.Text = BraskCore.Localise(isLoggedIn ? "NETWORK_LOG_OUT" : "NETWORK_LOG_IN");
    }

    private void OnAnswered(AddFriendRequest.Answer answer)
    {
        if (answer.Friend != null) EventRouter.Global.RouteEvent(GameEventCode.Friend_Added);
        Show(answer);
    }

    // The service didn't answer, so the code may still be correct.
    private void OnUnanswered()
    {
        if (!this.IsAlive()) return;
        Wait(false);
        Game.ShowFailure("SERVER_UNAVAILABLE_BODY", title: "SERVER_UNAVAILABLE_TITLE");
    }

    private void Show(AddFriendRequest.Answer answer)
    {
        if (!this.IsAlive()) return;
        if (answer.Friend != null) m_friendCodeText.Text = "";
        Wait(false);
        if (answer.Friend is not { } friend) Refuse(answer.Result == Outcome.k_full ? "FRIEND_FULL" : "FRIEND_ADDED_FAILED");
        else
        {
            Game.ScreenManager.OpenPopup(UIFriendAddedPopup.k_name, new UIFriendAddedPopup.FriendAddedPopupData(
                "~" + BraskCore.LocaliseFormat(friend.SocialId == "" ? "FRIEND_CHOOSE_NAME" : "FRIEND_ADDED", friend.Name),
                true, friend.SocialId, friend.Avatar, friend.Name) { Then = () => GoAndRace(friend.Name) });
        }
    }

    /// <summary>If there is another popup below, it lists the player's friends and shows the new one by itself, or it has to be answered first.</summary>
    private void GoAndRace(string friend) => Answer(() =>
    {
        if (!Game.ScreenManager.IsPopupShowing) LeadToDuels(friend);
        Data?.CloseAction?.Invoke();
    });

    /// <summary>Or says when they open. Races and their results aren't left for it.</summary>
    private static void LeadToDuels(string friend)
    {
        switch (Game.ScreenManager.TopScreen)
        {
            case UIMultiplayerScreen duels: duels.Meet(friend); break;
            case UIHomeScreen or UIOptionsScreen when Game.Player.HasUnlockedMultiplayer:
                Game.ScreenManager.SwitchTo(Game.k_multiplayerScreenName, friend);
                break;
            case UIHomeScreen or UIOptionsScreen: UIMultiplayerButton.SayWhatUnlocks(); break;
        }
    }

    private static void Refuse(string reason) =>
        Game.ScreenManager.OpenPopup(UIFriendAddedPopup.k_name, new UIFriendAddedPopup.FriendAddedPopupData(reason, false, "", 0, ""));

    private void Wait(bool isWaiting)
    {
        m_spinner.Switch(isWaiting);
        m_pasteButton.Switch(!isWaiting && !BraskCore.IsDeviceTV);
        OnFriendCodeChanged(m_friendCodeText.Text);
    }
}
