using System.Globalization;
using Engine;

namespace BobbleRally.Studio;

public sealed partial class ContentCheck
{
    /// <summary>Whoever pays gets what was promised, and offers that depend on others find them.</summary>
    private void CheckProducts()
    {
        var products = ProductData.ReadAll(World.Current);
        var ids = products.Select(product => product.Id).Concat(products.Select(product => product.Offer?.Id).OfType<string>()).ToList();
        foreach (string id in ids.Distinct())
            Demand(ids.Count(other => other == id) == 1, $"products.json: {id} is there twice.");
        foreach (string id in (string[])["gem_pack_1", "gem_pack_2", "gem_pack_3", "gem_pack_4", "no_ads", Products.k_upsellStarter, Products.k_upsellAllSet2])
            Demand(ids.Contains(id), $"products.json: {id} is missing.");
        foreach (var product in products) CheckProduct(product, ids);
    }

    private void CheckProduct(ProductData product, List<string> ids)
    {
        string place = $"products.json, {product.Id}";
        bool isCurrency = Currency.GetBalance(product.Item) >= 0;
        if (!isCurrency && Game.SetLibrary.GetTruck(product.Item) == null)
            Demand(BraskCore.LocaliseKeyExists(product.Item), $"{place}: {product.Item} is no currency, no vehicle and no text.");
        Demand(!isCurrency || product.Quantity > 0, $"{place}: it gives nothing.");
        foreach (string price in (IEnumerable<string>)[product.Price, product.Offer?.Price ?? product.Price])
            Demand(decimal.TryParse(price, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out decimal value) && value > 0, $"{place}: \"{price}\" is no price.");
        if (product.After is { } after) Demand(Game.SetLibrary.GetTruck(after.Vehicle) != null, $"{place}: there is no vehicle {after.Vehicle}.");
        foreach (string id in product.With.Concat(product.Without)) Demand(ids.Contains(id), $"{place}: there is no product {id}.");
    }
}
