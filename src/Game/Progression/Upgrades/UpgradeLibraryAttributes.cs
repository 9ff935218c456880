/*
 * Takes upgrade prices from AB test data. Both scalers are set first, then each entry with a
 * fitting name goes through ApplyCost, which has FindItem look up the row and writes the cost into
 * it. A bad entry is logged and left out, and the rest still apply.
 */
using System.Globalization;

namespace BobbleRally;

public sealed partial class UpgradeLibrary
{
    /// <summary>
    /// Two factors, and single prices: "UpgradeLibrary.Vossik.Engine[2].Cost" is the third row of the engine. A price stays changed
    /// until the game ends.
    /// </summary>
    public void ApplyLatestABTestData()
    {
        BraskCore.Log("UpgradeLibrary: applying latest AB test data");
        m_upgradeCostScaler = BraskAnalytics.GetABTestAttributeFloat("UpgradeCostScale", 1);
        m_prestigeCostScaler = BraskAnalytics.GetABTestAttributeFloat("PrestigeCostScale", k_defaultPrestigeCostScaler);
        foreach (var (name, value) in BraskAnalytics.ABTestData ?? new Dictionary<string, string>())
        {
            if (!name.StartsWith(nameof(UpgradeLibrary), StringComparison.Ordinal)) continue;
            // Needs exactly four parts: "UpgradeLibrary.Vossik.Engine[2].Cost" gives "Vossik",
            // "Engine[2]" and "Cost". Names with more or fewer dots are passed over without a log.
            if (name.Split('.') is [_, var vehicle, var component, var field]) ApplyCost(vehicle, component, field, value);
        }
    }

    private void ApplyCost(string vehicle, string component, string field, string value)
    {
        // Whole numbers only, read the same in every culture: "0" is a valid price, "12.5" and
        // "1,500" fail to parse, and "-5" parses but is refused as negative.
        if (!int.TryParse(value, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int cost) || cost < 0)
            BraskCore.LogError($"Invalid upgrade value: {value}");
        else if (FindItem(vehicle, component) is not { } item)
            BraskCore.LogError($"Invalid upgrade component: {component}");
        else if (field != nameof(UpgradeItem.Cost))
            BraskCore.LogError("Only 'Cost' supported for AB test upgrade modification");
        else
            item.Cost = cost;
    }

    // "Engine[2]"
    private UpgradeItem? FindItem(string vehicle, string component) =>
        component.TrimEnd(']').Split('[') is [var part, var place]
        && Enum.TryParse(part, out UpgradePart upgradePart) && Enum.IsDefined(upgradePart)
        && int.TryParse(place, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int index)
            ? ListOf(vehicle, upgradePart)?.GetItem(index)
            : null;
}
