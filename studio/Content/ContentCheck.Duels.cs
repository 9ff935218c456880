using BobbleRally.Backend.Duels;

namespace BobbleRally.Studio;

public sealed partial class ContentCheck
{
    // Of the time that a stage's slowest recording takes.
    private static readonly double[] s_shares = [0.5, 0.9, 1, 1.5];

    private Func<string, IReadOnlyList<Recording>> m_recordings = _ => [];

    /// <summary>Whoever the player is, the service has an answer for him, and the game can play it.</summary>
    private void CheckHousePlayers(StageData stage)
    {
        var recordings = m_recordings(stage.Name);
        var arriving = recordings.Where(recording => recording.Distance >= stage.Distance).ToList();
        Demand(arriving.Count > 0, $"stages/{stage.Name}.json: nobody has ever arrived there, so house players can't.");
        if (arriving.Count == 0) return;
        double slowest = arriving.Max(recording => recording.Time);
        var players = s_shares.Select(share => new DuelRun(stage.Distance, share * slowest, 0)).Append(new DuelRun(stage.Distance / 3, 20, 0));
        foreach (var player in players)
        {
            var (run, ghost) = HouseDriver.Drive(recordings, player, stage.Distance, new Random(0));
            Demand(RaceRecorder.ExtractData(ghost) is { } data && data.m_distance == run.Distance && data.m_vehicleId == run.Vehicle,
                $"stages/{stage.Name}.json: the game can't play what a house player drives in {run.Seconds} s.");
        }
    }
}
