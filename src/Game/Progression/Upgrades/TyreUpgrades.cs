/*
 * Tells how large the tyres are and which style they have at an upgrade level: the list finds the
 * item for the level, and the item chooses between front and rear.
 */
namespace BobbleRally;

/// <summary>A level of the tyres that also changes how they look.</summary>
public sealed record TyreItem(int Level) : UpgradeItem(Level)
{
    public int FrontTyreSize { get; init; } = 1;
    public int RearTyreSize { get; init; } = 1;
    public Truck.WheelStyle FrontTyreStyle { get; init; }
    public Truck.WheelStyle RearTyreStyle { get; init; }

    /// <summary>
    /// Every position other than Front gets the rear value.
    /// </summary>
    public int GetTyreSize(Truck.WheelPosition position) => position == Truck.WheelPosition.Front ? FrontTyreSize : RearTyreSize;

    public Truck.WheelStyle GetTyreStyle(Truck.WheelPosition position) =>
        position == Truck.WheelPosition.Front ? FrontTyreStyle : RearTyreStyle;
}

public sealed class TyreUpgradeList(IReadOnlyList<TyreItem> items) : UpgradeList(UpgradeLibrary.UpgradePart.Tyres, items)
{
    /// <summary>
    /// Falls back to 1 both when the level has no item and when its item isn't a TyreItem.
    /// </summary>
    public int GetTyreSize(Truck.WheelPosition wheelPosition, int level) =>
        (GetItemFromLevel(level) as TyreItem)?.GetTyreSize(wheelPosition) ?? 1;

    /// <summary>
    /// Narrow under the same two conditions.
    /// </summary>
    public Truck.WheelStyle GetTyreStyle(Truck.WheelPosition wheelPosition, int level) =>
        (GetItemFromLevel(level) as TyreItem)?.GetTyreStyle(wheelPosition) ?? Truck.WheelStyle.Narrow;
}
