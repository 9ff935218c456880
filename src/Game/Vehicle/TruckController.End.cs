/*
 * Leads the player from death to the results by a routine that spans several frames. EndRun
 * settles the cause and starts DeathRoutine, which stops the vehicle, hides the display, finishes
 * the race after one wait and changes the screen after another. ForgetEndOfRun can cut this short,
 * and then has to bring the display back itself, because the routine's last step won't run.
 */
using System.Collections;
using Engine;

namespace BobbleRally;

// From the last moment of the player's run to its results.
public sealed partial class TruckController
{
    private Player.CauseOfDeath m_causeOfDeath;
    private Routine? m_deathRoutine;

    /// <summary>By name: "Fell".</summary>
    public string CauseOfDeath => m_causeOfDeath.ToString();

    private bool IsMascotRun => m_causeOfDeath == Player.CauseOfDeath.Mascot;

    private void EndRun(bool isMascotLost)
    {
        m_causeOfDeath = isMascotLost ? Player.CauseOfDeath.Mascot
            : m_explosionDeathTrigger ? Player.CauseOfDeath.Exploded
            : Player.CauseOfDeath.Fell;
        // Stopped first, so that two routines can't both finish the race.
        m_deathRoutine?.Stop();
        m_deathRoutine = Run(DeathRoutine());
    }

    /// <summary>A reset on the way to the results starts a new run, which the old one mustn't end.</summary>
    private void ForgetEndOfRun()
    {
        if (m_deathRoutine is not { IsOver: false }) return;
        m_deathRoutine.Stop();
        HideDisplay(false);
    }

    private IEnumerator DeathRoutine()
    {
        World.Log(LogKind.Warning, $"YOU ARE DEAD - {m_causeOfDeath}");
        DisableFlame();
        StopMotor();
        Died?.Invoke();
        HideDisplay(true);
        if (Game.Level?.PlayerRaceRecorder is { } recorder) recorder.IsEnabled = false;
        // The two waits make 1 second after a lost mascot and 0.3 seconds otherwise.
        yield return Wait.Seconds(IsMascotRun ? 0.75 : 0.2);
        Game.Level?.FinishRace();
        yield return Wait.Seconds(IsMascotRun ? 0.25 : 0.1);
        if (ResultsScreen() is { } screen) Game.ScreenManager?.SwitchTo(screen, m_causeOfDeath);
        yield return Wait.FrameEnd;
        HideDisplay(false);
    }

    /// <summary>None when a head-to-head race has its result already.</summary>
    private static string? ResultsScreen()
    {
        // The order decides: a daily challenge goes before a multiplayer one. A replay, or a level
        // the player has won, passes the retry screen by and gets the multiplayer results only
        // while the race is on.
        if (Game.DailyChallengeManager is { IsInChallenge: true }) return Game.k_dailyChallengeResultsScreenName;
        if (Game.MultiplayerManager is not { IsInChallenge: true } match) return Game.k_endOfRunScreenName;
        if (!match.IsReplaying && !match.HasPlayerWonLevel(endResult: true)) return Game.k_multiplayerRetryScreenName;
        return Game.Level is { IsInRace: true } ? Game.k_multiplayerResultsScreenName : null;
    }

    private void StopMotor()
    {
        (m_motor, m_reversing) = (default, false);
        // Each joint holds its own motor, so clearing the shared one wouldn't stop the wheels
        // until Drive runs again.
        foreach (var joint in m_wheelJoints) (joint.Motor, joint.UsesMotor) = (default, false);
    }

    private static void HideDisplay(bool isHidden) => Game.ScreenManager?.HideInGameHUD(isHidden);
}
