using Engine;

namespace BobbleRally;

// What is in a chest. The first ones help on with the first vehicles, later ones with any that can use it.
public sealed partial class StuntTracker
{
    private const string k_chestNumberKey = "StuntChestNumber", k_noVehicle = "None";
    private const int k_secondVehicleId = 2;

    internal int m_numOfDefinedStuntChests = 2, m_currencyAwarded = 1000, m_premiumAward = 600;
    internal int m_commonMultiplier = 3, m_rareMultiplier = 2, m_epicMultiplier = 1;
    internal int m_unlockCost = 500, m_unlockCostMin = 20, m_unlockCostDeclinePerHour = 20;

    /// <summary>Coins of a vehicle, or premium currency.</summary>
    public enum StuntReward { Currency, Premium, None }

    /// <summary>Chests opened so far.</summary>
    public int ChestNumber
    {
        get => BraskPlayerPrefs.GetInt(k_chestNumberKey, 0);
        set => BraskPlayerPrefs.SetInt(k_chestNumberKey, value);
    }

    /// <summary>The last chest was opened because it was full after a race, not because the player wanted to.</summary>
    public bool LastChestForced { get; set; }

    /// <summary>The vehicle whose coins were in the last chest; "None" for premium currency.</summary>
    public string PrizeVehicle { get; private set; } = "";

    public int PrizeAmount { get; private set; }

    /// <summary>The price of opening the next chest at once, in premium currency. It falls by the hour.</summary>
    public int UnlockCost =>
        Math.Min(m_unlockCost, m_unlockCostMin + m_unlockCostDeclinePerHour * (int)Math.Ceiling(Math.Max(0, (UnlockTime - Time.PatientNow)?.TotalHours ?? 0)));

    /// <summary>Claims a full chest: the prize is in the wallet, and the next one can be filled when its time has come.</summary>
    public StuntReward IssueReward()
    {
        XP = k_lockedXp;
        bool isFirst = ChestNumber == 0;
        var reward = ChestNumber < m_numOfDefinedStuntChests ? IssueSetReward() : IssueRandomReward();
        EventRouter.Global.RouteEvent(GameEventCode.StuntChest_Claimed, new StuntChestClaim(isFirst, reward, PrizeVehicle));
        ResetUnlockTime();
        LastChestForced = false;
        return reward;
    }

    /// <summary>Pays for the next chest to be open now, and empty. False when the wallet refuses.</summary>
    public bool BuyUnlock()
    {
        var cost = new Currency.Amount(Currency.k_premium, UnlockCost);
        int price = cost.Quantity;
        if (!IsLocked || !Game.Currency.RemoveFromBalance(cost, "Stunt", "Unlock", useRainbow: false, logAnalytics: true)) return false;
        EventRouter.Global.RouteEvent(GameEventCode.StuntChest_Reset, new StuntChestReset(TimedUnlock: false, price));
        ResetUnlockTime();
        Unlock();
        return true;
    }

    public int GetRarityMultiplier(Truck truck) => truck.VehicleRarity switch
    {
        Truck.Rarity.Common => m_commonMultiplier,
        Truck.Rarity.Rare => m_rareMultiplier,
        _ => m_epicMultiplier,
    };

    /// <summary>The first two chests hold coins of the first two vehicles, unless these need no more.</summary>
    private StuntReward IssueSetReward()
    {
        if (ChestNumber == 0)
        {
            ChestNumber = 1;
            if (Game.Fleet.Find(Truck.k_defaultTruckType) is { UpgradeRatio: < 1 } starter) return Give(starter);
        }
        if (ChestNumber > 1) World.Log(LogKind.Plain, "Stunt chest has not been defined so issuing a random reward instead...");
        if (ChestNumber != 1 || Game.Fleet.Find(k_secondVehicleId) is not { UpgradeRatio: < 1 } second) return IssueRandomReward();
        ChestNumber = 2;
        return Give(second);
    }

    /// <summary>Coins for one of the player's vehicles; the more common the vehicle, the more likely.</summary>
    private StuntReward IssueRandomReward()
    {
        ChestNumber++;
        var candidates = Game.Fleet.Trucks.Where(truck => truck is { IsUnlocked: true, IsSupercharged: false, UpgradeRatio: < 1 }).ToList();
        float left = World.Random.Share() * candidates.Sum(GetRarityMultiplier);
        foreach (var truck in candidates)
            if ((left -= GetRarityMultiplier(truck)) < 0) return Give(truck);
        PrizeVehicle = k_noVehicle;
        PrizeAmount = m_premiumAward;
        Pay(Currency.k_premium, m_premiumAward);
        return StuntReward.Premium;
    }

    private StuntReward Give(Truck truck)
    {
        PrizeVehicle = truck.Name;
        PrizeAmount = m_currencyAwarded;
        Pay(truck.CurrencyName, m_currencyAwarded);
        return StuntReward.Currency;
    }

    private static void Pay(string currency, int amount)
    {
        BraskStore.Get.SetCurrencyGiveContext("StuntChest", 1);
        Game.Currency.AddToBalance(new(currency, amount), logAnalytics: true, isPurchase: false);
    }

    private void ApplyPrizeAttributes()
    {
        m_unlockCost = BraskAnalytics.GetABTestAttributeInt("StuntUnlockCost", m_unlockCost);
        m_unlockCostMin = BraskAnalytics.GetABTestAttributeInt("StuntUnlockCostMin", m_unlockCostMin);
        m_unlockCostDeclinePerHour = BraskAnalytics.GetABTestAttributeInt("StuntUnlockCostDeclinePerHour", m_unlockCostDeclinePerHour);
        m_numOfDefinedStuntChests = BraskAnalytics.GetABTestAttributeInt("StuntNumOfDefinedStuntChests", m_numOfDefinedStuntChests);
        m_currencyAwarded = BraskAnalytics.GetABTestAttributeInt("StuntCurrencyAwarded", m_currencyAwarded);
        m_commonMultiplier = BraskAnalytics.GetABTestAttributeInt("StuntCommonMultiplier", m_commonMultiplier);
        m_rareMultiplier = BraskAnalytics.GetABTestAttributeInt("StuntRareMultiplier", m_rareMultiplier);
        m_epicMultiplier = BraskAnalytics.GetABTestAttributeInt("StuntEpicMultiplier", m_epicMultiplier);
        m_premiumAward = BraskAnalytics.GetABTestAttributeInt("StuntPremiumAward", m_premiumAward);
    }
}
