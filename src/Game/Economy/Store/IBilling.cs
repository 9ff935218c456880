namespace BobbleRally;

/// <summary>
/// The shop that takes the money on this machine. It answers whenever it likes, always on the game's thread, and remembers every purchase until the game
/// has said that it is consumed; what can be bought only once it remembers for good.
/// </summary>
public interface IBilling
{
    /// <summary>The shop says at once or later whether it can sell here.</summary>
    void Initialise(IBillingClient client);

    /// <summary>Asks what the products cost here, and for all that the player has bought and the game hasn't consumed.</summary>
    void QueryProducts(IReadOnlyList<string> productIds);

    /// <summary>Asks the player to pay.</summary>
    void Purchase(string productId);

    /// <summary>The game has granted the purchase: the product can be bought again.</summary>
    void Consume(string productId);
}

/// <summary>What a shop tells the game.</summary>
public interface IBillingClient
{
    void OnBillingSupported();
    void OnBillingNotSupported(string reason);
    void OnProductListReceived(IReadOnlyList<BillingPurchase> purchases, IReadOnlyList<BillingProduct> details);
    void OnProductListRequestFailed(string error);
    void OnPurchaseSucceeded(BillingPurchase purchase);
    void OnPurchaseFailed(string error, int responseCode);
    void OnConsumeSucceeded(BillingPurchase purchase);
    void OnConsumeFailed(string productId, string error);
}

/// <param name="Price">As the player reads it: "€4,99".</param>
/// <param name="PriceMicros">Millionths; below 0 when the shop doesn't say.</param>
public sealed record BillingProduct(string ProductId, string Title, string Description, string Price, long PriceMicros);

/// <param name="OrderId">No two purchases have the same.</param>
/// <param name="Data">The receipt, signed by the shop.</param>
public sealed record BillingPurchase(string ProductId, string OrderId, BillingPurchase.PurchaseState State, string Data = "", string Signature = "")
{
    public enum PurchaseState { Purchased, Canceled, Refunded }
}
