using Engine;

namespace BobbleRally;

/// <summary>The player's own code to tell others, and room for a friend's.</summary>
public sealed class UIAddFriendPopup : PopupBase<UIAddFriendPopup.AddFriendPopupData>
{
    public const int k_codeLength = 8;

    private const BraskSocial.ESocialProvider k_network = BraskSocial.ESocialProvider.k_eFacebook;

    internal TextField m_friendCodeText = null!;
    internal Button m_addFriendButton = null!, m_cancelButton = null!, m_clipboardButton = null!;
    internal Label m_userCodeText = null!;

    /// <summary>Where friends come from by themselves; no part of the window without a social network.</summary>
    internal Component m_network = null!;
    internal Button m_facebookLoginButton = null!;
    internal Label m_networkText = null!;
    internal Panel m_window = null!;

    /// <summary>The service is being asked.</summary>
    internal Component m_spinner = null!;

    /// <summary>With what to do when the popup has closed.</summary>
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

    /// <summary>Who has a keyboard types at once.</summary>
    public override void OnHasTransitionedIn()
    {
        base.OnHasTransitionedIn();
        if (!BraskCore.IsDeviceTV) m_friendCodeText.Begin();
    }

    /// <summary>Who has just logged in as somebody else has another code as soon as the service says so.</summary>
    protected override void UpdateCallback()
    {
        if (m_userCodeText.Text != Game.FriendCode) m_userCodeText.Text = Game.FriendCode;
    }

    // Escape first takes back what has been typed.
    public override bool OnBackButton()
    {
        if (!m_friendCodeText.IsEditing) OnCancelClicked();
        return true;
    }

    public void OnCancelClicked() => Answer(Data?.CloseAction);

    /// <summary>In, on a popup of its own that leads back here; or out.</summary>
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

    /// <summary>The player goes on to what can be pressed next.</summary>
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
        m_networkText.Text = isLoggedIn ? BraskCore.LocaliseFormat("NETWORK_LOGGED_IN", social.NetworkName, social.PlayerAlias)
            : BraskCore.LocaliseFormat("NETWORK_FRIENDS", social.NetworkName);
        m_facebookLoginButton.Owner.Require<ButtonLook>().Caption!.Text = BraskCore.Localise(isLoggedIn ? "NETWORK_LOG_OUT" : "NETWORK_LOG_IN");
    }

    private void OnAnswered(AddFriendRequest.Friend? friend)
    {
        if (friend != null) EventRouter.Global.RouteEvent(GameEventCode.Friend_Added);
        Show(friend);
    }

    // The code may well be right.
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
                "~" + BraskCore.LocaliseFormat(friend.SocialId == "" ? "FRIEND_CHOOSE_NAME" : "FRIEND_ADDED", friend.Name), true, friend.SocialId,
                friend.Avatar, friend.Name));
    }

    private void Wait(bool isWaiting)
    {
        m_spinner.Switch(isWaiting);
        OnFriendCodeChanged(m_friendCodeText.Text);
    }
}
