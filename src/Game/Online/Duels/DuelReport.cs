namespace BobbleRally;

/// <summary>How a run in a duel went, and how the duel stood before anything was made of it.</summary>
/// <param name="IsFinal">The player leaves it at that.</param>
public sealed record DuelReport(
    CauseOfDeath Cause, int Wins, int Losses, bool HasBeatenOpponent, MultiplayerManager.ChallengeState State, int Attempts, bool IsFinal)
{
    public static DuelReport Of(MultiplayerManager manager, CauseOfDeath cause) =>
        new(cause, manager.NumWins, manager.NumLosses, manager.HasPlayerWonLevel(endResult: true), manager.State, manager.Attempts, IsFinal: true);

    /// <summary>Another try has been begun, so the count is one ahead.</summary>
    public static DuelReport OfRetry(MultiplayerManager manager, CauseOfDeath cause) =>
        new(cause, manager.NumWins, manager.NumLosses, HasBeatenOpponent: false, manager.State, manager.Attempts - 1, IsFinal: false);
}
