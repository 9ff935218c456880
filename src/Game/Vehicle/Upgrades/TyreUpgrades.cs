/*
 * Holds how the tyres look at each level, a size and a wheel style for front and rear, beside the
 * price and gains of an UpgradeItem. The setters turn the table's texts into values, and the
 * getters pick one by wheel position. TyreUpgradeList asks the level's item and falls back to the
 * defaults when there is none.
 */
using System.Globalization;

namespace BobbleRally;

/// <summary>A level of the tyres that also changes how they look. Its values come as the texts of a table's cells.</summary>
public sealed record TyreItem(int Level) : UpgradeItem(Level)
{
    public const int k_minimumTyreSize = 1;
    [ForPhones] public const int k_maximumTyreSize = 10;
    public const Truck.WheelStyle m_defaultWheelStyle = Truck.WheelStyle.Narrow;

    /// <summary>
    /// A wheel whose setter isn't called keeps size 1 and the narrow style, the same as an empty
    /// cell gives.
    /// </summary>
    private int m_frontTyreSize = k_minimumTyreSize, m_rearTyreSize = k_minimumTyreSize;
    private Truck.WheelStyle m_frontTyreStyle = m_defaultWheelStyle, m_rearTyreStyle = m_defaultWheelStyle;

    [ForPhones] public void SetFrontTyreSize(string? tyreSizeString) => m_frontTyreSize = SizeOf(tyreSizeString);
    [ForPhones] public void SetRearTyreSize(string? tyreSizeString) => m_rearTyreSize = SizeOf(tyreSizeString);
    [ForPhones] public void SetFrontTyreStyle(string? tyreStyleString) => m_frontTyreStyle = StyleOf(tyreStyleString);
    [ForPhones] public void SetRearTyreStyle(string? tyreStyleString) => m_rearTyreStyle = StyleOf(tyreStyleString);

    public int GetTyreSize(Truck.WheelPosition position) => position == Truck.WheelPosition.Front ? m_frontTyreSize : m_rearTyreSize;

    public Truck.WheelStyle GetTyreStyle(Truck.WheelPosition position) =>
        position == Truck.WheelPosition.Front ? m_frontTyreStyle : m_rearTyreStyle;

    // What is no number counts as 0.
    private static int SizeOf(string? text) => string.IsNullOrEmpty(text) ? k_minimumTyreSize
        : int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int size) ? size : 0;

    /// <summary>
    /// The text must equal a name of the enum, case included: "Wide" works, "wide" and "1" throw.
    /// Enum.Parse alone would take "1" as Wide, hence the search among the names first.
    /// </summary>
    private static Truck.WheelStyle StyleOf(string? text) => string.IsNullOrEmpty(text) ? m_defaultWheelStyle
        : Array.Find(Enum.GetNames<Truck.WheelStyle>(), name => name == text) is { } name ? Enum.Parse<Truck.WheelStyle>(name)
        : throw new ArgumentException($"There is no wheel style \"{text}\".");
}

public sealed class TyreUpgradeList(IReadOnlyList<TyreItem> items) : UpgradeList(UpgradeLibrary.UpgradePart.Tyres, items)
{
    /// <summary>
    /// Size 1 stands in only for a missing TyreItem. A size that was stored as 0 comes back as 0.
    /// </summary>
    [ForPhones] public int GetTyreSize(Truck.WheelPosition wheelPosition, int level) =>
        (GetItemFromLevel(level) as TyreItem)?.GetTyreSize(wheelPosition) ?? TyreItem.k_minimumTyreSize;

    [ForPhones] public Truck.WheelStyle GetTyreStyle(Truck.WheelPosition wheelPosition, int level) =>
        (GetItemFromLevel(level) as TyreItem)?.GetTyreStyle(wheelPosition) ?? TyreItem.m_defaultWheelStyle;
}

public sealed class TyreComponent(string profileKey, string truckType, UpgradeLibrary.UpgradePart part) : UpgradeComponent(profileKey, truckType, part);
