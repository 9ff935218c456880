using Engine;

namespace BobbleRally;

/// <summary>The popups of the duels' screens.</summary>
internal static class DuelPopups
{
    private const float k_width = 926;

    public static void BuildNewChallenge(SceneObject owner)
    {
        var popup = owner.AddPopup<UINewMultiplayerChallengePopup>(k_width, 500, out var frame);
        popup.TitleText = frame.Title;
        frame.Poster("swords");
        popup.m_scrollView = Kit.List("Friends", out var rows, gap: 8).In(frame.Content).At(Corner.Top, 0, 44, 504 + 2 * DuelsLayout.k_room, 324);
        popup.m_rows = rows;
        rows.Padding = DuelsLayout.k_room;
        popup.m_nobody = Kit.Text("", 30, name: "Nobody").In(frame.Content).At(Corner.Top, 0, 110, 440, 160);
        popup.m_cancelButton = Kit.Button("Cancel", Styles.Blue, "BUTTON_CANCEL", 28);
        popup.m_inviteFriendButton = Kit.Button("Add friend", Styles.Green, "FRIEND_ADD_TITLE", 30);
        popup.m_cancelButton.Clicked += popup.OnCancelButtonClicked;
        popup.m_inviteFriendButton.Clicked += popup.OnInviteFriendClicked;
        frame.AddAnswers(popup.m_cancelButton, popup.m_inviteFriendButton);
        popup.FirstSelectedUIObject = popup.m_cancelButton;
    }
}
