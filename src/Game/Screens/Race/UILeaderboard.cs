using System.Collections;
using Engine;

namespace BobbleRally;

/// <summary>
/// A stage's board: the player among the built-in ghosts. After a run the player's row climbs past those that it has beaten, and each
/// ghost left behind is a star.
/// </summary>
public sealed class UILeaderboard : UIElement
{
    private const float k_lift = 0.14f, k_swap = 0.32f, k_place = 0.2f;

    internal UILeaderboardEntry[] m_leaderboardEntries = [];

    private Leaderboard? m_leaderboard;

    /// <summary>With the place on the canvas from which the star comes.</summary>
    public event Action<System.Numerics.Vector2>? OnAwardStar;

    public int GetNumEntries() => m_leaderboard?.NumEntries ?? 0;

    /// <summary>As the board stands. Before a run's records are saved, that is how it stood before the run.</summary>
    public void PopulateButtons(StageInfo stage)
    {
        m_leaderboard = stage.GetLeaderboard();
        if (stage.BestDistance > 0) stage.UpdatePlayerLeaderboardEntry();
        DisplayEntries(m_leaderboard);
    }

    /// <summary>The player's new result where the old one stood: from there the row climbs.</summary>
    public void UpdatePlayerEntryDisplay()
    {
        if (m_leaderboard?.PlayerEntry is not { } player) return;
        int place = Array.FindIndex(m_leaderboardEntries, row => row.IsPlayer || !row.Owner.IsSwitchedOn);
        if (place < 0) place = m_leaderboardEntries.Length - 1;
        m_leaderboardEntries[place].SetData(player);
        m_leaderboardEntries[place].SetRank(place + 1);
    }

    public void AnimatePlayerRankIncrease(int count, Action? onComplete)
    {
        if (count > 0) Run(Climb(count, onComplete));
        else onComplete?.Invoke();
    }

    private void DisplayEntries(Leaderboard board)
    {
        int count = board.NumEntries, rows = m_leaderboardEntries.Length;
        int first = Math.Max(0, Math.Min(count - rows, board.PlayerIndex - (rows - 1) / 2));
        for (int i = 0; i < rows; i++)
            if (first + i < count) m_leaderboardEntries[i].SetData(board.GetEntry(first + i));
            else m_leaderboardEntries[i].Owner.SetActive(false);
    }

    // By the clock, not by what the rows' animators report: whatever becomes of those, the climb ends.
    private IEnumerator Climb(int count, Action? onComplete)
    {
        int place = Array.FindLastIndex(m_leaderboardEntries, row => row.IsPlayer);
        UILeaderboardEntry? upper = null;
        if (place > 0) m_leaderboardEntries[place].TriggerAnimation(UILeaderboardEntry.Animation.Lift);
        yield return Wait.RealSeconds(k_lift);
        for (; count > 0 && place > 0; count--, place--)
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
            if (passedGhost) OnAwardStar?.Invoke(upper.Owner.Require<Box>().ToCanvas(upper.Owner.Require<Box>().Area.At(new(0.8f, 0.5f))));
        }
        upper?.TriggerAnimation(UILeaderboardEntry.Animation.Place);
        yield return Wait.RealSeconds(k_place);
        onComplete?.Invoke();
    }
}
