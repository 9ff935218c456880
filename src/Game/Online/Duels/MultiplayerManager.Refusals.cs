namespace BobbleRally;

// What the player reads when something about a duel doesn't work.
public sealed partial class MultiplayerManager
{
    /// <summary>The <see cref="RefusalCode"/> of the last request about duels; 0 when it has worked, or when nobody has answered.</summary>
    internal int Refusal { get; set; }

    /// <summary>The duel is over, or has gone on from another machine of the player. Only the list of duels knows more.</summary>
    internal bool HasDuelMovedOn => IsRefused && Refusal is RefusalCode.k_isOver or RefusalCode.k_isNotOnTurn;

    private bool IsRefused => Game.CanAskService && Refusal != 0;

    private string? Reason => Refusal switch
    {
        RefusalCode.k_hasMostDuels => "MP_TOO_MANY",
        RefusalCode.k_isNoRival => "MP_NO_RIVAL",
        RefusalCode.k_hasNoRoom => "MP_NO_ROOM",
        RefusalCode.k_hasDuel => "MP_HAS_DUEL",
        RefusalCode.k_isOver => "MP_OVER",
        RefusalCode.k_isNotOnTurn => "MP_MOVED_ON",
        _ => null,
    };

    /// <summary>The title and the text of a popup. Whoever gets an answer has a connection.</summary>
    /// <param name="otherwise">What to say when the service gives no reason.</param>
    internal (string Title, string Body) Explain(string otherwise) =>
        IsRefused ? ("POPUP_SORRY", Reason ?? otherwise) : Game.ExplainFailure(otherwise);

    /// <inheritdoc cref="Explain"/>
    private void ShowReason(string otherwise, Action? confirmed = null)
    {
        var (title, body) = Explain(otherwise);
        if (!HasDuelMovedOn)
        {
            ShowFailure(body, confirmed, title);
            return;
        }
        UILoadingPopup.Close();
        KnownDuels.Forget(ChallengeID);
        Game.ShowNews(title, body, () =>
        {
            confirmed?.Invoke();
            if (Game.ScreenManager.TopScreen?.Owner.Name != ScreenName) Game.ScreenManager.SwitchTo(ScreenName);
        }, topic: "swords");
    }
}
