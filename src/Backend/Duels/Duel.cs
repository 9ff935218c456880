namespace BobbleRally.Backend.Duels;

/// <summary>What a duel wants of one of its two players. Games know the states by these names.</summary>
internal enum DuelState
{
    /// <summary>The player drives the first run of a round.</summary>
    Create,

    /// <summary>The player drives against the other's run.</summary>
    Respond,

    /// <summary>The other has answered, and the player hasn't watched it yet.</summary>
    Replay,

    /// <summary>It's the other's turn.</summary>
    Waiting,

    /// <summary>As above, but there is no other yet.</summary>
    AwaitingOpponent,
}

/// <summary>
/// Two players on one stage, round after round. One of them drives first, the other answers and begins the next round; so the creator begins
/// all the odd ones.
/// </summary>
/// <param name="Opponent">Null as long as no player has taken the duel.</param>
internal sealed record Duel(string Id, string Stage, string Creator, string? Opponent)
{
    public long Round { get; init; } = 1;

    /// <summary>The first run of this round is there.</summary>
    public bool IsAnswering { get; init; }

    /// <summary>The second player of this round hasn't watched yet how the round before ended.</summary>
    public bool IsUnwatched { get; init; }

    public long CreatorWins { get; init; }
    public long OpponentWins { get; init; }

    public string? First => Round % 2 == 1 ? Creator : Opponent;
    public string? Second => Round % 2 == 1 ? Opponent : Creator;

    public string? Other(string player) => player == Creator ? Opponent : Creator;

    public long WinsOf(string? player) => player == Creator ? CreatorWins : OpponentWins;

    public DuelState StateOf(string player)
    {
        if (player == First) return !IsAnswering ? DuelState.Create : Opponent == null ? DuelState.AwaitingOpponent : DuelState.Waiting;
        if (IsUnwatched) return DuelState.Replay;
        return IsAnswering ? DuelState.Respond : DuelState.Waiting;
    }

    /// <summary>Both have driven. The second one begins the next round.</summary>
    public Duel Decide(bool isWonBySecond)
    {
        bool isWonByCreator = Second == Creator == isWonBySecond;
        return this with
        {
            Round = Round + 1,
            IsAnswering = false,
            IsUnwatched = true,
            CreatorWins = CreatorWins + (isWonByCreator ? 1 : 0),
            OpponentWins = OpponentWins + (isWonByCreator ? 0 : 1),
        };
    }
}
