/*
 * Requests to query, buy or consume wait for Delay in Later and then answer through the client, so
 * Initialise must have set the client first. Initialise itself answers at once. A purchase goes
 * through Ask, if the player is to decide, and then Decide, which records a sale in the
 * preferences. It stays there until Consume removes it.
 */
using System.Collections;
using System.Globalization;
using Engine;

namespace BobbleRally;

/// <summary>
/// A shop in which everything is free. Otherwise it behaves like a real one: it takes its time, asks the player, may refuse or never answer, and
/// remembers purchases while the game isn't running.
/// </summary>
public sealed class LocalShop : Component, IBilling
{
    private const string k_memory = "LocalShop";

    private IBillingClient m_client = null!;

    /// <summary>
    /// Ignore leaves the game without an answer. SellWithoutWord records the sale and raises Sold
    /// but doesn't tell the client, which learns of it from the next QueryProducts.
    /// </summary>
    public enum Answer { AskPlayer, Sell, Cancel, Refuse, Ignore, SellWithoutWord }

    /// <summary>The answer to the next purchases.</summary>
    public Answer Next { get; set; }

    /// <summary>The player has bought a product, even if the shop never tells the game.</summary>
    public event Action<string>? Sold;

    /// <summary>Seconds until the shop answers.</summary>
    public double Delay { get; set; } = 0.8;

    public bool IsOpen { get; set; } = true;

    /// <summary>Purchases that haven't been consumed, each as "order product".</summary>
    private List<string> Purchases
    {
        // Stored as "a1 gas;b2 car", so neither ids nor orders may contain a semicolon or a space.
        // Each call returns a new list: changing it saves nothing, only assigning does.
        get => [.. World.Preferences.GetString(k_memory).Split(';', StringSplitOptions.RemoveEmptyEntries)];
        set => World.Preferences.SetString(k_memory, string.Join(';', value));
    }

    public static LocalShop AddTo(World world)
    {
        var owner = world.Create(nameof(LocalShop));
        owner.IsKept = true;
        var shop = owner.Add<LocalShop>();
        world.Own<Providers>().Use<IBilling>(shop);
        return shop;
    }

    public void Initialise(IBillingClient client)
    {
        m_client = client;
        if (IsOpen) client.OnBillingSupported();
        else client.OnBillingNotSupported("closed");
    }

    public void QueryProducts(IReadOnlyList<string> productIds)
    {
        var products = ProductData.ReadAll(World).ToList();
        // An offer has its own id and price, so it is listed like a separate product.
        var prices = products.Select(product => (product.Id, product.Price))
            .Concat(products.Select(product => (Id: product.Offer?.Id ?? "", Price: product.Offer?.Price ?? "")))
            .Where(product => productIds.Contains(product.Id));
        // Purchases are read when the answer comes, so one made during the wait is included.
        Later(() => m_client.OnProductListReceived([.. Purchases.Select(Read)], [.. prices.Select(product => Describe(product.Id, product.Price))]));
    }

    /// <summary>
    /// Next is also read after the wait, so a change in the meantime still counts. A product that
    /// hasn't been consumed can't be bought again.
    /// </summary>
    public void Purchase(string productId) => Later(() =>
    {
        if (Purchases.Exists(purchase => Read(purchase).ProductId == productId)) m_client.OnPurchaseFailed("Item Already Owned", 7);
        else if (Next == Answer.AskPlayer) Ask(productId);
        else Decide(productId, Next);
    });

    public void Consume(string productId) => Later(() =>
    {
        var bought = Purchases.Find(purchase => Read(purchase).ProductId == productId);
        if (bought == null)
        {
            m_client.OnConsumeFailed(productId, "Item not owned");
            return;
        }
        // Compares the whole entry with its unique order, so just this one purchase goes.
        Purchases = [.. Purchases.Where(purchase => purchase != bought)];
        m_client.OnConsumeSucceeded(Read(bought));
    });

    private void Ask(string productId) => BraskCore.ShowSystemDialog(
        "Test shop", $"Buy {productId}? Nothing is paid.", "Buy", "Cancel", isWanted => Decide(productId, isWanted ? Answer.Sell : Answer.Cancel));

    private void Decide(string productId, Answer answer)
    {
        if (answer == Answer.Cancel) m_client.OnPurchaseFailed("User canceled", 1);
        if (answer == Answer.Refuse) m_client.OnPurchaseFailed("Card declined", 6);
        if (answer is not (Answer.Sell or Answer.SellWithoutWord)) return;
        string purchase = $"{Guid.NewGuid():N} {productId}";
        // Saved before anyone is told, so that listeners already find the purchase and it survives
        // if the game stops here.
        Purchases = [.. Purchases, purchase];
        Sold?.Invoke(productId);
        if (answer == Answer.Sell) m_client.OnPurchaseSucceeded(Read(purchase));
    }

    private static BillingPurchase Read(string purchase)
    {
        string[] parts = purchase.Split(' ');
        return new(parts[1], parts[0], BillingPurchase.PurchaseState.Purchased);
    }

    /// <summary>
    /// The client wants the price in millionths too: "1.99" becomes 1990000. The invariant culture
    /// keeps the point a decimal point on every device.
    /// </summary>
    private static BillingProduct Describe(string id, string price) =>
        new(id, id, "", "$" + price, (long)(decimal.Parse(price, CultureInfo.InvariantCulture) * 1_000_000));

    private void Later(Action act) => Run(After(act));

    private IEnumerator After(Action act)
    {
        yield return Wait.RealSeconds(Delay);
        act();
    }
}
