/*
 * Draws the developers' "Products" section that OnStarted registers: a button for each product,
 * and under the chosen one two switches that write straight to the saved preferences.
 */
namespace BobbleRally;

public sealed partial class Products
{
    private Product? m_debugged;

    private void RenderDebugPanel()
    {
        if (DebugGUI.Button($"UpsellTimerActive: {Game.Player.UpsellTimerActive}")) Game.Player.UpsellTimerActive = !Game.Player.UpsellTimerActive;
        foreach (var product in m_products)
        {
            if (DebugGUI.Button(product.ProductID)) m_debugged = m_debugged == product ? null : product;
            if (m_debugged == product) RenderDebug(product);
        }
    }

    private static void RenderDebug(Product product)
    {
        // Saved under the id of the variant that StoreProduct picks now.
        if (DebugGUI.Button($"Can Be Shown: {product.CanStillBeShown}")) product.CanStillBeShown = !product.CanStillBeShown;
        if (DebugGUI.Button($"Has Been Purchased: {product.HasBeenPurchased}")) product.HasBeenPurchased = !product.HasBeenPurchased;
    }
}
