namespace BobbleRally;

/// <summary>All upgrades of one vehicle: a list for each part, in their order.</summary>
public sealed record UpgradeData(string TruckType, UpgradeList[] Lists)
{
    public UpgradeList GetList(UpgradeLibrary.UpgradePart part) => Lists[(int)part];

    [ForPhones] public int CountDiscountedUpgradesForTruck() => Lists.Count(list => list.DiscountMultiplier < 1);
}
