using System.Globalization;
using Engine;

namespace BobbleRally;

// The social network knows only all-time scores. For boards of a day or a week, the game itself remembers when each score was driven.
public sealed partial class BraskSocial
{
    private const long k_noScore = -1;
    private const int k_week = 7, k_year = 364;      // days

    private static long Today => World.Current.Time.UtcNow.ToUnixTimeSeconds() / (24 * 60 * 60);

    /// <summary>The player's best of today or this week, or -1. It also replaces the saved best of this board.</summary>
    public long RetrieveLocalTimeScopeScore(string sLeaderboardName)
    {
        if (GetLeaderboard(sLeaderboardName) is not { } board) return k_noScore;
        if (board.TimeScope == ETimeScope.k_eAllTime) return ReadBest(sLeaderboardName) ?? k_noScore;
        long? best = null;
        for (long day = Today; day > Today - (board.TimeScope == ETimeScope.k_eToday ? 1 : k_week); day--)
            if (ReadScore(KeyOf(board, day)) is { } score && (best == null || board.IsBetter(score, best.Value))) best = score;
        if (board.TimeScope == ETimeScope.k_eWeek) ForgetOldDays(board);
        SaveBest(sLeaderboardName, best ?? k_noScore);
        return best ?? k_noScore;
    }

    /// <summary>For how many days the user has had this score.</summary>
    public int GetUserScoreAge(string sLeaderboardName, string sUserID, long nNewScore)
    {
        string key = $"{k_savedBoard}{sLeaderboardName}_{sUserID}", score = nNewScore.ToString(CultureInfo.InvariantCulture);
        if (BraskPlayerPrefs.GetString(key, "").Split('_') is [var known, var since] && known == score
            && long.TryParse(since, CultureInfo.InvariantCulture, out long day))
            return (int)(Today - day);
        BraskPlayerPrefs.SetString(key, $"{score}_{Today}");
        return 0;
    }

    /// <summary>
    /// A friend's score may be older than the board's day or week. The player's own scores always count as
    /// outdated here, as the game knows them better.
    /// </summary>
    public bool IsUserScoreOutOfDate(string sLeaderboardName, User user, long nScore)
    {
        if (GetLeaderboard(sLeaderboardName) is not { } board || !IsOfDays(board)) return false;
        if (user == PlayerUser) return true;
        return GetUserScoreAge(sLeaderboardName, user.FacebookID ?? "", nScore) > (board.TimeScope == ETimeScope.k_eWeek ? k_week : 1);
    }

    private static void StoreLocalTimeScopeScore(Leaderboard board, long nScore)
    {
        string key = KeyOf(board, Today);
        if (IsOfDays(board) && (ReadScore(key) is not { } best || board.IsBetter(nScore, best))) SaveScore(key, nScore);
    }

    private static void ForgetOldDays(Leaderboard board)
    {
        for (long day = Today - k_week; day >= Today - k_year; day--) BraskPlayerPrefs.DeleteKey(KeyOf(board, day));
    }

    private static bool IsOfDays(Leaderboard board) => board.TimeScope != ETimeScope.k_eAllTime && (board.Provider & ESocialProvider.k_eFacebook) != 0;

    private static string KeyOf(Leaderboard board, long day) => string.Create(CultureInfo.InvariantCulture, $"{k_savedBoard}{board.Name}_{day}");
}
