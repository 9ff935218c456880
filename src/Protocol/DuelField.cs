namespace BobbleRally;

/// <summary>A duel as one of its two players sees it.</summary>
public static class DuelField
{
    public const string k_challengeId = "challengeId";

    /// <summary>The same, where the player buys another try.</summary>
    public const string k_competitionId = "competitionId";

    /// <summary>What the duel waits for.</summary>
    public const string k_state = "state";
    public const string k_round = "round";
    public const string k_wins = "wins";
    public const string k_losses = "losses";

    // The other player; also one who could be challenged.
    public const string k_opponentName = "opponentName";
    public const string k_opponentId = "opponentId";
    public const string k_isFriend = "isFriend";

    /// <summary>A guest has begun this duel, and the player hasn't driven in it yet. Missing otherwise.</summary>
    public const string k_isInvitation = "isInvitation";

    // Tries in this round: those that are left, and those that have been begun.
    public const string k_retriesAvailable = "retriesAvailable";
    public const string k_attempts = "attempts";

    // The runs of both in this round.
    public const string k_opponentPerformance = "opponentPerformance";
    public const string k_yourPerformance = "yourPerformance";

    // The ghosts of both: "challenger" is the other player's, and "opponent" the player's own.
    public const string k_challenger = "challenger";
    public const string k_opponent = "opponent";

    // Duels in replies: the list, a new one, and one that has gone on.
    public const string k_challenges = "challenges";
    public const string k_challengeStatus = "challengeStatus";
    public const string k_challenge = "challenge";

    /// <summary>Whom the player can challenge.</summary>
    public const string k_challengers = "challengers";

    // A new player is offered a first duel, accepts it when the list is asked for, and hears which one it is.
    public const string k_proposalPresent = "proposalPresent";
    public const string k_acceptChallenge = "acceptChallenge";
    public const string k_takenChallengeId = "takenChallengeId";

    /// <summary>In how many duels it is the player's turn.</summary>
    public const string k_flagCount = "flagCount";

    // How many tries the player buys, and how many there are then.
    public const string k_retryCount = "retryCount";
    public const string k_newRetryCount = "newRetryCount";

    /// <summary>News: the list has changed.</summary>
    public const string k_refreshMpScreen = "refreshMpScreen";
}
