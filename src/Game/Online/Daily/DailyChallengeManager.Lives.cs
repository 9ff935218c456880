using System.Collections;

namespace BobbleRally;

// A player without lives buys a new set of them, or gets one for an advertisement, and races on at once.
public sealed partial class DailyChallengeManager
{
    private bool m_awaitsFilm;

    /// <summary>A purchase or an advertisement has come to its end, and there are new lives or not.</summary>
    public event Action<bool>? OnLivesAwarded;

    /// <summary>Sells a full set of lives.</summary>
    public void RefillLives()
    {
        // Nobody pays for lives of yesterday.
        if (IsDayOver)
        {
            OnLivesAwarded?.Invoke(false);
            SayThatDayIsOver();
        }
        else OnOfferToPurchaseLives(NextLivesPurchaseCost, MaxLives);
    }

    /// <param name="no">What the player does without new lives.</param>
    public static bool OfferLives(Action taken, Action? refused = null, string no = "BUTTON_MENU") =>
        Game.Ask(new("DAILY_VANTOR_LOSE", "DAILY_OUT_OF_LIVES", taken, refused), "BUTTON_OK", no, Game.k_dailyChallengeNoLivesPopupName);

    public void OnOfferToPurchaseLives(int cost, int quantity) =>
        OfferTry(cost, "POPUP_DC_PURCHASE_RETRY_BODY", () => OnPurchaseLives(quantity), OnCancelPurchaseLives);

    /// <param name="showFailureMessage">When it fails, the player may try again or give up. Only then does the caller hear of it.</param>
    public void AwardLives(int quantity, bool purchased, bool showFailureMessage, Action<bool> onComplete) => AddLives(quantity, purchased, success =>
    {
        if (success || !showFailureMessage)
        {
            onComplete(success);
            return;
        }
        var (title, body) = Game.ExplainFailure("CONNECTION_TO_SERVER_FAILED");
        UILoadingPopup.Close();
        Game.Ask(new(title, body, () => AwardLives(quantity, purchased, showFailureMessage, onComplete), () => onComplete(false)) { Topic = "globe" },
            "BUTTON_RETRY", "BUTTON_LEAVE", Game.k_twoButtonConfirmationPopupName);
    });

    public void AddLives(int count, bool purchased, Action<bool> onComplete) => m_lives.Add(count, purchased, onComplete);

    public void WatchAdForLife()
    {
        bool isOnline = BraskCore.IsInternetAvailable;
        m_awaitsFilm = isOnline && Game.AdsManager.WatchForReward(AdsManager.ZoneType.Life, OnAdWatched);
        if (m_awaitsFilm) return;
        var (reason, topic) = isOnline ? ("AD_UNAVAILABLE", "tv") : ("INTERNET_UNAVAILABLE", "globe");
        Game.ShowNews("POPUP_SORRY", reason, () => OnLivesAwarded?.Invoke(false), topic: topic);
    }

    private void OnPurchaseLives(int quantity) => AwardLives(quantity, purchased: true, showFailureMessage: true, success =>
    {
        if (success) EventRouter.Global.RouteEvent(GameEventCode.Daily_LivesBought);
        TellOfLives(success);
    });

    private void TellOfLives(bool success)
    {
        OnLivesAwarded?.Invoke(success);
        OnRestartAfterLivesAwarded(success);
    }

    private void OnRestartAfterLivesAwarded(bool success)
    {
        if (!success) OnRestartAttemptComplete(false);
        else if (Game.RaceMode is DailyRace) UseRetry(OnRestartAttemptComplete);
        else StartChallenge();      // the player comes from home, and the rival isn't there yet
    }

    private void OnCancelPurchaseLives()
    {
        OnLivesAwarded?.Invoke(false);
        EndRestart(false);
    }

    /// <summary>
    /// The life is the player's from this moment, whatever becomes of the line. After a closed window it is there at the next start. When the
    /// player has gone on before the network has paid, it is there at the next look at the races.
    /// </summary>
    private void OnAdWatched(int earned)
    {
        LifesToSync += earned;
        if (!m_awaitsFilm) return;
        m_awaitsFilm = false;
        if (earned == 0) OnLivesAwarded?.Invoke(false);
        else Run(HandInWhenSeen(earned));
    }

    // A film may end while the window is minimised.
    private IEnumerator HandInWhenSeen(int earned)
    {
        while (World.IsInBackground) yield return null;
        AwardLives(earned, purchased: false, showFailureMessage: true, success =>
        {
            if (success) LifesToSync -= earned;
            TellOfLives(success);
        });
    }
}
