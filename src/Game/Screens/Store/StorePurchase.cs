namespace BobbleRally;

/// <summary>
/// One purchase for real money, from the player's press to its end. Until then the loading popup keeps everything else closed. It always goes
/// away: the store ends every purchase, if need be by the clock.
/// </summary>
internal sealed class StorePurchase
{
    private readonly string m_productId;
    private Action<Result>? m_ended;

    private StorePurchase(string productId, Action<Result> ended)
    {
        m_productId = productId;
        m_ended = ended;
    }

    /// <summary>Owned: the shop says that the player has paid for it long ago.</summary>
    public enum Result { Bought, Owned, Failed, Cancelled }

    /// <param name="start">False when it can't begin.</param>
    /// <param name="ended">Once. What was bought has been granted by then.</param>
    public static void Start(string productId, Func<bool> start, Action<Result> ended)
    {
        var store = BraskStore.Get;
        var purchase = new StorePurchase(productId, ended);
        store.PurchaseComplete += purchase.OnComplete;
        store.PurchaseHasFailed += purchase.OnFailed;
        store.PurchaseIsCancelled += purchase.OnCancelled;
        UILoadingPopup.Show();
        if (!start()) purchase.OnFailed();
    }

    /// <summary>The player may still want it: nothing is lost, and the way on is open.</summary>
    public static void Apologise(Action? then = null) => Game.ShowNews("POPUP_SORRY", "POPUP_PVP_PURCHASE_RETRY_FAILED_BODY", then);

    // Something else may arrive meanwhile, from an earlier session.
    private void OnComplete(string productId, bool isActualSale)
    {
        if (productId == m_productId) End(isActualSale ? Result.Bought : Result.Owned);
    }

    private void OnFailed() => End(Result.Failed);

    private void OnCancelled() => End(Result.Cancelled);

    private void End(Result result)
    {
        if (m_ended is not { } ended) return;
        m_ended = null;
        var store = BraskStore.Get;
        store.PurchaseComplete -= OnComplete;
        store.PurchaseHasFailed -= OnFailed;
        store.PurchaseIsCancelled -= OnCancelled;
        UILoadingPopup.Close();
        ended(result);
    }
}
