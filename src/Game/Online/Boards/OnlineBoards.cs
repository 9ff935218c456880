using System.Collections;
using Engine;

namespace BobbleRally;

/// <summary>
/// Leaderboards with friends. Each run is sent to the service as soon as it has been saved, and a board is updated whenever the player opens it.
/// </summary>
public sealed class OnlineBoards : Component
{
    // The most that the service sends. A player with many friends wants to see them all.
    private const int k_rows = 50;

    private int m_posting;

    /// <summary>A run or its ghost is still being sent.</summary>
    public bool IsPosting => m_posting > 0;

    private static bool CanAsk => Game.CanAskService && BraskBackend.Get is { IsLoggedIn: true, IsConnected: true };

    /// <summary>Requests the stage's board and merges it into the one on this machine.</summary>
    /// <param name="done">Gets whether there is anything new to show.</param>
    public void Refresh(StageInfo stage, Action<bool> done)
    {
        if (!CanAsk)
        {
            BraskCore.Log("Backend not connected, can't get online leaderboard");
            done(false);
            return;
        }
        new LeaderboardRequest(stage.Name, Game.Player.IsFriendsOnlyLeaderboard, k_rows).Send(
            online => done(Take(stage, online)),
            (_, error) => Fail(error, done));
    }

    protected override void OnCreated() => EventRouter.Global.Subscribe((_, run) => Post((RunResult)run!), GameEventCode.Race_Saved);

    private static void Fail(string error, Action<bool> done)
    {
        BraskCore.Log($"GetLeaderboard failed: {error}");
        done(false);
    }

    private bool Take(StageInfo stage, LeaderboardRequest.Reply? online)
    {
        if (online == null) return false;
        var replays = Game.ReplayManager;
        if (online.Rival != "") replays.UpdateExternalReplay(online.Rival, stage.Name, ReplayManager.ReplayType.Social, null);
        var merge = new BoardMerge(stage, online);
        bool hasRows = online.Rows.Count > 0;
        if (hasRows)
        {
            Game.Player.NumFriends = online.Friends;
            merge.Run();
        }
        if (merge.NeedsRecording) replays.UpdateExternalReplay(online.Player, stage.Name, ReplayManager.ReplayType.Best, null);
        // While the player has to choose between two saved games, their best isn't known yet.
        else if (merge.IsBehind && !IsPosting && !BraskPlayerPrefs.ConflictInProgress) PostBest(stage);
        EventRouter.Global.RouteEvent(GameEventCode.Board_Arrived, online);
        return hasRows;
    }

    private void Post(RunResult run)
    {
        if (!CanAsk || Game.Level is not { StageInfo: { } stage } level || Game.Player.Truck is not { } truck) return;
        Run(Post(new FinishRaceRequest(stage.Name, run.Distance, run.Time, truck.Id, truck.SelectedPrestigeLevel), level.PlayerRaceRecorder.Data));
    }

    /// <summary>Sends the player's best run, which was driven offline.</summary>
    private void PostBest(StageInfo stage)
    {
        const float Unknown = 600;
        var recording = Game.ReplayManager.GetBestLocalReplay(stage.Name);
        if (Game.SetLibrary.GetTruck(stage.BestVehicle) is not { } truck) return;
        float time = stage.BestTime < StageInfo.k_noBestTimeValue ? stage.BestTime : recording?.TimeTaken ?? Unknown;
        bool isSameRun = recording != null && (stage.IsCompleted ? recording.TimeTaken == stage.BestTime : recording.DistanceCovered == stage.BestDistance);
        Run(Post(new FinishRaceRequest(stage.Name, stage.BestDistance, time, truck.Id, stage.BestVehiclePresitge), isSameRun ? recording!.GhostData : []));
    }

    private IEnumerator Post(FinishRaceRequest request, byte[] ghost)
    {
        m_posting++;
        string? address = null;
        request.Send(wanted => address = wanted, (_, _) => address = "");
        while (address == null) yield return null;
        if (address != "" && ghost.Length > 0)
        {
            using var upload = ServiceFiles.Leave(address, ghost);
            yield return upload;
            if (upload.Error != null) BraskCore.LogError($"Unable to submit ghost: {upload.Error}");
        }
        m_posting--;
    }
}
