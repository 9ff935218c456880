using Engine;

namespace BobbleRally;

/// <summary>Opens the offers for real money that otherwise come after a race.</summary>
internal sealed class DebugOffers : Component
{
    protected override void OnStarted() => DebugPanel.RegisterSection("Offers", 90, Render);

    private void Render()
    {
        // Test scenes have no products.
        foreach (var product in World.Find<Products>()?.AllProducts ?? [])
        {
            bool isVehicle = product.ProductType == Products.Type.k_eVehicle;
            if (!isVehicle && !product.IsProduct(Products.k_upsellAllSet2)) continue;
            if (DebugGUI.Button(isVehicle ? $"{product.ProductID} : {product.GameItem}" : product.ProductID)) AfterRace.ShowUpsell(product, goOn: null);
        }
    }
}
