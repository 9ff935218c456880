namespace BobbleRally;

public sealed partial class UIPauseScreen
{
    /// <summary>Set while an advertisement covers the game.</summary>
    private bool m_restartRaceNextUpdate;

    /// <summary>The kind of race decides what another try costs.</summary>
    public void OnRestartClicked()
    {
        if (!Choose()) return;
        if (!Game.RaceMode.ChargesForRestart) StopRecording();
        if (!Game.RaceMode.CanRestart) Game.RaceMode.OfferRestart(OnRestartAttemptComplete);
        else if (!(m_restartRaceNextUpdate = Game.AdsManager.ShowInterstitial())) Restart();
    }

    private void RestartAfterAdvert()
    {
        m_restartRaceNextUpdate = false;
        Restart();
    }

    private void Restart() => Game.RaceMode.Restart(OnRestartAttemptComplete);

    /// <summary>If there is no other try, the player stays in this race.</summary>
    private void OnRestartAttemptComplete(bool success)
    {
        if (success) ResumeGame();
        else m_hasChosen = false;
    }
}
