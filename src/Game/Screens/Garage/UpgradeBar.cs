using Engine;

namespace BobbleRally;

/// <summary>
/// How good a part is among all vehicles: now, with the next level, and at its best. Levels only tell how much of a vehicle's own way is done.
/// </summary>
public sealed class UpgradeBar : Component
{
    private const int k_absoluteMaximumLevel = 20;

    public Bar Now { get; internal set; } = null!;
    public Bar Next { get; internal set; } = null!;
    public Bar Best { get; internal set; } = null!;

    public void Show(Truck truck, UpgradeComponent component)
    {
        Now.Value = ValueAt(truck, component, component.Level);
        Next.Value = ValueAt(truck, component, Math.Min(component.Level + 1, component.MaxLevel));
        Best.Value = ValueAtBest(truck, component);
    }

    /// <summary>A share from 0 to 1, drawn by hand for some vehicles and reckoned from their handling for the others.</summary>
    internal static float ValueAt(Truck truck, UpgradeComponent component, int level)
    {
        var part = component.UpgradePart;
        if (!truck.IsUpgradeUIOverridden(component))
            return Game.UpgradeLibrary.GetItem(truck.Name, part, level) is { } item ? ShareOf(truck.GetUpgradeDisplayValue(item, part), part) : 0;
        int normal = truck.NumOfUpgradesBeforeSC;
        float least = truck.GetMinOverrideValue(part), most = truck.GetMaxOverrideValuePreSC(part);
        return level <= normal
            ? least + level * (most - least) / normal
            : most + (level - normal) * (truck.GetMaxOverrideValuePostSC(part) - most) / (k_absoluteMaximumLevel - normal);
    }

    internal static float ValueAtBest(Truck truck, UpgradeComponent component)
    {
        var part = component.UpgradePart;
        if (truck.IsUpgradeUIOverridden(component))
            return truck.IsSupercharged ? truck.GetMaxOverrideValuePostSC(part) : truck.GetMaxOverrideValuePreSC(part);
        return component.GetMaxLevelItem() is { } item ? ShareOf(truck.GetMaxUpgradeDisplayValue(item, part), part) : 0;
    }

    private static float ShareOf(int value, UpgradeLibrary.UpgradePart part) =>
        Math.Clamp((value - UpgradeLibrary.MinPartValues[(int)part]) / (float)UpgradeLibrary.MaxPartValues[(int)part], 0, 1);
}
