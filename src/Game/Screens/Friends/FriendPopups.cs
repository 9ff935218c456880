using Engine;

namespace BobbleRally;

/// <summary>The look of the popups for adding friends.</summary>
internal static class FriendPopups
{
    private const float k_width = 640, k_addHeight = 452, k_networkHeight = 84, k_buttonWidth = 256, k_buttonHeight = 76;

    public static void AddTo(World world)
    {
        world.Templates.Add(Game.k_addFriendPopupScreenName, BuildAddFriend);
        world.Templates.Add(UIFriendAddedPopup.k_name, BuildFriendAdded);
        world.Templates.Add(UIFacebookLoginPopup.k_name, BuildLogIn);
    }

    /// <summary>Shrinks the window if some of its parts aren't offered.</summary>
    public static void Fit(UIFacebookLoginPopup popup, bool hasReward) => popup.m_window.Box.SizeDelta = new(k_width, hasReward ? 372 : 300);

    /// <inheritdoc cref="Fit(UIFacebookLoginPopup, bool)"/>
    public static void Fit(UIAddFriendPopup popup, bool hasNetwork) =>
        popup.m_window.Box.SizeDelta = new(k_width, k_addHeight + (hasNetwork ? k_networkHeight : 0));

    private static void BuildAddFriend(SceneObject owner)
    {
        var popup = owner.AddPopup<UIAddFriendPopup>(k_width, k_addHeight, out var frame);
        popup.m_window = frame.Window;
        frame.Title.Text = "FRIEND_ADD_TITLE";
        Kit.Icon("heart").In(frame.Window).At(Corner.TopLeft, -58, -60, 120, 120);
        Kit.Text("FRIEND_ADD_BODY", 24).In(frame.Window).At(Corner.Top, 0, 48, 540, 60);
        popup.m_friendCodeText = Kit.TextField("Code", "FRIEND_CODE").In(frame.Window).At(Corner.Top, 0, 112, 420, 66);
        popup.m_friendCodeText.Limit = UIAddFriendPopup.k_codeLength;
        popup.m_friendCodeText.Accepts = char.IsAsciiLetterOrDigit;
        popup.m_friendCodeText.Changed += popup.OnFriendCodeChanged;
        popup.m_friendCodeText.Ended += popup.OnCodeEnded;
        popup.m_friendCodeText.GivenUp += popup.OnCancelClicked;
        popup.m_spinner = Kit.Icon("hourglass", "Waiting").In(frame.Window).At(Corner.TopRight, 44, 118, 54, 54);
        popup.m_spinner.Owner.Add<Shaking>();
        AddOwnCode(popup, frame);
        AddNetwork(popup, frame);

        popup.m_cancelButton = Kit.Button("Cancel", Styles.Blue, "BUTTON_CANCEL", 32).Size(k_buttonWidth, k_buttonHeight);
        popup.m_friendCodeText.MainButton = popup.m_addFriendButton = Kit.Button("Confirm", Styles.Green, "FRIEND_ADD", 32).Size(k_buttonWidth, k_buttonHeight);
        popup.m_cancelButton.Clicked += popup.OnCancelClicked;
        popup.m_addFriendButton.Clicked += popup.OnAddFriendClicked;
        Kit.Line(28, popup.m_cancelButton, popup.m_addFriendButton).In(frame.Window).At(Corner.Bottom, 0, 32, k_width, k_buttonHeight);
        popup.FirstSelectedUIObject = popup.m_friendCodeText;
    }

    private static void AddOwnCode(UIAddFriendPopup popup, Frame frame)
    {
        var glass = Kit.Panel("Own code", Styles.Groove with { Radius = 26 }).In(frame.Window).At(Corner.Bottom, 0, 138, 560, 84);
        Kit.Text("FRIEND_YOUR_CODE", 20, Styles.LightQuiet).In(glass).At(Corner.TopLeft, 28, 6, 340, 26).Align = Align.Start;
        popup.m_userCodeText = Kit.Title("", 36, name: "Code").In(glass).At(Corner.BottomLeft, 28, 6, 340, 44);
        popup.m_userCodeText.Align = Align.Start;
        popup.m_clipboardButton = Kit.Button("Copy", Styles.Blue, "BUTTON_COPY", 24).In(glass).At(Corner.Right, 12, 0, 168, 60);
        popup.m_clipboardButton.Clicked += popup.OnClipboardButtonClicked;
    }

    private static void AddNetwork(UIAddFriendPopup popup, Frame frame)
    {
        var row = Kit.Panel("Network", Styles.Groove with { Radius = 26 }).In(frame.Window).At(Corner.Bottom, 0, 230, 560, 76);
        popup.m_network = row;
        popup.m_networkText = Kit.Text("", 20, Styles.Light, "Network").In(row).At(Corner.Left, 28, 0, 320, 60);
        popup.m_networkText.Align = Align.Start;
        popup.m_facebookLoginButton = Kit.Button("Log in or out", Styles.Purple, "NETWORK_LOG_IN", 24).In(row).At(Corner.Right, 12, 0, 168, 56);
        popup.m_facebookLoginButton.Clicked += popup.OnLoginButtonClicked;
    }

    private static void BuildLogIn(SceneObject owner)
    {
        var popup = owner.AddPopup<UIFacebookLoginPopup>(k_width, 372, out var frame);
        popup.m_window = frame.Window;
        frame.Title.Text = "NETWORK_TITLE";
        Kit.Icon("heart").In(frame.Window).At(Corner.TopLeft, -58, -60, 120, 120);
        popup.m_explanation = Kit.Text("", 24, name: "Explanation").In(frame.Window).At(Corner.Top, 0, 62, 560, 96);
        var reward = Kit.Panel("Reward", Styles.Groove with { Radius = 26 }).In(frame.Window).At(Corner.Bottom, 0, 126, 200, 54);
        Kit.Icon("gem").In(reward).At(Corner.Left, 18, 0, 46, 46);
        popup.m_incentiveAmountText = Kit.Title("", 32, name: "Amount").In(reward).At(Corner.Right, 22, 0, 104, 42);
        popup.m_incentiveInfo = reward;
        popup.m_spinner = Kit.Icon("hourglass", "Waiting").In(frame.Window).At(Corner.BottomRight, 44, 126, 54, 54);
        popup.m_spinner.Owner.Add<Shaking>();

        popup.m_cancelButton = Kit.Button("Cancel", Styles.Blue, "NETWORK_NOT_NOW", 28).Size(k_buttonWidth, k_buttonHeight);
        popup.m_logInButton = Kit.Button("Confirm", Styles.Green, "NETWORK_LOG_IN", 30).Size(k_buttonWidth, k_buttonHeight);
        popup.m_cancelButton.Clicked += popup.OnCancelClicked;
        popup.m_logInButton.Clicked += popup.OnFacebookLoginPressed;
        Kit.Line(28, popup.m_cancelButton, popup.m_logInButton).In(frame.Window).At(Corner.Bottom, 0, 32, k_width, k_buttonHeight);
        popup.FirstSelectedUIObject = popup.m_logInButton;
    }

    private static void BuildFriendAdded(SceneObject owner)
    {
        const float Foot = 204;
        var popup = owner.AddPopup<UIFriendAddedPopup>(k_width, 376, out var frame);
        frame.Title.Text = "FRIEND_ADDED_TITLE";
        popup.BodyText = frame.AddBody(Foot);
        popup.m_avatarImage = Kit.Icon("rabbit", "Face").In(frame.Window).At(Corner.TopLeft, -50, -52, 124, 124);
        popup.m_aliasText = Kit.TextField("Alias", "FRIEND_NAME").In(frame.Window).At(Corner.Bottom, 0, 132, 420, 66);
        popup.m_aliasText.Limit = 16;
        popup.m_aliasText.Changed += popup.OnAliasTextChanged;
        popup.m_aliasText.Ended += popup.OnAliasEnded;
        popup.m_changeNameButton = Kit.Button("Change", Styles.Blue, "FRIEND_CHANGE_NAME", 24).In(frame.Window).At(Corner.Bottom, 0, 134, 190, 60);
        popup.m_changeNameButton.Clicked += popup.OnChangeNameClicked;
        popup.m_aliasText.MainButton =
            popup.m_okButton = Kit.Button("Confirm", Styles.Green, "BUTTON_OK", 32).In(frame.Window).At(Corner.Bottom, 0, 30, 300, k_buttonHeight);
        popup.m_okButton.Clicked += popup.OnOkClicked;
    }
}
