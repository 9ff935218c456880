namespace BobbleRally;

public sealed partial class UIPauseScreen
{
    private const AdsManager.ZoneType k_advert = AdsManager.ZoneType.AfterRace;

    /// <summary>An advert covers the game for this frame.</summary>
    private bool m_restartRaceNextUpdate;

    /// <summary>What another try costs is the race's to say.</summary>
    public void OnRestartClicked()
    {
        EnableButtons(false);
        if (!Game.RaceMode.ChargesForRestart) StopRecording();
        if (!Game.RaceMode.CanRestart) Game.RaceMode.OfferRestart(OnRestartAttemptComplete);
        else if (!TryDisplayInterstital()) Restart();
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

    /// <summary>One that isn't loaded yet is there the next time.</summary>
    private bool TryDisplayInterstital()
    {
        if (!Game.ShouldShowInterstitials) return false;
        if (!Game.AdsManager.IsAdCached(k_advert)) Game.AdsManager.CacheAd(k_advert);
        else m_restartRaceNextUpdate = BraskCore.IsInternetAvailable && Game.AdsManager.ShowAdIfRequired(k_advert);
        return m_restartRaceNextUpdate;
    }
}
