/*
 * Turns the end of a race into stored records. Save compares the run with the stage's bests, then
 * updates those bests, the ghost, the leaderboard and the replay, and asks for a cloud sync last.
 */
namespace BobbleRally;

/// <summary>What a run has changed in the books of its stage.</summary>
public sealed record RunRecords(int Distance, float Time, bool HasFinished, bool IsStageRecord, bool IsVehicleRecord, int StarsBefore)
{
    /// <summary>Compares the run that has just ended with the best ones, and keeps it if it is better.</summary>
    public static RunRecords Save(Level level, StageInfo stage, Truck truck)
    {
        // The cast drops fractions, so 800.9 counts as 800 and doesn't beat a best of 800.
        var (distance, time, hasFinished) = ((int)(truck.TruckController?.CourseDistance ?? 0), level.RaceTime, level.PlayerHasFinished);
        // Must be built before the writes below, as it compares with the old bests and keeps the
        // old star count.
        var run = new RunRecords(distance, time, hasFinished,
            IsStageRecord: hasFinished ? time < stage.BestTime : distance > stage.BestDistance,
            IsVehicleRecord: hasFinished ? time < stage.CurrentVehicleBestTime : distance > stage.CurrentVehicleBestDistance,
            StarsBefore: stage.NumStars);
        if (run.IsStageRecord)
        {
            // An unfinished run can raise the best distance but leaves the best time alone.
            if (hasFinished) stage.BestTime = time;
            (stage.BestDistance, stage.BestVehicle, stage.BestVehiclePresitge) = (distance, truck.Name, truck.SelectedPrestigeLevel);
        }
        if (run.IsVehicleRecord)
        {
            if (hasFinished) stage.CurrentVehicleBestTime = time;
            stage.CurrentVehicleBestDistance = distance;
        }
        if (level.OpponentReplayDesc is { } ghost) ghost.WasBeaten = run.Beats(ghost);
        stage.UpdatePlayerLeaderboardEntry();
        stage.GetLeaderboard().Save();
        (level.PlayerRaceRecorder.RaceDistance, level.PlayerRaceRecorder.RaceTime) = (distance, time);
        Game.ReplayManager.UpdateLocalReplay(stage, run.IsStageRecord, distance, time, level.PlayerRaceRecorder.Data);
        BraskPlayerPrefs.CloudSync();
        return run;
    }

    /// <summary>
    /// Time decides only after a finish or at equal distance. Against a ghost with 1000 in 60 s, an
    /// unfinished 900 in 40 s loses, and a finish at 1000 in 58 s wins.
    /// </summary>
    private bool Beats(ReplayDescription ghost) =>
        Distance > ghost.DistanceCovered || (HasFinished || Distance == ghost.DistanceCovered) && Time < ghost.TimeTaken;
}
