/*
 * Reports duels between players, from the challenge received to the race finished. DescribeDuel
 * gives the start and the retry their common fields from the manager's present state, while the
 * finish takes state and attempts from the DuelReport.
 */
using ChallengeState = BobbleRally.MultiplayerManager.ChallengeState;

namespace BobbleRally;

public sealed partial class AnalyticsCollector
{
    private static MultiplayerManager Duels => Game.MultiplayerManager;

    public void MPRaceStarted() => Log("MP.Race.Started", DescribeDuel());

    /// <summary>
    /// Without a loaded stage, the track's name comes from the duel itself and the numbers are 0.
    /// </summary>
    public void MPRaceRetry() => Log("MP.Race.Retry", DescribeDuel()
        .With("TrackName", Game.Level?.StageInfo?.Name ?? Duels.Track)
        .With("SetNumber", Game.LoadedSet?.Index ?? 0)
        .With("LevelNumber", Game.Level?.StageInfo?.SetLevelIndex ?? 0)
        .With("CarType", Game.Player.Truck?.Name ?? "")
        .AddUpgradesPayload());

    public void MPRaceFinished(DuelReport run)
    {
        // DescribeRace counts the race as well, so this must run once per run.
        var payload = DescribeRace(Basic.AddTruckTypePayload(), run.Cause, null)
            .With("ChallengePending", Duels.PendingChallenges)
            .With("ChallengesTotal", Duels.TotalChallenges)
            .AddDuelScore(run.State)
            .With("AttemptNumber", run.Attempts)
            .With("FinalAttempt", run.IsFinal);
        // The result of With isn't kept, so this relies on With adding to the payload it is called
        // on. In other states the field is absent, not false.
        if (run.State == ChallengeState.Respond) payload.With("BeatOpponent", run.HasBeatenOpponent);
        Log("MP.Race.Finished", payload);
        UserUpdateEvent();
    }

    public void MPProposalChallengeRecieved() => Log("MP.ChallengeReceived", Basic);
    public void MPProposalChallengeAccepted() => Log("MP.ChallengeAccepted", Basic);
    public void MPProposalChallengeSelected() => Log("MP.ChallengeSelected", Basic);

    private static Payload DescribeDuel() =>
        Basic.With("HowManyChallenges", Duels.PendingChallenges).AddDuelScore(Duels.State);
}
