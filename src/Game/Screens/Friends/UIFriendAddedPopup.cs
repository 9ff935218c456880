using Engine;

namespace BobbleRally;

/// <summary>Tells whether a friend has been added. If the friend has no proper name, the player can choose one.</summary>
public sealed class UIFriendAddedPopup : PopupBase<UIFriendAddedPopup.FriendAddedPopupData>
{
    public const string k_name = "FriendAddedPopup";

    internal TextField m_aliasText = null!;
    internal Button m_changeNameButton = null!, m_okButton = null!;

    private string m_name = "";

    private bool IsNameOptional => Data?.GoOn != null;

    /// <param name="fbid">The friend's id in the social network; empty without one.</param>
    /// <param name="avatarId">The number of the friend's picture, if it is one of the game's own.</param>
    public sealed class FriendAddedPopupData(string body, bool addedSuccessfully, string fbid, int avatarId, string displayName) : PopupData("", body)
    {
        public bool AddedSuccessfully => addedSuccessfully;
        public string FbId => fbid;
        public int AvatarId => avatarId;
        public string Name => displayName;

        /// <summary>What the player is on the way to. Then the name may be left out, and one press is enough to go on, or back.</summary>
        public Action? GoOn { get; init; }

        /// <summary>What follows when the player has read that there is a new friend.</summary>
        public Action? Then { get; init; }
    }

    /// <summary>
    /// Friends who come by invitation only have a made-up name. The player is asked for a better one before the first duel with them, and never again.
    /// </summary>
    public static void NameBeforeDuel(MultiplayerManager.RaceInfo duel, Action goOn)
    {
        if (!duel.NeedsAlias) goOn();
        else
        {
            Game.ScreenManager.OpenPopup(k_name, new FriendAddedPopupData(
                "~" + BraskCore.LocaliseFormat("FRIEND_CHOOSE_NAME", duel.m_name), true, "", duel.Avatar, duel.m_name) { GoOn = goOn });
        }
    }

    public override void OnHasTransitionedIn()
    {
        base.OnHasTransitionedIn();
        if (m_aliasText.Owner.IsActive && !BraskCore.IsDeviceTV) m_aliasText.Begin();
    }

    public override bool OnBackButton()
    {
        if (!m_aliasText.IsEditing) OnGivenUp();
        return true;
    }

    /// <summary>Who doesn't want to name the friend now, or has no keyboard, is asked again before their first duel.</summary>
    public void OnGivenUp()
    {
        if (!IsNameOptional && m_okButton.IsInteractable) OnOkClicked();
        else Answer(null);
    }

    public void OnAliasTextChanged(string alias) => m_okButton.IsInteractable = !string.IsNullOrWhiteSpace(alias) || IsNameOptional;

    public void OnAliasEnded(string alias)
    {
        if (m_okButton.IsInteractable) GamepadController.SetSelectedElement(m_okButton);
    }

    public void OnOkClicked()
    {
        if (!m_okButton.IsInteractable) return;
        if (IsNameOptional)
        {
            GoOn(m_aliasText.Text.Trim());
            return;
        }
        if (!m_aliasText.Owner.IsActive)
        {
            Answer(Data?.Then);
            return;
        }
        Game.Player.SetFriendAlias(m_name, m_aliasText.Text);
        BodyText!.Text = BraskCore.LocaliseFormat("FRIEND_ADDED", m_aliasText.Text);
        ShowAlias(isAsked: false);
    }

    public void OnChangeNameClicked()
    {
        BodyText!.Text = BraskCore.LocaliseFormat("FRIEND_CHOOSE_NAME", m_name);
        m_aliasText.Text = "";
        ShowAlias(isAsked: true);
    }

    protected override void OnPopupDataRecieved(FriendAddedPopupData popupData)
    {
        m_name = popupData.Name;
        bool needsAlias = popupData is { AddedSuccessfully: true, FbId: "" };
        ShowAlias(needsAlias);
        // Who comes back with the same invitation has named the friend before.
        m_aliasText.Text = Game.Player.HasFriendAlias(m_name) ? Game.Player.GetFriendAlias(m_name) : "";
        if (needsAlias) OnAliasTextChanged(m_aliasText.Text);
        m_changeNameButton.Owner.SetActive(false);
        if (popupData.AddedSuccessfully)
        {
            Poster!.Show(new Topic(Game.ClappingAvatar(popupData.AvatarId), Styles.Green));
            Poster.Accompany(Game.ClappingAvatar(Game.Avatar));
        }
        else
        {
            Frame!.Content.Owner.Require<Paper>().Lift(-FriendPopups.k_aliasRoom);
            m_okButton.Owner.Require<ButtonLook>().Caption!.Text = BraskCore.Localise("BUTTON_MENU");
        }
        if (popupData.FbId != "" && !Game.Player.IsChild)
        {
            Game.GetFacebookProfilePic(popupData.FbId, picture =>
            {
                if (!this.IsAlive()) return;        // the player has gone on
                Poster!.Show(picture == null ? new Topic(Game.ClappingAvatar(0), Styles.Green) : new Topic(new Sprite(picture), Styles.Green, Foot: null));
            });
        }
    }

    // Without an answer, the made-up name is saved, so that the player isn't asked again.
    private void GoOn(string alias) => Answer(() =>
    {
        Game.Player.SetFriendAlias(m_name, alias == "" ? m_name : alias);
        Data!.GoOn!();
    });

    private void ShowAlias(bool isAsked)
    {
        m_aliasText.Owner.SetActive(isAsked);
        m_changeNameButton.Owner.SetActive(!isAsked);
        m_okButton.IsInteractable = !isAsked || IsNameOptional;
        FirstSelectedUIObject = isAsked ? m_aliasText : m_okButton;
        GamepadController.SetSelectedElement(FirstSelectedUIObject);
    }
}
