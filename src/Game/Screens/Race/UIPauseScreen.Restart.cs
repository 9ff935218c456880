namespace BobbleRally;

public sealed partial class UIPauseScreen
{
    private const AdsManager.ZoneType k_advert = AdsManager.ZoneType.AfterRace;

    /// <summary>An advert covers the game for this frame.</summary>
    private bool m_restartRaceNextUpdate;

    /// <summary>A race of one's own begins anew at once. A match may charge for another try, and the daily race takes a life.</summary>
    public void OnRestartClicked()
    {
        EnableButtons(false);
        if (IsInMatch) Game.MultiplayerManager!.OnRestartComplete += OnRestartAttemptComplete;
        else if (!IsInDailyRace) StopRecording();
        else if (Game.DailyChallengeManager.HasLives) Game.DailyChallengeManager.OnRestartComplete += OnRestartAttemptComplete;
        else
        {
            OfferLives();
            return;
        }
        if (!TryDisplayInterstital()) Restart();
    }

    private void RestartAfterAdvert()
    {
        m_restartRaceNextUpdate = false;
        Restart();
    }

    private void Restart()
    {
        if (IsInMatch) Game.MultiplayerManager!.RestartLevel();
        else if (IsInDailyRace) Game.DailyChallengeManager.RestartLevel();
        else RestartGame();
    }

    private void RestartGame()
    {
        ResumeGame();
        AnalyticsCollector.Get.RaceFinished(CauseOfDeath.Restart, gotLeaderboard: false, numFriends: 0, isPlayerBeatingAllFriends: false);
        Game.Level?.Reset();
    }

    /// <summary>Who got no other try stays here, and may go on with the race.</summary>
    private void OnRestartAttemptComplete(bool success)
    {
        if (Game.MultiplayerManager is { } match) match.OnRestartComplete -= OnRestartAttemptComplete;
        Game.DailyChallengeManager.OnRestartComplete -= OnRestartAttemptComplete;
        if (success) ResumeGame();
        else EnableButtons(true);
    }

    private void OfferLives()
    {
        var offer = new UIConfirmationPopup.ConfirmationPopupData(
            "DAILY_VANTOR_LOSE", "DAILY_OUT_OF_LIVES", () => OnRestartAttemptComplete(true), () => EnableButtons(true));
        offer.SetCancelText("INVITE_CANCEL");
        if (Game.ScreenManager.OpenPopup(Game.k_dailyChallengeNoLivesPopupName, offer) == null) EnableButtons(true);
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
