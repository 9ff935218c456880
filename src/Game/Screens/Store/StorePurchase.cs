namespace BobbleRally;

/// <summary>
/// A purchase for real money, from the click to its end. The loading popup blocks everything else until then. It always closes, as the store ends
/// every purchase after some time.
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

    /// <summary>Owned means that the player has already bought the product before.</summary>
    public enum Result { Bought, Owned, Failed, Cancelled }

    /// <param name="start">Returns false if the purchase can't start.</param>
    /// <param name="ended">Called once. The product has already been given to the player by then.</param>
    public static void Start(string productId, Func<bool> start, Action<Result> ended)
    {
        var store = BraskStore.Get;
        var purchase = new StorePurchase(productId, ended);
        store.PurchaseComplete += purchase.OnComplete;
        store.PurchaseHasFailed += purchase.OnFailed;
        store.PurchaseIsCancelled += purchase.OnCancelled;
        UILoadingPopup.Show();
        bool hasStarted = false;
        try { hasStarted = start(); }
        finally { if (!hasStarted) purchase.OnFailed(); }
    }

    /// <summary>Tells the player that the purchase has failed and can be tried again.</summary>
    public static void Apologise(Action? then = null) => Game.ShowNews("POPUP_SORRY", "POPUP_PVP_PURCHASE_RETRY_FAILED_BODY", then, topic: "cart");

    // Purchases from an earlier session may also arrive now.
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
