namespace BobbleRally;

// Reads boards by name, for screens that only show them. Places count from 0.
public sealed partial class BraskSocial
{
    /// <summary>A provider on this machine keeps leaderboards.</summary>
    [ForPhones] public bool UseLeaderboards => GameServices != null;

    [ForPhones] public int GetNumScores(string sLeaderboardName) => GetLeaderboard(sLeaderboardName)?.Scores.Count ?? 0;

    /// <summary>-1 when the place is empty.</summary>
    [ForPhones] public long GetScore(string sLeaderboardName, int nIndex) => At(sLeaderboardName, nIndex)?.Value ?? k_noScore;

    /// <summary>Such as "0.01.12.34"; empty when the place is empty.</summary>
    [ForPhones] public string GetFormattedScore(string sLeaderboardName, int nIndex) =>
        At(sLeaderboardName, nIndex) is { } score ? GetLeaderboard(sLeaderboardName)!.Format(score.Value) : "";

    [ForPhones] public User? GetScoreUser(string sLeaderboardName, int nIndex) => At(sLeaderboardName, nIndex) is { } score ? GetUser(score.BraskUserId) : null;

    /// <summary>The user's best place, or -1.</summary>
    public int GetUserScoreIndex(string sLeaderboardName, int nBraskUserID) => GetLeaderboard(sLeaderboardName)?.IndexOf(nBraskUserID) ?? -1;

    [ForPhones] public int GetPlayerScoreIndex(string sLeaderboardName) => GetUserScoreIndex(sLeaderboardName, PlayerUser.BraskUserId);

    /// <returns>Null for a board that never expires.</returns>
    [ForPhones] public DateTimeOffset? GetLeaderboardExpiryDate(string sLeaderboardName) => GetLeaderboard(sLeaderboardName)?.ExpiryDate;

    [ForPhones]
    public void SetLeaderboardExpiryDate(string sLeaderboardName, DateTimeOffset expiryDate) => GetLeaderboard(sLeaderboardName)?.ExpiryDate = expiryDate;

    [ForPhones] public bool HasLeaderboardExpired(string sLeaderboardName) => GetLeaderboard(sLeaderboardName) is { HasExpired: true };

    /// <summary>A note that the screen which shows the board may attach to it.</summary>
    [ForPhones] public string? GetLeaderboardScoreType(string sLeaderboardName) => GetLeaderboard(sLeaderboardName)?.ScoreType;

    [ForPhones] public void SetLeaderboardScoreType(string sLeaderboardName, string sScoreType) => GetLeaderboard(sLeaderboardName)?.ScoreType = sScoreType;

    private Score? At(string sLeaderboardName, int nIndex) => GetLeaderboard(sLeaderboardName)?.Scores.ElementAtOrDefault(nIndex);
}
