namespace BobbleRally;

// Boards by their names, for who only wants to read them. Places count from 0.
public sealed partial class BraskSocial
{
    /// <summary>Somebody else keeps boards, too.</summary>
    public bool UseLeaderboards => GameServices != null;

    public int GetNumScores(string sLeaderboardName) => GetLeaderboard(sLeaderboardName)?.Scores.Count ?? 0;

    /// <summary>-1 when nobody stands there.</summary>
    public long GetScore(string sLeaderboardName, int nIndex) => At(sLeaderboardName, nIndex)?.Value ?? k_noScore;

    /// <summary>"0.01.12.34"; empty when nobody stands there.</summary>
    public string GetFormattedScore(string sLeaderboardName, int nIndex) =>
        At(sLeaderboardName, nIndex) is { } score ? GetLeaderboard(sLeaderboardName)!.Format(score.Value) : "";

    public User? GetScoreUser(string sLeaderboardName, int nIndex) => At(sLeaderboardName, nIndex) is { } score ? GetUser(score.BraskUserId) : null;

    /// <summary>The user's best place; -1 without one.</summary>
    public int GetUserScoreIndex(string sLeaderboardName, int nBraskUserID) => GetLeaderboard(sLeaderboardName)?.IndexOf(nBraskUserID) ?? -1;

    public int GetPlayerScoreIndex(string sLeaderboardName) => GetUserScoreIndex(sLeaderboardName, PlayerUser.BraskUserId);

    /// <returns>None for a board that stays.</returns>
    public DateTimeOffset? GetLeaderboardExpiryDate(string sLeaderboardName) => GetLeaderboard(sLeaderboardName)?.ExpiryDate;

    public void SetLeaderboardExpiryDate(string sLeaderboardName, DateTimeOffset expiryDate) => GetLeaderboard(sLeaderboardName)?.ExpiryDate = expiryDate;

    public bool HasLeaderboardExpired(string sLeaderboardName) => GetLeaderboard(sLeaderboardName) is { HasExpired: true };

    /// <summary>Whatever whoever shows the board wants to remember of it.</summary>
    public string? GetLeaderboardScoreType(string sLeaderboardName) => GetLeaderboard(sLeaderboardName)?.ScoreType;

    public void SetLeaderboardScoreType(string sLeaderboardName, string sScoreType) => GetLeaderboard(sLeaderboardName)?.ScoreType = sScoreType;

    private Score? At(string sLeaderboardName, int nIndex) => GetLeaderboard(sLeaderboardName)?.Scores.ElementAtOrDefault(nIndex);
}
