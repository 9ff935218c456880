namespace BobbleRally;

/// <summary>Combines the rows from the service with the stage's built-in ghosts, and brings the player's best result up to date on this machine.</summary>
/// <param name="stage">The stage whose local board gets the rows.</param>
internal sealed class BoardMerge(StageInfo stage, LeaderboardRequest.Reply online)
{
    private readonly Leaderboard m_board = stage.GetLeaderboard();
    private readonly StageInfo.Ghost[] m_ghosts = stage.Data.Ghosts;

    /// <summary>The service doesn't know the player's best run yet.</summary>
    public bool IsBehind { get; private set; } = stage.BestDistance > 0;

    /// <summary>The recording of the player's best run is missing on this machine, or belongs to a worse run.</summary>
    public bool NeedsRecording { get; private set; }

    /// <summary>Their service may make up the player's best run, with all its stars and its recording.</summary>
    private static bool IsAtStrangers => ServiceMove.Place != null;

    public void Run()
    {
        m_board.Clear();
        int ghost = m_ghosts.Length - 1, passed = 0;
        for (int i = 0; i < online.Rows.Count; i++)
        {
            var row = online.Rows[i];
            for (; ghost >= 0 && m_ghosts[ghost].BeatsScore(row.Distance, row.Time); ghost--) AddGhost(row.Rank + passed++, ghost);
            if (row.Player == online.Player) MeetPlayer(row, i + passed);
            if (row.Distance > 0) AddRow(row, row.Rank + passed);
        }
        int last = online.Rows.Count == 0 ? 0 : online.Rows[^1].Rank;
        for (; ghost >= 0; ghost--) AddGhost(last + ++passed, ghost);
        // If the service doesn't know the player's best run yet, the board shows it all the same.
        if (stage.BestDistance > 0) stage.UpdatePlayerLeaderboardEntry();
        m_board.Save();
    }

    private void AddGhost(int rank, int index) => m_board.AddEntry(new Leaderboard.LeaderboardEntry(rank, m_ghosts[index], index, wasOvertaken: false));

    private void AddRow(LeaderboardRequest.Row row, int rank) => m_board.AddEntry(new()
    {
        Rank = rank,
        Name = Game.Player.GetFriendAlias(row.Name),
        TimeInSeconds = row.Time,
        Distance = row.Distance,
        IsPlayer = row.Player == online.Player,
        IsFinished = HasFinished(row),
        AvatarInfo = row.Avatar,
        Item = Game.SetLibrary.GetTruckById(row.Vehicle),
        PrestigeLevel = row.Prestige,
    });

    private bool HasFinished(LeaderboardRequest.Row row) => row.Distance >= stage.Data.Distance;

    private void MeetPlayer(LeaderboardRequest.Row row, int place)
    {
        stage.PlayerLBRank = place + 1;
        bool hasFinished = HasFinished(row);
        IsBehind = row.Distance < stage.BestDistance || hasFinished && row.Time > stage.BestTime;
        // Finished runs are compared by time alone: an older version of the track may have been longer.
        if (hasFinished ? row.Time < stage.BestTime : row.Distance > stage.BestDistance) TakeOver(row, hasFinished);
        if (IsAtStrangers) return;
        var recording = Game.ReplayManager.GetBestLocalReplay(stage.Name);
        NeedsRecording = recording == null || recording.DistanceCovered < row.Distance
            || recording.DistanceCovered == row.Distance && recording.TimeTaken > row.Time;
    }

    // The player has driven this run on another machine, or before installing the game anew.
    private void TakeOver(LeaderboardRequest.Row row, bool hasFinished)
    {
        if (IsAtStrangers || Game.SetLibrary.GetTruckById(row.Vehicle) is not { } truck) return;
        IsBehind = false;
        stage.BestVehicle = truck.Name;
        stage.BestVehiclePresitge = row.Prestige;
        stage.BestDistance = row.Distance;
        stage.SetVehicleBestDistance(truck.Name, row.Prestige, row.Distance);
        if (!hasFinished) return;
        stage.BestTime = row.Time;
        stage.SetVehicleBestTime(truck.Name, row.Prestige, row.Time);
    }
}
