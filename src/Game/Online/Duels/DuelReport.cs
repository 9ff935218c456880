namespace BobbleRally;

/// <summary>The result of a run in a duel, and how the duel stood before that result was counted.</summary>
/// <param name="IsFinal">The player uses no further try in this round.</param>
public sealed record DuelReport(
    CauseOfDeath Cause, int Wins, int Losses, bool HasBeatenOpponent, MultiplayerManager.ChallengeState State, int Attempts, bool IsFinal)
{
    public static DuelReport Of(MultiplayerManager manager, CauseOfDeath cause) =>
        new(cause, manager.NumWins, manager.NumLosses, manager.HasPlayerWonLevel(endResult: true), manager.State, manager.Attempts, IsFinal: true);

    /// <summary>Called when the next try has begun, so the number of attempts is already one too high.</summary>
    public static DuelReport OfRetry(MultiplayerManager manager, CauseOfDeath cause) =>
        new(cause, manager.NumWins, manager.NumLosses, HasBeatenOpponent: false, manager.State, manager.Attempts - 1, IsFinal: false);
}
