using Engine;

namespace BobbleRally;

/// <summary>A stage's board, as the results and the map show it. A row that is held down tells more.</summary>
internal static class BoardLayout
{
    public static UILeaderboard Build(int rows, out LeaderboardCard held)
    {
        var board = Interface.New<Box>("Board").Size(BoardRow.Width + 12, rows * BoardRow.Pitch).Owner.Add<UILeaderboard>();
        board.m_leaderboardEntries = new UILeaderboardEntry[rows];
        for (int i = 0; i < rows; i++) board.m_leaderboardEntries[i] = Row().In(board).At(Corner.Top, 0, i * BoardRow.Pitch, BoardRow.Width, BoardRow.Height);
        held = LeaderboardCard.Build().In(board);
        foreach (var row in board.m_leaderboardEntries) row.m_holdDownPopup = held;
        AddInvitation(board);
        return board;
    }

    // On the edge of the board's card. With keys, the options lead there.
    private static void AddInvitation(UILeaderboard board)
    {
        var invitation = board.m_notLoggedInPanel = Kit.IconButton("Invitation", Styles.Purple, "heart", 42).In(board).At(Corner.Left, -66, 0, 66, 62);
        invitation.Clicked += board.OnFacebookLoginPressed;
        invitation.Navigation = new Navigation(NavigationMode.None);
        invitation.Owner.SetActive(false);
    }

    private static UILeaderboardEntry Row()
    {
        var look = Kit.BoardRow("Row");
        look.Owner.Add<Animator>().Controller = RaceMotion.BoardRow(BoardRow.Pitch);
        var row = look.Owner.Add<UILeaderboardEntry>();
        row.m_row = look;
        return row;
    }
}
