// One part of one vehicle: its level, what the next one costs, and buying it.
//   UpgradeComponent.Wait    levels that are paid now and come later
//   UpgradeComponent.Timer   the countdown until then
namespace BobbleRally;

public partial class UpgradeComponent
{
    private const int k_minLevel = 1;

    /// <summary>
    /// Where the level is saved: Truck passes its name as the profile key, so the engine of Vossik
    /// uses "VossikEngine", and "VossikEngineTime" for the start of a wait. IsUpgraded and
    /// DeleteComponent build the same keys by themselves and must change along with it.
    /// </summary>
    private readonly string m_levelKey;
    private int m_level = k_minLevel;

    public UpgradeComponent(string profileKey, string truckType, UpgradeLibrary.UpgradePart part)
    {
        TruckType = truckType;
        UpgradePart = part;
        m_levelKey = profileKey + part;
        m_timeOfUpgrade = new SavedTime(m_levelKey + k_upgradeTimerSuffixKey, OnUnreadableTime);
        m_timeOfUpgrade.MakeReadable();     // once will do: another saved game gets components of its own
        LoadComponent();
    }

    public enum UpgradeResult
    {
        /// <summary>
        /// The numbers run on from -3, so ReadyButNeedsRainbowCurrency is 0 and ReadyToProcess is
        /// 1: below 0, nothing can be bought. A new result in between would shift those after it.
        /// </summary>
        UpgradeHasWaitTime = -3,
        NoFurtherUpgrades,
        NotEnoughCurrency,
        ReadyButNeedsRainbowCurrency,
        ReadyToProcess,
    }

    public event Action? OnSuccessfulUpgrade;

    /// <summary>The part has got better since the vehicle was driven last.</summary>
    public bool IsUntried { get; set; }

    public string TruckType { get; }
    public UpgradeLibrary.UpgradePart UpgradePart { get; }
    public string UpgradePartAsString => UpgradePart.ToString();
    [ForPhones] public string CurrencyType => TruckType + Currency.k_normal;

    /// <summary>The one that counts now: a race may lend another.</summary>
    public int Level => Math.Min(RawLevel, MaxLevel);

    /// <summary>
    /// Worked out on each read, so supercharging lifts the limit at once, from the vehicle's 7 to
    /// 20. A vehicle that the fleet doesn't find gets 1.
    /// </summary>
    public int MaxLevel => Library.GetMaxLevel(TruckType, UpgradePart, Game.Fleet.Find(TruckType)?.IsSupercharged == true);

    public bool IsMaxLevel => RawLevel >= MaxLevel;

    private static UpgradeLibrary Library => Game.UpgradeLibrary;

    /// <summary>
    /// A lent level only hides the player's own while it is read. What is changed and saved is
    /// m_level.
    /// </summary>
    private int RawLevel => Library.LentLevel?.Invoke(TruckType, UpgradePart) ?? m_level;

    [ForPhones] public static bool IsUpgraded(string profileKey, UpgradeLibrary.UpgradePart part) =>
        BraskPlayerPrefs.GetInt(profileKey + part, k_minLevel) > k_minLevel;

    /// <summary>
    /// Clears the saved values alone. A component in memory keeps its m_level, and its next
    /// LoadComponent writes that back if it is above 1.
    /// </summary>
    [ForPhones] public static void DeleteComponent(string profileKey, UpgradeLibrary.UpgradePart part)
    {
        BraskPlayerPrefs.DeleteKey(profileKey + part);
        BraskPlayerPrefs.DeleteKey(profileKey + part + k_upgradeTimerSuffixKey);
    }

    public void LoadComponent()
    {
        int saved = BraskPlayerPrefs.GetInt(m_levelKey, k_minLevel);
        // Loading never lowers a level: with 3 in memory, a saved 5 is taken, but a saved 2 is
        // overwritten with 3. There is no upper limit here, since Level applies it when read.
        if (saved >= m_level) m_level = saved;
        else SaveComponent();
    }

    public void SaveComponent() => BraskPlayerPrefs.SetInt(m_levelKey, m_level);

    /// <summary>
    /// Sets the level without payment and leaves a running wait alone. A level out of range is
    /// moved to the nearest end: 9 becomes 7 before supercharging. Unlike AwardUpgrade, it routes
    /// no global event and doesn't mark the part as untried.
    /// </summary>
    public void SetLevel(int level, bool doEvent)
    {
        m_level = Math.Clamp(level, k_minLevel, MaxLevel);
        SaveComponent();
        if (doEvent) OnSuccessfulUpgrade?.Invoke();
    }

    public UpgradeItem? GetItem() => Library.GetItem(TruckType, UpgradePart, Level);
    [ForPhones] public UpgradeItem? GetNextItem() => Library.GetItem(TruckType, UpgradePart, Math.Min(Level + 1, MaxLevel));
    [ForPhones] public UpgradeItem? GetMaxLevelItem() => Library.GetItem(TruckType, UpgradePart, MaxLevel);

    // What the table says a level is worth; -1 when there is no such level.
    [ForPhones] public float GetValue() => ValueOf(Level);
    [ForPhones] public float GetNextValue() => ValueOf(Math.Min(Level + 1, MaxLevel));
    [ForPhones] public float GetLowestValue() => ValueOf(k_minLevel);
    [ForPhones] public float GetHighestValue() => ValueOf(MaxLevel);

    [ForPhones] public string DescriptionNextLevel => IsMaxLevel ? "" : Library.GetDescription(TruckType, UpgradePart, Level + 1);

    [ForPhones] public Currency.Amount Cost => GetCost(Level, applyDiscount: true);
    [ForPhones] public Currency.Amount UndiscountedCost => GetCost(Level, applyDiscount: false);
    public Currency.Amount CostForNextLevel => GetCost(Level + 1, applyDiscount: true);
    [ForPhones] public Currency.Amount UndiscountedCostForNextLevel => GetCost(Level + 1, applyDiscount: false);

    /// <summary>Beyond the last level, the price of the last.</summary>
    public Currency.Amount GetCost(int level, bool applyDiscount) =>
        Library.GetCost(TruckType, UpgradePart, Math.Min(level, MaxLevel), applyDiscount);

    /// <summary>The same for all levels.</summary>
    [ForPhones] public float DiscountMultiplier => Library.GetDiscountMultiplier(TruckType, UpgradePart);

    public UpgradeResult CheckUpgradeAvailabilty()
    {
        if (Level >= MaxLevel) return UpgradeResult.NoFurtherUpgrades;
        // The check can itself grant a level whose wait is over. It has to come before the cost is
        // read, because that depends on the level.
        FinishWaiting();
        if (IsWaitingForUpgrade) return UpgradeResult.UpgradeHasWaitTime;
        var cost = CostForNextLevel;
        if (Game.Currency.CanAfford(cost)) return UpgradeResult.ReadyToProcess;
        return Game.Currency.CanAffordWithRainbow(cost) ? UpgradeResult.ReadyButNeedsRainbowCurrency : UpgradeResult.NotEnoughCurrency;
    }

    /// <summary>Pays, or has an advertisement pay, for the next level. True when it is there now.</summary>
    public bool ProcessUpgrade(bool adWatched)
    {
        // Both checks must precede the payment. At the last level CostForNextLevel still gives a
        // price, that of the last, and a second purchase during a wait would start the wait again.
        if (IsMaxLevel || IsWaitingForUpgrade) return false;
        if (!adWatched && !Pay(CostForNextLevel, "Upgrade")) return false;
        if (GetWaitTimeForLevel(Level + 1) > 0)
        {
            // 0 stores the present time as the start. The level is already paid for, so the false
            // that follows means "later", not "refused"; FinishWaiting or SkipUpgrade grants it.
            UpdateUpgradeTime(0);
            return false;
        }
        AwardUpgrade(adWatched);
        return true;
    }

    /// <summary>
    /// The common end of a direct purchase, a finished wait and a skipped one. It checks neither
    /// price nor limit, so callers must have done that. The level is saved before the listeners
    /// hear of it, and the cloud sync comes after them.
    /// </summary>
    public void AwardUpgrade(bool fromAd)
    {
        m_level++;
        IsUntried = true;
        SaveComponent();
        EventRouter.Global.RouteEvent(GameEventCode.Vehicle_PartUpgraded, new PartUpgrade(TruckType, UpgradePart, Level, fromAd));
        OnSuccessfulUpgrade?.Invoke();
        BraskPlayerPrefs.CloudSync();
    }

    private float ValueOf(int level) => Library.GetValue(TruckType, UpgradePart, level);

    private bool Pay(Currency.Amount cost, string itemType) =>
        Game.Currency.RemoveFromBalance(cost, itemType, UpgradePartAsString, useRainbow: true, logAnalytics: true);
}
