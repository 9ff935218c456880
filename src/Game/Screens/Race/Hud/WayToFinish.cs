using Engine;

namespace BobbleRally;

/// <summary>Shows how far the player and the ghost have come, where the next reward is, and how far the best run went.</summary>
internal sealed class WayToFinish(Route route)
{
    // The room that a number below the route needs, as a share of the way.
    private const float k_room = 0.2f;

    // Texts that are used again and again are created only once.
    private readonly NumberTexts m_distances = new(Kit.Distance), m_times = new(tenths => Kit.Time(tenths / 10.0));

    private int m_checkpointDistance;

    // Shares of the way, like everything that is placed on it.
    private float m_bestShare, m_checkpointShare = float.PositiveInfinity;

    public required Mark Player { get; init; }
    public required Mark Checkpoint { get; init; }
    public required Mark Best { get; init; }
    public required Panel Ghost { get; init; }

    /// <summary>Shown beside a best time, which has no mark on the way.</summary>
    public required Picture Crown { get; init; }

    /// <summary>Creates all texts for a race in advance, as there is no time for it during the race.</summary>
    public void Prepare(Level level, int tenths)
    {
        m_distances.Prepare((int)level.GetLevelDistance());
        m_times.Prepare(tenths);
        m_checkpointDistance = 0;
    }

    public void ShowBest(Level level, StageInfo stage)
    {
        var rival = Game.RaceMode.AimsAtOpponent ? level.OpponentReplayDesc : null;
        var (distance, time) = rival == null ? (stage.BestDistance, stage.BestTime) : (rival.DistanceCovered, rival.TimeTaken);
        bool isWhole = rival == null ? stage.IsCompleted : distance >= (int)level.GetLevelDistance();
        Best.Fact.Text = isWhole ? Kit.ExactTime(time) : Kit.Distance(distance);
        Crown.Owner.SetActive(isWhole);
        Best.Sign.Owner.SetActive(!isWhole && distance > 0);
        m_bestShare = isWhole ? 1 : ShareOf(level, distance);
        Place(Best, m_bestShare);
    }

    /// <param name="showsTime">Shows the time instead of the distance, for players who have already finished the stage in this vehicle.</param>
    public void Follow(Level level, TruckController truck, bool showsTime)
    {
        ShowCheckpoint(level);
        Player.Fact.Text = showsTime ? m_times[(int)(level.Result.Time * 10)] : m_distances[level.Result.Distance];
        route.Progress = ShareOf(level, truck.PlayerPosition);
        Place(Player, route.Progress);
        MakeRoom();
        if (level.OpponentTruckController != null) route.Place(Ghost, ShareOf(level, level.OpponentPosition));
    }

    /// <summary>Hides the mark if there is no reward left.</summary>
    private void ShowCheckpoint(Level level)
    {
        int distance = level.NextCheckpointDistance;
        if (distance == m_checkpointDistance) return;
        m_checkpointDistance = distance;
        bool isAhead = distance != int.MaxValue;
        Checkpoint.Fact.Text = isAhead ? Kit.Distance(distance) : "";
        Checkpoint.Sign.Owner.SetActive(isAhead);
        m_checkpointShare = isAhead ? ShareOf(level, distance) : float.PositiveInfinity;
        if (isAhead) Place(Checkpoint, m_checkpointShare);
    }

    /// <summary>Hides numbers that would overlap. The player's distance is the most important, then the next reward.</summary>
    private void MakeRoom()
    {
        bool isCheckpointFree = float.IsFinite(m_checkpointShare) && MathF.Abs(m_checkpointShare - route.Progress) > k_room;
        bool isBestFree = m_bestShare > 0 && MathF.Abs(m_bestShare - route.Progress) > k_room;
        Show(Checkpoint.Fact, isCheckpointFree);
        Show(Best.Fact, isBestFree && !(isCheckpointFree && MathF.Abs(m_bestShare - m_checkpointShare) < k_room));

        static void Show(Label fact, bool isShown)
        {
            if (isShown) fact.Appear();
            else fact.Vanish();
        }
    }

    private void Place(Mark mark, float share)
    {
        route.Place(mark.Sign, share);
        route.Place(mark.Fact, share);
    }

    private static float ShareOf(Level level, float distance) => level.GetLevelDistance() is > 0 and var length ? distance / length : 0;

    /// <summary>A mark on the way, and the text below it.</summary>
    public sealed record Mark(Graphic Sign, Label Fact);
}
