using System.Globalization;

namespace BobbleRally;

// The player's best score on each board is kept in the saved game, and providers are told of it.
public sealed partial class BraskSocial
{
    // Without this prefix, a board could overwrite an achievement of the same name.
    private const string k_savedBoard = "Board_";

    private readonly OrderedDictionary<string, Leaderboard> m_leaderboards = [];

    /// <summary>Boards of these providers have changed.</summary>
    public event Action<ESocialProvider>? NewLeaderboardData;

    /// <returns>False when the name is empty.</returns>
    public bool AddLeaderboard(
        string sLeaderboardName, EUserScope userScope, ETimeScope timeScope, int nFrom, int nTo, EScoreFormatType eScoreFormat, EScoreSortOrder eScoreOrder,
        ESocialProvider eProviders)
    {
        if (string.IsNullOrEmpty(sLeaderboardName))
        {
            BraskCore.LogWarning("BraskSocial.AddLeaderboard: leaderboard has a null or empty name!");
            return false;
        }
        bool isNew = !m_leaderboards.TryGetValue(sLeaderboardName, out var board);
        if (isNew)
        {
            board = new Leaderboard(sLeaderboardName, eScoreFormat, eScoreOrder) { UserScope = userScope, TimeScope = timeScope, From = nFrom, To = nTo };
            m_leaderboards.Add(sLeaderboardName, board);
        }
        foreach (var provider in Asked(eProviders))
            if (provider.TakesBoard(sLeaderboardName)) board!.Provider |= provider.Kind;
        if (isNew) SyncScore(sLeaderboardName, ESocialProvider.k_eNone);
        return true;
    }

    public Leaderboard? GetLeaderboard(string sLeaderboardName) => m_leaderboards.GetValueOrDefault(sLeaderboardName);

    /// <summary>In the order in which they were added.</summary>
    public IEnumerable<Leaderboard> Leaderboards => m_leaderboards.Values;

    /// <summary>Saves the score and posts it to the providers if it is better than the player's best.</summary>
    public void ReportScore(string sLeaderboardName, long nScore, ESocialProvider eProviders)
    {
        if (GetLeaderboard(sLeaderboardName) is not { HasExpired: false } board)
        {
            string reason = m_leaderboards.ContainsKey(sLeaderboardName) ? "has expired" : "not found";
            BraskCore.Log($"BraskSocial[Leaderboards] - Leaderboard '{sLeaderboardName}' {reason}!");
            return;
        }
        StoreLocalTimeScopeScore(board, nScore);
        if (ReadBest(sLeaderboardName) is { } best && !board.IsBetter(nScore, best)) return;
        SaveBest(sLeaderboardName, nScore);
        InsertScore(sLeaderboardName, nScore, PlayerUser.BraskUserId, bKeepOnlyUsersBestScore: true);
        PostScore(sLeaderboardName, nScore, eProviders);
    }

    /// <summary>Posts only to those of the providers that keep this board.</summary>
    public void PostScore(string sLeaderboardName, long nScore, ESocialProvider eProviders)
    {
        if (GetLeaderboard(sLeaderboardName) is not { } board) return;
        foreach (var provider in Asked(eProviders & board.Provider)) provider.PostScore(sLeaderboardName, nScore);
    }

    /// <summary>Posts the player's best score again, as the providers may have been out of reach when it was driven.</summary>
    public void SyncScore(string sLeaderboardName, ESocialProvider eProviders)
    {
        if (GetLeaderboard(sLeaderboardName) is not { HasExpired: false } board) return;
        if (IsOfDays(board) && RetrieveLocalTimeScopeScore(sLeaderboardName) == k_noScore) RemoveScore(sLeaderboardName, PlayerUser.BraskUserId);
        if (ReadBest(sLeaderboardName) is not { } best) return;
        InsertScore(sLeaderboardName, best, PlayerUser.BraskUserId, bKeepOnlyUsersBestScore: true);
        PostScore(sLeaderboardName, best, eProviders);
    }

    /// <summary>Posts the player's best scores to these providers, and requests those of others.</summary>
    public void RequestScores(ESocialProvider eProviders)
    {
        foreach (string name in m_leaderboards.Keys) SyncScore(name, eProviders);
        foreach (var provider in Asked(eProviders)) provider.RequestScores();
    }

    /// <returns>The score that is on the board now, which may be an earlier and better one. Null when there is no such board.</returns>
    public Score? InsertScore(string sLeaderboardName, long nValue, int nBraskUserID, bool bKeepOnlyUsersBestScore) =>
        GetLeaderboard(sLeaderboardName)?.Insert(nValue, nBraskUserID, bKeepOnlyUsersBestScore);

    /// <summary>Providers call this for each score they have received, and then <see cref="TellOfScores"/> once.</summary>
    internal void MergeScore(string sLeaderboardName, long nValue, User user, ESocialProvider provider)
    {
        if (IsUserScoreOutOfDate(sLeaderboardName, user, nValue)) return;
        if (InsertScore(sLeaderboardName, nValue, user.BraskUserId, bKeepOnlyUsersBestScore: true) is { } score && score.Value == nValue)
            score.Provider |= provider;
    }

    internal void TellOfScores(ESocialProvider providers) => NewLeaderboardData?.Invoke(providers);

    public Score? RemoveScore(string sLeaderboardName, int nBraskUserID) => GetLeaderboard(sLeaderboardName)?.Remove(nBraskUserID);

    public void RemoveScores(int nBraskUserID)
    {
        foreach (var board in Leaderboards) board.Remove(nBraskUserID);
    }

    public void RemoveScores(ESocialProvider eProviders)
    {
        foreach (var board in Leaderboards) board.Remove(eProviders, PlayerUser.BraskUserId);
        TellOfScores(eProviders & ProvidersActive);
    }

    /// <summary>Opens the provider's own screen; with an empty name it shows all boards.</summary>
    public void ShowNativeLeaderboardUI(string sLeaderboardName, ESocialProvider eProviders)
    {
        foreach (var provider in Asked(eProviders)) provider.ShowBoard(sLeaderboardName);
    }

    private static long? ReadBest(string sLeaderboardName) => ReadScore(k_savedBoard + sLeaderboardName);

    private static void SaveBest(string sLeaderboardName, long nScore) => SaveScore(k_savedBoard + sLeaderboardName, nScore);

    private static long? ReadScore(string key) =>
        long.TryParse(BraskPlayerPrefs.GetString(key, ""), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out long score) && score != k_noScore
            ? score : null;

    private static void SaveScore(string key, long score) => BraskPlayerPrefs.SetString(key, score.ToString(CultureInfo.InvariantCulture));
}
