namespace BobbleRally;

public sealed partial class AnalyticsCollector
{
    public void CurrencySpent(string itemType, string item, int totalPremiumCost, int premiumSpent, Currency.Amount amount)
    {
        Log("SpendCurrency", ("ItemType", itemType), ("Item", item), ("TotalCost", totalPremiumCost), ("HowMuchPremium", premiumSpent));
        Status();
    }

    public void PremiumAward(int amount) => Log("PremiumAward", ("Amount", amount));

    public void TruckUnlock(string name, int premiumSpent, Truck.TruckPurchaseLocation purchaseLocation)
    {
        object premium = premiumSpent == 0 ? "N/A" : premiumSpent;
        if (purchaseLocation == Truck.TruckPurchaseLocation.None) Log("Car.Unlock", ("Name", name), ("Acquired", "Unlocked"), ("Premium", premium));
        else Log("Car.Unlock", ("Name", name), ("Acquired", "Purchased"), ("Premium", premium), ("PurchaseLocation", purchaseLocation));
    }

    public void GiftCollected(int normalCurrencyQuantity, string currencyVehicle, int premiumCurrencyQuanity) =>
        LogGift("Gift.Collect", normalCurrencyQuantity, currencyVehicle, premiumCurrencyQuanity);

    public void GiftCollectedWithRemind(int normalCurrencyQuantity, string currencyVehicle, int premiumCurrencyQuanity) =>
        LogGift("Gift.RemindMe", normalCurrencyQuantity, currencyVehicle, premiumCurrencyQuanity);

    public void GalleryEntered() => Log("Gallery.Entered");
    public void GalleryTruckViewed(string truckName) => Log("Gallery.TruckViewed", ("TruckViewed", truckName));
    public void VehiclePreviewed(string truckName) => Log("VehiclePreview", ("Name", truckName));
    public void VehicleHowToUnlock(string truckName) => Log("VehicleHowToUnlock", ("Name", truckName));

    private void LogGift(string name, int coins, string vehicle, int premium)
    {
        Usage.CountGift();
        Log(name, ("TotalGiftsCollected", Usage.GiftsCollected), ("CurrencyGift", coins), ("CurrencyVehicle", vehicle), ("PremiumGift", premium));
    }

    public void UpgradePurchased(string upgradePurchased, string carType, bool fromAd) =>
        Log("Upgrade.Purchase", ("UpgradePurchased", upgradePurchased), ("CarType", carType), ("Source", fromAd ? "Video" : "Coins"));

    public void PrestigeLevelUp(string truckType, int prestigeLevel) =>
        Log("Car.Prestige", ("CarType", truckType), ("PrestigeNumber", prestigeLevel));

    public void SetUnlock(int setIndex) => Log("Set.Unlock", ("SetNumber", setIndex));

    public void StageUnlock(int number, bool purchase) =>
        Log("Track.Unlock", ("LevelUnlocked", number), ("LevelCompleted", number - 1), ("Acquired", purchase ? "Purchased" : "Unlocked"));

    public void MultiplayerUnlocked() => Log("MultiplayerUnlocked");

    public void SubDollarEligible() => Log("SubDollarEligible");
    public void SubDollarGroup(string group) => Log("SubDollarGroup", ("Group", group));
}
