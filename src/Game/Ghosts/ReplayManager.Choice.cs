namespace BobbleRally;

public sealed partial class ReplayManager
{
    /// <summary>A ghost that is better than the player's best by more than this would be no fun to race against.</summary>
    public const int k_validationDistance = 750;
    public const float k_validationTime = 15;

    private const int k_timeBits = 18, k_mostTime = (1 << k_timeBits) - 1, k_mostDistance = 8191;

    // For developers: race only against the built-in ghost with this number.
    internal bool m_onlyGhosts;
    internal int m_ghostNum;

    private TrackReplays? m_lastTrack;

    /// <summary>A single number for comparing runs: the higher one has come further, or as far in less time.</summary>
    public static uint GetReplaySortRank(int distanceCovered, float timeTaken)
    {
        uint hundredths = (uint)Math.Clamp(timeTaken * 100, 0, k_mostTime);
        return (uint)Math.Clamp(distanceCovered, 0, k_mostDistance) << k_timeBits | k_mostTime - hundredths;
    }

    public static bool IsReplayInReach(ReplayDescription replayDescription, int distanceCovered, float timeTaken) =>
        replayDescription.DistanceCovered <= distanceCovered + k_validationDistance
        && (timeTaken == StageInfo.k_noBestTimeValue || replayDescription.TimeTaken >= timeTaken - k_validationTime);

    /// <summary>
    /// Chooses a ghost for a player with this best: the weakest that is better but within reach, else the player's own best, else the weakest
    /// built-in one. Online races bring their own ghost.
    /// </summary>
    public ReplayDescription? GetNextReplay(
        string track, int distanceCovered, float timeTaken, ReplayType replayType, Truck.PlayerType playerType, bool removeReplay = false)
    {
        var replays = GetTrackReplaysForTrack(track);
        if (replays != m_lastTrack) m_lastTrack?.ForgetBuiltIn();
        m_lastTrack = replays;
        var requested = replays.GetReplayDescription(replayType, playerType: playerType);
        if (replayType is ReplayType.Replay or ReplayType.DailyChallenge) return requested;
        List<ReplayDescription> candidates = [.. replays.BuiltIn];
        if (m_onlyGhosts) return candidates.ElementAtOrDefault(m_ghostNum);
        if (requested != null) candidates.Insert(0, requested);
        uint playerRank = GetReplaySortRank(distanceCovered, timeTaken);
        BraskCore.Log($"Player rank: {playerRank}");
        var found = FindWeakestAbove(playerRank, candidates.FindAll(ghost => IsReplayInReach(ghost, distanceCovered, timeTaken)))
            ?? replays.GetReplayDescription(ReplayType.Best)
            ?? candidates.Find(ghost => ghost.ReplayType == ReplayType.Brask);
        if (found != null && removeReplay) replays.ClearChallengeDescriptions();
        return found;
    }

    private static ReplayDescription? FindWeakestAbove(uint playerRank, List<ReplayDescription> candidates) => candidates
        .Where(ghost => RankOf(ghost) > playerRank)
        .MinBy(RankOf);

    private static uint RankOf(ReplayDescription ghost) => GetReplaySortRank(ghost.DistanceCovered, ghost.TimeTaken);
}
