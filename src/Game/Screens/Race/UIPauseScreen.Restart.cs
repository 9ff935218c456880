namespace BobbleRally;

public sealed partial class UIPauseScreen
{
    /// <summary>An advert covers the game until then.</summary>
    private bool m_restartRaceNextUpdate;

    /// <summary>What another try costs is the race's to say.</summary>
    public void OnRestartClicked()
    {
        EnableButtons(false);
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

    /// <summary>Who got no other try stays here, and may go on with the race.</summary>
    private void OnRestartAttemptComplete(bool success)
    {
        if (success) ResumeGame();
        else EnableButtons(true);
    }
}
