// The player's best on one stage among the built-in ghosts, best first. Each ghost that is left behind is a star.
//   Leaderboard.Entry   a row, and which of two is better
//   Leaderboard.File    how it is kept

namespace BobbleRally;

public sealed partial class Leaderboard(string stageName)
{
    public const int k_mostStars = 3;

    private readonly List<LeaderboardEntry> m_entries = [];
    private readonly List<LeaderboardEntry> m_ghostEntries = [];
    private int m_numStars;

    public event Action? StarsChanged;

    public int NumEntries => m_entries.Count;

    /// <summary>-1 while the player isn't on it.</summary>
    public int PlayerIndex { get; private set; } = -1;

    [ForPhones] public LeaderboardEntry? PlayerEntry => PlayerIndex < 0 ? null : m_entries[PlayerIndex];

    /// <summary>Written by developers only: it gives the stage's best result a value that earns so many.</summary>
    public int NumStars
    {
        get => m_numStars;
        set => EarnStars(value);
    }

    public LeaderboardEntry GetEntry(int index) => m_entries[index];

    public LeaderboardEntry? FindRival(string name) => m_entries.Find(entry => !entry.IsPlayer && !entry.IsBraskGhost && entry.Name == name);

    /// <summary>The ghosts are remembered.</summary>
    public void Clear()
    {
        m_entries.Clear();
        PlayerIndex = -1;
    }

    public void AddEntry(LeaderboardEntry entry)
    {
        if (entry.IsPlayer) PlayerIndex = m_entries.Count;
        if (entry.IsBraskGhost)
        {
            m_ghostEntries.RemoveAll(known => known.BraskGhostIndex == entry.BraskGhostIndex);
            m_ghostEntries.Add(entry);
        }
        m_entries.Add(entry);
    }

    /// <summary>
    /// Puts the player's new result in its place, unless an older one is better. The answer is where the player stands now.
    /// </summary>
    public int UpdatePlayerEntry(LeaderboardEntry playerEntry, bool shouldFlagOvertaken)
    {
        int old = m_entries.FindIndex(entry => entry.IsPlayer);
        int place = m_entries.FindIndex(playerEntry.BeatsEntry);
        if (old >= 0 && (place < 0 || old < place)) place = old;
        else
        {
            if (place < 0) place = m_entries.Count;
            playerEntry.Rank = place < m_entries.Count ? m_entries[place].Rank : m_entries.Count == 0 ? 1 : m_entries[^1].Rank + 1;
            if (old >= 0) m_entries.RemoveAt(old);
            int end = old >= 0 ? old : m_entries.Count;
            for (int i = place; i < end; i++) Overtake(m_entries[i], shouldFlagOvertaken);
            m_entries.Insert(place, playerEntry);
        }
        PlayerIndex = place;
        SetStars(k_mostStars - m_entries.Take(place).Count(entry => entry.IsBraskGhost));
        return place;
    }

    /// <summary>Where such a result would stand, counted from the end over all that it beats.</summary>
    public int GetIndexForEntry(LeaderboardEntry entry)
    {
        int index = m_entries.Count - 1;
        while (index >= 0 && entry.BeatsEntry(m_entries[index])) index--;
        return index < 0 ? m_entries.Count : index;
    }

    public void ClearPlayerEntry()
    {
        if (PlayerIndex < 0) return;
        m_entries.RemoveAt(PlayerIndex);
        PlayerIndex = -1;
        SetStars(0);
        Save();
    }

    /// <summary>False when the stage's ghosts have been recorded anew since.</summary>
    public bool Holds(StageInfo.Ghost[] ghosts) => m_ghostEntries.Count == ghosts.Length && m_ghostEntries.TrueForAll(entry =>
        ghosts.ElementAtOrDefault(entry.BraskGhostIndex) is { } ghost
        && (ghost.Distance, ghost.Time) == (entry.Distance, entry.TimeInSeconds));

    private static void Overtake(LeaderboardEntry entry, bool shouldFlag)
    {
        entry.Rank++;
        entry.WasOvertaken = shouldFlag;
    }

    private void SetStars(int stars)
    {
        if (m_numStars == stars) return;
        m_numStars = stars;
        StarsChanged?.Invoke();
    }

    private void EarnStars(int stars)
    {
        var stage = Game.SetLibrary.FindStageByName(stageName);
        var beaten = stars > 0 ? m_ghostEntries.ElementAtOrDefault(Math.Max(0, m_ghostEntries.Count - stars)) : null;
        bool isFinished = beaten?.IsFinished == true;
        stage.BestDistance = beaten == null ? 0 : isFinished ? beaten.Distance : beaten.Distance + 1;
        stage.BestTime = isFinished ? beaten!.TimeInSeconds - 1 : StageInfo.k_noBestTimeValue;
        if (m_entries.RemoveAll(entry => entry.IsPlayer) > 0) PlayerIndex = -1;
        foreach (var entry in m_entries) entry.WasOvertaken = false;
        stage.UpdatePlayerLeaderboardEntry();
        Save();
    }
}
