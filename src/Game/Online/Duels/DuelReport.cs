namespace BobbleRally;

/// <summary>The result of a run in a duel. It is told when the service has counted it, so the duel itself has the score.</summary>
/// <param name="IsFinal">The player uses no further try in this round.</param>
public sealed record DuelReport(CauseOfDeath Cause, bool HasBeatenOpponent, MultiplayerManager.ChallengeState State, int Attempts, bool IsFinal)
{
    public static DuelReport Of(MultiplayerManager manager, CauseOfDeath cause) =>
        new(cause, manager.HasPlayerWonLevel(endResult: true), manager.State, manager.Attempts, IsFinal: true);

    /// <summary>Called when the next try has begun, so the number of attempts is already one too high.</summary>
    public static DuelReport OfRetry(MultiplayerManager manager, CauseOfDeath cause) =>
        new(cause, HasBeatenOpponent: false, manager.State, manager.Attempts - 1, IsFinal: false);
}
