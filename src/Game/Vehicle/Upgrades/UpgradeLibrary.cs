// Every price and gain of an upgrade, by the vehicle's name.
//   UpgradeLibrary.Prestige     starting a vehicle over, for a price
//   UpgradeLibrary.Attributes   prices changed from outside
using System.Text.Json.Serialization;
using Engine;

namespace BobbleRally;

public sealed partial class UpgradeLibrary : Component
{
    private const int k_minimumUpgradeLevel = 1, k_absoluteMaximumUpgradeLevel = 20;

    private Dictionary<string, UpgradeData>? m_upgrades;
    private float m_upgradeCostScaler = 1;

    /// <summary>The parts of a vehicle that can be upgraded.</summary>
    [JsonConverter(typeof(NameText<UpgradePart>))]
    public enum UpgradePart { Engine, Tyres, Suspension, Tilt }

    /// <summary>By part: a bar in the garage shows (value - minimum) / maximum.</summary>
    public static IReadOnlyList<int> MinPartValues { get; } = [100, 100, 65, 200];
    public static IReadOnlyList<int> MaxPartValues { get; } = [350, 380, 100, 1000];

    /// <summary>
    /// The rules of a race may lend a vehicle's part another level than the player's own. None for parts that they leave alone.
    /// </summary>
    public Func<string, UpgradePart, int?>? LentLevel { get; set; }

    private Dictionary<string, UpgradeData> Upgrades => m_upgrades ??=
        (World.Resources.Find<UpgradeTables>("upgrades") ?? UpgradeTables.Empty).ToData().ToDictionary(data => data.TruckType);

    /// <summary>A vehicle without a table of its own uses the starter's.</summary>
    public UpgradeData? GetUpgradeData(string vehicle) =>
        Upgrades.GetValueOrDefault(vehicle) ?? (vehicle == "" ? null : Upgrades.GetValueOrDefault(Truck.k_defaultTruckType));

    public UpgradeItem? GetItem(string vehicle, UpgradePart part, int level) => ListOf(vehicle, part)?.GetItemFromLevel(level);
    public float GetValue(string vehicle, UpgradePart part, int level) => ListOf(vehicle, part)?.GetValue(level) ?? -1;
    public float GetWaitTime(string vehicle, UpgradePart part, int level) => ListOf(vehicle, part)?.GetWaitTime(level) ?? 0;
    public int GetPurchaseXP(string vehicle, UpgradePart part, int level) => ListOf(vehicle, part)?.GetPurchaseXP(level) ?? 0;
    public string GetDescription(string vehicle, UpgradePart part, int level) => ListOf(vehicle, part)?.GetDescription(level) ?? "";

    /// <summary>In the vehicle's own coins. Below 0 when there is no such level, which can't be bought.</summary>
    public Currency.Amount GetCost(string vehicle, UpgradePart part, int level, bool applyDiscount) =>
        new(vehicle + Currency.k_normal, Scale(ListOf(vehicle, part)?.GetCost(level, applyDiscount) ?? -1));

    public Currency.Amount? GetSkipCost(string vehicle, UpgradePart part, int level, bool applyDiscount) =>
        ListOf(vehicle, part)?.GetSkipCost(level, applyDiscount);

    public int GetTotalUpgradeCostBeforeSC(string vehicle, UpgradePart part, int numUpgradesPreSC) =>
        Scale(ListOf(vehicle, part)?.GetTotalCostPreSC(numUpgradesPreSC) ?? 0);

    public int GetRemainingUpgradeCostBeforeSC(string vehicle, UpgradePart part, int level, int numUpgradesPreSC) =>
        Scale(ListOf(vehicle, part)?.GetRemainingCostFromLevelPreSC(level, numUpgradesPreSC) ?? 0);

    /// <summary>The same for every part.</summary>
    public int GetMaxLevel(string vehicle, UpgradePart part, bool supercharged) => supercharged
        ? k_absoluteMaximumUpgradeLevel
        : Math.Clamp(Game.Fleet.Find(vehicle)?.NumOfUpgradesBeforeSC ?? 0, k_minimumUpgradeLevel, k_absoluteMaximumUpgradeLevel);

    /// <summary>The price of a part's last level.</summary>
    public Currency.Amount GetFinalUpgradeCost(string vehicle, UpgradePart part, bool applyDiscount) =>
        GetCost(vehicle, part, GetMaxLevel(vehicle, part, Game.Fleet.Find(vehicle)?.IsSupercharged == true), applyDiscount);

    public float GetDiscountMultiplier(string vehicle, UpgradePart part) => ListOf(vehicle, part)?.DiscountMultiplier ?? 1;

    [ForPhones] public void SetDiscountMultiplier(string vehicle, UpgradePart part, float multiplier)
    {
        if (ListOf(vehicle, part) is { } list) list.DiscountMultiplier = multiplier;
    }

    [ForPhones] public void ResetDiscountMultipliers()
    {
        foreach (var data in Upgrades.Values)
            foreach (var list in data.Lists) list.DiscountMultiplier = 1;
    }

    private UpgradeList? ListOf(string vehicle, UpgradePart part) => GetUpgradeData(vehicle)?.GetList(part);

    private int Scale(int cost) => (int)(cost * m_upgradeCostScaler);
}
