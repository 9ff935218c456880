using Engine;

namespace BobbleRally;

/// <summary>Opens what is offered for real money after a race, whenever a developer wants to see it.</summary>
internal sealed class DebugOffers : Component
{
    protected override void OnStarted() => DebugPanel.RegisterSection("Offers", 90, Render);

    private static void Render()
    {
        // A scene for trying things out has no catalogue.
        foreach (var product in Game.Products?.AllProducts ?? [])
        {
            bool isVehicle = product.ProductType == Products.Type.k_eVehicle;
            if (!isVehicle && !product.IsProduct(Products.k_upsellAllSet2)) continue;
            if (DebugGUI.Button(isVehicle ? $"{product.ProductID} : {product.GameItem}" : product.ProductID)) AfterRace.ShowUpsell(product, goOn: null);
        }
    }
}
