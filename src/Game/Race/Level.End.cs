using System.Collections;
using Engine;

namespace BobbleRally;

// The player sees what has happened before the results come.
public sealed partial class Level
{
    private Routine? m_endOfRun;

    public override bool EndRun(TruckController truck, CauseOfDeath cause)
    {
        if (m_playerHasFinished) return false;
        World.Log(LogKind.Warning, $"YOU ARE DEAD - {cause}");
        m_endOfRun?.Stop();
        m_endOfRun = Run(ShowEndOfRun(truck, cause));
        return true;
    }

    private IEnumerator ShowEndOfRun(TruckController truck, CauseOfDeath cause)
    {
        bool isMascotLost = cause == CauseOfDeath.Mascot;
        truck.WasReset += ForgetEndOfRun;
        HideDisplay(true);
        PlayerRaceRecorder.IsEnabled = false;
        yield return Wait.Seconds(isMascotLost ? 0.75 : 0.2);
        FinishRace();
        yield return Wait.Seconds(isMascotLost ? 0.25 : 0.1);
        if (IsInRace) ShowResults(cause);
        yield return Wait.FrameEnd;
        HideDisplay(false);
        truck.WasReset -= ForgetEndOfRun;

        // A reset on the way to the results starts a new run, which the old one mustn't end.
        void ForgetEndOfRun()
        {
            truck.WasReset -= ForgetEndOfRun;
            m_endOfRun?.Stop();
            HideDisplay(false);
        }
    }

    private void ComeToRest(TruckController truck, float seconds)
    {
        if (IsInRace || !HasRaceStarted) return;
        if (m_playerHasFinished && !truck.IsDead) Aftermath.StopWinner(truck, FindFinish(), seconds);
        else if (truck.IsDead || truck.HasFinished) Aftermath.Settle(truck, seconds);
    }

    /// <summary>The one way out of a run, whatever has ended it.</summary>
    internal static void ShowResults(CauseOfDeath cause) => Game.ScreenManager.SwitchTo(Game.RaceMode.ResultsScreen, cause);

    private static void HideDisplay(bool isHidden) => Game.ScreenManager?.HideInGameHUD(isHidden);
}
