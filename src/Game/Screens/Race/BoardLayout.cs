using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A stage's leaderboard, for the results and the map. Pressing a row for longer shows details.</summary>
internal static class BoardLayout
{
    // Room around the rows. The player's row is larger, and rises above the others. The gap below the last row keeps the next one out of view.
    private const float k_beside = 12, k_above = 5, k_below = -3;

    /// <param name="rows">The number of visible rows. The others can be scrolled into view.</param>
    public static UILeaderboard Build(int rows, out LeaderboardCard held)
    {
        var board = Interface.New<Box>("Board").Size(BoardRow.Width + 12, rows * BoardRow.Pitch).Owner.Add<UILeaderboard>();
        board.m_scroll = Rows(board, rows);
        board.m_heldRow = held = LeaderboardCard.Build().In(board);
        AddInvitation(board);
        return board;
    }

    public static UILeaderboardEntry AddRow(UILeaderboard board, int place)
    {
        var look = Kit.BoardRow("Row");
        look.Owner.Add<Animator>().Controller = RaceMotion.BoardRow(BoardRow.Pitch);
        var row = look.Owner.Add<UILeaderboardEntry>();
        row.m_row = look;
        row.m_holdDownPopup = board.m_heldRow;
        return row.In(board.m_scroll.Content).At(Corner.Top, 0, place * BoardRow.Pitch, BoardRow.Width, BoardRow.Height);
    }

    private static UILeaderboardScrollRect Rows(UILeaderboard board, int rows)
    {
        var window = Interface.New<Picture>("Rows").In(board).Fill();
        window.Tint = Color.Clear;
        window.Box.SizeDelta = new(2 * k_beside, k_above + k_below);
        window.Box.AnchoredPosition = new(0, (k_above - k_below) / 2);
        window.Owner.Add<Clip>();
        var scroll = window.Owner.Add<UILeaderboardScrollRect>();
        scroll.Room = rows;
        scroll.Movement = ScrollMovement.Clamped;
        scroll.WheelStep = BoardRow.Pitch;
        scroll.Viewport = Interface.New<Box>("View").In(window).Fill();
        scroll.Viewport.SizeDelta = -window.Box.SizeDelta;
        scroll.Viewport.AnchoredPosition = -window.Box.AnchoredPosition;
        scroll.Content = Interface.New<Box>("All").In(scroll.Viewport);
        scroll.Content.AnchorMin = new(0.5f, 1);
        scroll.Content.AnchorMax = new(0.5f, 1);
        scroll.Content.Pivot = new(0.5f, 1);
        scroll.Content.SizeDelta = new(BoardRow.Width, 0);
        scroll.Content.AnchoredPosition = Vector2.Zero;
        scroll.m_bar = Bar(scroll).In(board).At(Corner.Right, -9, 0, 5, rows * BoardRow.Pitch - 10);
        return scroll;
    }

    private static Panel Bar(ScrollView rows)
    {
        var way = Kit.Panel("Way", PanelStyle.Flat(0x14204a, 3, 0.6f));
        var bar = way.Owner.Add<ScrollBar>();
        bar.View = rows;
        bar.Handle = Kit.Panel("Part in view", PanelStyle.Flat(0x9dbcff, 3)).In(way).Fill().Box;
        return way;
    }

    // It sits at the edge of the leaderboard's card. Keys can't reach it; players without a mouse find the same in the options.
    private static void AddInvitation(UILeaderboard board)
    {
        var invitation = board.m_notLoggedInPanel = Kit.IconButton("Invitation", Styles.Purple, "toy-friends", 50).In(board).At(Corner.Left, -66, 0, 66, 62);
        invitation.Clicked += board.OnFacebookLoginPressed;
        invitation.Navigation = new Navigation(NavigationMode.None);
        invitation.Owner.SetActive(false);
    }
}
