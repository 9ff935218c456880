using Engine;

namespace BobbleRally;

/// <summary>Requests the rival of a race of the day, just as the race does, and shows who it is and whether the ghost fits the present track.</summary>
internal sealed class DailyRaceGhostUtility : Component
{
    private readonly List<GhostRequest> m_GhostRequests = [];
    private bool m_dataRequested;

    protected override void OnStarted() => DebugPanel.RegisterSection("Daily Ghosts", 90, Render);

    private void Render()
    {
        string track = World.Find<DailyChallengeManager>()?.Track ?? "";
        if (track == "") DebugGUI.Label("No race of the day is chosen.");
        else if (m_dataRequested) DebugGUI.Label("On its way");
        else if (DebugGUI.Button("Request its ghost")) Request(track);
        foreach (var request in m_GhostRequests)
        {
            if (!DebugGUI.Fold(request.TabLabel)) continue;
            foreach (var replay in request.ReplayInfoList) DebugGUI.Label(replay.LabelText);
        }
    }

    private void Request(string track)
    {
        var request = new GhostRequest($"{m_GhostRequests.Count + 1}", track, Game.DailyChallengeManager.RoundNumber);
        m_GhostRequests.Add(request);
        m_dataRequested = true;
        Game.ReplayManager.UpdateDailyChallengeReplay(track, (_, isHere) =>
        {
            m_dataRequested = false;
            var replays = Game.ReplayManager.GetTrackReplaysForTrack(track);
            if (isHere && replays.GetReplayDescription(ReplayManager.ReplayType.DailyChallenge) is { } replay)
                request.ReplayInfoList.Add(new ReplayInfo($"{replay.DisplayName}, {replay.DistanceCovered} m", replays.IsOfThisTrack(replay)));
        });
    }

    /// <param name="Difficulty">The number of the race within its day, from 0.</param>
    internal sealed record GhostRequest(string RequestId, string Track, int Difficulty)
    {
        public List<ReplayInfo> ReplayInfoList { get; } = [];

        public string TabLabel => $"Track: {Track} - Difficulty: {Difficulty} - RequestId: {RequestId} - "
            + $"ReplayCount: {ReplayInfoList.Count}({ReplayInfoList.Count(static replay => replay.IsVerified)})";
    }

    /// <param name="IsVerified">The ghost was driven on the present version of the track.</param>
    internal sealed record ReplayInfo(string UploadId, bool IsVerified)
    {
        public string LabelText => $"UploadId: {UploadId}";
    }
}
