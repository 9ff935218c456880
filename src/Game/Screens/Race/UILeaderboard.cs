using System.Collections;
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// A stage's leaderboard around the player. After a run, the player's row climbs past those that it has beaten, and each beaten ghost gives a star.
/// </summary>
public sealed partial class UILeaderboard : UIElement
{
    private const float k_lift = 0.14f, k_swap = 0.32f, k_place = 0.2f;

    /// <summary>All rows created so far. There are as many as the longest leaderboard has needed.</summary>
    internal UILeaderboardEntry[] m_leaderboardEntries = [];

    /// <summary>The visible rows.</summary>
    internal IEnumerable<UILeaderboardEntry> Seen => m_leaderboardEntries.Skip(m_scroll.First).Take(m_scroll.Room);

    internal UILeaderboardScrollRect m_scroll = null!;
    internal LeaderboardCard m_heldRow = null!;

    /// <summary>The leaderboard is part of the results.</summary>
    internal bool m_isEndOfRun;

    private Leaderboard? m_leaderboard;
    private StageInfo? m_stage;
    private bool m_hasRisen;

    /// <summary>Called when the player's row has finished climbing.</summary>
    private Action? m_onArrived;

    /// <summary>The index of the row where the player's climb ends.</summary>
    private int m_ownRow;

    /// <summary>The player has won a star. Gives the place on the canvas from which it comes.</summary>
    public event Action<Vector2>? OnAwardStar;

    /// <summary>False: the player's row is labelled as their previous best, which this run hasn't reached.</summary>
    internal bool IsOfThisRun { get; set; } = true;

    [ForPhones] public int GetNumEntries() => m_leaderboard?.NumEntries ?? 0;

    /// <summary>Shows the present state of the leaderboard without animation. This also ends a climb.</summary>
    /// <param name="hasRisen">The player has just risen on the leaderboard.</param>
    public void PopulateButtons(StageInfo stage, bool hasRisen = false)
    {
        StopRoutines();
        foreach (var row in m_leaderboardEntries)
            if (row.Owner.IsActive) row.PlayAnimation(UILeaderboardEntry.Animation.Place, 1);
        m_stage = stage;
        m_leaderboard = stage.GetLeaderboard();
        m_hasRisen = hasRisen;
        if (stage.BestDistance > 0) stage.UpdatePlayerLeaderboardEntry();
        DisplayEntries(m_leaderboard, placesToClimb: 0);
        UpdateInvitation();
        if (hasRisen) Array.Find(m_leaderboardEntries, static row => row.IsPlayer)?.m_row.Mark(isWon: null, hasRisen);
        Arrive();
    }

    /// <summary>
    /// Adds friends to the leaderboard, as soon as the service has stored the last run and answers. The screen runs this routine, as it also matters
    /// when the leaderboard isn't visible: it brings the next ghost to race against.
    /// </summary>
    public IEnumerator RefreshEntries()
    {
        var stage = m_stage;
        var boards = Game.Manager<OnlineBoards>();
        while (boards.IsPosting) yield return null;
        if (stage == null || stage != m_stage) yield break;
        boards.Refresh(stage, hasNews =>
        {
            // The player may have left, or be looking at another stage.
            if (hasNews && this.IsAlive() && IsRunning && stage == m_stage) PopulateButtons(stage, m_hasRisen);
        });
    }

    /// <summary>Shows the player's new result below the rows that it is about to pass.</summary>
    public void UpdatePlayerEntryDisplay(int placesWon)
    {
        if (m_leaderboard != null) DisplayEntries(m_leaderboard, placesWon);
    }

    /// <summary>Lets the player's row climb, as far as there are rows.</summary>
    public void AnimatePlayerRankIncrease(int count, Action? onComplete)
    {
        m_onArrived = onComplete;
        if (count > 0) Run(Climb(count));
        else Arrive();
    }

    private void Arrive()
    {
        var listener = m_onArrived;
        m_onArrived = null;
        listener?.Invoke();
    }

    // The climb starts in a visible row.
    private void DisplayEntries(Leaderboard board, int placesToClimb)
    {
        int own = board.PlayerIndex, rows = board.NumEntries;
        if (own >= 0 && board.GetEntry(own).Distance <= 0) (own, rows) = (-1, rows - 1);       // last, and without a result yet
        m_ownRow = own;
        MakeRoom(rows);
        if (!m_scroll.IsDragging) m_scroll.SetAnchoredPositionByIndex(own);
        int start = own < 0 ? rows : Math.Min(own + placesToClimb, m_scroll.First + m_scroll.Room - 1);
        for (int place = 0; place < m_leaderboardEntries.Length; place++)
        {
            var row = m_leaderboardEntries[place];
            row.Owner.SetActive(place < rows);
            if (place >= rows) continue;
            row.SetData(board.GetEntry(place == start ? own : own >= 0 && place >= own && place < start ? place + 1 : place), isBeaten: place > start);
            row.SetRank(board.GetEntry(place).Rank);
            if (row.IsPlayer && !IsOfThisRun) row.m_row.Name.Text = BraskCore.Localise("LEADERBOARD_BEST");
        }
    }

    private void MakeRoom(int rows)
    {
        for (int place = m_leaderboardEntries.Length; place < rows; place++) m_leaderboardEntries = [.. m_leaderboardEntries, BoardLayout.AddRow(this, place)];
        m_scroll.Fit(rows);
    }

    // The climb is timed by itself and doesn't wait for the rows' animators, so it always ends.
    private IEnumerator Climb(int count)
    {
        int place = Array.FindLastIndex(m_leaderboardEntries, row => row.IsPlayer);
        UILeaderboardEntry? upper = null;
        if (place > m_ownRow) m_leaderboardEntries[place].TriggerAnimation(UILeaderboardEntry.Animation.Lift);
        yield return Wait.RealSeconds(k_lift);
        for (; count > 0 && place > m_ownRow; count--, place--)
        {
            var lower = m_leaderboardEntries[place];
            upper = m_leaderboardEntries[place - 1];
            lower.TriggerAnimation(UILeaderboardEntry.Animation.Increase);
            upper.TriggerAnimation(UILeaderboardEntry.Animation.Decrease);
            yield return Wait.RealSeconds(k_swap);
            bool passedGhost = upper.IsBraskGhost;
            lower.SwapData(upper);
            lower.PlayAnimation(UILeaderboardEntry.Animation.Place, 1);
            upper.PlayAnimation(UILeaderboardEntry.Animation.Lift, 1);
            yield return null;
            if (passedGhost) OnAwardStar?.Invoke(lower.m_row.Star.Box.ToCanvas(lower.m_row.Star.Box.Area.Center));
        }
        upper?.TriggerAnimation(UILeaderboardEntry.Animation.Place);
        yield return Wait.RealSeconds(k_place);
        Arrive();
    }
}
