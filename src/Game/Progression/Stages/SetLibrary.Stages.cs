namespace BobbleRally;

public sealed partial class SetLibrary
{
    private const int k_starsPerStage = 3;

    private int? m_playerStarCount;

    /// <summary>Counts open stages in active sets. Kept until a star is won or lost, since every lock on the map asks for it.</summary>
    public int PlayerStarCount => m_playerStarCount ??=
        Sets.Take(NumberActiveSets).SelectMany(set => set.Stages).Distinct().Where(stage => stage.IsUnlocked).Sum(stage => stage.NumStars);

    public int TotalStarCount => Sets.Take(NumberActiveSets).Sum(set => set.Stages.Count) * k_starsPerStage;

    public long TotalNumRuns => m_stages.Sum(stage => (long)stage.Runs);

    public int TotalCompletedStages => m_stages.Count(stage => stage.IsCompleted);

    /// <summary>All sets in play count.</summary>
    public bool AreAllStagesCompleted => Sets.Take(NumberActiveSets).All(set => set.Stages.TrueForAll(stage => stage.IsCompleted));

    /// <summary>The first when there is none of that name.</summary>
    public StageInfo FindStageByName(string stageName) => m_stages.Find(stage => stage.Name == stageName) ?? m_stages[0];

    public Set? FindSetForStage(StageInfo stage) => Sets.Find(set => set.ContainsStage(stage));

    /// <summary>One that the player has opened and not yet entered.</summary>
    public Set? FindNewSet() => Sets.Find(set => set.IsNew);

    /// <summary>The first is its own.</summary>
    public StageInfo GetPreviousStage(StageInfo stage) => GetPreviousStage(m_stages, stage);

    /// <summary>The last is its own.</summary>
    public StageInfo GetNextStage(StageInfo stage)
    {
        int place = m_stages.IndexOf(stage);
        if (place < 0) BraskCore.LogError("No Next Stage: returning first stage instead");
        if (place == m_stages.Count - 1) BraskCore.LogWarning("No Next Stage: returning last stage instead");
        return m_stages[Math.Min(place + 1, m_stages.Count - 1)];
    }

    /// <summary>The next stage, if this one is finished and the player hasn't seen yet that the next one is open.</summary>
    public StageInfo? GetNewStageAfter(StageInfo stage) =>
        stage.IsCompleted && GetNextStage(stage) is { IsUnlocked: false, IsOpen: true } next ? next : null;

    /// <summary>The next stage, if this one is finished and the player hasn't driven on the next one yet, whether or not the map has shown it.</summary>
    public StageInfo? GetUntriedStageAfter(StageInfo stage) =>
        stage.IsCompleted && GetNextStage(stage) is { IsOpen: true, Runs: 0 } next ? next : null;

    /// <summary>The one that the player did best with, else the first of the stage's set.</summary>
    public Truck? GetBestTruckForStage(StageInfo stage) =>
        GetTruck(stage.BestVehicle) ?? GetSetByIndex(stage.SetIndex)?.Trucks.FirstOrDefault();

    /// <summary>Another stage takes the place of one, in its set too. Behind the last it is added, and belongs to no set.</summary>
    public void SwapStage(int index, StageInfo newInfo)
    {
        if (index >= m_stages.Count)
        {
            m_stages.Add(newInfo);
            newInfo.Init(setIndex: 0, m_stages.Count - 1, m_stages.Count);
            return;
        }
        var old = m_stages[index];
        var set = FindSetForStage(old);
        m_stages[index] = newInfo;
        if (set != null) set.Stages[set.Stages.IndexOf(old)] = newInfo;
        newInfo.Init(old.SetIndex, old.SetLevelIndex, old.LevelIndex);
        ForgetStars();
    }

    public bool IsSetUnlockedInMultiplayer(int index) =>
        GetSetByIndex(index)?.Stages.Exists(stage => stage.Data.UnlockSetInMultiplayer && stage.IsUnlocked) == true;

    public void UnlockSetInMultiplayer(int index, bool unlock)
    {
        if (GetSetByIndex(index)?.Stages.Find(stage => stage.Data.UnlockSetInMultiplayer) is { } stage) stage.IsUnlocked = unlock;
    }

    public void ClearPlayerLeaderboardEntries() => m_stages.ForEach(stage => stage.ClearPlayerLeaderboardEntry());

    internal void ForgetStars() => m_playerStarCount = null;

    private static StageInfo GetPreviousStage(List<StageInfo> stages, StageInfo stage)
    {
        int place = stages.IndexOf(stage);
        if (place < 0) BraskCore.LogError("No Previous Stage: returning first stage instead");
        return stages[Math.Max(0, place - 1)];
    }
}
