namespace BobbleRally;

public sealed partial class Products
{
    private const string k_vehicleOffer = "CarUpsell", k_setOffer = "Set2Upsell";

    // Where the player pressed.
    private string m_purchaseLocation = "";

    /// <summary>In the variant that this player gets. False when another purchase is under way, or nothing is sold here.</summary>
    public bool StartPurchase(string productId, string purchaseLocation)
    {
        if (BraskStore.Get.IsWaitingForPurchase)
        {
            ProductsLogWarning($"{productId} has to wait until another purchase has ended.");
            return false;
        }
        m_purchaseLocation = purchaseLocation;
        return BraskStore.Get.RequestPurchase(GetProductForID(productId)?.ProductID ?? productId);
    }

    private void ForgetLocation() => m_purchaseLocation = "";

    // Also for what the player has owned for long: the shop may say so again and again.
    private void OnPurchaseComplete(string productId, bool isActualSale)
    {
        if (GetProductForID(productId) is not { } product) return;
        ProductsLog($"{productId} has been paid for.");
        if (product.ProductType == Type.k_eVehicle) GrantVehicle(product, productId, isPaidNow: isActualSale && !product.HasEverBeenPurchased);
        else if (product.IsProduct(k_upsellAllSet2) && !product.HasEverBeenPurchased) GrantSecondSet(product, productId);
        product.Mark(productId);
        ForgetLocation();
    }

    /// <param name="isPaidNow">What comes with the vehicle is granted even if the player has got it otherwise while the shop took its time.</param>
    private void GrantVehicle(Product product, string productId, bool isPaidNow)
    {
        if (product.Truck is not { } truck) return;
        bool wasLocked = !truck.IsUnlocked;
        var left = GetUpsellTimeRemaining(truck);
        if (wasLocked) truck.Unlock(sendAnalytics: true);
        EndUpsellTimer(product);
        if (left > TimeSpan.Zero) TellBought(product, productId, k_vehicleOffer, (int)Math.Round(left.TotalMinutes));
        if (!wasLocked && !isPaidNow) return;
        Grant(Currency.k_premium, product.BundlePremium);
        Grant(truck.CurrencyName, product.BundleCoins);
    }

    private void GrantSecondSet(Product product, string productId)
    {
        foreach (var truck in Game.SetLibrary.GetSetByIndex(1)?.Trucks ?? [])
        {
            if (!truck.IsUnlocked) truck.Unlock(sendAnalytics: true);
            Grant(truck.CurrencyName, product.BundleCoins);
        }
        TellBought(product, productId, k_setOffer, minutes: 0);
    }

    private static void Grant(string currency, int quantity)
    {
        if (quantity > 0) Game.Currency.AddToBalance(new(currency, quantity), logAnalytics: true, isPurchase: true);
    }

    /// <summary>The player has seen an offer somewhere.</summary>
    public void TellShown(Product product, int minutes, string location, bool isPurchased = false) =>
        Tell(GameEventCode.Offer_Shown, product, product.Price, product.ProductType == Type.k_eVehicle ? k_vehicleOffer : k_setOffer,
            minutes, location, isPurchased);

    // The first purchase may have ended the player's cheaper offers by now, so the price is that of what was bought.
    private void TellBought(Product product, string productId, string type, int minutes) =>
        Tell(GameEventCode.Offer_Bought, product, BraskStore.Get.GetProduct(productId)!.ReferencePrice, type, minutes, m_purchaseLocation, isPurchased: true);

    private static void Tell(GameEventCode code, Product product, string price, string type, int minutes, string location, bool isPurchased) =>
        EventRouter.Global.RouteEvent(code,
            new OfferNews(type, product.ProductType == Type.k_eVehicle ? product.GameItem : "", price, minutes, location, isPurchased));
}
