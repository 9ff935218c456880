using Engine;

namespace BobbleRally;

/// <summary>The popups of the duels' screens.</summary>
internal static class DuelPopups
{
    private const float k_width = 600;

    public static void BuildNewChallenge(SceneObject owner)
    {
        var popup = owner.AddPopup<UINewMultiplayerChallengePopup>(k_width, 500, out var frame);
        popup.TitleText = frame.Title;
        Kit.Icon("swords").In(frame.Window).At(Corner.TopLeft, -50, -56, 116, 116);
        popup.m_scrollView = Kit.List("Friends", out var rows, gap: 8).In(frame.Window).At(Corner.Top, 0, 44, 504 + 2 * DuelsLayout.k_room, 324);
        popup.m_rows = rows;
        rows.Padding = DuelsLayout.k_room;
        popup.m_nobody = Kit.Text("MP_NO_FRIENDS", 24, name: "Nobody").In(frame.Window).At(Corner.Top, 0, 140, 440, 100);
        popup.m_cancelButton = Kit.Button("Cancel", Styles.Blue, "BUTTON_CANCEL", 28).Size(230, 78);
        popup.m_inviteFriendButton = Kit.Button("Add friend", Styles.Green, "FRIEND_ADD_TITLE", 26).Size(270, 78);
        popup.m_cancelButton.Clicked += popup.OnCancelButtonClicked;
        popup.m_inviteFriendButton.Clicked += popup.OnInviteFriendClicked;
        Kit.Line(20, popup.m_cancelButton, popup.m_inviteFriendButton).In(frame.Window).At(Corner.Bottom, 0, 30, k_width, 78);
        popup.FirstSelectedUIObject = popup.m_cancelButton;
    }
}
