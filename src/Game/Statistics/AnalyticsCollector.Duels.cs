using System.Globalization;
using ChallengeState = BobbleRally.MultiplayerManager.ChallengeState;

namespace BobbleRally;

public sealed partial class AnalyticsCollector
{
    private static MultiplayerManager Duels => Game.MultiplayerManager;

    public void MPRaceStarted() => Log("MP.Race.Started", DescribeDuel());

    public void MPRaceRetry() => Log("MP.Race.Retry", [.. DescribeDuel(), ("TrackName", Game.Level?.StageInfo?.Name ?? Duels.Track), ("CarType", Game.Player.Truck?.Name ?? "")]);

    public void MPRaceFinished(DuelReport run)
    {
        var values = new List<(string, object)>(DescribeRace(run.Cause, gotLeaderboard: false, 0, false))
        {
            ("ChallengePending", Duels.PendingChallenges),
            ("ChallengesTotal", Duels.TotalChallenges),
        };
        values.AddRange(DescribeScore(run.Wins, run.Losses, run.State));
        values.Add(("AttemptNumber", run.Attempts));
        values.Add(("FinalAttempt", run.IsFinal));
        if (run.State == ChallengeState.Respond) values.Add(("BeatOpponent", run.HasBeatenOpponent));
        Log("MP.Race.Finished", [.. values]);
    }

    public void MPProposalChallengeRecieved() => Log("MP.ChallengeReceived");
    public void MPProposalChallengeAccepted() => Log("MP.ChallengeAccepted");
    public void MPProposalChallengeSelected() => Log("MP.ChallengeSelected");

    private static (string, object)[] DescribeDuel() =>
        [("HowManyChallenges", Duels.PendingChallenges), .. DescribeScore(Duels.NumWins, Duels.NumLosses, Duels.State)];

    private static (string, object)[] DescribeScore(int wins, int losses, ChallengeState state) =>
    [
        ("CurrentScore", string.Create(CultureInfo.InvariantCulture, $"{wins}-{losses}")),
        ("CurrentWins", wins),
        ("CurrentLosses", losses),
        ("Challenge", state),
        ("Opponent", Duels.IsOpponentAFriend ? "Friend" : "Random"),
    ];
}
