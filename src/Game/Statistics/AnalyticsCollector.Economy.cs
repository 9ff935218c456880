/*
 * Reports what the player spends, wins, unlocks and upgrades. Hear calls these methods with the
 * details of the news, and they add the rest, such as stars and stage numbers, from Game at that
 * moment. Several also raise a stored counter in Usage, so a repeated call sends a second event
 * and shifts later figures too.
 */
namespace BobbleRally;

public sealed partial class AnalyticsCollector
{
    public void CurrencySpent(string itemType, string item, int totalCost, int premiumSpent, Currency.Amount amount)
    {
        // Each currency has its own counter, whose key is the common prefix followed by the
        // currency's name.
        Usage.IncrementIntStat(UsageCounters.k_currencySpent + amount.Name, amount.Quantity, bSave: true);
        Log("SpendCurrency", new Payload()
            .With("ItemType", itemType)
            .With("Item", item)
            .With("TotalCost", totalCost)
            .With("HowMuchPremium", premiumSpent));
        Status();
    }

    public void PremiumAward(int amount) => Log("PremiumAward", new Payload().With("Amount", amount));

    public void TruckUnlock(string name, int premiumSpent, Truck.TruckPurchaseLocation purchaseLocation)
    {
        // A location of None means that the vehicle was won, not bought. It decides both the
        // Acquired field and whether PurchaseLocation is sent at all.
        bool isPurchase = purchaseLocation != Truck.TruckPurchaseLocation.None;
        var stage = Game.Level?.StageInfo;
        // Set and level are 0 if no stage is loaded. A price of 0 is sent as the text "N/A", so
        // Premium can hold either a text or a number.
        var payload = Basic
            .With("Name", name)
            .With("VehicleNumber", PayloadParts.GetTruckNumber(name))
            .With("SetNumber", stage?.SetIndex ?? 0)
            .With("LevelNumber", stage?.SetLevelIndex ?? 0)
            .With("TotalStars", Game.SetLibrary.PlayerStarCount)
            .With("Acquired", isPurchase ? "Purchased" : "Unlocked")
            .With("Premium", premiumSpent == 0 ? "N/A" : premiumSpent);
        Log("Car.Unlock", isPurchase ? payload.With("PurchaseLocation", purchaseLocation) : payload);
    }

    public void GiftCollected(int normalCurrencyQuantity, string currencyVehicle, int premiumCurrencyQuanity) =>
        LogGift("Gift.Collect", normalCurrencyQuantity, currencyVehicle, premiumCurrencyQuanity);

    public void GiftCollectedWithRemind(int normalCurrencyQuantity, string currencyVehicle, int premiumCurrencyQuanity) =>
        LogGift("Gift.RemindMe", normalCurrencyQuantity, currencyVehicle, premiumCurrencyQuanity);

    public void GalleryEntered() => Log("Gallery.Entered", Basic);
    public void GalleryTruckViewed(string truckName) => Log("Gallery.TruckViewed", Basic.With("TruckViewed", truckName));
    public void VehiclePreviewed(string truckName) => Log("VehiclePreview", Basic.With("Name", truckName));
    public void VehicleHowToUnlock(string truckName) => Log("VehicleHowToUnlock", Basic.With("Name", truckName));

    public void UpgradePurchased(string upgradePurchased, string carType, bool fromAd)
    {
        // Counts the upgrades since the last record: LogRecord sets this counter back to 0.
        Usage.IncrementIntStat(UsageCounters.k_perRecordUpgrades, 1, bSave: true);
        // The parts come from the selected vehicle, but the prestige and the highest levels come
        // from carType. The total therefore needs carType to be the selected vehicle.
        var truck = Game.Player.SelectedTruck;
        int prestige = Game.UpgradeLibrary.GetPrestigeLevel(carType);
        // TotalUpgradeLevel counts upgrades, not levels, as a part begins at level 1. Each
        // prestige adds a full round of them. A part at level 3 with a maximum of 5 and prestige 1
        // adds 3 - 1 + 1 * (5 - 1) = 6. Without a selected vehicle the sum is 0.
        Log("Upgrade.Purchase", new Payload()
            .With("UpgradePurchased", upgradePurchased)
            .With("CarType", carType)
            .With("CarUpgrades", PayloadParts.UpgradeCodes(truck))
            .AddEachUpgrade(truck)
            .With("TotalUpgradeLevel", (truck?.UpgradeComponents ?? []).Sum(part => part.Level - 1 + prestige * (MostUpgrades(carType, part) - 1)))
            .With("PrestigeLevel", prestige)
            .With("TrackLastPlayed", Usage.GetStringStat(UsageCounters.k_lastTrackStarted, "NA"))
            .With("Source", fromAd ? "Video" : "Coins"));
    }

    /// <summary>
    /// The increment returns the new total, so this prestige is included in TotalNumberPrestiges.
    /// CurrencyCollected looks up a key made of the prefix, the vehicle and the normal currency,
    /// and is 0 if nothing was stored.
    /// </summary>
    public void PrestigeLevelUp(string truckType, int prestigeLevel) => Log("Car.Prestige", Basic
        .With("TotalNumberPrestiges", Usage.IncrementIntStat(UsageCounters.k_totalNumberPrestiges, 1, bSave: true))
        .With("CarType", truckType)
        .With("PrestigeNumber", prestigeLevel)
        .With("CurrencyCollected", Usage.GetIntStat($"{UsageCounters.k_softCurrencyEarnt}{truckType}{Currency.k_normal}", 0)));

    /// <summary>
    /// SetNumber is the set just unlocked, while OverallLevel tells where the player is now, with
    /// ten numbers to a set: level 3 in the loaded set 2 gives 23.
    /// </summary>
    public void SetUnlock(int setIndex) => Log("Set.Unlock", Basic
        .With("SetNumber", setIndex)
        .With("LevelPlayed", Game.Level?.StageInfo?.SetLevelIndex ?? 0)
        .With("OverallLevel", (Game.LoadedSet?.Index ?? 0) * 10 + (Game.Level?.StageInfo?.SetLevelIndex ?? 0))
        .With("TotalStars", Game.SetLibrary.PlayerStarCount)
        .AddVehicleUpgradeNumberPayload());

    /// <param name="number">The stage's number within its set.</param>
    public void StageUnlock(int number, bool purchase)
    {
        // Without a selected vehicle the event still goes out, but with the basic fields alone.
        Log("Track.Unlock", Game.Player.SelectedTruck is { } truck ? DescribeUnlock(Basic, truck, number, purchase) : Basic);
        // The counter rises before the check for new players, so a later unlock can't pass for the
        // first. "Engaged" is sent at the first unlock or not at all.
        bool isFirst = Usage.IncrementIntStat(UsageCounters.k_stagesUnlocked, 1, bSave: true) == 1;
        if (!isFirst || !Usage.IsNewHere) return;
        BraskCore.Log("Sending engaged event to MAT/Singular...");
        BraskAnalytics.Log("Engaged", EAnalyticsProvider.k_eMAT | EAnalyticsProvider.k_eSingular);
    }

    public void MultiplayerUnlocked() => Log("MultiplayerUnlocked", Basic);

    public void SubDollarEligible() => Log("SubDollarEligible", Basic);
    public void SubDollarGroup(string group) => Log("SubDollarGroup", Basic.With("Group", group));

    /// <summary>
    /// Both kinds of gift raise the same counter. They differ in the name of the event.
    /// </summary>
    private void LogGift(string name, int coins, string vehicle, int premium)
    {
        Usage.CountGift();
        Log(name, Basic.AddGiftPayload(coins, vehicle, premium));
    }

    private static int MostUpgrades(string carType, UpgradeComponent part) => Game.UpgradeLibrary.GetMaxLevel(carType, part.UpgradePart, supercharged: false);

    /// <summary>
    /// LevelCompleted is derived from the number, not looked up: unlocking 5 reports 4 as
    /// completed, even if the stage was bought.
    /// </summary>
    private static Payload DescribeUnlock(Payload payload, Truck truck, int number, bool purchase) => payload
        .With("LevelUnlocked", number)
        .With("LevelCompleted", number - 1)
        .With("VehicleNumber", PayloadParts.GetTruckNumber(truck.Name))
        .With("UpgradeNumber", PayloadParts.UpgradeCodes(truck))
        .With("NumberOfAttempts", Game.SetLibrary.Stages.ElementAtOrDefault(number)?.Runs ?? 0)
        .With("TotalStars", Game.SetLibrary.PlayerStarCount)
        .With("Acquired", purchase ? "Purchased" : "Unlocked");
}
