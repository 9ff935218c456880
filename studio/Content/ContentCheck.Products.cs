/*
 * Tests the shop's products against the library of vehicles and against each other, and hands each
 * test to Demand with the message for a failure. CheckProducts reads the products once and
 * collects every id, then passes both on: CheckProduct looks at one product at a time, and
 * CheckSetOffer compares the offer of a whole set with its single vehicles. The list of ids must
 * be complete before CheckProduct runs, since products may refer to others that come later.
 */
using System.Globalization;
using Engine;

namespace BobbleRally.Studio;

public sealed partial class ContentCheck
{
    /// <summary>Players who pay get what was promised, and offers that depend on others find them.</summary>
    private void CheckProducts()
    {
        var products = ProductData.ReadAll(World.Current);
        // Offers have ids of their own, and they go into the same list, so an offer and a product
        // that share an id count as a duplicate.
        var ids = products.Select(product => product.Id).Concat(products.Select(product => product.Offer?.Id).OfType<string>()).ToList();
        foreach (string id in ids.Distinct())
            Demand(ids.Count(other => other == id) == 1, $"products.json: {id} is there twice.");
        foreach (string id in (string[])["gem_pack_1", "gem_pack_2", "gem_pack_3", "gem_pack_4", "no_ads", Products.k_upsellStarter, Products.k_upsellAllSet2])
            Demand(ids.Contains(id), $"products.json: {id} is missing.");
        foreach (var product in products) CheckProduct(product, ids);
        CheckSetOffer(products);
    }

    /// <summary>A whole set gives more for the money than any of its vehicles.</summary>
    private void CheckSetOffer(IReadOnlyList<ProductData> products)
    {
        var trucks = Game.SetLibrary.GetSetByIndex(1)?.Trucks ?? [];
        if (products.FirstOrDefault(product => product.Id == Products.k_upsellAllSet2) is not { } whole) return;
        // With three vehicles that cost 0, 1000 and 2000, and 500 coins in the product, this is
        // 3000 + 3 * 500 = 4500, so 900 for a dollar at a price of "5".
        double worth = PerDollar(whole, trucks.Skip(1).Sum(truck => truck.PurchaseCost) + trucks.Count * whole.Coins);       // the first comes with the set
        foreach (var single in products)
        {
            if (trucks.FirstOrDefault(truck => truck.Name == single.Item) is not { } truck) continue;
            double other = PerDollar(single, truck.PurchaseCost + single.Coins + single.Gems);
            Demand(worth > other, $"products.json, {whole.Id}: it brings {worth:0} coins and gems for a dollar, and {single.Id} alone {other:0}.");
        }
    }

    /// <summary>
    /// A price that can't be read counts as worth 0. CheckProduct complains of such a price.
    /// </summary>
    private static double PerDollar(ProductData product, int worth) =>
        double.TryParse(product.Price, CultureInfo.InvariantCulture, out double price) ? worth / price : 0;

    private void CheckProduct(ProductData product, List<string> ids)
    {
        string place = $"products.json, {product.Id}";
        // A balance below 0 is taken to mean that the item is no currency.
        bool isCurrency = Currency.GetBalance(product.Item) >= 0;
        if (!isCurrency && Game.SetLibrary.GetTruck(product.Item) == null)
            Demand(BraskCore.LocaliseKeyExists(product.Item), $"{place}: {product.Item} is no currency, no vehicle and no text.");
        Demand(!isCurrency || product.Quantity > 0, $"{place}: it gives nothing.");
        // Without an offer, the product's own price is simply tested twice. Only digits and a
        // decimal point pass: "4.99" does, "-1" and "1,000" don't.
        foreach (string price in (IEnumerable<string>)[product.Price, product.Offer?.Price ?? product.Price])
            Demand(decimal.TryParse(price, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out decimal value) && value > 0,
                $"{place}: \"{price}\" is no price.");
        if (product.After is { } after) Demand(Game.SetLibrary.GetTruck(after.Vehicle) != null, $"{place}: there is no vehicle {after.Vehicle}.");
        foreach (string id in product.With.Concat(product.Without)) Demand(ids.Contains(id), $"{place}: there is no product {id}.");
    }
}
