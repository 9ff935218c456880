/*
 * Checks that the service can answer duels on a stage with a house player whose run the game can
 * replay. CheckHousePlayers invents a few players, lets HouseDriver answer each from the stage's
 * recordings, and reads the ghost back as a game would.
 */
using BobbleRally.Backend.Duels;

namespace BobbleRally.Studio;

public sealed partial class ContentCheck
{
    // Of the time that a stage's slowest recording takes.
    private static readonly double[] s_shares = [0.5, 0.9, 1, 1.5];

    /// <summary>
    /// Set by CheckDaily. Until then no stage has recordings, and each one checked would be said to
    /// have no arrivals.
    /// </summary>
    private Func<string, IReadOnlyList<Recording>> m_recordings = _ => [];

    /// <summary>For every player the service has an answer, and the game can play it.</summary>
    private void CheckHousePlayers(StageData stage, Level level)
    {
        var recordings = m_recordings(stage.Name);
        var arriving = recordings.Where(recording => recording.Distance >= stage.Distance).ToList();
        string mend = $"record it with \"studio/Drives -- duels {stage.Name}\"";
        Demand(arriving.Count > 0, $"stages/{stage.Name}.json: nobody has ever arrived there, so house players can't: {mend}.");
        // Max throws on an empty list.
        if (arriving.Count == 0) return;
        double slowest = arriving.Max(recording => recording.Time);
        // If the slowest takes 60 s, these are players with 30, 54, 60 and 90 s for the whole way,
        // and one who ends after a third of it.
        var players = s_shares.Select(share => new DuelRun(stage.Distance, share * slowest, 0)).Append(new DuelRun(stage.Distance / 3, 20, 0));
        foreach (var player in players)
        {
            // The fixed seed gives the same chance on each run of the check.
            var (run, ghost) = HouseDriver.Drive(recordings, player, stage.Distance, new Random(0));
            bool canPlay = RaceRecorder.ExtractData(ghost) is { } data && data.m_distance == run.Distance && StandsOnTrack(data, level);
            string driver = $"a house player who takes {run.Seconds} s for {run.Distance} m";
            Demand(canPlay, $"stages/{stage.Name}.json: {driver} drives on another track, or can't be read: {mend}.");
        }
    }
}
