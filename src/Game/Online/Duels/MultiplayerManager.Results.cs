using System.Collections;

namespace BobbleRally;

// Each run is kept in a file, with its recording, until the service has it. A run that couldn't be sent is sent again before the duel goes on.
public sealed partial class MultiplayerManager
{
    public static bool HasChallengeData(string challengeId) => ResultBackup.Exists(challengeId);

    public static void ClearChallengeData(string challengeId) => ResultBackup.Clear(challengeId);

    /// <summary>Whether this run would be better than the saved one.</summary>
    [ForPhones] public static bool ShouldUpdateChallengeData(string challengeId, int newDistance, float newTime) =>
        ResultBackup.Read(challengeId) is not { } kept || newDistance > kept.Distance || newDistance == kept.Distance && newTime < kept.Time;

    /// <summary>Saves the run that has just ended. The best of all tries in a round counts.</summary>
    public void BackupChallengeData()
    {
        if (Game.Level is not { } level) return;
        Current?.m_playerPerformance.Improve(level.Result, Game.Player.Truck?.Id ?? 0, (int)level.GetLevelDistance());
        Backup(level);
    }

    public void ClearCurrentChallengeData() => ResultBackup.Clear(ChallengeID);

    /// <summary>Sends the run that has just ended.</summary>
    public IEnumerator PostResultToServer(Action<bool> OnComplete)
    {
        if (Game.Level is not { } level || Game.Player.Truck is not { } truck)
        {
            OnComplete(false);
            yield break;
        }
        byte[] recording = Backup(level);
        var (distance, time) = level.Result;
        yield return PostChallengeScore(new(Round, truck.SelectedPrestigeLevel, truck.Id, distance, time, recording), (success, _, _) => OnComplete(success));
    }

    /// <param name="OnComplete">Gets whether the service has stored the result, whether it wanted the recording, and whether it has got it.</param>
    internal IEnumerator PostChallengeScore(ResultBackup run, Action<bool, bool, bool> OnComplete)
    {
        string id = ChallengeID;
        var request = ChallengeRequest.Send(
            EventName.k_postChallengeResult,
            (RunField.k_distanceCovered, run.Distance),
            (RunField.k_timeTaken, run.Time),
            (DuelField.k_challengeId, id),
            (RunField.k_vehicleId, run.Vehicle),
            (RunField.k_prestigeValue, run.Prestige),
            (DuelField.k_round, run.Round));
        yield return request;
        Refusal = request.Code;
        if (request.Reply is { Data: null }) BraskCore.LogError("[MultiplayerManager] - No Response After Posting A Challenge Result!");
        string address = request.Reply?.GetString(RunField.k_duelUploadUrl, "") ?? "";
        bool isUploaded = false;
        if (address != "")
        {
            using var upload = ServiceFiles.Leave(address, run.Recording);
            yield return upload;
            isUploaded = upload.Error == null;
            if (!isUploaded) BraskCore.LogError($"Unable to submit ghost: {upload.Error}");       // without the address, which anybody could upload to
        }
        if (request.HasWorked && (address == "" || isUploaded)) ResultBackup.Clear(id);
        OnComplete(request.HasWorked, address != "", isUploaded);
    }

    /// <summary>Sends a saved run of the current duel that the service doesn't have yet.</summary>
    /// <param name="OnComplete">Gets true also if there is no such run.</param>
    public IEnumerator CheckBackupData(Action<bool> OnComplete)
    {
        if (ResultBackup.Read(ChallengeID) is not { } backup)
        {
            OnComplete(!ResultBackup.Exists(ChallengeID));      // one that can't be read now still has to be sent
            yield break;
        }
        BraskCore.Log("[MultiplayerManager] - Post Challenge Sync Update.");
        bool isPosted = false;
        yield return PostChallengeScore(backup, (success, isWanted, isUploaded) => isPosted = success && (!isWanted || isUploaded));
        OnComplete(isPosted);
    }

    // If the player closes the game during a race, the run counts as far as it went.
    protected override void OnQuit()
    {
        if (Current is { IsReplaying: false } && Game.Level is { IsInRace: true, HasRaceStarted: true } level) Backup(level);
    }

    private byte[] Backup(Level level)
    {
        var recorder = level.PlayerRaceRecorder;
        recorder.ForceFinish(addFinalSample: true);
        (recorder.RaceDistance, recorder.RaceTime) = level.Result;
        byte[] recording = recorder.Data;
        ResultBackup.Write(ChallengeID, Round, Game.Player.Truck?.SelectedPrestigeLevel ?? 0, recording);
        return recording;
    }
}
