namespace BobbleRally;

/// <summary>
/// A purchase for real money, from the click to its end. The loading popup blocks everything else until then. If the shop takes too long, the player
/// can go on. What is paid after that is still granted, and the next purchase can begin when the store has given up this one.
/// </summary>
internal sealed class StorePurchase
{
    private const double k_patience = 8;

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
        if (store.IsWaitingForPurchase)
        {
            SayThatItTakes();
            return;
        }
        var purchase = new StorePurchase(productId, ended);
        store.PurchaseComplete += purchase.OnComplete;
        store.PurchaseHasFailed += purchase.OnFailed;
        store.PurchaseIsCancelled += purchase.OnCancelled;
        if (UILoadingPopup.Show() is { } popup) (popup.LeaveDelay, popup.LeaveAction) = (k_patience, purchase.Leave);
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

    private void Leave()
    {
        End(Result.Cancelled);
        SayThatItTakes();
    }

    private static void SayThatItTakes() => Game.ShowNews("POPUP_SORRY", "STORE_LATE", topic: "cart");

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
