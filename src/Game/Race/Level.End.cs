using System.Collections;
using Engine;

namespace BobbleRally;

// The player sees what has happened before the results come.
public sealed partial class Level
{
    // Seconds from the accident to the results. A player who has lost the mascot sees it fly.
    private const double k_crash = 0.3, k_mascotFlies = 1, k_decided = 1.6;

    private Routine? m_endOfRun;

    public override bool EndRun(TruckController truck, CauseOfDeath cause)
    {
        if (m_playerHasFinished) return false;
        World.Log(LogKind.Warning, $"YOU ARE DEAD - {cause}");
        FinishRace();
        m_endOfRun?.Stop();
        m_endOfRun = Run(ShowEndOfRun(truck, cause));
        return true;
    }

    /// <summary>Nothing can happen to the vehicle any more.</summary>
    private void SeeEnd(TruckController truck)
    {
        FinishRace();
        truck.HasFinished = true;
        m_endOfRun?.Stop();
        m_endOfRun = Run(ShowEndOfRun(truck, CauseOfDeath.None));
    }

    private IEnumerator ShowEndOfRun(TruckController truck, CauseOfDeath cause)
    {
        truck.WasReset += ForgetEndOfRun;
        HideDisplay(cause != CauseOfDeath.None);
        try
        {
            if (cause != CauseOfDeath.None) yield return Wait.Seconds(cause is CauseOfDeath.Mascot or CauseOfDeath.Stuck ? k_mascotFlies : k_crash);
            while (Game.RaceMode.IsOpen) yield return null;
            if (Game.RaceMode.LeavesTrack)
            {
                EventRouter.Global.RouteEvent(GameEventCode.Race_Decided);
                yield return Wait.Seconds(k_decided);
            }
            if (IsInRace) ShowResults(cause);
            yield return Wait.FrameEnd;
        }
        finally
        {
            HideDisplay(false);
            truck.WasReset -= ForgetEndOfRun;
        }
    }

    // A reset on the way to the results starts a new run, which the old one mustn't end.
    private void ForgetEndOfRun() => m_endOfRun?.Stop();

    private void ComeToRest(TruckController truck, float seconds)
    {
        if (truck.IsDead) Aftermath.Float(truck, seconds);
        if (!HasRaceStarted || IsInRace && !(m_playerHasFinished && truck.HasFinished)) return;
        if (m_playerHasFinished && !truck.IsDead) Aftermath.StopWinner(truck, FindFinish(), seconds);
        else if (truck.IsDead || truck.HasFinished) Aftermath.Settle(truck, seconds);
    }

    /// <summary>The one way out of a run, whatever has ended it. What still rolls then picks up nothing more.</summary>
    internal void ShowResults(CauseOfDeath cause)
    {
        FinishRace();
        m_truckController?.HasFinished = true;
        Game.ScreenManager.SwitchTo(Game.RaceMode.ResultsScreen, cause);
    }

    // With an empty tank only the results can follow. The run counts just as well when the player closes the window instead.
    protected override void OnQuit()
    {
        if (IsInRace && HasRaceStarted && m_truckController is { FuelLevel: <= 0, HasFinished: false }) FinishRace();
    }

    private void HideDisplay(bool isHidden) => World.Find<ScreenManager>()?.HideInGameHUD(isHidden);
}
