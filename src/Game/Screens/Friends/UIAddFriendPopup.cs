using Engine;

namespace BobbleRally;

/// <summary>Shows the player's own friend code, and takes that of a friend.</summary>
public sealed class UIAddFriendPopup : PopupBase<UIAddFriendPopup.AddFriendPopupData>
{
    public const int k_codeLength = 8;

    private const BraskSocial.ESocialProvider k_network = BraskSocial.ESocialProvider.k_eFacebook;

    internal TextField m_friendCodeText = null!;
    internal Button m_addFriendButton = null!, m_cancelButton = null!, m_clipboardButton = null!;
    internal Label m_userCodeText = null!;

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
        m_userCodeText.Text = Game.FriendCode;
        m_clipboardButton.Owner.SetActive(!BraskCore.IsDeviceTV);
        m_spinner.Switch(false);
        ShowNetwork();
        OnFriendCodeChanged(m_friendCodeText.Text);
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
        if (m_userCodeText.Text != Game.FriendCode) m_userCodeText.Text = Game.FriendCode;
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

    public void OnClipboardButtonClicked() => World.Screen.Copy(Game.FriendCode);

    public void OnFriendCodeChanged(string code)
    {
        string upper = code.ToUpperInvariant();
        if (upper != code) m_friendCodeText.Text = upper;
        m_addFriendButton.IsInteractable = code.Length == k_codeLength && !m_spinner.Owner.IsActive;
    }

    /// <summary>Moves the focus to the button that the player can press next.</summary>
    public void OnCodeEnded(string code) => GamepadController.SetSelectedElement(m_addFriendButton.IsInteractable ? m_addFriendButton : m_cancelButton);

    public void OnAddFriendClicked()
    {
        if (m_friendCodeText.Text == Game.FriendCode)
        {
            Show(null);
            return;
        }
        Wait(true);
        new AddFriendRequest(m_friendCodeText.Text).Send(OnAnswered, (_, _) => OnUnanswered());
    }

    private void ShowNetwork()
    {
        var social = BraskSocial.Get;
        bool isLoggedIn = social.IsLoggedIn(k_network), isShown = Game.DeviceSupportsFacebook && !Game.Player.IsChild;
        m_network.Switch(isShown);
        FriendPopups.Fit(this, isShown);
        m_networkText.Text = isLoggedIn
            ? BraskCore.LocaliseFormat("NETWORK_LOGGED_IN", social.NetworkName, social.PlayerAlias)
            : BraskCore.LocaliseFormat("NETWORK_FRIENDS", social.NetworkName);
        m_facebookLoginButton.Owner.Require<ButtonLook>().Caption!.Text = BraskCore.Localise(isLoggedIn ? "NETWORK_LOG_OUT" : "NETWORK_LOG_IN");
    }

    private void OnAnswered(AddFriendRequest.Friend? friend)
    {
        if (friend != null) EventRouter.Global.RouteEvent(GameEventCode.Friend_Added);
        Show(friend);
    }

    // The service didn't answer, so the code may still be correct.
    private void OnUnanswered()
    {
        if (!this.IsAlive()) return;
        Wait(false);
        Game.ShowNoAnswerPopup();
    }

    private void Show(AddFriendRequest.Friend? friend)
    {
        if (!this.IsAlive()) return;
        Wait(false);
        Game.ScreenManager.OpenPopup(UIFriendAddedPopup.k_name, friend == null
            ? new UIFriendAddedPopup.FriendAddedPopupData("FRIEND_ADDED_FAILED", false, "", 0, "")
            : new UIFriendAddedPopup.FriendAddedPopupData(
                "~" + BraskCore.LocaliseFormat(friend.SocialId == "" ? "FRIEND_CHOOSE_NAME" : "FRIEND_ADDED", friend.Name),
                true, friend.SocialId, friend.Avatar, friend.Name));
    }

    private void Wait(bool isWaiting)
    {
        m_spinner.Switch(isWaiting);
        OnFriendCodeChanged(m_friendCodeText.Text);
    }
}
