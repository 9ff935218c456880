using Engine;

namespace BobbleRally;

public sealed partial class Level
{
    private bool m_playerHasFinished, m_opponentHasFinished, m_hasWarnedOfFinish;

    /// <summary>The player has crossed the line in this run. What happens behind it changes nothing.</summary>
    public bool PlayerHasFinished => m_playerHasFinished;
    [ForPhones] public bool OpponentHasFinished => m_opponentHasFinished;

    /// <summary>Runs before the vehicles do: one that is lost behind the line has finished all the same, and one that has given up can't.</summary>
    private void WatchLine()
    {
        float line = FindFinish();
        m_playerHasFinished |= m_truckController is { HasFinished: false } && HasPassed(m_truckController, line);
        m_opponentHasFinished |= HasPassed(m_opponentTruckController, line);
    }

    /// <summary>Sends the player to the results, once a run: across the line, or when the race is won before it.</summary>
    private void CheckFinish()
    {
        if (m_truckController is not { HasFinished: false } truck) return;
        if (!m_playerHasFinished && !Game.RaceMode.IsWon) return;
        if (m_playerHasFinished) truck.CourseDistance = GetLevelDistance();
        truck.RightInput = false;
        truck.LeftInput = false;
        if (Game.RaceMode.LeavesTrack)
        {
            SeeEnd(truck);
            return;
        }
        ShowResults(CauseOfDeath.None);
        if (truck.m_touchLook.IsAlive()) truck.m_touchLook.m_trackTarget = false;
    }

    private static bool HasPassed(TruckController? truck, float line) => truck is { IsDead: false } && truck.IsAlive() && truck.PlayerPosition > line;

    /// <summary>Infinitely far away when the stage has no finish.</summary>
    private float FindFinish()
    {
        if (StageInfo is not { Data.EndCheckpoint: > 0 and var number }) return float.PositiveInfinity;
        if (number <= m_checkPointDistances.Count) return m_checkPointDistances[number - 1];
        if (!m_hasWarnedOfFinish) World.Log(LogKind.Error, $"{StageInfo.Name} ends at checkpoint {number}, but its track has {m_checkPointDistances.Count}.");
        m_hasWarnedOfFinish = true;
        return float.PositiveInfinity;
    }
}
