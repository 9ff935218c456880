/*
 * Drives a shop through a purchase and its consumption, with itself as the client that gets the
 * answers. Each callback writes a short word to m_news, and Ask compares that word with the
 * expected one. What is owned is known only from m_purchases, which a product list replaces, so
 * the test asks for a new list before it checks ownership.
 */
using System.Collections;
using Engine;

namespace BobbleRally.Testing;

/// <summary>
/// Tests what the game expects of every <see cref="IBilling"/>: a purchase is remembered until it is consumed,
/// and then the product can be bought again.
/// </summary>
[PlatformTest]
internal sealed class ShopTest : PlatformTest, IBillingClient
{
    /// <summary>
    /// Null until the shop has answered Initialise; the test waits for that. False ends the test
    /// without a failure.
    /// </summary>
    private bool? m_isOpen;
    private string m_news = "";
    private IReadOnlyList<BillingPurchase> m_purchases = [];

    protected override IEnumerator Test()
    {
        if (World.Own<Providers>().Find<IBilling>() is not { } shop) yield break;
        shop.Initialise(this);
        yield return Wait.Until(() => m_isOpen != null);
        if (m_isOpen == false) yield break;
        string product = ProductData.ReadAll(World).First().Id;
        yield return Ask(() => shop.QueryProducts([product]), "list", "It has no list of what it sells.");
        // A purchase left over from an earlier run would make the first sale below fail, so it is
        // consumed first.
        if (IsOwned(product)) yield return Ask(() => shop.Consume(product), "consumed", "What was bought earlier can't be consumed.");
        yield return Ask(() => shop.Purchase(product), "sold", "It doesn't sell.");
        yield return Ask(() => shop.Purchase(product), "not sold", "It sells twice what hasn't been consumed.");
        // A sale changes only m_news. This list brings m_purchases up to date for the check that
        // follows.
        yield return Ask(() => shop.QueryProducts([product]), "list", "It has no list any more.");
        AssertTrue(IsOwned(product), "It has forgotten a purchase.");
        yield return Ask(() => shop.Consume(product), "consumed", "What has been bought can't be consumed.");
        yield return Ask(() => shop.Consume(product), "not consumed", "It can be consumed twice.");
        yield return Ask(() => shop.QueryProducts([product]), "list", "It has no list any more.");
        AssertFalse(IsOwned(product), "It remembers what has been consumed.");
    }

    public void OnBillingSupported() => m_isOpen = true;
    public void OnBillingNotSupported(string reason) => m_isOpen = false;
    public void OnProductListReceived(IReadOnlyList<BillingPurchase> purchases, IReadOnlyList<BillingProduct> details)
    {
        m_purchases = purchases;
        // The test asks for one product at a time, so exactly one must come back. An empty answer
        // gives "a list of 0", which fails in Ask and appears in its complaint.
        m_news = details.Count == 1 ? "list" : $"a list of {details.Count}";
    }
    public void OnProductListRequestFailed(string error) => m_news = error;
    /// <summary>
    /// A purchase without an order id counts as a wrong answer, though the shop calls it a success.
    /// </summary>
    public void OnPurchaseSucceeded(BillingPurchase purchase) => m_news = purchase.OrderId == "" ? "a purchase without an order" : "sold";
    public void OnPurchaseFailed(string error, int responseCode) => m_news = "not sold";
    public void OnConsumeSucceeded(BillingPurchase purchase) => m_news = "consumed";
    public void OnConsumeFailed(string productId, string error) => m_news = "not consumed";

    private bool IsOwned(string product) => m_purchases.Any(purchase => purchase.ProductId == product);

    private IEnumerator Ask(Action ask, string expected, string complaint)
    {
        // Cleared before the request, not after, because a shop may answer while ask is still
        // running. Clearing later would wipe out that answer and leave the wait without an end.
        m_news = "";
        ask();
        yield return Wait.Until(() => m_news != "");
        AssertTrue(m_news == expected, $"{complaint} ({m_news})");
    }
}
