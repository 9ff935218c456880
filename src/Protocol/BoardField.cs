namespace BobbleRally;

/// <summary>A stage's board.</summary>
public static class BoardField
{
    /// <summary>Among whom: all players, or <see cref="k_social"/>.</summary>
    public const string k_scope = "scope";

    /// <summary>Friends. Under the same name, <see cref="k_replays"/> has the one whose ghost is next.</summary>
    public const string k_social = "social";

    /// <summary>How many rows.</summary>
    public const string k_scopeSize = "scopeSize";

    public const string k_leaderboardData = "leaderboardData";
    public const string k_playerId = "playerId";
    public const string k_replays = "replays";

    // The rows; a row also has the fields of a player and of a run.
    public const string k_entries = "entries";
    public const string k_rank = "rank";
    public const string k_userName = "userName";
}
