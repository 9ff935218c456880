using Engine;

namespace BobbleRally;

/// <summary>The popups of the duels' screens.</summary>
internal static class DuelPopups
{
    private const float k_width = 564, k_ring = 20;       // around the row with the focus

    public static void BuildNewChallenge(SceneObject owner)
    {
        var popup = owner.AddPopup<UINewMultiplayerChallengePopup>(k_width, 560, out var frame);
        frame.Poster("swords");
        popup.m_scrollView = Kit.List("Friends", out var rows, gap: 8).In(frame.Content).At(Corner.Top, 0, 38, 504 + 2 * k_ring, 330);
        popup.m_rows = rows;
        rows.Padding = k_ring;
        // Rows that go on below disappear in the paper, instead of being cut off.
        var end = Interface.New<Picture>("End").In(frame.Content).At(Corner.Top, 0, 328, frame.Room - 20, 40);
        end.IsHitTarget = false;
        var paper = end.Owner.Add<Gradient>();
        paper.bottomColor = Color.Rgb(0xe7eefa);
        paper.topColor = paper.bottomColor with { A = 0 };
        popup.m_nobody = Kit.Text("", 30, Styles.Dark, "Nobody").In(frame.Content).At(Corner.Top, 0, 110, 440, 160);
        popup.m_inviteFriendButton = Kit.Button("Add friend", Styles.Green, "FRIEND_ADD_TITLE", 30);
        popup.m_cancelButton = frame.AddAnswers(popup.m_inviteFriendButton, popup.OnInviteFriendClicked, popup.OnCancelButtonClicked);
        popup.FirstSelectedUIObject = popup.m_cancelButton;
    }
}
