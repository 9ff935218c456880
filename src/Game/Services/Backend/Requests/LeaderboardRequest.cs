namespace BobbleRally;

/// <summary>The part of a stage's leaderboard around the player, best first.</summary>
/// <param name="isFriendsOnly">Only the player and friends.</param>
/// <param name="size">In rows.</param>
public sealed class LeaderboardRequest(string stage, bool isFriendsOnly, int size) : ServiceRequest<LeaderboardRequest.Reply?>(EventName.k_getLeaderboard)
{
    // If a player has several accounts, the picture comes from the first of these.
    private static readonly (string Key, string Prefix)[] s_avatars =
        [(PlayerField.k_fbid, "FB:"), (PlayerField.k_gpid, "GP:"), (PlayerField.k_gyid, "GY:"), (PlayerField.k_avatarId, "AV:")];

    /// <param name="Rival">The id of the ghost to race next; empty for none.</param>
    public sealed record Reply(IReadOnlyList<Row> Rows, string Player, string Rival)
    {
        public int Friends => Math.Max(0, Rows.Count - 1);

        /// <summary>No friend is ahead of the player.</summary>
        public bool IsPlayerFirst => !Rows.Skip(1).Any(row => row.Player == Player);
    }

    /// <param name="Avatar">The source of the picture. "AV:2", for example, is the third of the game's own.</param>
    public sealed record Row(string Player, string Name, int Rank, int Distance, float Time, int Vehicle, int Prestige, string Avatar);

    protected override IReadOnlyDictionary<string, object?> Arguments
    {
        get
        {
            var arguments = new Dictionary<string, object?> { [RunField.k_track] = stage, [BoardField.k_scopeSize] = size };
            if (isFriendsOnly) arguments[BoardField.k_scope] = BoardField.k_social;
            return arguments;
        }
    }

    // Null when the reply can't be read. The leaderboard on this machine then stays as it is.
    protected override Reply? Read(ResponseHelper reply)
    {
        var board = reply.GetPart(BoardField.k_leaderboardData);
        if (board?.Data?.GetValueOrDefault(BoardField.k_entries) is not List<object?>) return null;
        return new(
            board.GetParts(BoardField.k_entries).ConvertAll(ReadRow),
            board.GetString(BoardField.k_playerId, ""),
            board.GetPart(BoardField.k_replays)?.GetString(BoardField.k_social, "") ?? "");
    }

    private static Row ReadRow(ResponseHelper row)
    {
        var (key, prefix) = Array.Find(s_avatars, avatar => row.ContainsKey(avatar.Key));
        return new(
            row.GetString(PlayerField.k_userId, ""),
            row.GetString(BoardField.k_userName, ""),
            row.GetInt(BoardField.k_rank, 0),
            row.GetInt(RunField.k_distanceCovered, 0),
            row.GetFloat(RunField.k_timeTaken, 0),
            row.GetInt(RunField.k_vehicleId, 0),
            row.GetInt(RunField.k_prestigeValue, 0),
            key == null ? "NONE" : prefix + row.GetString(key, ""));
    }
}
