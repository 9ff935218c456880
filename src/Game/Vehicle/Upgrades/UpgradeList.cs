namespace BobbleRally;

/// <summary>The levels of one part of one vehicle. Where two rows have the same level, the later one counts.</summary>
public class UpgradeList(UpgradeLibrary.UpgradePart part, IReadOnlyList<UpgradeItem> items)
{
    [ForPhones] public UpgradeLibrary.UpgradePart UpgradePart { get; } = part;
    public IReadOnlyList<UpgradeItem> Items { get; } = items;

    public float UpgradeCostMultiplier { get; set; } = 1;

    /// <summary>Below 1 it is a discount.</summary>
    public float DiscountMultiplier { get; set; } = 1;

    /// <summary>By its place, from 0.</summary>
    public UpgradeItem? GetItem(int index) => Math.Max(0, index) is var place && place < Items.Count ? Items[place] : null;

    public UpgradeItem? GetItemFromLevel(int level)
    {
        for (int i = Items.Count - 1; i >= 0; i--)
            if (Items[i].Level == level) return Items[i];
        return null;
    }

    [ForPhones] public int GetMaxLevel() => Items.Count == 0 ? 0 : Items.Max(item => item.Level);

    /// <summary>-1 when there is no such level.</summary>
    public int GetCost(int level, bool applyDiscount) =>
        GetItemFromLevel(level) is { } item ? (int)(item.Cost * (applyDiscount ? DiscountMultiplier : 1) * UpgradeCostMultiplier) : -1;

    /// <summary>Of the first rows, which are those before a vehicle is supercharged.</summary>
    public int GetTotalCostPreSC(int numUpgradesPreSC) => GetRemainingCostFromLevelPreSC(int.MinValue, numUpgradesPreSC);

    public int GetRemainingCostFromLevelPreSC(int level, int numUpgradesPreSC)
    {
        int sum = 0;
        for (int i = 0; i < Math.Min(numUpgradesPreSC, Items.Count); i++)
            if (Items[i].Level > level) sum += Items[i].Cost;
        return (int)(sum * UpgradeCostMultiplier);
    }

    public float GetValue(int level) => GetItemFromLevel(level)?.Value ?? -1;
    public float GetWaitTime(int level) => GetItemFromLevel(level)?.WaitTime ?? 0;
    public int GetPurchaseXP(int level) => GetItemFromLevel(level)?.PurchaseXP ?? 0;
    public string GetDescription(int level) => GetItemFromLevel(level)?.Description ?? "";

    /// <summary>The price of not waiting for the level. The cost multiplier doesn't change it.</summary>
    public Currency.Amount? GetSkipCost(int level, bool applyDiscount) =>
        GetItemFromLevel(level) is { } item ? item.SkipCost * (applyDiscount ? DiscountMultiplier : 1) : null;
}
