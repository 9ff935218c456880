using Engine;
using static BobbleRally.BraskSocial;

namespace BobbleRally;

/// <summary>A short way to log in to the social network, opened from the popup for adding friends. It always leads back there.</summary>
public sealed class UIFacebookLoginPopup : PopupBase<UIAddFriendPopup.AddFriendPopupData>
{
    public const string k_name = "FacebookLoginPopup";

    internal Button m_logInButton = null!, m_cancelButton = null!;
    internal Label m_explanation = null!;
    internal PrizeAmounts m_reward = null!;

    /// <summary>Visible while the network is being asked.</summary>
    internal Component m_spinner = null!;

    public override void OnRefreshContent(object parameter)
    {
        base.OnRefreshContent(parameter);
        m_explanation.Text = BraskCore.LocaliseFormat("NETWORK_TELLS", BraskSocial.Get.NetworkName);
        m_reward.Show(coins: 0, LogInReward.Amount, tokens: 0);
        Frame!.Window.Box.SizeDelta = Frame.Window.Box.SizeDelta with { Y = LogInReward.Amount > 0 ? 480 : 406 };
        Wait(false);
    }

    public void OnFacebookLoginPressed()
    {
        if (m_spinner.Owner.IsActive) return;
        // The player was already logged in, but the network has only just said so.
        if (BraskSocial.Get.IsLoggedIn(ESocialProvider.k_eFacebook))
        {
            LogInReward.Pay();
            OnCancelClicked();
            return;
        }
        Wait(true);
        LogInReward.LogIn(OnLoggedIn);
    }

    public void OnCancelClicked() => Answer(AddFriend);

    public override bool OnBackButton() => Handle(OnCancelClicked);

    private void OnLoggedIn(bool hasWorked)
    {
        if (!this.IsAlive() || !m_spinner.Owner.IsActive) return;        // the player hasn't waited for it
        var social = BraskSocial.Get;
        if (hasWorked || social.LastError == k_unwilling) OnCancelClicked();
        else
        {
            string body = "~" + BraskCore.LocaliseFormat("NETWORK_UNAVAILABLE", social.NetworkName);
            Answer(() => Game.ShowNews("SERVER_UNAVAILABLE_TITLE", body, then: AddFriend, topic: "globe"));
        }
    }

    private void AddFriend() => Game.ScreenManager.OpenPopup(Game.k_addFriendPopupScreenName, Data);

    private void Wait(bool isWaiting)
    {
        m_spinner.Switch(isWaiting);
        m_logInButton.IsInteractable = !isWaiting;
    }
}
