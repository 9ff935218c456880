using System.Collections;
using Engine;

namespace BobbleRally;

// The player sees what has happened before the results come.
public sealed partial class Level
{
    // Seconds from the accident to the end of the race, and from there to the results. Who loses the mascot sees it fly.
    private const double k_crash = 0.2, k_aftermath = 0.1, k_mascotFlies = 0.75, k_mascotLands = 0.25;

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
        try
        {
            PlayerRaceRecorder.IsEnabled = false;
            yield return Wait.Seconds(isMascotLost ? k_mascotFlies : k_crash);
            FinishRace();
            yield return Wait.Seconds(isMascotLost ? k_mascotLands : k_aftermath);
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
        if (IsInRace || !HasRaceStarted) return;
        if (m_playerHasFinished && !truck.IsDead) Aftermath.StopWinner(truck, FindFinish(), seconds);
        else if (truck.IsDead || truck.HasFinished) Aftermath.Settle(truck, seconds);
    }

    /// <summary>The one way out of a run, whatever has ended it.</summary>
    internal static void ShowResults(CauseOfDeath cause) => Game.ScreenManager.SwitchTo(Game.RaceMode.ResultsScreen, cause);

    private static void HideDisplay(bool isHidden) => Game.ScreenManager?.HideInGameHUD(isHidden);
}
