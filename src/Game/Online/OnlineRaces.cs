using Engine;

namespace BobbleRally;

/// <summary>
/// What races with others have in common: the service decides whether there is another try, it may cost gems, and whoever can't race on is
/// told why.
/// </summary>
public abstract class OnlineRaces : Component
{
    /// <summary>With whether there is another try.</summary>
    public event Action<bool>? OnRestartComplete;

    /// <summary>Popups that tell of a failure also offer the way back to all of these races.</summary>
    public bool AllowUserToQuit { get; set; }

    /// <summary>Where they are chosen.</summary>
    protected abstract string ScreenName { get; }

    /// <summary>Asks for another try, which may take a while.</summary>
    public abstract void RestartLevel();

    /// <param name="done">Hears the answer, once.</param>
    public void RestartLevel(Action<bool> done)
    {
        AwaitRestart(done);
        RestartLevel();
    }

    /// <summary>Somebody else has asked, or will.</summary>
    public void AwaitRestart(Action<bool> done)
    {
        OnRestartComplete += Answer;

        void Answer(bool success)
        {
            OnRestartComplete -= Answer;
            done(success);
        }
    }

    protected void EndRestart(bool success) => OnRestartComplete?.Invoke(success);

    /// <summary>The try costs gems. Who has too few hears how many are missing.</summary>
    /// <param name="body">The text, which names the price.</param>
    /// <param name="cancel">Nothing has come of it for now.</param>
    protected static void OfferTry(int cost, string body, Action buy, Action cancel)
    {
        UILoadingPopup.Close();
        if (!Game.Currency.CanAfford(new(Currency.k_premium, cost)))
        {
            if (Game.State == Game.GameState.Beta && Game.Player.CanGotoShop) Game.ShowNews("POPUP_SORRY", "BETA_STORE_UNAVAILABLE", cancel, topic: "cart");
            else Game.Player.OfferPremium(cost, "BUTTON_BUY", cancel);
            return;
        }
        string text = "~" + BraskCore.LocaliseFormat(body, cost);
        Game.Ask(new("POPUP_PVP_PURCHASE_RETRY_TITLE", text, buy, cancel) { Topic = "gem" }, "BUTTON_RETRY", "BUTTON_NO_THANKS");
    }

    /// <param name="title">None: the service hasn't answered as it should.</param>
    protected void ShowFailure(string body, Action? confirmed = null, string? title = null, string topic = "globe")
    {
        UILoadingPopup.Close();
        if (title == null) (title, body) = Game.ExplainFailure(body);
        if (!AllowUserToQuit) Game.ShowNews(title, body, confirmed, topic: topic);
        else
        {
            Game.Ask(new(title, body, confirmed, () => Game.ScreenManager.SwitchTo(ScreenName)) { Topic = topic },
                "BUTTON_OK", "BUTTON_LEAVE", Game.k_twoButtonConfirmationPopupName);
        }
    }
}
