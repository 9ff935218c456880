using Engine;

namespace BobbleRally;

/// <summary>The look of the popups for adding friends.</summary>
internal static class FriendPopups
{
    internal const float k_aliasRoom = 80;

    private const float k_width = 604, k_addHeight = 530, k_codeHeight = 112, k_hintHeight = 60, k_rowHeight = 84, k_logInWidth = 544, k_pair = 560;

    public static void AddTo(World world)
    {
        world.Templates.Add(Game.k_addFriendPopupScreenName, BuildAddFriend);
        world.Templates.Add(UIFriendAddedPopup.k_name, BuildFriendAdded);
        world.Templates.Add(UIFacebookLoginPopup.k_name, BuildLogIn);
    }

    /// <summary>Shrinks the window if some of its parts aren't offered.</summary>
    public static void Fit(UIAddFriendPopup popup)
    {
        float height = k_addHeight;
        if (!popup.m_ownCode.Owner.IsSwitchedOn) height -= popup.m_nobody.Owner.IsSwitchedOn ? k_codeHeight - k_hintHeight : k_codeHeight;
        foreach (var row in (ReadOnlySpan<Component>)[popup.m_place, popup.m_network])
        {
            if (!row.Owner.IsSwitchedOn) continue;
            row.Owner.Require<Panel>().At(Corner.Bottom, 0, height - k_addHeight + 262, 560, k_rowHeight - 8);
            height += k_rowHeight;
        }
        popup.m_window.Box.SizeDelta = popup.m_window.Box.SizeDelta with { Y = height + Kit.PosterAir };
    }

    private static void BuildAddFriend(SceneObject owner)
    {
        var popup = owner.AddPopup<UIAddFriendPopup>(k_width, k_addHeight, out var frame);
        popup.m_window = frame.Window;
        frame.Title.Text = "FRIEND_ADD_TITLE";
        frame.Poster("friends");
        popup.m_explanation = Kit.Text("", 27, Styles.Dark, "Explanation").In(frame.Content).At(Corner.Top, 0, 42, 560, 66);
        popup.m_friendCodeText = Kit.TextField("Code", "FRIEND_INVITATION").In(frame.Content).At(Corner.Top, -75, 112, 410, 66);
        popup.m_friendCodeText.Limit = UIAddFriendPopup.k_longestMessage;
        popup.m_friendCodeText.Changed += popup.OnFriendCodeChanged;
        popup.m_friendCodeText.Ended += popup.OnCodeEnded;
        popup.m_friendCodeText.GivenUp += popup.OnCancelClicked;
        popup.m_pasteButton = Kit.Button("Paste", Styles.Blue, "BUTTON_PASTE", 24).In(frame.Content).At(Corner.Top, 210, 115, 140, 60);
        popup.m_pasteButton.Clicked += popup.OnPasteClicked;
        popup.m_spinner = Kit.Icon("hourglass", "Waiting").In(frame.Content).At(Corner.Top, 210, 118, 54, 54);
        popup.m_spinner.Owner.Add<Shaking>();
        AddOwnCode(popup, frame);
        // In place of the own code, which would be of no use to anybody.
        popup.m_nobody = Kit.Fact("Nobody", "bulb", "FRIEND_ALONE", 470, out _).In(frame.Content).At(Corner.Bottom, 0, 138, 560, k_hintHeight);
        popup.m_place = AddMeeting(frame, "globe", "Leave", "BUTTON_LEAVE", popup.OnLeaveClicked, out popup.m_placeText, out popup.m_leaveButton);
        popup.m_network = AddMeeting(
            frame, "toy-friends", "Log in or out", "NETWORK_LOG_IN", popup.OnLoginButtonClicked, out popup.m_networkText, out popup.m_facebookLoginButton);

        popup.m_friendCodeText.MainButton = popup.m_addFriendButton = Kit.Button("Confirm", Styles.Green, "FRIEND_ADD", 32);
        popup.m_cancelButton = frame.AddAnswers(popup.m_addFriendButton, popup.OnAddFriendClicked, popup.OnCancelClicked, "BUTTON_MENU");
        popup.FirstSelectedUIObject = popup.m_friendCodeText;
    }

    private static void AddOwnCode(UIAddFriendPopup popup, Frame frame)
    {
        var glass = Kit.Panel("Own code", Styles.Note).In(frame.Content).At(Corner.Bottom, 0, 156, 560, 84);
        popup.m_ownCode = glass;
        popup.m_ownCodeTitle = Kit.Text("", Styles.SmallSize, Styles.DarkQuiet, "Whose").In(glass).At(Corner.TopLeft, 28, 6, 350, 26);
        popup.m_ownCodeTitle.Align = Align.Start;
        popup.m_userCodeText = Kit.Title("", 36, Styles.Dark, "Code").In(glass).At(Corner.BottomLeft, 28, 6, 340, 44);
        popup.m_userCodeText.Align = Align.Start;
        popup.m_clipboardButton = Kit.Button("Invite", Styles.Blue, "FRIEND_INVITE", 24).In(glass).At(Corner.Right, 12, 0, 168, 60);
        popup.m_clipboardButton.Clicked += popup.OnClipboardButtonClicked;
    }

    /// <summary>Tells where players meet, and what to do about it.</summary>
    private static Panel AddMeeting(Frame frame, string icon, string name, string text, Action act, out Label where, out Button button)
    {
        var row = Kit.Fact("Meeting", icon, "", 290, out where).In(frame.Content);
        button = Kit.Button(name, Styles.Purple, text, 24).In(row).At(Corner.Right, 12, 0, 168, 56);
        button.Clicked += act;
        return row;
    }

    private static void BuildLogIn(SceneObject owner)
    {
        var popup = owner.AddPopup<UIFacebookLoginPopup>(k_logInWidth, 408, out var frame);
        frame.Poster(new Topic(Game.ClappingAvatar(Game.Avatar == 0 ? 3 : 0), Styles.Green), k_pair).Accompany(Game.ClappingAvatar(Game.Avatar));
        frame.Title.Text = "NETWORK_TITLE";
        popup.m_explanation = Kit.Text("", 31, Styles.Dark, "Explanation").In(frame.Content).At(Corner.Top, 0, 42, 500, 120);
        popup.m_reward = PrizeAmounts.Build(106).In(frame.Content).At(Corner.Bottom, 0, 128, frame.Room - 60, 110);
        popup.m_spinner = Kit.Icon("hourglass", "Waiting").In(frame.Content).At(Corner.BottomRight, 44, 122, 54, 54);
        popup.m_spinner.Owner.Add<Shaking>();

        popup.m_logInButton = Kit.Button("Confirm", Styles.Green, "NETWORK_LOG_IN", 32);
        popup.m_cancelButton = frame.AddAnswers(popup.m_logInButton, popup.OnFacebookLoginPressed, popup.OnCancelClicked, "NETWORK_NOT_NOW");
        popup.FirstSelectedUIObject = popup.m_logInButton;
    }

    private static void BuildFriendAdded(SceneObject owner)
    {
        var popup = owner.AddPopup<UIFriendAddedPopup>(534, 420, out var frame);
        popup.Poster = frame.Poster("friends", k_pair);
        frame.Title.Text = "FRIEND_ADDED_TITLE";
        popup.BodyText = frame.AddBody(above: k_aliasRoom);
        popup.m_aliasText = Kit.TextField("Alias", "FRIEND_NAME").In(frame.Content).At(Corner.Bottom, 0, 132, 420, 66);
        popup.m_aliasText.Limit = 16;
        popup.m_aliasText.Changed += popup.OnAliasTextChanged;
        popup.m_aliasText.Ended += popup.OnAliasEnded;
        popup.m_aliasText.GivenUp += popup.OnGivenUp;
        popup.m_changeNameButton = Kit.Button("Change", Styles.Blue, "FRIEND_CHANGE_NAME", 24).In(frame.Content).At(Corner.Bottom, 0, 134, 190, 60);
        popup.m_changeNameButton.Clicked += popup.OnChangeNameClicked;
        popup.m_aliasText.MainButton = popup.m_okButton = frame.AddAnswer(popup, popup.OnOkClicked, "BUTTON_CONTINUE");
    }
}
